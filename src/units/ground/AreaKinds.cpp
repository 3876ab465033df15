/*
 * Gives each kind of ground area its start, its looks and its end on top of BaseArea.
 * BaseArea::ActiveAreaNow hands the area's life to ActiveHide, which passes it to an animation, a
 * sprite, an AutoDestroy or a timer. OnCreate subscribes to the end of those looks, which mostly
 * leads back to HideNow. Dropped areas put all this off until their landing event, and thunder
 * turns back into water where others would hide.
 */
#include "units/ground/AreaKinds.h"

#include "battle/loop/BattleMainGame.h"
#include "engine/base/Random.h"
#include "engine/draw/components/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/SpriteListBasic.h"
#include "units/effects/players/AnimSpinePlay.h"
#include "units/ground/AutoDestroy.h"

REGISTER_COMPONENT(AreaOil)
REGISTER_COMPONENT(AreaMedkit)
REGISTER_COMPONENT(AreaFire1)
REGISTER_COMPONENT(SmallFire)
REGISTER_COMPONENT(AreaWater)
REGISTER_COMPONENT(AreaIce)
REGISTER_COMPONENT(AreaThunder)
REGISTER_COMPONENT(AreaSmoke)
REGISTER_COMPONENT(Lighting)

// ---- Oil and the medkit

void AreaDropped::OnCreate() {
    BaseArea::OnCreate();
    anim->actionHide.Add({this, &AreaDropped::HideNow});
    anim->eventAction.Add({this, &AreaDropped::SetActiveAreaOil});
    anim->SetEvent(nameEvent);
}

void AreaDropped::OnEnable() {
    BaseArea::OnEnable();
    // SetInfo must come after the object is enabled, or this would clear its flag and the landing
    // would start nothing.
    isDontUpdate = false;
}

void AreaDropped::SetInfo(const InfoAreaSwitch& info) {
    infoAreaSwitch = info;
    isDontUpdate = true;
}

void AreaDropped::SetActiveAreaOil() {
    // The flag is still set while ActiveAreaNow runs, which tells AreaOil that it fell. It is
    // cleared afterwards, so a second landing event starts nothing.
    if (isDontUpdate) ActiveAreaNow(infoAreaSwitch);
    isDontUpdate = false;
}

void AreaOil::ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced) {
    BaseArea::ActiveAreaNow(info, replaced);
    // Put down at once, the oil skips its fall. If the jump passes the landing event,
    // SetActiveAreaOil finds the flag clear and does not start the area twice.
    if (!isDontUpdate) anim->skeletonAnimation->Advance(kFallSeconds);
}

void AreaOil::ActiveHide(float time) { anim->SetTimeDestroy(time, false); }

void AreaOil::ActiveAttackDrop() {
    const InfoAttackUnit& drop = infoSurfaceArea.basedata.infoAttackDrop;
    // The box lies around the object's position, not the collider's middle, and areas that are hit
    // do not answer.
    HitBodiesIn(GetObject()->Position(), drop.sizeColl, BattleMainGame::layerAreaUnit, drop, false);
}

void AreaMedkit::SetActiveAreaOil() {
    AreaDropped::SetActiveAreaOil();
    anim->skeletonAnimation->Player().Set(0, idle, true);
}

void AreaMedkit::ActiveHide(float time) { anim->SetTimeDestroy(time, true); }

// ---- Fire

void AreaFire1::OnCreate() {
    BaseArea::OnCreate();
    autoDestroy->actionHide.Add({this, &AreaFire1::HideNow});
}

void AreaFire1::ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced) {
    BaseArea::ActiveAreaNow(info, replaced);
    for (const auto& flame : listElementFire) flame->SetActive(false);
    indexList = 0;
    countTime = 0;
    timeCheck = engine::LooksRandom::Range(0.1f, 0.3f);
}

void AreaFire1::ActiveHide(float time) { autoDestroy->SetTimeDestroy(time); }

void AreaFire1::UpdateArea(float deltaTime) {
    if (indexList >= listElementFire.size()) return;
    countTime += deltaTime;
    if (countTime < timeCheck) return;
    // The rest is carried over: with a wait of 0.2, a count of 0.25 lights a flame and leaves 0.05
    // towards the next. One call lights one flame at most.
    countTime -= timeCheck;
    listElementFire[indexList++]->SetActive(true);
    timeCheck = engine::LooksRandom::Range(0.08f, 0.18f);
}

void SmallFire::OnCreate() {
    BaseArea::OnCreate();
    autoDestroy->actionHide.Add({this, &SmallFire::HideNow});
}

void SmallFire::ActiveHide(float time) {
    autoDestroy->SetTimeDestroy(time);
    smoke->Play();
}

// ---- Water, ice and thunder

void AreaPuddle::OnCreate() {
    BaseArea::OnCreate();
    spriteBasic->ActionHide.Add({this, &AreaPuddle::EndOfSprite});
    spriteBasic->ActionUpdateHide.Add({this, &AreaPuddle::UpdateTimeHide});
}

void AreaPuddle::ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced) {
    BaseArea::ActiveAreaNow(info, replaced);
    spriteBasic->SetIndexImg(info.indexImg);
    // The sprite's own choice replaces the index that was asked for, since CompleteSwitch hands it
    // on to the next puddle.
    indexImg = spriteBasic->indexRd;
}

void AreaPuddle::ActiveHide(float time) { spriteBasic->SetActiveTimeHide(time, true); }

void AreaPuddle::HideNow() {
    // The area may be hidden before its sprite has run out, and the countdown must not reach into
    // the object's next use.
    spriteBasic->StopCd();
    BaseArea::HideNow();
}

// One that no water has turned into has no time to keep with others, and crackles for all its life.
void AreaThunder::ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced) {
    InfoAreaSwitch crackling = info;
    // A time of -1 means none was given. With 3 given and a life of 10, it crackles for 3 seconds.
    if (info.timeSwichAreaDongBoSave > -1) crackling.timeHide = info.timeSwichAreaDongBoSave;
    AreaPuddle::ActiveAreaNow(crackling, replaced);
}

void AreaThunder::ActiveHide(float time) {
    // The sprite alone times the crackling; the base countdown would hide the area before it could
    // turn back into water.
    StopCountTimeHide();
    spriteBasic->SetActiveTimeHide(time, false);
}

void AreaThunder::EndOfSprite() {
    spriteBasic->StopCd();
    ThunderSwitchArea();
}

// ---- Smoke and lightning

void AreaSmoke::ActiveAreaNow(const InfoAreaSwitch& info, BaseArea* replaced) {
    BaseArea::ActiveAreaNow(info, replaced);
    particleSmoke->Play();
}

void Lighting::ActiveHide(float time) {
    constexpr float kSecondsOfAfterglow = 1;
    // The base countdown would release the object when the harm ends and cut off the afterglow.
    // With a life of 0.5, the stroke is harmless at 0.5 and released at 1.5.
    StopCountTimeHide();
    mTimer.Start(time, {this, [this] {
                            HideActiveArea();
                            mTimer.Start(kSecondsOfAfterglow, {this, &Lighting::HideNow});
                        }});
    skeletonAnimation->Player().Clear(0);
    skeletonAnimation->Player().Set(0, "animation", false);
    skeletonAnimation->Advance(0);
}

void Lighting::HideNow() {
    // Hidden early, the stroke must not leave a callback that would end the object's next use.
    mTimer.Stop();
    BaseArea::HideNow();
}
