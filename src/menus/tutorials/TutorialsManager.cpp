/*
 * Starts the menu tutorials that the player's progress or an event calls for. A call of Ready() or
 * an event ends in TriggerTutorial(), which puts the lesson in the guided queue or in the tooltip
 * list. One routine works off the queue, and mIsShowingFixedTut tells the others that it is
 * running: no second one is started, and new tooltips wait. Init() has to come before Ready(),
 * since a tutorial that is not yet in mAllTutorials is passed over.
 */
#include "menus/tutorials/TutorialsManager.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/debug/Debug.h"
#include "menus/gifts/RescueHeroPanel.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/TutorialsGroup.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::EventDispatcher;

REGISTER_COMPONENT(TutorialsManager)

TutorialsManager* TutorialsManager::Instance() {
    static engine::Ref<TutorialsManager> instance;
    // Searched again as long as the kept reference is empty, so a call that found no manager does
    // not settle the answer for later ones.
    if (!instance) instance = engine::World::FindComponent<TutorialsManager>();
    return instance;
}

void TutorialsManager::OnCreate() {
    if (Instance() != this) GetObject()->Destroy();
}

void TutorialsManager::Init() {
    EventDispatcher::AddListener<TutorialTriggeredEvent>({this, &TutorialsManager::OnTutorialTriggered});
    EventDispatcher::AddListener<TutorialFinishedEvent>({this, &TutorialsManager::OnTutorialFinished});
    EventDispatcher::AddListener<FeatureUnlockedEvent>({this, &TutorialsManager::OnFeatureUnlocked});
    // Call Init() once, for a second call would add another set and more listeners. This vector
    // owns the tutorials; the queue and the tooltip list hold plain pointers into it, so nothing
    // may be taken out while they are in use.
    mAllTutorials.push_back(std::make_unique<TutorialPreUnit>(*this));
    mAllTutorials.push_back(std::make_unique<TutorialUpgradeUnit>(*this));
    mAllTutorials.push_back(std::make_unique<TutorialWheel>(*this));
    mAllTutorials.push_back(std::make_unique<TutorialClaimUnit>(*this));
}

// ---- what is due

void TutorialsManager::Ready() { StartRoutine(TriggerWhatIsDue()); }

// The wait lets the home screen open the rescue panel first.
engine::Routine TutorialsManager::TriggerWhatIsDue() {
    co_await engine::Seconds(0.1f);
    const GameData& game = *GameData::Instance();
    // The mission the player stands before: with one win it is 2, which allows the upgrade lesson
    // but not yet the rescue, and with two wins it is 3, which allows both. The order of the
    // triggers below is also the order in which guided lessons queue up.
    int level = game.MissionsGroup()->CountMissionWin() + 1;
    TriggerPreUnitIfDue();
    if (level > 2 && MainPanel::instance()->RescueHeroPanel()->IsActiveAndEnabled())
        TriggerTutorial(TutorialsGroup::CLAIM_UNIT);
    if (level > 1 && game.UnitsGroup()->HasUpgradableCharacter())
        TriggerTutorial(TutorialsGroup::UPGRADE_UNIT);
}

void TutorialsManager::TriggerPreUnitIfDue() {
    if (IsCompleted(TutorialsGroup::CLAIM_UNIT) && LogicAPI::CanShowPreUnit())
        TriggerTutorial(TutorialsGroup::PRE_UNIT);
}

void TutorialsManager::OnTutorialTriggered(const TutorialTriggeredEvent& event) {
    TriggerTutorial(event.tutorial);
}

void TutorialsManager::OnTutorialFinished(const TutorialFinishedEvent& event) {
    ForgetToolTip(event.tutorial);
    // Finishing CLAIM_UNIT can be just what PRE_UNIT was waiting for, so it is asked again here
    // and not only at the next Ready().
    TriggerPreUnitIfDue();
}

void TutorialsManager::OnFeatureUnlocked(const FeatureUnlockedEvent& event) {
    if (event.id == IDs::FEATURE_SHOP) TriggerTutorial(TutorialsGroup::SHOP);
}

bool TutorialsManager::IsCompleted(int id) { return GameData::Instance()->TutorialsGroup()->IsFinished(id); }

void TutorialsManager::Complete(int id) {
    if (TutorialData* saved = GameData::Instance()->TutorialsGroup()->GetTutorial(id))
        saved->SetComplete(true);
    ForgetToolTip(id);
}

