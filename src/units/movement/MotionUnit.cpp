#include "units/movement/MotionUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(MotionUnit)

void MotionUnit::OnCreate() {
    baseUnit = GetComponent<BaseUnit>();
    actionUnit = GetComponent<ActionUnit>();
    actionUnit->AddMoreMove.Add({this, &MotionUnit::AddMoveMore});
    constexpr size_t kUsualForces = 4;
    listForeActive.reserve(kUsualForces);
}

void MotionUnit::ResetPool() {
    IdleActive();
    isActiveTimeScale = isActiveStun = false;
    posEndMove = {};
    ClearForeOnUnit();
}

void MotionUnit::IdleActive() {
    StopMove();
    actionUnit->IdleAction();
}

void MotionUnit::ActiveMove() {
    actionUnit->RunAction();
    baseUnit->motitionData.SetActiveMoveTo(true);
}

void MotionUnit::StopMove() {
    baseUnit->motitionData.SetActiveMoveTo(false);
    if (baseUnit->baseUnitData.isActiveMovePathfinding) baseUnit->infoPathfindingUnit.SetStopFindPath();
}

void MotionUnit::ActiveStopToActiveAction() {
    actionUnit->stopToActiveAction();
    baseUnit->motitionData.SetActiveMoveTo(false);
}

void MotionUnit::TiredStaminaActive() {
    StopMove();
    actionUnit->TiredAction();
}

void MotionUnit::AttackActive(int idAttack, engine::Object* target, engine::Vec3 posTarget) {
    const BaseUnitData& unit = baseUnit->baseUnitData;
    baseUnit->motitionData.SetDirectionAttack(
        posTarget, Config::GetDirection(unit.position, posTarget, unit.facingRight));
    RaiseAttack(idAttack, target);
    const InfoBlow& attack = MainGamePlay::Instance->GetInfoAttackUnit(
        baseUnit->infoUnit, unit.indexAttackUse, unit.indexAttackUseDataOutMy);
    if (attack.posHelpActiveAttack == TypeManager::TYPE_POS_HELP_ATTACK_ATTACK)
        baseUnit->ActiveHelpAttack(attack, baseUnit->motitionData.directionAttack);
}

void MotionUnit::AutoAttackActive(engine::Object* target, engine::Vec3 posTarget) {
    // First the aim, for a gunner fires within the call.
    baseUnit->motitionData.posTargetAttack = posTarget;
    RaiseAttack(0, target);
}

void MotionUnit::RaiseAttack(int idAttack, engine::Object* target) {
    bool isOutDataMy = false, isUseSkillOnAttack = false;
    baseUnit->CheckConvertAttack(idAttack, isOutDataMy, isUseSkillOnAttack);
    actionUnit->AttackAction(idAttack, isOutDataMy, isUseSkillOnAttack, target);
}

void MotionUnit::SkillAction(const InfoSkillUnitData& infoSkill) {
    actionUnit->SkillAction(infoSkill, baseUnit);
}
void MotionUnit::FaceDieActive(float timeDie) { actionUnit->FaceDieAction(timeDie); }
void MotionUnit::ReloadActive() { actionUnit->ReloadAction(); }
void MotionUnit::BeHitActive() { actionUnit->BeHitAction(); }
void MotionUnit::AppearActive() { actionUnit->AppearAction(); }
void MotionUnit::ChargeActive() { actionUnit->ChargeAction(); }

void MotionUnit::DieActive(float timeDie) {
    actionUnit->DieAction(timeDie);
    if (baseUnit->idUnit == Config::ID_CB_BASE_ZOMBIE) DieActive1002();
}

void MotionUnit::DieActive1002() {
    constexpr float kSeconds = 3;
    ArmExplosion();
    eCtSkill.Start(kSeconds, {&eCd, &KeyedTimer::Stop});
}

void MotionUnit::ArmExplosion() {
    eCd.Start(engine::LooksRandom::Range(0.2f, 0.3f), {this, &MotionUnit::ExplosionDie});
}

void MotionUnit::ExplosionDie() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    actionUnit->HitAction(0);
    float x = engine::LooksRandom::Range(-2.f, 2.f);
    float y = engine::LooksRandom::Range(-5.f, 0.f);
    battle.controlPoolsGP->CreateExplosionVehicle(baseUnit->baseUnitData.position + engine::Vec3{x, y});
    battle.cameraShake->ShakeCameraNormal();
    battle.SoundExplosionVehicle();
    ArmExplosion();
}

void MotionUnit::ActiveKnockBack(engine::Vec2 direction, float distanceKnockBack, float timeKnockBack) {
    if (distanceKnockBack == 0) return;
    ForeActiveData fresh{TypeManager::TYPE_FORE_KNOCKBACK, direction, distanceKnockBack, timeKnockBack};
    auto weaker = std::ranges::find_if(listForeActive, [&](const ForeActiveData& force) {
        return force.typeFore == fresh.typeFore &&
               distanceKnockBack * timeKnockBack > force.distanceOn1s * force.countTime;
    });
    if (weaker != listForeActive.end())
        *weaker = fresh;
    else
        listForeActive.push_back(fresh);
}

void MotionUnit::AddMoveMore(engine::Vec2 direction, float speedMoveMore, float timeMoveMore) {
    listForeActive.push_back({0, direction, speedMoveMore, timeMoveMore});
}

void MotionUnit::ActiveSetTimeScale(float timeScale, float seconds) {
    if (isActiveTimeScale && baseUnit->brainUnit->timeScale < timeScale) return;
    actionUnit->SetTimeScale(timeScale);
    timeActiveScale = countTimeActiveScale = seconds;
    isActiveTimeScale = true;
}

void MotionUnit::RemoveActiveTimeScale() {
    actionUnit->SetTimeScale(1);
    isActiveTimeScale = false;
}

void MotionUnit::ActiveSetStun(float seconds) {
    timeActiveStun = countTimeActiveStun = seconds;
    isActiveStun = baseUnit->Triggers().stunTrigger = true;
}

void MotionUnit::RemoveActiveStun() { isActiveStun = baseUnit->Triggers().stunTrigger = false; }

void MotionUnit::TrFlip() {
    BaseUnitData& unit = baseUnit->baseUnitData;
    unit.facingRight = !unit.facingRight;
    engine::Object& root = *GetObject();
    if (baseUnit->idUnit != Config::ID_CB_BASE_ZOMBIE)
        root.SetLocalScale(root.LocalScale() * engine::Vec2{-1, 1});
    // The bar, and a picture that must stay readable, are mirrored back.
    bool isMirrored = root.LocalScale().x < 0;
    engine::Object& bar = baseUnit->hpbar->MainOb();
    bar.SetLocalScale({std::copysign(bar.LocalScale().x, root.LocalScale().x), bar.LocalScale().y});
    if (baseUnit->infoUnit.basedata.isNotFlipImage && baseUnit->otherHelp->trAnimUnit)
        if (auto* sprite = baseUnit->otherHelp->trAnimUnit->GetComponentInChildren<engine::SpriteRenderer>())
            sprite->flipX = isMirrored;
    if (BaseUnit* rider = unit.IsRidden() ? baseUnit->MountPartner() : nullptr)
        rider->baseUnitData.facingRightMount = unit.facingRight;
}

void MotionUnit::DoiMatTarget(engine::Vec3 pos) {
    const BaseUnitData& unit = baseUnit->baseUnitData;
    if (unit.facingRight ? pos.x < unit.position.x : pos.x > unit.position.x) TrFlip();
}
