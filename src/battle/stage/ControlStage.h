#pragma once
#include <optional>
#include <string>

#include "battle/stage/ControlStageBase.h"

// The stage of the battle that the player chose in the menus, with the player's own side in it: the lent
// hero of a mission, the whole army of a boss battle, or both teams of a battle between players.
class ControlStage final : public ControlStageBase {
public:
    FIELDS_WITH_BASE(ControlStage, ControlStageBase)

    // The spawn points that the battle itself uses. Each team has one for each of its slots.
    static constexpr int kPointOfPlayer = 17;
    static constexpr int kFirstPointOfTeam = 101, kFirstPointOfOpponent = 201;
    static constexpr int kRankOfLentHero = 4, kLevelOfLentHero = 10;

    struct StageFile {
        InfoStage stage;
        std::string name;  // for the log
    };
    // Played in place of the menus' choice, when it is set between the scene's loading and its first frame.
    std::optional<StageFile> givenStage;
    int idMissionPlay = 0;  // none for a stage that an editor tries

    bool SetupInfo() override;
    // How many objects of each unit id to make ahead, and whose designs to prepare for either side.
    void SetUpCountUnit(std::map<int, int>& dicCount, std::vector<int>& listIdUnitMap,
                        std::vector<int>& listArmyPlayer);
    void SetupUnitAllyModeBoss() override;

    void OnLoading() override;  // ControlStage.Preload.cpp

private:
    // A hero whom the battle places by itself.
    struct Member {
        InfoEnemyWave entry;
        int index = 0;  // its slot
        bool isArmyPlayer = true;
    };

    static std::optional<StageFile> LoadChosenStage();
    void GrowFoes();
    bool GatherMembers();
    void GatherArmy();
    void GatherTeam();
    bool GatherOpponents();
    void GatherLentHero();
    static void Place(const Member& member);

    void SetupPlayerForBoss() override;
    engine::Routine MarchIn();
    void SetupPVP() override;
    void SetupStartUnit() override;
    void SetTalkUnit(InfoEnemyWave& entry) override;
    void CheckWaveWarning() override;

    std::vector<Member> mArmy;  // of a boss battle, or both teams
    std::optional<Member> mLentHero;
};
