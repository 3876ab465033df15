#include "units/overhead/SpeechUnit.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

// A shake does not move the bubbles.
engine::Rect ViewAtRest() {
    const engine::Camera& camera = *engine::Camera::Main();
    return {camera.ScreenToWorld({}), camera.ScreenToWorld(engine::Screen::Size())};
}

}  // namespace

void SpeechUnit::OnCreate() {
    oldWidth = txt->box.x;
    Pooled::Join(&MainGamePlay::listSpeechUnit, this);
}

void SpeechUnit::ShowTextSpeech(const std::string& content, engine::Object* speaker, bool /*facingRight*/,
                                float seconds) {
    constexpr engine::Vec2 kMargins{0.4f, 0.8f};
    constexpr float kNarrowest = 2;
    constexpr float kHeightOfHero = 1.4f, kOverBar = 0.2f;
    targetTalk = speaker;
    const BaseUnit* unit = speaker ? speaker->GetComponent<BaseUnit>() : nullptr;
    mLift = unit ? std::max(unit->infoUnit.basedata.heightObject - kHeightOfHero, 0.f) : 0;
    if (unit && unit->infoUnit.isBoss) mLift = unit->hpbar->MainOb().LocalPosition().y + kOverBar - addHeight;
    mIsHero = unit && unit->baseUnitData.indexTag == TypeManager::TAG_INDEX_ALLY;
    isActive = true;
    countTime = 0;
    timeDestroy = seconds;

    txt->text = content;
    txt->box.x = oldWidth;
    engine::Vec2 size = txt->PreferredSize() / engine::kPixelsPerUnit + kMargins;
    spriteRender->size = {std::max(size.x, kNarrowest), size.y};
    if (!isRight) FlipBubble();  // as the one before was left
    Place();
}

void SpeechUnit::Place() {
    if (!targetTalk || !targetTalk->ActiveInHierarchy()) return;
    engine::Vec2 half = spriteRender->size / 2;
    engine::Vec3 place = targetTalk->SeenPosition();
    const engine::Rect view = ViewAtRest();
    float width = addWidth + 2 * half.x;
    bool fitsRight = place.x + width <= view.max.x, fitsLeft = place.x - width >= view.min.x;
    // Heroes run at the foe, who must not vanish behind their words. Others change sides only when they must.
    bool hangsLeft = fitsLeft && (mIsHero || !isRight || !fitsRight);
    if (hangsLeft == isRight) FlipBubble();
    place += engine::Vec3{(addWidth + half.x) * (isRight ? 1.f : -1.f), addHeight + mLift + half.y, -100};
    // Some speak before they have come into view.
    place.x = std::max(std::min(place.x, view.max.x - half.x), view.min.x + half.x);
    // Whoever spoke first is read first, with the answer above it.
    for (const SpeechUnit* other : MainGamePlay::Instance->listSpeechUnit) {
        if (other == this || !other->isActive || other->countTime < countTime) continue;
        const engine::Rect taken = other->spriteRender->WorldBounds();
        if (taken.Overlaps(engine::Rect::Around(place, spriteRender->size))) place.y = taken.max.y + half.y;
    }
    GetObject()->SetPosition(place);
}

void SpeechUnit::UpdateMe(float deltaTime) {
    if (!isActive) return;
    countTime += deltaTime;
    if (countTime >= timeDestroy) return Hide();
    // A speaker who has left is forgotten, since its object will be somebody else's.
    if (targetTalk && !targetTalk->ActiveInHierarchy()) targetTalk = nullptr;
    Place();
}

void SpeechUnit::FlipBubble() {
    isRight = !isRight;
    spriteRender->flipX = !spriteRender->flipX;
}

void SpeechUnit::Hide() {
    isActive = false;
    Pooled::GiveBack(*this);
}

REGISTER_COMPONENT(SpeechUnit)
