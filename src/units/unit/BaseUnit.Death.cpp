/*
 * Settles what becomes of a unit whose health has run out. BeHitToDie chooses among a death skill,
 * a mount's flight, a revival and a real fall. Fall picks the manner of dying and then either
 * raises dieTrigger or finds the unit already gone. HelpDieActive does the settling that all these
 * manners share, guarded by isDie, and ReviceUnit and ActiveHsUnit clear the marks again so that a
 * later death counts anew.
 */
#include "units/unit/BaseUnit.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "battle/spawning/UpdateZ.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/world/WorldControlStage.h"
#include "engine/base/Random.h"
#include "services/device/VibrationManager.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/figures/Footwork.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"

namespace {
constexpr float kImmuneAfterRevival = 2;
constexpr float kWindSeconds = 1, kWindTilt = 15;
constexpr engine::Vec2 kWayInWind{18, 4};
constexpr float kDelayOfLeftArea = 0.5f, kLifeOfLeftArea = 90;
}  // namespace

// Returns false just for a ridden mount, which runs off instead of dying; the caller then drops
// the rest of the blow. In the other cases, a revival included, it returns true.
bool BaseUnit::BeHitToDie(const DamageIntoUnit& damInfo) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // The killer may be gone from the battle, be the victim itself or be dying too; none of these
    // gets the reward for a kill.
    if (BaseUnit* killer = battle.GetUnitDic(damInfo.mKeyDicUnit);
        killer && killer != this && !killer->IsDead() && !killer->isHpZero)
        killer->KillEnemy();
    unitHpData.hp = 0;
    motionUnit->RemoveActiveTimeScale();
    ShowDamage(damInfo);

    if (controlSkillUnit && controlSkillUnit->CheckSKillActive(TypeManager::SKILL_TYPE_DIE_SKILL)) {
        // Fall is not called on this road, so dieTrigger stays as it was. The mark sends later
        // blows to Flinch and not back here.
        isHpZero = true;  // the skill decides what becomes of it
    } else {
        if (int surface = infoUnit.basedata.dieCreateSurface; surface > 0)
            battle.AddElementInfoSpawnSurfaceArea({.idSurface = surface,
                                                   .posSurface = baseUnitData.position,
                                                   .levelSurface = infoUnit.level,
                                                   .timeHideAdd = kLifeOfLeftArea},
                                                  kDelayOfLeftArea);
        ClearBoPhatOnUnit();
        // Comes before the effect, the sound and the revival, so a beaten mount gets none of them.
        // Its rider is thrown later, when the flight that disobeyTrigger asks for is under way.
        if (baseUnitData.IsRidden()) {
            EndPlan();
            Triggers().disobeyTrigger = true;
            return false;
        }
        battle.controlPoolsGP->ShowEffectDie(baseUnitData.position, isHuongMinhSoVoiAttack);
        battle.SoundUnitDie(this, damInfo);
        if (infoUnit.UseRivive()) {
            ReviceUnit(infoUnit.rateHpRevive, kImmuneAfterRevival);
            WorldControlStage::dataPlayerInWorldSave().SetReviceTalent(true);
        } else {
            Fall(damInfo);
        }
    }
    ReleaseSouls(damInfo);
    return true;
}

void BaseUnit::Fall(const DamageIntoUnit& damInfo) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // Set before the plan ends and the kind of death is chosen, so that whatever asks meanwhile
    // finds a dying unit.
    isHpZero = true;
    baseUnitData.directionVangItemDie = damInfo.infoAttack.directionHit;
    EndPlan();
    bool isUnit = baseUnitData.typeVatThe == TypeManager::VATTHE_UNIT;
    if (isUnit && damInfo.infoAttack.baseData.raceAttack == TypeManager::ATTACK_RACE_WIND)
        DieWind();
    else if (isUnit)
        FallByKind(damInfo);
    // Who is gone already leaves no corpse.
    Triggers().dieTrigger = !IsDead();

    // Off the list first, then the check whether the battle is over, so the fallen is not counted
    // among those still standing.
    battle.RemoveListEnemyInBattle(this);
    battle.CheckDieUnitToCheckFinishGame(this);
    LeaveControl();
}

