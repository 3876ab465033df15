/*
 * Plays a unit's states on its FrameAnimator and turns the named calls that come back from them
 * into methods of the unit. AwakeActive has to come first, as it finds the animator and subscribes
 * Called to it. Attacks, skills and idling then go out through Play, and their moments return
 * through Called. AnimUnitEPigBoss also keeps the angle of its last aim, which picks the row of
 * states it plays from.
 */
#include "units/figures/frames/Animation2dUnit.h"

#include "engine/draw/components/SpriteRenderer.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/Rows.h"
#include "units/records/InfoSkillUnitData.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(Animation2dUnit)
REGISTER_COMPONENT(AnimUnit5)
REGISTER_COMPONENT(AnimUnitE1)
REGISTER_COMPONENT(AnimUnitEPigBoss)

void Animation2dUnit::AwakeActive() {
    // Found before the base wakes, because Play, Trigger and SetTimeScale use the pointer without
    // a check.
    animator = GetComponent<engine::FrameAnimator>();
    animator->called.Add({this, &Animation2dUnit::Called});
    AnimationUnitBase::AwakeActive();
}

void Animation2dUnit::ResetPool() {
    AnimationUnitBase::ResetPool();
    UnActiveInvi();
    // Two equal positions match no aim that gets past the first test in Aim, so the first aim of a
    // new life always counts as new.
    oldPosMy = oldPosTarget = {};
    if (engine::Object* body = GetObject()->Find("mainHeight/rotate/body")) {
        body->SetLocalScale({1, 1});
        if (auto* sprite = body->GetComponent<engine::SpriteRenderer>()) sprite->color = {};
    }
}

void Animation2dUnit::SetTimeScale(float value) { timeScale = animator->speed = value; }
void Animation2dUnit::IdleActive() { Play(baseUnit->baseUnitData.IsRider() ? idle_onMount : idle); }
void Animation2dUnit::Play(const std::string& state) { animator->Play(state); }
void Animation2dUnit::Trigger(const std::string& trigger) { animator->SetTrigger(trigger); }
void Animation2dUnit::ActiveDropItemUnitDie() { actionUnit->DropRdItemUnitDie(); }

void Animation2dUnit::Called(const std::string& name, int) {
    using Self = Animation2dUnit;
    // Names must match to the letter. The pointers are called on this object, so a virtual method
    // runs the subclass's override.
    const std::pair<std::string_view, void (Self::*)()> moments[] = {
        {"ActiveAttack", &Self::ActiveAttack},
        {"ActiveSkill", &Self::ActiveSkill},
        {"ActiveEffect", &Self::ActiveEffect},
        {"EndAnimAttackActive", &Self::EndAnimAttackActive},
        {"EndAnimSkillActive", &Self::EndAnimSkillActive},
        {"EndAnimAppearActive", &Self::EndAnimAppearActive},
        {"EndAnimChargeActive", &Self::EndAnimChargeActive},
        {"ActiveDropItemUnitDie", &Self::ActiveDropItemUnitDie},
        {"ActiveFaceDie", &Self::ActiveFaceDie},
    };
    for (const auto& [moment, method] : moments)
        if (name == moment) return (this->*method)();
    engine::Log::Error("A unit's animation has no moment " + name);
}

// On false, direction is left unset by this call and the caller keeps what it had.
bool Animation2dUnit::Aim(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf, bool isMyRight,
                          engine::Vec2& direction) {
    if (myPos == posTarget || (myPos == oldPosMy && posTarget == oldPosTarget)) return false;
    oldPosMy = myPos;
    oldPosTarget = posTarget;
    // A target higher up is raised by heightHalf: seen from y 1, one at y 3 with a heightHalf of
    // 0.5 is aimed at as 3.5, while one at y 0 stays at 0. The unraised place is what was stored
    // above, so the next call compares like with like.
    if (myPos.y < posTarget.y) posTarget.y += heightHalf;
    direction = Config::GetDirection(myPos, posTarget, isMyRight);
    return true;
}

void AnimUnit5::AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) {
    Animation2dUnit::AttackUnit(idAttack, isOutDataMy, isUseSkillOnAttack, target);
    if (idAttack != 0) return LogUnknown("attack", idAttack);
    Play(attackMelee1);
}

void AnimUnitE1::AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) {
    Animation2dUnit::AttackUnit(idAttack, isOutDataMy, isUseSkillOnAttack, target);
    if (idAttack != 0 && idAttack != 1) return LogUnknown("attack", idAttack);
    Play(idAttack == 0 ? attackMelee1 : attackMelee2);
}

void AnimUnitE1::SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) {
    Animation2dUnit::SkillkUnit(infoSkill, unit);
    // Built anew for each skill, so Skill1002() gives the state for the direction faced at this
    // moment.
    const std::pair<int, const std::string*> links[] = {{1, &skill1},        {2, &skill2}, {3, &skill3},
                                                        {4, &skill4},        {5, &skill5}, {1001, &skill1001},
                                                        {1002, &Skill1002()}};
    for (const auto& [link, state] : links)
        if (link == infoSkill.indexAnimLink) return Play(*state);
    LogUnknown("skill", infoSkill.indexAnimLink);
}

void AnimUnitEPigBoss::SetupInfo() {
    AnimUnitE1::SetupInfo();
    actionUnit->LookTargetPosition.Add({this, &AnimUnitEPigBoss::LookTargetPosition});
}

void AnimUnitEPigBoss::ResetPool() {
    AnimUnitE1::ResetPool();
    angleLook = 0;
}

// Directions count from 1 and rows from 0: direction 5 reads row 4, by default "idle2" in idle_8.
const std::string& AnimUnitEPigBoss::Facing(const States& states) const {
    return RowAt(states, Config::GetAnimDirFromAngle(angleLook) - 1, "direction");
}

// Only the angle changes here. The state that is playing goes on until the next idle, charge or
// link 1002 asks Facing.
void AnimUnitEPigBoss::LookTargetPosition(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf,
                                          bool isMyRight) {
    if (engine::Vec2 direction; Aim(myPos, posTarget, heightHalf, isMyRight, direction))
        angleLook = Config::GetAngleFromVector(direction);
}
