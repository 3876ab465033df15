#pragma once
#include <map>
#include <vector>

// Where the player stands in a run through a world, and what is carried from one of its stages to the next.
struct DataPlayerInWorldSave {
    int idWorld = 0;
    int indexStageInWorld = 0;
    int indexBonusEnemy = 0;  // stages won, which make the enemies stronger

    // For each drawn stage: its id, the abilities that it grants, and its share of the world's treasures.
    std::vector<int> listIdStageCreate, listAmountSkillStageCreate;
    std::vector<int> listGoldInStage, listPartInStage, listEquipmentInStage;

    bool isActiveFirstPick = true;              // the first offer is still to come
    std::vector<int> listIdAbilitiesSkillPick;  // taken, in order
    int indexShowPick = 0;                      // offers that are still due
    bool isActivePickAbilitiesSkill = false;    // an offer is open
    std::vector<int> listIdAbilitiesRdPick;
    int stageVuaNhanSkillArmory = -1;  // the stage whose armory was taken last (vua nhan: just received)
    bool isActivePickAbilitiesSkillArmory = false;
    std::vector<int> listIdAbilitiesRdPickArmory;

    double secondsPlayed = 0;  // of the stages that are over
    std::map<int, int> kills;  // in them, by kind

    int idMountUse = -1;  // none
    int hpPlayer = -1;    // full
    bool isActiveGunAbility = true;
    bool isRevicedTalent = false, isReviced = false;  // used up

    void SetIsActiveFirstPick(bool value) { isActiveFirstPick = value; }
    void SetIsActiveGunAbility(bool value) { isActiveGunAbility = value; }
    void SetIndexStageInWorld(int index) { indexStageInWorld = index; }
    void SetIndexBonusEnemy(int index) { indexBonusEnemy = index; }
    void SetIndexShowPickSkill(int count) { indexShowPick = count; }
    void SetupMountNextStage(int idMount) { idMountUse = idMount; }
    void SetupHpNextStage(int hp) { hpPlayer = hp; }
    void SetRevice(bool value) { isReviced = value; }
    void SetReviceTalent(bool value) { isRevicedTalent = value; }
};
