#include "menus/home/SpeechUnitUI.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

using engine::kPixelsPerUnit;
using engine::Vec2;

REGISTER_COMPONENT(SpeechUnitUI)
REGISTER_COMPONENT(MainMenuGame)
REGISTER_COMPONENT(ArrowMove)

void SpeechUnitUI::SetTextWidth(float width) {
    txt->GetRect()->SetSize({width * kPixelsPerUnit, txt->GetRect()->Size().y});
}

void SpeechUnitUI::ShowTextSpeech(std::string text, Vec2 size, engine::Object* target, float seconds) {
    targetTalk = target;
    countTime = 0;
    timeDestroy = seconds;
    txt->text = std::move(text);
    SetTextWidth(size.x);
    spriteRender->GetRect()->SetSize(size * kPixelsPerUnit);
    Follow();
    GetObject()->SetActive(true);
}

void SpeechUnitUI::ShowTextSpeech(std::string text, engine::Object* target, float seconds) {
    txt->text = text;
    SetTextWidth(oldWidth);
    Vec2 needed = txt->PreferredSize() / kPixelsPerUnit;
    ShowTextSpeech(std::move(text), {std::max(needed.x + 0.4f, 1.3f), needed.y + 0.8f}, target, seconds);
}

void SpeechUnitUI::FlipBubble() {
    isRight = !isRight;
    // The text is mirrored once more, so that it can still be read.
    for (engine::Object* part : {GetObject(), txt->GetObject()})
        part->SetLocalScale(part->LocalScale() * Vec2{-1, 1});
}

void SpeechUnitUI::Follow() {
    if (!targetTalk) return;
    Vec2 half = spriteRender->GetRect()->Size() * GetObject()->LocalScale().y / (2 * kPixelsPerUnit);
    Vec2 way{(addWidth + half.x) * (isRight ? 1.f : -1.f), addHeight + half.y};
    GetObject()->SetPosition(Vec2(targetTalk->Position()) + way);
}

void SpeechUnitUI::Update() {
    countTime += engine::Time::Delta();
    if (countTime >= timeDestroy) Hide();
    Follow();
}

void MainMenuGame::Update() {
    cycleTime += down ? -engine::Time::Delta() : engine::Time::Delta();
    if (cycleTime < 0 || cycleTime > kCycle) down = cycleTime > kCycle;
    cycleTime = std::clamp(cycleTime, 0.f, kCycle);
}

void ArrowMove::Update() {
    GetObject()->SetLocalPosition(
        engine::Lerp(startPos, endPos, MainMenuGame::cycleTime / MainMenuGame::kCycle));
}