// Standing and pushed deaths go on to tell the battle at the end. A bursting unit and a kind not
// listed return before that.
void BaseUnit::FallByKind(const DamageIntoUnit& damInfo) {
    auto push = [&](float speed, float seconds) {
        // Forces from earlier blows are cleared so they do not add to this last push. Its speed
        // varies by chance: 3 becomes something from 2.1 to 3.3.
        motionUnit->ClearForeOnUnit();
        motionUnit->AddMoveMore(damInfo.infoAttack.directionHit, engine::Random::Range(0.7f, 1.1f) * speed,
                                seconds);
    };
    switch (infoUnit.GetTypeDieNormal()) {
        case TypeManager::TYPE_DIE_NORMAL_STAND:
            break;
        case TypeManager::TYPE_DIE_PUSH_SMALL:
            push(3, 0.4f);
            break;
        case TypeManager::TYPE_DIE_PUSH_LARGE:
            push(6, 0.8f);
            break;
        case TypeManager::TYPE_DIE_EXPLOSION_BROKEN:
            otherHelp->ActiveDieExolotion();
            return actionUnit->DieBienMatLuon();
        default:
            return;
    }
    MainGamePlay::Instance->ActiveUnitBeHitToDie(this, damInfo);
}

// A skill of the killer may make the fallen burst.
void BaseUnit::ReleaseSouls(const DamageIntoUnit& damInfo) {
    for (const EffectHitOnDmg& effect : damInfo.arrEffectHitOnDmg) {
        if (effect.idEffect != TypeManager::ID_SKILL_ADD_FATAL_EXPLOSION) continue;
        // Used as a factor, not as a number out of a hundred: a share of 0.5 and a base of 101
        // give 50, as int() cuts the fraction.
        float share = effect.infoSkillUnit.percentDmgBase;
        engine::Vec3 place = baseUnitData.position;
        DamageIntoUnit burst = DmgUnitHelper::GetDmgIntoUnit(
            damInfo, {.atkMelee = int(share * float(damInfo.atkMeleeBaseNotMultiWepaonAbility)),
                      .atkRange = int(share * float(damInfo.atkRangeBaseNotMultiWepaonAbility)),
                      .infoAttack = effect.infoAttackEffect,
                      .infoAttackDPS = {},
                      .posStartHit = place});
        burst.hesoPWDMG = damInfo.hesoPWDMG;
        MainGamePlay::Instance->CreateUnitSoulSkill(
            {.idGroupAtk = effect.myRace,
             .isRight = baseUnitData.facingRight,
             .idItemDrop = TypeManager::ID_ANIM_SKILL_UNIT_EXPLOSION,
             .posStart = place,
             .posFinal = place,
             .typeItemMove = TypeManager::TYPE_ITEM_MOVE_STAND_MY_FACING,
             .infoDamage = burst,
             .infoAttackUnit = effect.infoAttackEffect,
             .ends = ShotEnds::At(Footwork::GroundOf(this))});
    }
}

// Every road out of life leads through here, and pays its rewards once.
void BaseUnit::HelpDieActive() {
    // exchange sets isDie and hands back its old value: false on the first call, which goes on,
    // true on a repeat, which stops here. So a unit that dies by wind and is then deleted through
    // DieBienMatLuonActive pays once.
    if (std::exchange(trangThaiBeHitData.isDie, true)) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    StopTalkHelp();
    // Done for rider and mount alike: a dying rider sends its mount off, a dying mount throws its
    // rider.
    LoseMountPartner();
    HideInBattle();
    HideWarnings();
    LeaveControl();
    if (controlSkillUnit) controlSkillUnit->UnSetActiveUpdateAllSkill();
    motitionData.ResetValue();

    if (baseUnitData.indexTag != TypeManager::TAG_INDEX_SOUL) battle.AddRage(infoUnit.basedata.rageGain);
    // Allies and bases drop nothing and are not counted as kills, but they still reach the wave
    // and talk triggers below.
    if (IsFoe() && !IsBase()) {
        battle.controlStage->CheckDropItem(baseUnitData.position);
        battle.AddKillEnemy(infoUnit.idDataUnit, 1);
    }
    CheckTriggerActiveEventWave(TypeManager::TYPE_TRIGGERWAVE_DIE, 1);
    CheckTriggerTalkHelp(TypeManager::TYPE_TRIGGERWAVE_DIE, 1);
}

