#pragma once
#include <vector>

#include "battle/world/DataPlayerInWorldSave.h"

struct InfoBonusByStageWin;
struct InfoWorldStage;
struct WorldInfoGameplayCurrent;
namespace Ferrowind {
class WorldInfoGameplay;
}

// A run through a world: stages drawn from the world's groups, its treasures spread over them, and abilities
// to pick in between. The run outlives its battles and is not saved. The world editor starts one with
// CreateNewMapWorld; then world/MainGamePlay.World.cpp leads through its stages and offers.
class WorldControlStage {
public:
    static DataPlayerInWorldSave& dataPlayerInWorldSave();
    static Ferrowind::WorldInfoGameplay& worldInfoGameplay();  // the design tables, read when a run starts
    static WorldInfoGameplayCurrent& worldInfoGameplayCurrent();

    static bool CreateNewMapWorld(int idWorld);  // false, and logged, when there is no such world
    static void StartRun(const InfoWorldStage& world);
    static bool IsRunning();  // from its start until it is won, lost or left
    static void CompleteStage(int typeStage);
    static bool IsFinishWorld();  // the last stage is being played, or there is no run
    static void ResetWorld();

    // For a party in which nobody shoots.
    static void DropAbilitiesForShots();

    // Of the stage that is played now; 0 when there is none.
    static int GetStageInWorldNow();
    static int GetAmountSkillCompStageInWorldNow();
    static float GetStatsBonusAtkEnemy();
    static float GetStatsBonusHpEnemy();

    static void ActivePickAbilitySkill();  // offers three
    static void PickedAbilitySkill(int idAbility);
    static void ActivePickAbilitySkillArmory();  // offers two, and pauses the battle until the pick
    static void PickedAbilitySkillArmory(const std::vector<int>& idsAbility);

    // The share of each stage, from the modes of the stages: two thirds go to the bosses, the rest to the
    // ordinary fights. Gold is spent exactly; the fraction of an item is its chance.
    static std::vector<int> CalculatorGoldInStage(int total, const std::vector<int>& modes);
    static std::vector<int> CalculatorItemInStage(float total, const std::vector<int>& modes);

private:
    static void CreateListStage();
    static void SpreadTreasures();
    static void AddIdAbiliteSkillIntoList(int idAbility);
    static float BonusOfEnemies(float InfoBonusByStageWin::*bonus, const char* name);

    struct State;
    static State& Get();
};
