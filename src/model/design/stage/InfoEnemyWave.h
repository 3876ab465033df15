#pragma once
#include <string>
#include <vector>

#include "model/design/stage/InfoPosSpawn.h"
#include "model/design/unit/InfoSkillUnit.h"

// What must happen to a unit or on the field.
struct DKTriggerHelp {
    int type = 0;     // a TYPE_TRIGGERWAVE_ of TypeManager
    float value = 0;  // for health: the share that is left
    FIELDS(DKTriggerHelp, type, value)
};

// The same, and the wave that follows.
struct DKTriggerWave : DKTriggerHelp {
    int indexWaveTrigger = 0;  // the id of the trigger wave that starts
    float delayWave = 0;
    FIELDS_WITH_BASE(DKTriggerWave, DKTriggerHelp, indexWaveTrigger, delayWave)
};

// Some units of one kind, who stand there from the start or come with a wave, and what sets them apart from
// their design.
struct InfoEnemyWave {
    int id = 0;                  // battle unit id
    std::vector<int> keyDicUse;  // fixed keys in the battle's register, one for each unit, or none
    std::vector<int> keyLinkIntoUnit;
    int amount = 0;
    float delaySpawm = 0;   // before each of them
    int indexPosition = 0;  // the id of the stage's spawn point; -1: infoPosSpawnCustom
    int typeTag = 0;        // their side: a TAG_INDEX_ of TypeManager
    bool isBoss = false;
    int idSkin = 0;  // the look of an enemy base
    InfoPosSpawn infoPosSpawnCustom;
    bool isFirstTalk = false;
    std::string contentTalk;
    float timeShowTalk = 0;
    int rank = 0, level = 0;
    int atkAdd = 0, hpAdd = 0;
    float speedAdd = 0, atkSpeedAdd = 0;
    int luckAdd = 0;
    float coldResistAdd = 0, freezeResistAdd = 0, fireResistAdd = 0, poisonResistAdd = 0,
          thunderResistAdd = 0;
    float meleeResistAdd = 0, rangeResistAdd = 0;
    float sizeAdd = 0, hpSizeAdd = 0, atkSizeAdd = 0;
    int knockbackAdd = 0;
    bool isChangeColor = false;
    float colorNormalR = 0, colorNormalG = 0, colorNormalB = 0;
    float colorBlackR = 0, colorBlackG = 0, colorBlackB = 0;
    std::vector<InfoSkillAddIntoUnitData> arrInfoSkillAdd;
    std::vector<EditSkillAddData> arrEditSkillAddData;
    bool isTriggerWave = false;
    std::vector<DKTriggerWave> dkTriggerWave;  // each starts a wave, once for each unit
    bool isTriggerHelp = false;
    std::vector<DKTriggerWave> dkTriggerHelp;  // the unit calls for help
    FIELDS(InfoEnemyWave, id, keyDicUse, keyLinkIntoUnit, amount, delaySpawm, indexPosition, typeTag, isBoss,
           idSkin, infoPosSpawnCustom, isFirstTalk, contentTalk, timeShowTalk, rank, level, atkAdd, hpAdd,
           speedAdd, atkSpeedAdd, luckAdd, coldResistAdd, freezeResistAdd, fireResistAdd, poisonResistAdd,
           thunderResistAdd, meleeResistAdd, rangeResistAdd, sizeAdd, hpSizeAdd, atkSizeAdd, knockbackAdd,
           isChangeColor, colorNormalR, colorNormalG, colorNormalB, colorBlackR, colorBlackG, colorBlackB,
           arrInfoSkillAdd, arrEditSkillAddData, isTriggerWave, dkTriggerWave, isTriggerHelp, dkTriggerHelp)
};

struct InfoWave {
    int id = 0;
    int typeWave = 0;      // a TYPE_SPAWN_WAVE_ of TypeManager
    int amountActive = 0;  // how often it can run; 0: as often as you like
    bool isLoop = false;   // begins again when all have come
    float delayWave = 0, delaySpawm = 0;
    std::vector<InfoEnemyWave> listEnemys;  // one entry after the other
    int countActive = 0;                    // how often it ran
    FIELDS(InfoWave, id, typeWave, amountActive, isLoop, delayWave, delaySpawm, listEnemys, countActive)

    void ActiveWave() { ++countActive; }
};
