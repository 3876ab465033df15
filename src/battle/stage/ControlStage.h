#pragma once
#include <optional>

#include "battle/stage/ControlStageBase.h"

class BaseUnit;

// The stage of the battle that the player chose in the menus, with the player's own side in it: the lent
// hero of a mission, the whole army of a boss battle, or both teams of a battle between players.
class ControlStage final : public ControlStageBase {
public:
    FIELDS_WITH_BASE(ControlStage, ControlStageBase)

    // Played in place of the menus' choice when it is set before the battle starts.
    std::optional<InfoStage> givenStage;
    int idMissionPlay = 0;

    bool SetupInfo() override;
    // How many objects of each unit id to make ahead, and whose designs to prepare for either side.
    void SetUpCountUnit(std::map<int, int>& dicCount, std::vector<int>& listIdUnitMap,
                        std::vector<int>& listArmyPlayer);
    void SetupUnitAllyModeBoss() override;

private:
    std::optional<InfoStage> LoadChosenStage();
    void SetupPlayerForBoss() override;
    engine::Routine MarchIn();
    void SetupPVP() override;
    void SetupStartUnit() override;
    void SetTalkUnit(InfoEnemyWave& entry) override;
    void CheckWaveWarning() override;
};
