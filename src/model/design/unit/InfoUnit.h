#pragma once
#include <string>
#include <vector>

#include "engine/data/Fields.h"
#include "model/design/DesignFile.h"
#include "model/design/unit/InfoAttackUnit.h"
#include "model/design/unit/InfoGun.h"
#include "model/design/unit/InfoSkillUnit.h"
#include "model/design/unit/UnitShow.h"

// Between which limits a unit's stamina is drawn, and what it costs to act. No stamina at all means that the
// unit never tires.
struct InfoStaminaUnitData {
    int minMaxStamina = 0, maxMaxStamina = 0;
    int minStaminaActive = 0, maxStaminaActive = 0;  // enough to get up again
    float minTimeRegen1Stamina = 0, maxTimeRegen1Stamina = 0;
    int minStaminaUseAttack = 0, minStaminaUseSkill = 0, minStaminaUseRun = 0, minStaminaUseBeHit = 0;
    int maxStaminaUseAttack = 0, maxStaminaUseSkill = 0, maxStaminaUseRun = 0, maxStaminaUseBeHit = 0;
    bool isUseWhenRegenAttack = false, isUseWhenRegenSkill = false, isUseWhenRegenRun = false;
    FIELDS(InfoStaminaUnitData, minMaxStamina, maxMaxStamina, minStaminaActive, maxStaminaActive,
           minTimeRegen1Stamina, maxTimeRegen1Stamina, minStaminaUseAttack, minStaminaUseSkill,
           minStaminaUseRun, minStaminaUseBeHit, maxStaminaUseAttack, maxStaminaUseSkill, maxStaminaUseRun,
           maxStaminaUseBeHit, isUseWhenRegenAttack, isUseWhenRegenSkill, isUseWhenRegenRun)
};

