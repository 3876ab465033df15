#pragma once
#include <vector>

#include "model/design/unit/InfoStaminaUnit.h"
#include "model/design/unit/InfoUnit.h"

struct DamageIntoUnit;
struct InfoEnemyWave;

// What the abilities that were picked in a world run add to a unit.
struct InfoAbilityBonus {
    int bonusExtraShot = 0, rateExtraShot = 0;  // draws for one more volley, and the chance of each
    float rateDmgExtraShot = 1;
    int bonusBounce = 0;
    float rateDmgBounce = 0, rangeFindTargetBounce = 0;
    int bonusBrustShot = 0, bonusPiercing = 0;
    float rateBaseDmgPiercing = 0, rateDmgPiercing = 0;
    float bonusAtkBoost = 0, bonusAtkSpeedBoost = 0;  // shares: 1 doubles
    int bonusCritChanceBoost = 0;
    float bonusCritDmgBoost = 0;
    float bonusPercentMaxHp = 0;
    float bonusPercentRegenHpEndRoundBoost = 0, bonusPercentRegenHpKillBoost = 0;
    float bonusTimeInvincibleShieldBoost = 0;
};

// A unit of a running battle in numbers: its design, and what the player's progress and the battle make of
// it. Every unit has a record of its own, a copy of the untouched one that ManagerInfoUnit keeps:
//
//     infoUnit = ManagerInfoUnit::Instance->GetInfoUnit(id, isArmyPlayer);
//     infoUnit.SetInfoUnit(&entry, isStartUnit, isArmyPlayer);  // what the stage adds
//     infoUnit.SetupInfo();                                     // the numbers with which it fights
//
// The formulas lie in units/damage. They work in floats and cut whole numbers off towards zero.
struct InfoUnitData : InfoAbilityBonus {
    InfoUnitData() = default;
    explicit InfoUnitData(const InfoUnit& basedata);

    InfoUnit basedata;

    // Who it is.
    int keyDicMainUnit = -1;  // in the battle's register
    bool isBoss = false, isStartUnit = false, isCanControl = false;
    int rankUnit = 0, level = 0;
    int idDataUnit = 0;       // the hero or vehicle skill of the player that it stands for
    bool dataIsUnit = false;  // a hero
    int personality = 2, typeMoveUnit = 0, combatType = 0;
    std::vector<int> keyLinkIntoUnit;              // the units that follow its linked skills
    std::vector<bool> arrIndexSlotSkillAddActive;  // which of basedata.arrIdSlotSkillAdd are taken

    // What its attack is made from. "NotMultiWepaon" leaves weapons out; skills go by the "Ability" pair.
    int atkMeleeBase = 0, atkRangeBase = 0;
    int atkMeleeBaseNotMultiWepaon = 0, atkRangeBaseNotMultiWepaon = 0;
    int atkMeleeBaseNotMultiWepaonAbility = 0, atkRangeBaseNotMultiWepaonAbility = 0;

    // What the stage's entry and the missions won add.
    int damAddAttack = 0, hpAdd = 0, luckAdd = 0, knockbackBonus = 0;
    float speedAdd = 0, atkSpeedAdd = 0;
    float coldResistAdd = 0, freezeResistAdd = 0, fireResistAdd = 0, poisonResistAdd = 0;
    float thunderResistAdd = 0, meleeResistAdd = 0, rangeResistAdd = 0;
    float sizeBonus = 0, sizeHpBonus = 0, sizeAtkBonus = 0;
    int hpLevelBonus = 0, atkLevelBonus = 0;

    // The numbers with which it fights.
    int hp = 0;  // at most
    int atkMelee = 0, atkRange = 0;
    float atkToMeleeUnit = 0, atkToRangedUnit = 0, atkToFlyUnit = 0, atkToNomralUnit = 0, atkToBossUnit = 0;
    float atkSpeedMelee = 0, atkSpeedRange = 0;  // seconds between two attacks
    float moveSpeed = 0;                         // in tenths of a unit a second
    float scaleSize = 1;
    float maxRange = 0;
    float kcAutoFindX = 0, kcAutoFindY = 0, kcFindTargetX = 0, kcFindTargetY = 0;
    int luck = 0;
    int tileCrit = 0;  // the chance of a critical hit, in percent
    float critDmg = 0, rateBonusCritDmg = 1;
    bool isWillCritAttack = false;
    int knockBackResist = 0, meleeArmor = 0;
    float coldResistCurrent = 0, freezeResistCurent = 0, fireResistCurent = 0, poisonResistCurent = 0;
    float thunderResistCurent = 0, meleeResistCurent = 0, rangeResistCurent = 0;
    float dogeChancCurrent = 0;  // to dodge, in percent
    InfoStaminaUnit infoStaminaUnit;

