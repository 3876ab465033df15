#pragma once
#include <string>
#include <vector>

#include "model/SavedTypes.h"

// How far the player is in one guided tutorial.
class TutorialData : public DataGroup {
public:
    using DataGroup::DataGroup;

    bool Completed() const { return mCompleted->Value(); }
    void SetComplete(bool completed) { mCompleted->SetValue(completed); }  // nobody hears of it
    void SaveStep(int step);                                               // and saves the game
    bool IsStepFinished(int step) const { return mFinishedSteps->Contain(step); }
    std::string GetTrackingTutorialName() const;  // as the analytics service knows it

private:
    ListData<int>* const mFinishedSteps = AddData<ListData<int>>(0);
    BoolData* const mCompleted = AddData<BoolData>(1);
};

// Which tutorials the player has done. A tutorial that there is not counts as done.
class TutorialsGroup : public DataGroup {
public:
    static constexpr int FIRST_MISSION_INTRO = 0;
    static constexpr int FIRST_MISSION = 1;
    static constexpr int SECOND_MISSION = 2;
    static constexpr int PERK = 3;
    static constexpr int PRE_UNIT = 4;  // a hero lent for one battle
    static constexpr int UPGRADE_UNIT = 5;
    static constexpr int WHEEL = 6;
    static constexpr int CLAIM_UNIT = 7;
    static constexpr int SHOP = 9;
    static constexpr int UPGRADE_VEHICLE = 14;
    static constexpr int THIRD_MISSION = 16;

    explicit TutorialsGroup(int id);

    TutorialData* GetTutorial(int id) const { return mGroup->GetData<TutorialData>(id); }
    bool IsFinished(int id) const;
    void Finish(int id);                  // tells the screens, even when it was finished already
    void FinishALLTutorialGetFirebase();  // for a player whose profile comes from the cloud
    using DataGroup::Reset;
    void Reset(int id);
    std::vector<TutorialData*> GetTutorialsCompleted() const;

private:
    DataGroup* const mGroup = AddData<DataGroup>(0);
};
