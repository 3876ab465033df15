#pragma once
#include <deque>
#include <memory>
#include <vector>

#include "framework/ui/screen/HoledLayerMask.h"
#include "menus/tutorials/TutorialController.h"

class FeatureUnlockedEvent;
class TutorialFinishedEvent;
class TutorialTriggeredEvent;

// Leads new players through the menus. Guided ("fixed") tutorials wait in a queue and run one at a time, each
// when the home screen is free; those that are mere tooltips run side by side, and pause for a guided one.
class TutorialsManager : public engine::Component {
public:
    FIELDS(TutorialsManager, mImgBlocker, mInputMasker)

    static TutorialsManager* Instance();  // none outside the home scene

    void Init();
    void Ready();  // triggers, a moment later, what the player's progress calls for
    // Nothing happens for one that is completed, unknown, or triggered already.
    void TriggerTutorial(int id);
    static bool IsCompleted(int id);
    void Complete(int id);  // nobody hears of it
    void SkipFixedTutotiral();
    bool IsShowingFixedTut() const { return mIsShowingFixedTut; }

    Utilities::Components::HoledLayerMask* InputMasker() const { return mInputMasker; }
    void LockPanel(GameBasePanel* panel);
    void UnlockPanel(GameBasePanel* panel);
    void UnlockAllPanels();
    void PauseToolTipTutorials();
    void ResumeToolTipTutorials();
    engine::Routine IEBlockInputWhileWaiting(float seconds, bool clearMask);

    void OnCreate() override;

private:
    engine::Routine TriggerWhatIsDue();
    engine::Routine IEProcessFixedTutorial();
    engine::Routine StartToolTipWhenFree(TutorialController* tutorial);
    void TriggerPreUnitIfDue();
    void ForgetToolTip(int id);
    void OnTutorialTriggered(const TutorialTriggeredEvent& event);
    void OnTutorialFinished(const TutorialFinishedEvent& event);
    void OnFeatureUnlocked(const FeatureUnlockedEvent& event);

    engine::Ref<engine::Object> mImgBlocker;
    engine::Ref<Utilities::Components::HoledLayerMask> mInputMasker;
    std::vector<std::unique_ptr<TutorialController>> mAllTutorials;
    std::vector<TutorialController*> mCurrentTooltipTutorials;
    std::deque<TutorialController*> mCurrentFixedTutorials;  // the first is the one that runs
    engine::RoutineHandle mSteps;                            // of that one
    std::vector<engine::Ref<GameBasePanel>> mLockedPanels;
    bool mIsShowingFixedTut = false;
};
