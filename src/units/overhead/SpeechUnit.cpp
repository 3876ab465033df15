#include "units/overhead/SpeechUnit.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/draw/DrawShift.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"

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
    Place();
}

void SpeechUnit::Place() {
    if (!targetTalk || !targetTalk->ActiveInHierarchy()) return;
    engine::Vec2 half = spriteRender->size / 2;
    engine::Vec3 place = engine::DrawShift::PositionOf(*targetTalk);
    // Heroes run at the foe, who must not vanish behind their words.
    bool trails = mIsHero && place.x - addWidth - 2 * half.x > Config::xMinFindTarget;
    if (trails == isRight) FlipBubble();
    float aside = (addWidth + half.x) * (isRight ? 1.f : -1.f);
    GetObject()->SetPosition(place + engine::Vec3{aside, addHeight + mLift + half.y, -100});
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
