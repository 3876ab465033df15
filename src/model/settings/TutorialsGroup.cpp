/*
 * Creates the fixed set of tutorials and records which steps and tutorials are done. Callers go
 * through TutorialsGroup by id; finishing a tutorial there marks it complete and then raises an
 * event, while TutorialData saves the game after each step.
 */
#include "model/settings/TutorialsGroup.h"

#include "model/GameData.h"
#include "model/GameEvents.h"

void TutorialData::SaveStep(int step) {
    // A step is listed once however often it is reported, but the game is saved each time.
    if (!IsStepFinished(step)) mFinishedSteps->Add(step);
    GameData::Instance()->SaveGame();
}

std::string TutorialData::GetTrackingTutorialName() const {
    switch (Id()) {
        case TutorialsGroup::FIRST_MISSION_INTRO:
            return "first mision intro";  // reports are kept under it
        case TutorialsGroup::FIRST_MISSION:
            return "first mission";
        case TutorialsGroup::SECOND_MISSION:
            return "second mission";
        case TutorialsGroup::PERK:
            return "perk";
        case TutorialsGroup::PRE_UNIT:
            return "pre unit";
        case TutorialsGroup::UPGRADE_UNIT:
            return "upgrade unit";
        case TutorialsGroup::WHEEL:
            return "wheel";
        case TutorialsGroup::CLAIM_UNIT:
            return "claim unit";
        case TutorialsGroup::SHOP:
            return "shop";
        case TutorialsGroup::UPGRADE_VEHICLE:
            return "upgrade vehicle";
        case TutorialsGroup::THIRD_MISSION:
            return "third mission";
        default:
            return "";
    }
}

// A tutorial exists only if it is listed here. A constant without an entry would count as finished
// and could not be reset.
TutorialsGroup::TutorialsGroup(int id) : DataGroup(id) {
    for (int tutorial : {FIRST_MISSION_INTRO, FIRST_MISSION, SECOND_MISSION, PERK, PRE_UNIT, CLAIM_UNIT,
                         UPGRADE_UNIT, WHEEL, SHOP, UPGRADE_VEHICLE, THIRD_MISSION})
        mGroup->AddData<TutorialData>(tutorial);
}

bool TutorialsGroup::IsFinished(int id) const {
    TutorialData* tutorial = GetTutorial(id);
    return !tutorial || tutorial->Completed();
}

// Unknown ids are passed over without an event. The mark is set first, so listeners already find
// the tutorial completed.
void TutorialsGroup::Finish(int id) {
    TutorialData* tutorial = GetTutorial(id);
    if (!tutorial) return;
    tutorial->SetComplete(true);
    Utilities::Common::EventDispatcher::Raise(TutorialFinishedEvent(id));
}

void TutorialsGroup::FinishALLTutorialGetFirebase() {
    // Raises one event for each tutorial, including those done before.
    for (FunData* tutorial : mGroup->Children()) Finish(tutorial->Id());
}

void TutorialsGroup::Reset(int id) {
    if (TutorialData* tutorial = GetTutorial(id)) tutorial->Reset();
}

std::vector<TutorialData*> TutorialsGroup::GetTutorialsCompleted() const {
    std::vector<TutorialData*> completed;
    // The cast holds because the constructor puts nothing but TutorialData into this group.
    for (FunData* child : mGroup->Children())
        if (auto* tutorial = static_cast<TutorialData*>(child); tutorial->Completed())
            completed.push_back(tutorial);
    return completed;
}
