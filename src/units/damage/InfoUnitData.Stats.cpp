#include <algorithm>

#include "battle/camera/CameraShake.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "model/design/stage/InfoEnemyWave.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/SetInfoIntoUnit.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/unit/BaseUnit.h"

namespace {
constexpr int kLevelInBossFights = 16;

// A fixed value uses up no random number.
template <class Number>
Number DrawBetween(Number least, Number most) {
    return least == most ? least : engine::Random::Range(least, most);
}
}  // namespace

void InfoUnitData::SetInfoUnit(const InfoEnemyWave* info, bool standsFromStart, bool isArmyPlayer) {
    isStartUnit = standsFromStart;
    if (!info) return;
    level = Config::typeModeInGame == Config::TYPE_MODE_BOSS ? kLevelInBossFights : info->level;
    rankUnit = info->rank;
    damAddAttack = info->atkAdd;
    hpAdd = info->hpAdd;
    luckAdd = info->luckAdd;
    speedAdd = info->speedAdd;
    atkSpeedAdd = info->atkSpeedAdd;
    coldResistAdd = info->coldResistAdd;
    freezeResistAdd = info->freezeResistAdd;
    fireResistAdd = info->fireResistAdd;
    poisonResistAdd = info->poisonResistAdd;
    thunderResistAdd = info->thunderResistAdd;
    meleeResistAdd = info->meleeResistAdd;
    rangeResistAdd = info->rangeResistAdd;
    sizeBonus = info->sizeAdd;
    sizeHpBonus = info->hpSizeAdd;
    sizeAtkBonus = info->atkSizeAdd;
    knockbackBonus = info->knockbackAdd;
    if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        GrowAsHero();
    else
        SetupLevelZombie(level, info->typeTag, isArmyPlayer);
    basedata.arrEditSkillAddData = info->arrEditSkillAddData;
}

void InfoUnitData::GrowAsHero() {
    basedata.atkMeleeBase = int(LogicAPI::GetHeroAtk(float(basedata.atkMeleeBase), level, rankUnit));
    basedata.atkRangeBase = int(LogicAPI::GetHeroAtk(float(basedata.atkRangeBase), level, rankUnit));
    SetAtkBase(basedata.atkMeleeBase, basedata.atkRangeBase);
    basedata.hp = int(LogicAPI::GetHeroHP(float(basedata.hp), level, rankUnit));
    basedata.speedAttack = LogicAPI::GetHeroATKSpeed(basedata.speedAttack, level, rankUnit);
    basedata.speedAttackRange = LogicAPI::GetHeroATKSpeed(basedata.speedAttackRange, level, rankUnit);
}

void InfoUnitData::SetupLevelZombie(int levelOfEntry, int typeTag, bool isArmyPlayer) {
    bool isOwnHero = typeTag == TypeManager::TAG_INDEX_ALLY && isArmyPlayer;
    if (isOwnHero && SetInfoIntoUnit::CheckUnlockUnit(basedata.id)) return;
    int health = basedata.hp + hpAdd;
    int attack = damAddAttack + (basedata.rangeAttackX > 1 ? atkRangeBase : atkMeleeBase);
    if (Config::typeModeInGame == Config::TYPE_MODE_BOSS) {
        hpLevelBonus = LogicAPI::GetEnemyHPModeBoss(health, levelOfEntry);
        atkLevelBonus = LogicAPI::GetEnemyAtkModeBoss(attack, levelOfEntry);
    } else {
        hpLevelBonus = LogicAPI::GetEnemyHP(health);
        atkLevelBonus = LogicAPI::GetEnemyAtk(attack);
    }
}

void InfoUnitData::SetupInfo() {
    SetupStamina();
    rateDamBonus = ratePWDMG = rateSpeedAttack = 1;
    moveSpeed = std::max(DrawBetween(basedata.speedMin, basedata.speedMax) + speedAdd, 0.f);
    critDmg = basedata.critDmg;
    luck = basedata.luck + luckAdd;
    RefreshSpeedAttack();
    hp = GetMaxHp(basedata.hp + hpAdd);
    atkMelee = GetAtkMelee(atkMeleeBase + damAddAttack);
    atkRange = GetAtkRange(atkRangeBase + damAddAttack);
    atkMeleeBaseNotMultiWepaonAbility = GetAtkMelee(atkMeleeBaseNotMultiWepaon + damAddAttack);
    atkRangeBaseNotMultiWepaonAbility = GetAtkRange(atkRangeBaseNotMultiWepaon + damAddAttack);
    knockBackResist = basedata.knockBackResist + knockbackBonus;
    coldResistCurrent = basedata.coldResist + coldResistAdd;
    freezeResistCurent = basedata.freezeResist + freezeResistAdd;
    fireResistCurent = basedata.fireResist + fireResistAdd;
    poisonResistCurent = basedata.poisonResist + poisonResistAdd;
    thunderResistCurent = basedata.thunderResist + thunderResistAdd;
    meleeResistCurent = basedata.meleeResist + meleeResistAdd;
    rangeResistCurent = basedata.rangeResist + rangeResistAdd;
    dogeChancCurrent = basedata.dogeChance;
    SetupMaxRange();
    RefreshCrit();
    const std::vector<int>& choice = basedata.personalities;
    personality = choice.empty() ? TypeManager::TYPE_PERSONALITY_UNIT_NORMAL
                                 : choice[size_t(engine::Random::Range(0, int(choice.size())))];
}

