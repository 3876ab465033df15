#include "menus/tutorials/TutorialController.h"

#include "menus/common/Widgets.h"
#include "menus/gifts/RescueHeroPanel.h"
#include "menus/gifts/SpinningWheel.h"
#include "menus/heroes/UpgradeHeroPanel.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "menus/missions/MissionDetailPanel.h"
#include "menus/tutorials/Spotlight.h"
#include "menus/tutorials/TutorialsManager.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/TutorialsGroup.h"

using engine::NextFrame;
using engine::Ref;
using engine::Routine;

CoreGameBase::UI::MainPanel& TutorialController::MainPanel() {
    return *CoreGameBase::UI::MainPanel::instance();
}

void TutorialController::Start() {
    ended = false;
    MainPanel().onAnyChildHide.Add({this, &TutorialController::OnAnyChildHide});
    MainPanel().onAnyChildShow.Add({this, &TutorialController::OnAnyChildShow});
}

void TutorialController::End(bool finished) {
    if (finished) GameData::Instance()->TutorialsGroup()->Finish(id);
    ended = true;
    MainPanel().onAnyChildHide.Remove({this, &TutorialController::OnAnyChildHide});
    MainPanel().onAnyChildShow.Remove({this, &TutorialController::OnAnyChildShow});
    MainPanel().UITooltips()->LockOptionsGrid(false);
    MainPanel().HideNotificationBoard(0);
    Release();
}

void TutorialController::Lock(GameBasePanel* panel) {
    mLockedPanel = panel;
    mManager.LockPanel(panel);
}

void TutorialController::Release() {
    mManager.InputMasker()->Active(false);
    if (mLockedPanel) mManager.UnlockPanel(std::exchange(mLockedPanel, nullptr));
}

Routine TutorialController::PointAt(Panel panel, Button button, std::function<bool()> isDone,
                                    bool handFlipped) {
    mManager.InputMasker()->imgHole->GetComponent<Spotlight>()->SetEnabled(IsDusky());
    while (true) {
        auto& mask = *mManager.InputMasker();
        const bool wasShown = mask.GetObject()->ActiveSelf();
        const bool isShown = MainPanel().TopPanel() == panel.Get() && button->IsRunning();
        if (isShown)
            mask.FocusToTargetImmediately(button->GetObject()->Rect(), handFlipped, false);
        else
            mask.Active(false);
        if (isShown != wasShown && IsDusky()) MainPanel().SettleVeil();
        if (isDone()) co_return;  // after the mask, since the press may have opened another panel
        co_await NextFrame();
    }
}

Routine TutorialController::AskForPress(Panel panel, Button button, bool handFlipped) {
    mPressedBtn = false;
    button->click.Add({this, &TutorialController::OnBtn_Pressed});
    std::function<bool()> isOver = [this, button] { return mPressedBtn || !button->IsRunning(); };
    co_await PointAt(panel, button, isOver, handFlipped);
    button->click.Remove({this, &TutorialController::OnBtn_Pressed});
    co_await NextFrame();
}

Routine TutorialController::WaitForPress(std::vector<Button> buttons) {
    mPressedBtn = false;
    for (const Button& button : buttons) button->click.Add({this, &TutorialController::OnBtn_Pressed});
    while (!mPressedBtn) co_await NextFrame();
    for (const Button& button : buttons) button->click.Remove({this, &TutorialController::OnBtn_Pressed});
    co_await NextFrame();
}

// ---- the four lessons

template <class T>
static std::function<bool()> IsOpenAndFilled(Ref<T> panel) {
    return [panel] { return panel->IsActiveAndEnabled() && panel->initialized; };
}

TutorialClaimUnit::TutorialClaimUnit(TutorialsManager& manager)
    : TutorialController(manager, TutorialsGroup::CLAIM_UNIT) {}

Routine TutorialClaimUnit::IEProcess() {
    Ref<RescueHeroPanel> rescue = MainPanel().RescueHeroPanel();
    while (!rescue->initialized) co_await NextFrame();
    co_await AskForPress(rescue, rescue->btnRescue);
    End(true);
}

TutorialPreUnit::TutorialPreUnit(TutorialsManager& manager)
    : TutorialController(manager, TutorialsGroup::PRE_UNIT) {}

Routine TutorialPreUnit::IEProcess() {
    Ref<MissionDetailPanel> mission = MainPanel().MissionDetailPanel();
    auto isOpen = IsOpenAndFilled(mission);
    while (!isOpen()) co_await NextFrame();
    Lock(mission);
    if (mission->btnGet->Enabled()) co_await AskForPress(mission, mission->btnGet);
    End(false);

    // The player looks at the gift meanwhile, and may go anywhere.
    co_await engine::Seconds(2);
    while (MainPanel().TopPanel() != mission.Get()) co_await NextFrame();
    Lock(mission);
    co_await AskForPress(mission, mission->btnPlay);
    Release();
}

TutorialUpgradeUnit::TutorialUpgradeUnit(TutorialsManager& manager)
    : TutorialController(manager, TutorialsGroup::UPGRADE_UNIT) {}

Routine TutorialUpgradeUnit::IEProcess() {
    constexpr int kLevelAfterLesson = 3;
    Ref<MainMenuPanel> home = MainPanel().MainMenuPanel();
    Widgets::SetShown(home->lockTutorial, false);
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    if (units.GetCharacterData(Constants::DEFAULT_CHARACTER_ID)->Level() <= kLevelAfterLesson)
        co_await UpgradeFirstHero();
    co_await AskForPress(home, home->btnFight, true);
    Widgets::SetShown(home->handFight, true);
    co_await NextFrame();
    End(true);
}

Routine TutorialUpgradeUnit::UpgradeFirstHero() {
    Ref<MainMenuPanel> home = MainPanel().MainMenuPanel();
    Ref<UpgradeHeroPanel> hero = MainPanel().UpgradeHeroPanel();
    auto isOpen = IsOpenAndFilled(hero);
    co_await PointAt(home, home->btnCharacters.front()->objectTap, isOpen);
    Lock(hero);
    co_await AskForPress(hero, hero->btnUpgrade);
    co_await AskForPress(hero, hero->btnUpgrade);
    Release();
    std::vector<Button> waysOut{hero->btnBackTutorial, hero->btnBack};
    co_await WaitForPress(waysOut);
}

TutorialWheel::TutorialWheel(TutorialsManager& manager)
    : TutorialController(manager, TutorialsGroup::WHEEL) {}

Routine TutorialWheel::IEProcess() {
    Ref<MainMenuPanel> home = MainPanel().MainMenuPanel();
    Ref<SpinningWheel> wheel = MainPanel().SpinningWheelPanel();
    auto isOpen = IsOpenAndFilled(wheel);
    co_await PointAt(home, home->btnWheel, isOpen);
    Lock(wheel);
    co_await AskForPress(wheel, wheel->mBtnSpin);
    // The end of a lesson is saved, which would cut the turn short.
    Release();
    while (wheel->IsTurning()) co_await NextFrame();
    End(true);
}