    // What skills, power-ups and the ground do to it for a while.
    float rateDamBonus = 0, ratePWDMG = 0;  // factors on its damage
    float ratePWResDMG = 0;                 // the share of damage that it is spared
    float rateSpeedAttack = 0;              // factor on the pause after an attack
    float rateTeamDmg = 0;

    // The pause after an attack.
    float timeWaitAttackMain = 0, timeWaitAttack = 0;  // all of it, and what is left
    bool updateTimeSpeedAttack = false;                // it runs
    bool isJustAtiveAttackInAnim = false;              // the running plan has struck

    // Guns and mounts.
    int idGunUse = 0;
    bool isActiveReloadBullet = false;
    int amountBurst = 0, countBurst = 0;
    float bonusAtkSpeedBurst = 0;
    float bonusOnMountAtkSpeed = 0, bonusOnMountRangeAtk = 0, bonusOnMountSizeBullet = 0;
    float bonusOnMountAccuracy = 0;
    int bonusRideReducBulletFire = 0;  // added to the rounds that a shot takes

    // World runs.
    float percentBaseAtk = 1, percentBaseCritChance = 1, percentBaseCritDmg = 1, percentBaseSizeBullet = 1;
    float valueRegenHpEndRound = 0, percentRegenHpEndRound = 0;
    float healingEffency = 0;              // share added to all that heals it
    int indexRivive = 0, countRivive = 0;  // revivals allowed and used
    float rateHpRevive = 0;

    void SetAtkBase(int melee, int range);
    // The place of an attack; -1 when the unit has none at all.
    int GetIndexInfoAttackUnit(int index) const { return basedata.arrInfoAttackUnit.empty() ? -1 : index; }
    int GetIndexInfoSkillUnit(int id) const;  // -1 for none

    // InfoUnitData.Stats.cpp
    // The entry may be missing. In a boss fight its level counts as 16.
    void SetInfoUnit(const InfoEnemyWave* info, bool isStartUnit, bool isArmyPlayer);
    void SetupLevelZombie(int level, int typeTag, bool isArmyPlayer);
    void SetupInfo();
    void SetKeyLinkIntoUnit(const std::vector<int>& keys) { keyLinkIntoUnit = keys; }
    void SetKeyDicMain(int keyDicMain, bool isBoss);
    void SetScaleStatUnit(float rateHp, float rateAtk, float rateSpeedMove, float rateSpeedAtk);
    void SetSizeUnit(float scale) { scaleSize = scale; }
    void RefreshAbilitiesSkill() { static_cast<InfoAbilityBonus&>(*this) = {}; }
    void RefreshInfoPickAbilitiesSkill();
    void RefreshSpeedAttack();
    void RefreshCrit();
    int GetMaxHp(int hpBase) const;
    int GetAtkMelee(int atkBase) const;
    int GetAtkRange(int atkBase) const { return GetAtkMelee(atkBase); }
    float GetAttackSpeed(float atkSpeedBase) const;
    float GetRateBonusCritDmg() const;
    // Zeros take the bonuses away again.
    void ActiveOnMount(float atkSpeed, float rangeAtk, float sizeBullet, float accuracy, int reducBulletFire);
    void SetUseGun(const InfoGun& gun, int keyDicMy);
    void ActiveRegenStamina();  // draws anew how long a point takes
    void AddSkillIntoSlotByIndex(int index) { arrIndexSlotSkillAddActive.at(size_t(index)) = true; }
    void RemoveSkillIntoSlotByIndex(int index) { arrIndexSlotSkillAddActive.at(size_t(index)) = false; }

    // InfoUnitData.Fight.cpp
    void CheckCrit();                         // draws whether the next attack is critical
    void ActiveDelayAttack(int indexAttack);  // starts the pause after it
    void EndPlanAIReset() { isJustAtiveAttackInAnim = false; }
    void SetRateAttackBonus(float rate) { rateDamBonus = rate; }
    int GetIndexDam(int indexDamage, int typeRaceDamage) const;
    // The damage that this unit takes from a hit (phai nhan: must take).
    int GetDamPhaiNhan(const DamageIntoUnit& hit) const;
    int GetHpRegenEndStage() const;
    int GetHpRegenKillEnemy(int hpEnemyBase) const;
    int GetHpRegenHPMySelfByKillEnemy() const;
    int GetTypeDieNormal() const;  // draws a TYPE_DIE_ of TypeManager
    bool UseRivive();

private:
    void GrowAsHero();
    void SetupStamina();
    void SetupMaxRange();
};