// Hears DieAction. The seconds it is given are not needed here.
void BaseUnit::UnitDie(float) {
    HelpDieActive();
    baseUnitData.actionState = TypeManager::UNIT_STATE_DIE;
    if (MainGamePlay::IsArmyBattle()) VibrationManager::Vibrate(TapticModel::medium);
}

void BaseUnit::DieBienMatLuonActive() {
    HelpDieActive();
    // Comes last, since the settling above still reads the unit's position and data.
    DeleteUnit();
}

void BaseUnit::DeleteUnitTrigger() {
    MainGamePlay::Instance->RemoveListEnemyInBattle(this);
    MainGamePlay::Instance->CheckDieUnitToCheckFinishGame(this);
    isDieAc = true;
    triggerMethodBaseUnitData.triggerStartKh =
        false;  // A plan that it has chosen in this very step must not begin.
}

// The unit is blown off the field instead of falling. HelpDieActive runs at once and not at the
// end of the flight, so Fall finds the unit dead and raises no dieTrigger.
void BaseUnit::DieWind() {
    // Path movement and updateZ are switched off first, because UpdateMove sets the position from
    // now on.
    updateZ->isActive = baseUnitData.isActiveMovePathfinding = false;
    trMySelf->SetLocalAngle(isHuongMinhSoVoiAttack ? -kWindTilt : kWindTilt);
    if (shadownUnit) shadownUnit->SetActive(false);
    motionUnit->BeHitActive();
    HelpDieActive();
    baseUnitData.actionState = TypeManager::UNIT_STATE_DIE;
    // Must be stored before the timer starts, as UpdateMove reckons the whole flight from it.
    posStart = baseUnitData.position;
    mEct.Start(kWindSeconds, {this, &BaseUnit::DieBienMatLuonActive}, {this, &BaseUnit::UpdateMove});
}

// The rate counts down: at 1 the unit is at posStart, at 0.25 it is 13.5 along and 3 up, at 0 the
// full 18 and 4. A blow that came from the left carries it right, otherwise it goes left. Depth
// (z) is kept.
void BaseUnit::UpdateMove(float rate) {
    engine::Vec2 way = kWayInWind * engine::Vec2{isHuongMinhSoVoiAttack ? 1.f : -1.f, 1};
    baseUnitData.position = {posStart + way * (1 - rate), baseUnitData.position.z};
    triggerMethodBaseUnitData.triggerUpdatePos();
}

void BaseUnit::ReviceUnit(float tileHp, float timeImm) {
    // At least 1, since a small share may be cut to 0: a maximum of 1 at rate 0.5 would leave the
    // revived unit without health.
    unitHpData.hp = std::max(1, int(float(unitHpData.maxHp) * tileHp));
    RefreshHpDisplay();
    // All three marks go together. With isHpZero left set, the next deadly blow would merely make
    // the unit flinch; with isDie left set, its next death would pay nothing.
    trangThaiBeHitData.isDie = isHpZero = Triggers().dieTrigger = false;
    EndPlan();
    ActiveImmbonus(timeImm);
    MainGamePlay::Instance->controlPoolsGP->ShowEffectRevive(otherHelp->trHeightUnit);
}

// What death has taken (HelpDieActive) and a unit that rises again has for life, it gets back here. The
// ground takes hold of it anew.
void BaseUnit::ActiveHsUnit() {
    // Full health, where ReviceUnit gives back a share.
    unitHpData.hp = unitHpData.maxHp;
    hpbar->ResetBar(unitHpData);
    trangThaiBeHitData.isDie = isHpZero = false;
    if (isPWSpeed) BuffSpeedUp();
    CheckDeActiveSurfaceArea();
    if (IsControlled()) {
        // Steering is ended and then set up again from the battle's present mode, as the player
        // may have changed it meanwhile.
        EndSteering();
        ActiveModeControlUnit(MainGamePlay::Instance->modeControlUnit);
    }
    UnHideInBattle();
}
