#pragma once
#include <map>
#include <vector>

#include "model/SavedTypes.h"
#include "model/economy/RewardInfo.h"
#include "model/missions/MissionDefinitions.h"

// How far the player is in the campaign, and what battles pay. After the last mission the campaign goes back
// to the start of its last area, for ever. Modes are those of Config.
class MissionsGroup : public DataGroup {
public:
    explicit MissionsGroup(int id);
    static constexpr int kMostWins = 99'999;  // nobody plays so many, and every formula holds for them
    void Mend() override;

    int CurrentMissionId() const { return mCurrentMissionId->Value(); }  // the next one to play
    int CountMissionWin() const { return mCountMissionWin->Value(); }    // the measure of all progress
    int CountWinStreak() const { return mCountWinStreak->Value(); }
    int CountRequestWinStreak() const { return mCountRequestWinStreak->Value(); }  // boxes opened
    const std::vector<int>& CurrentBossMissions() const { return mCurrentBossMissions->Values(); }
    // The hero lent for the next battle; -1 for nobody.
    int PreUnitId() const { return mPreUnitId->Value(); }
    int PreUnitIdWinstreakBox() const { return mPreUnitIdWinstreakBox->Value(); }
    // Whom the home screen offers to rescue after the battle for which the box lent him; -1 for nobody.
    int LentHeroToRescue() const;

    void SetCountMissionWin(int count) { mCountMissionWin->SetValue(count); }
    // Also counts the missions before it as won. Ids beyond the last mission go on through the repeated area.
    void SetCurrentMission(int id);
    void SetPreUnit(int unitId) { mPreUnitId->SetValue(unitId); }
    void RemovePreUnit() { SetPreUnit(-1); }
    void SetPreUnitIdWinstreakBox(int unitId) { mPreUnitIdWinstreakBox->SetValue(unitId); }
    void AddCountRequestWinStreak() { mCountRequestWinStreak->SetValue(CountRequestWinStreak() + 1); }

    const MissionDefinition& GetCurrentMission() const;
    const MissionDefinition* GetMissionById(int id) const;
    bool IsFirstMission() const;
    const AreaDefinition* GetCurrentArea() const { return FindArea(GetCurrentMission().area); }
    const AreaDefinition* GetNextArea() const { return FindArea(GetCurrentMission().area + 1); }
    std::vector<const MissionDefinition*> GetListMissionInCurrentArea() const;
    const MissionDefinition* GetCurrentBossMission() const;  // none before the first is reached
    int GetNextMissionHasBoss() const;
    std::vector<int> ItemsWon(int wins) const;  // the truck's, by so many missions

    // Record a battle and give what it pays, which the caller grants. The kills are counted by unit.
    std::vector<RewardInfo> Cleared(int mode, const std::map<int, int>& kills);
    std::vector<RewardInfo> Lose(int mode, const std::map<int, int>& kills);
    // Grants the box before a battle.
    RewardInfo ClaimRandomWinStreak();

private:
    std::vector<RewardInfo> WinMission();
    int StartOfLoop() const;          // the number of the mission that follows the last one
    int MissionAt(int number) const;  // the id of the mission that is played as that one, counted from 1
    size_t PlaceOfCurrentMission() const;
    const AreaDefinition* FindArea(int id) const;

    IntegerData* const mCurrentMissionId = AddData<IntegerData>(0);
    IntegerData* const mCountWinStreak = AddCount(1);
    IntegerData* const mPreUnitId = AddData<IntegerData>(2, -1);
    IntegerData* const mCountRequestWinStreak = AddCount(3);
    IntegerData* const mCountMissionWin = AddData<IntegerData>(4)->Within(0, kMostWins);
    ListData<int>* const mCurrentBossMissions = AddData<ListData<int>>(5);
    IntegerData* const mPreUnitIdWinstreakBox = AddData<IntegerData>(6, -1);
    std::vector<MissionDefinition> mMissions, mBossMissions;
    std::map<int, AreaDefinition> mAreas;
    std::vector<WinStreakRewardDefinition> mWinStreakRewards;
};
