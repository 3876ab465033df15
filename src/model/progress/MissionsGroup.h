/*
 * Stores campaign progress as three numbered integer entries of a DataGroup; the getters read them
 * and the setters write them in place.
 */
#pragma once
#include "model/data/SavedTypes.h"

// How far the player is in the campaign.
class MissionsGroup : public DataGroup {
public:
    using DataGroup::DataGroup;

    int CurrentMissionId() const { return mCurrentMissionId->Value(); }
    int CountMissionWin() const { return mCountMissionWin->Value(); }
    int CountRequestWinStreak() const { return mCountRequestWinStreak->Value(); }
    // An id of 0 or below passes as well as 1, so a save without a chosen mission still counts as
    // the first.
    bool IsFirstMission() const { return CurrentMissionId() <= 1; }

    void SetCurrentMission(int id) { mCurrentMissionId->SetValue(id); }
    void SetCountMissionWin(int count) { mCountMissionWin->SetValue(count); }
    void AddCountRequestWinStreak() { mCountRequestWinStreak->SetValue(CountRequestWinStreak() + 1); }

private:
    IntegerData* const mCurrentMissionId = AddData<IntegerData>(0);
    IntegerData* const mCountRequestWinStreak = AddData<IntegerData>(3);
    IntegerData* const mCountMissionWin = AddData<IntegerData>(4);
};