// The design of one kind of battle unit. Heroes and devils of "Data/Units" take their health, attack, speeds
// and prices from there; resistances are percentages, times are seconds.
struct InfoUnit {
    int id = 0;
    bool isNotFlipImage = false;
    std::vector<int> arrIdSlotSkillAdd;
    std::vector<InfoSkillAddIntoUnitData> arrInfoSkillAdd;
    bool isZombie = false;  // comes from outside and joins the battle on its way
    bool isBaseNormal = false;
    std::string name;
    bool isAttackBase = false;
    bool isTypeRange = false;  // fights from afar in the player's hands
    int hp = 0;
    std::vector<InfoGun> guns;
    int luck = 0;
    float critDmg = 0;
    int atkMeleeBase = 0, atkRangeBase = 0;
    float speedMin = 0, speedMax = 0;
    float speedFirst = 0;   // until the player's first hero is there
    float timePrepare = 0;  // before it can be called for the first time
    bool isAutoReloadBullet = false;
    float reloadTime = 0;
    int courageCost = 0;  // in energy
    float countDownSpawm = 0;
    float fireRate = 0, speedAttack = 0, speedAttackRange = 0;  // seconds between two attacks
    float rangeAttackX = 0, rangeAttackY = 0;
    float coldResist = 0, fireResist = 0, poisonResist = 0, thunderResist = 0, meleeResist = 0,
          rangeResist = 0;
    float freezeResist = 0;
    float dogeChance = 0;
    int armor = 0;
    int rageCost = 0, rageGain = 0;
    float rangFindTargetFly = 0;  // above 0 it also fights what flies
    bool isBeHit = false;         // a hit can stop what it does
    bool isNotBeStun = false, isNotBlood = false;
    int knockBackResist = 0, fearResist = 0, explosionResist = 0;
    bool isFly = false;
    bool isPWSpeed = false, isPWDMG = false, isPWProtect = false;  // power-ups that act on it
    int typeVatThe = 0;                                            // its VATTHE_ of TypeManager
    float zObjectSize = 0, heightObject = 0;
    bool isMount = false, canRideMount = false;
    float bonusRideAtkSpeed = 0, bonusRideRangeAtk = 0, bonusRideSizeBullet = 0, bonusRideAccuracy = 0;
    int bonusRideReducBulletFire = 0;
    float atkToMeleeUnit = 0, atkToRangedUnit = 0, atkToFlyUnit = 0, atkToNomralUnit = 0, atkToBossUnit = 0;
    int typeMove = 0;                             // a TYPE_UNIT_MOVE_ of TypeManager
    int combatType = 0;                           // 1 melee, 2 ranged
    int typeInBattle = 0;                         // 1 normal, 2 boss
    std::vector<int> arrTypeDie, arrRateTypeDie;  // ways to die, and their weights
    float kcFindTargetX = 0, kcFindTargetY = 0;   // how far those who stand there from the start look; 0: far
    std::vector<int> personalities;               // one is drawn for each unit
    float xChangeGoal = 0, yChangeGoal = 0;       // whoever comes this near draws it off its way
    float timeStepMove = 0;                       // between two puffs of dust
    int dieCreateSurface = 0;                     // the ground area that it leaves
    InfoStaminaUnitData infoStaminaUnitData;
    int rank = 0;
    std::vector<InfoAttackUnit> arrInfoAttackUnit;  // attack 1 is the first
    std::vector<InfoSkillUnit> arrInfoSkillUnit;
    std::vector<EditSkillAddData> arrEditSkillAddData;
    bool isCanControl = false;  // by the player's own hand
    std::vector<int> listIdSkillControl, listIdAttackControl;
    FIELDS(InfoUnit, id, isNotFlipImage, arrIdSlotSkillAdd, arrInfoSkillAdd, isZombie, isBaseNormal, name,
           isAttackBase, isTypeRange, hp, guns, luck, critDmg, atkMeleeBase, atkRangeBase, speedMin, speedMax,
           speedFirst, timePrepare, isAutoReloadBullet, reloadTime, courageCost, countDownSpawm, fireRate,
           speedAttack, speedAttackRange, rangeAttackX, rangeAttackY, coldResist, fireResist, poisonResist,
           thunderResist, meleeResist, rangeResist, freezeResist, dogeChance, armor, rageCost, rageGain,
           rangFindTargetFly, isBeHit, isNotBeStun, isNotBlood, knockBackResist, fearResist, explosionResist,
           isFly, isPWSpeed, isPWDMG, isPWProtect, typeVatThe, zObjectSize, heightObject, isMount,
           canRideMount, bonusRideAtkSpeed, bonusRideRangeAtk, bonusRideSizeBullet, bonusRideAccuracy,
           bonusRideReducBulletFire, atkToMeleeUnit, atkToRangedUnit, atkToFlyUnit, atkToNomralUnit,
           atkToBossUnit, typeMove, combatType, typeInBattle, arrTypeDie, arrRateTypeDie, kcFindTargetX,
           kcFindTargetY, personalities, xChangeGoal, yChangeGoal, timeStepMove, dieCreateSurface,
           infoStaminaUnitData, rank, arrInfoAttackUnit, arrInfoSkillUnit, arrEditSkillAddData, isCanControl,
           listIdSkillControl, listIdAttackControl)
};

// The resource "Datas/DataInfoUnit/InfoUnit" + battle unit id.
struct SetInfoUnitScriptable : DesignFile {
    std::string idUnit;
    InfoUnit infoUnit;
    // Written within "infoUnit" like all the rest, but no unit on the field needs a copy of its own.
    SoundsOfUnit sounds;
    std::vector<EffectOfMove> effects;
    std::vector<EffectOfHit> hits;
    FIELDS(SetInfoUnitScriptable, idUnit, infoUnit, sounds, effects, hits)

    static const SetInfoUnitScriptable& Of(int idUnit);  // an empty one, and logged, for an unknown unit
    // With the numbers that a hero or devil has in "Data/Units", so that they stand only there.
    static engine::Json ReadFile(const std::string& path);
};