void InfoUnitData::SetupStamina() {
    const InfoStaminaUnitData& design = basedata.infoStaminaUnitData;
    InfoStaminaUnit& stamina = infoStaminaUnit;
    stamina.maxStamina = DrawBetween(design.minMaxStamina, design.maxMaxStamina);
    stamina.staminaActive = DrawBetween(design.minStaminaActive, design.maxStaminaActive);
    ActiveRegenStamina();
    stamina.staminaUseAttack = DrawBetween(design.minStaminaUseAttack, design.maxStaminaUseAttack);
    stamina.staminaUseSkill = DrawBetween(design.minStaminaUseSkill, design.maxStaminaUseSkill);
    stamina.staminaUseBeHit = DrawBetween(design.minStaminaUseBeHit, design.maxStaminaUseBeHit);
    stamina.staminaUseRun = DrawBetween(design.minStaminaUseRun, design.maxStaminaUseRun);
    stamina.isUseStamina = stamina.maxStamina != 0;
    stamina.Reset();
}

void InfoUnitData::ActiveRegenStamina() {
    const InfoStaminaUnitData& design = basedata.infoStaminaUnitData;
    infoStaminaUnit.timeRegen1Stamina = DrawBetween(design.minTimeRegen1Stamina, design.maxTimeRegen1Stamina);
}

// Heroes differ a little in their reach, so that they do not all stop on one line.
void InfoUnitData::SetupMaxRange() {
    float reach = basedata.rangeAttackX;
    maxRange = basedata.isZombie ? reach : engine::Random::Range(reach, reach + 1);
}

void InfoUnitData::SetKeyDicMain(int keyDicMain, bool asBoss) {
    keyDicMainUnit = keyDicMain;
    isBoss = asBoss;
}

void InfoUnitData::SetScaleStatUnit(float rateHp, float rateAtk, float rateSpeedMove, float rateSpeedAtk) {
    hp = int(rateHp * float(hp));
    atkSpeedMelee = std::max(rateSpeedAtk * atkSpeedMelee, Config::maxSpeedAtk);
    atkSpeedRange = std::max(rateSpeedAtk * atkSpeedRange, Config::maxSpeedAtk);
    atkMelee = int(float(atkMelee) * rateAtk);
    atkRange = int(float(atkRange) * rateAtk);
    moveSpeed *= rateSpeedMove;
}

void InfoUnitData::RefreshInfoPickAbilitiesSkill() {
    critDmg = basedata.critDmg * percentBaseCritDmg;
    RefreshSpeedAttack();
    hp = GetMaxHp(basedata.hp + hpAdd);
    atkMelee = GetAtkMelee(int(percentBaseAtk * float(atkMeleeBase)));
    atkRange = GetAtkRange(int(percentBaseAtk * float(atkRangeBase)));
    atkToMeleeUnit = basedata.atkToMeleeUnit * percentBaseAtk;
    atkToRangedUnit = basedata.atkToRangedUnit * percentBaseAtk;
    atkToFlyUnit = basedata.atkToFlyUnit * percentBaseAtk;
    atkToNomralUnit = basedata.atkToNomralUnit * percentBaseAtk;
    atkToBossUnit = basedata.atkToBossUnit * percentBaseAtk;
    knockBackResist = basedata.knockBackResist + knockbackBonus;
    SetupMaxRange();
    RefreshCrit();
}

void InfoUnitData::RefreshSpeedAttack() {
    atkSpeedMelee = GetAttackSpeed(basedata.speedAttack - atkSpeedAdd);
    atkSpeedRange = GetAttackSpeed(basedata.speedAttackRange - atkSpeedAdd);
}

void InfoUnitData::RefreshCrit() {
    tileCrit = int(float(bonusCritChanceBoost) + percentBaseCritChance * float(luck) * 0.25f);
    rateBonusCritDmg = GetRateBonusCritDmg();
}

int InfoUnitData::GetMaxHp(int hpBase) const {
    float base = float(hpBase);
    return std::max(hpBase + hpLevelBonus + int(sizeHpBonus * base) + int(bonusPercentMaxHp * base), 1);
}

int InfoUnitData::GetAtkMelee(int atkBase) const {
    float base = float(atkBase);
    return atkBase + atkLevelBonus + int(sizeAtkBonus * base) + int(bonusAtkBoost * base);
}

float InfoUnitData::GetAttackSpeed(float atkSpeedBase) const {
    float haste = std::max(bonusOnMountAtkSpeed + (bonusAtkSpeedBoost + 1), 0.05f);
    return std::max(atkSpeedBase / haste, Config::maxSpeedAtk);
}

void InfoUnitData::ActiveOnMount(float atkSpeed, float rangeAtk, float sizeBullet, float accuracy,
                                 int reducBulletFire) {
    bonusOnMountAtkSpeed = atkSpeed;
    bonusOnMountRangeAtk = rangeAtk;
    bonusOnMountSizeBullet = sizeBullet;
    bonusOnMountAccuracy = accuracy;
    bonusRideReducBulletFire = reducBulletFire;
    RefreshSpeedAttack();
    if (idGunUse < 1) return;
    BaseUnit* unit = MainGamePlay::Instance->GetUnitDic(keyDicMainUnit);
    if (const InfoGun* gun = unit ? unit->otherHelp->GetGun(idGunUse) : nullptr)
        SetUseGun(*gun, keyDicMainUnit);
}

void InfoUnitData::SetUseGun(const InfoGun& gun, int keyDicMy) {
    idGunUse = gun.id;
    kcAutoFindX = gun.kcAutoFindX + bonusOnMountRangeAtk;
    kcAutoFindY = gun.kcAutoFindY + bonusOnMountRangeAtk;
    MainGamePlay& battle = *MainGamePlay::Instance;
    if (keyDicMy == battle.keyUnitControl) battle.cameraShake->SetRangeCameraByRangeGun(kcAutoFindX);
}