void TutorialsManager::TriggerTutorial(int id) {
    auto found = std::ranges::find(mAllTutorials, id, &TutorialController::id);
    if (IsCompleted(id) || found == mAllTutorials.end()) return;
    TutorialController* tutorial = found->get();
    // A guided lesson stays in its queue until it has ended, so a trigger for the one that is
    // running is dropped as well.
    if (std::ranges::count(mCurrentFixedTutorials, tutorial) ||
        std::ranges::count(mCurrentTooltipTutorials, tutorial))
        return;

    Utilities::Common::Debug::Log("Trigger Tutorial " + std::to_string(id));
    if (tutorial->isToolTips) {
        mCurrentTooltipTutorials.push_back(tutorial);
        StartRoutine(StartToolTipWhenFree(tutorial));
    } else {
        mCurrentFixedTutorials.push_back(tutorial);
        // While the queue routine runs, its loop finds the new entry by itself; a second routine
        // would run two lessons at once.
        if (!mIsShowingFixedTut) StartRoutine(IEProcessFixedTutorial());
    }
}

// ---- guided tutorials

static bool IsHomeFree() {
    const MainPanel& main = *MainPanel::instance();
    // The rescue panel counts as home too, because TutorialClaimUnit has its work there.
    return main.Initialized() && !main.IsBusy() &&
           (main.TopPanel() == main.MainMenuPanel() || main.TopPanel() == main.RescueHeroPanel());
}

engine::Routine TutorialsManager::IEProcessFixedTutorial() {
    mIsShowingFixedTut = true;
    PauseToolTipTutorials();
    while (!mCurrentFixedTutorials.empty()) {
        TutorialController* tutorial = mCurrentFixedTutorials.front();
        // Reset before the waits, not after them, so that a skip during the waits is still seen
        // below and the lesson is not started.
        tutorial->ended = false;
        co_await engine::Seconds(0.25f);
        while (!tutorial->ended && !IsHomeFree()) co_await engine::NextFrame();
        if (!tutorial->ended) {  // it may be skipped before it has begun
            tutorial->Start();
            // The steps run as a routine of their own, and this one watches only the ended flag.
            // So SkipFixedTutotiral() can stop the steps while the queue goes on to the next
            // lesson.
            mSteps = StartRoutine(tutorial->IEProcess());
        }
        while (!tutorial->ended) co_await engine::NextFrame();
        mCurrentFixedTutorials.pop_front();
    }
    // Cleared before the tooltips resume: a guided lesson triggered from a Resume() then gets a
    // new queue routine, where otherwise it would lie in the queue with nobody to run it.
    mIsShowingFixedTut = false;
    ResumeToolTipTutorials();
}

void TutorialsManager::SkipFixedTutotiral() {
    // The entry is not removed here. The queue routine pops it once it sees that the lesson has
    // ended, so popping it here too would cost the next one its turn.
    if (!mCurrentFixedTutorials.empty()) mCurrentFixedTutorials.front()->End(false);
    mSteps.Stop();
    // The stopped steps can no longer tidy up after themselves, so the mask and the locks are
    // taken off for them.
    mInputMasker->Active(false);
    UnlockAllPanels();
}

void TutorialsManager::LockPanel(GameBasePanel* panel) {
    panel->Lock(true);
    mLockedPanels.push_back(panel);
}

void TutorialsManager::UnlockPanel(GameBasePanel* panel) {
    panel->Lock(false);
    // Locks are not counted: one call frees the panel and drops all its entries, however often it
    // was locked.
    std::erase(mLockedPanels, panel);
}

void TutorialsManager::UnlockAllPanels() {
    // The list is emptied before the loop, so a change to it during the unlocking cannot disturb
    // the iteration. Panels that are gone are passed over.
    for (const auto& panel : std::exchange(mLockedPanels, {}))
        if (panel) panel->Lock(false);
}

engine::Routine TutorialsManager::IEBlockInputWhileWaiting(float seconds, bool clearMask) {
    if (clearMask) mInputMasker->Active(false);
    mImgBlocker->SetActive(true);
    co_await engine::Seconds(seconds);
    mImgBlocker->SetActive(false);
}

// ---- tooltips

engine::Routine TutorialsManager::StartToolTipWhenFree(TutorialController* tutorial) {
    while (mIsShowingFixedTut) co_await engine::NextFrame();
    // The tooltip has been in the list since its trigger, so Pause() or Resume() can reach it
    // before this Start().
    tutorial->Start();
    co_await tutorial->IEProcess();
}

void TutorialsManager::ForgetToolTip(int id) {
    std::erase_if(mCurrentTooltipTutorials,
                  [id](const TutorialController* tutorial) { return tutorial->id == id; });
}

void TutorialsManager::PauseToolTipTutorials() {
    for (TutorialController* tutorial : mCurrentTooltipTutorials) tutorial->Pause();
}

void TutorialsManager::ResumeToolTipTutorials() {
    for (TutorialController* tutorial : mCurrentTooltipTutorials) tutorial->Resume();
}
