/*
 * Runs the main display of a battle: the counters, the message bubble, the power-up signs and the
 * switch between playing cards and steering one hero. SetFirstInfo puts the widgets into their
 * starting state and binds the buttons; from then on Update refits the canvas, reads the back key
 * and times the bubble. The steering buttons themselves only show a hint or tell the battle, while
 * the widgets change in ShowControl, reached through SetActiveUIControlUnit and
 * UnActiveUIControlUnit.
 */
#include "battle/hud/ControlUIGamePlay.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/EnergyBar.h"
#include "battle/hud/Notices.h"
#include "battle/hud/PowerUpViews.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupPause.h"
#include "battle/popups/WinPopup.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/steering/UIControlUnit.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "engine/app/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"
#include "framework/scene/ComponentExtension.h"
#include "framework/ui/messages/ImageWithText.h"
#include "menus/common/CurrencyView.h"
#include "menus/start/LoadingPanel.h"
#include "model/GameData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/sound/SoundManager.h"
#include "model/wallet/CurrenciesGroup.h"
#include "units/unit/BaseUnit.h"

// Shows or hides objects, and those of components, alike.
template <class... Widgets>
static void ShowWidgets(bool shown, const Widgets&... widgets) {
    (Utilities::Common::ComponentExtension::SetActive(widgets.Get(), shown), ...);
}

// ---- set-up

bool ControlUIGamePlay::IsFirstLesson() const {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    // A battle on the first stage may have no tutorial, so the pointer is tested before its flag
    // is read.
    return battle.controlStage->infoStage.id == ControlTutorialGP::kFirstStage && battle.controlTut &&
           battle.controlTut->isActiveTut1;
}

// Clearing first keeps a second call from doubling the cards. The first lesson gets its one fixed
// hero, whatever the player has equipped.
void ControlUIGamePlay::SetupArrIdUnit() {
    arrIDsUnitUI.clear();
    if (IsFirstLesson()) return arrIDsUnitUI.push_back(ControlTutorialGP::kFirstHero);
    for (const UnitData* unit : GameData::Instance()->UnitsGroup()->GetEquippedUnits()) {
        // IsSkill decides which class the cast may assume, so the two must stay in step. In a boss
        // battle the equipped skills are passed over and get no card.
        if (!unit->IsSkill())
            arrIDsUnitUI.push_back(static_cast<const CharacterData*>(unit)->baseData().oldId);
        else if (Config::typeModeInGame != Config::TYPE_MODE_BOSS)
            arrIDsUnitUI.push_back(static_cast<const VehicleSkillData*>(unit)->baseData().oldId);
    }
}

void ControlUIGamePlay::SetFirstInfo() {
    engine::Device::KeepAwake(true);  // on Auto nobody touches the screen for minutes
    // Outside the worlds this also switches mBtnSelectUnit and objLevel on. The cards stay where
    // they are, since isControlUnit is false from the start.
    ShowControl(false);
    ShowWidgets(false, txtStage, mWarningBg, pwShowUI, mIwtMessage, mBtnUnAuto, txtCountTimeAuto);
    goldView->Init(IDs::CURRENCY_GOLD);
    // The level is the one being played: with 4 missions won it reads "LEVEL 5".
    txtLevel->text = "LEVEL " + std::to_string(GameData::Instance()->MissionsGroup()->CountMissionWin() + 1);
    if (!MainGamePlay::IsArmyBattle()) {
        energyBar->SetFirstInfo();
        rageBar->SetFirstInfo();
        SetupPowerUp();
        StartRoutine(HintAtControl());
    }
    mBtnPause->click.Add({this, &ControlUIGamePlay::ClickBtnPause});
    mBtnSelectUnit->click.Add({this, &ControlUIGamePlay::BtnSelectUnit_OnClick});
    mBtnUnSelectUnit->click.Add({this, &ControlUIGamePlay::BtnUnSelectUnit_OnClick});
    mBtnAuto->click.Add({this, &ControlUIGamePlay::BtnAuto_OnClick});
    mBtnUnAuto->click.Add({this, &ControlUIGamePlay::BtnUnAuto_OnClick});
    // Must follow ShowControl, which would otherwise bring back a button that the mode has to
    // hide.
    HideWhatTheModeLacks();
}

// Only switches widgets off, so it relies on the state that SetFirstInfo has set before. A mission
// outside the first lesson loses nothing here.
void ControlUIGamePlay::HideWhatTheModeLacks() {
    if (IsFirstLesson() && !Config::gpTestStage) ShowWidgets(false, mBtnPause, mBtnAuto);
    if (MainGamePlay::IsMission()) return;
    ShowWidgets(false, objTopBar, trContentPowerup, energyBar, rageBar, objScrollBtnBot, mBtnSelectUnit,
                mBtnAuto);
    if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP) ShowWidgets(false, mBtnPause);
}

// ---- each frame

// The screen's relatively shorter side keeps its length.
void ControlUIGamePlay::FitCanvas() {
    auto& canvas = *GetComponent<engine::Canvas>();
    engine::Vec2 screen = engine::Screen::Size();
    // Compares the two ratios of screen to reference without dividing. With a reference of 1080 x
    // 1920, a screen of 1200 x 1920 gives 2304000 > 2073600 and so 1, while 1080 x 2400 gives
    // 2073600 against 2592000 and so 0. Equal shapes give 0.
    float match = screen.x * canvas.reference.y > screen.y * canvas.reference.x ? 1 : 0;
    // The exchange stores the new value and yields the old one, so the layout is refitted only
    // when the match changes and not in each frame.
    if (std::exchange(canvas.match, match) != match) canvas.FitWindow();
}

void ControlUIGamePlay::Update() {
    FitCanvas();
    if (engine::Input::WasKeyPressed(engine::Key::Escape)) OnBackKey();
    // The first test lets the bubble be hidden just once: with 0.01 s left and a frame of 0.016 s
    // the count drops to -0.006, and the next frame no longer enters. Unscaled time keeps it
    // running in a pause.
    if (countTimeHideText > 0 && (countTimeHideText -= engine::Time::UnscaledDelta()) <= 0)
        ShowWidgets(false, mIwtMessage);
}

// ---- counters and messages

void ControlUIGamePlay::SetCountEnergy(int value) {
    txtCountEnergy->text = std::to_string(value);
    // The bar works out gains from the value of the call before, so energy that changes without a
    // call here is told later as part of the next gain.
    energyBar->SetFill(value, Config::maxEnergy);
}

void ControlUIGamePlay::SetCountRage(int value) {
    txtCountRage->text = std::to_string(value);
    rageBar->SetFill(value, Config::maxRage);
}

void ControlUIGamePlay::AddGoldUI(int indexGold) {
    GameData::Instance()->CurrenciesGroup()->Add(IDs::CURRENCY_GOLD, indexGold);
    GameData::Instance()->Save(true);  // the battle may never come to its end
}

void ControlUIGamePlay::ActiveFinalWave() {
    mWarningBg->SetActive(true);
    mWarningBg->GetComponent<engine::FrameAnimator>()->Play("sweep");
    SoundManager::Instance()->PlaySFX(IDs::SOUND_CB_FINAL_WAVE);  // not one of the crowd's
}

// Asks for the state that ActiveFinalWave plays, so the name must be changed in both places. It
// turns false once the animator has moved on to another state.
bool ControlUIGamePlay::IsBannerShown() const {
    return mWarningBg->GetComponent<engine::FrameAnimator>()->CurrentState() == "sweep";
}

void ControlUIGamePlay::ShowText(const std::string& content, float width, float height,
                                 const engine::RectTransform& target) {
    engine::RectTransform& bubble = *mIwtMessage->rectTransform();
    bubble.GetObject()->SetActive(true);
    bubble.SetSize({width, height});
    // The bubble is first laid on the target, because the shift that follows is relative to where
    // it stands.
    bubble.GetObject()->SetPosition(target.GetObject()->Position());
    // Half of each height sets edge on edge when both pivots are in the middle: a bubble of 100
    // over a target of 60 moves up by 80.
    bubble.anchoredPosition.y += (height + target.Size().y) / 2;
    mIwtMessage->label()->text = content;
    // A new text during an old one starts the full time again.
    countTimeHideText = timeHideText;
}

// ---- power-ups

static std::string NameOfPowerUp(int id) { return "powerUp_" + std::to_string(id); }

// Needs the battle's instance, since SetInfo already spends one of each item and starts it. Items
// that cannot pay for one use get no sign.
void ControlUIGamePlay::SetupPowerUp() {
    for (const PowerUpItemData* item : GameData::Instance()->ItemsGroup()->GetPowerUpItems()) {
        if (!item->CanUse(1)) continue;
        // The name carries the id, by which EndPowerUpUI finds this sign again.
        engine::Object* view = powerUp->Copy(trContentPowerup, NameOfPowerUp(item->Id()));
        view->GetComponent<PowerUpItem>()->SetInfo(*item);
        MainGamePlay::Instance->listPowerupActive.push_back(item->Id());
    }
}

// The row of signs and the view of the running power-up take turns; EndPowerUpUI swaps them back.
void ControlUIGamePlay::ShowUsePowerUp(int id, float time) {
    ShowWidgets(false, trContentPowerup);
    ShowWidgets(true, pwShowUI);
    pwShowUI->SetInfo(id, time);
}

void ControlUIGamePlay::SetTimePowerUp(float time) { pwShowUI->SetTime(time); }

void ControlUIGamePlay::EndPowerUpUI(int id) {
    // The row returns only in a mission, as other modes hide it, and not once the win popup
    // exists, which it would disturb.
    ShowWidgets(MainGamePlay::IsMission() && !objPopupWin, trContentPowerup);
    ShowWidgets(false, pwShowUI);
    // A power-up may have no sign in the row, so finding none is fine.
    if (engine::Object* sign = trContentPowerup->Find(NameOfPowerUp(id))) sign->SetActive(false);
}

// ---- steering one hero

// None before the first hero has come.
static const BaseUnit* HeroToSteer() {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    // Takes the first fitting hero in the order of the battle's list. A key can be without a unit,
    // hence the null test.
    for (int key : battle.GetListUnit(TypeManager::TAG_INDEX_ALLY))
        if (const BaseUnit* unit = battle.GetUnitDic(key);
            unit && !unit->IsDead() && unit->infoUnit.isCanControl)
            return unit;
    return nullptr;
}

// Waits until a hero can be steered, then one more second. The button may have been hidden by
// then, so it is asked again before the hint appears.
engine::Routine ControlUIGamePlay::HintAtControl() {
    co_await engine::WaitUntil([] { return HeroToSteer() != nullptr; });
    co_await engine::Seconds(1);
    if (mBtnSelectUnit->IsRunning()) BtnSelectUnit_OnClick();
}

// Steers nobody: it only shows the player where to tap. Without a hero to point at, the hint
// stands below the button. The hero is looked up afresh, as the one that HintAtControl saw may
// have died since.
void ControlUIGamePlay::BtnSelectUnit_OnClick() {
    engine::Vec3 place = mBtnSelectUnit->GetObject()->Position() - engine::Vec3{0, TextNoice::kBelow};
    if (const BaseUnit* hero = HeroToSteer()) {
        constexpr engine::Vec3 kFingerOnHero{0.3f, 1.1f};
        engine::Vec2 pixels =
            engine::Camera::Main()->WorldToScreen(hero->trMySelf->SeenPosition() + kFingerOnHero);
        // The hero lives in the battle's world and the hint on the canvas, so the point goes
        // through screen pixels from one to the other. The depth stays that of the button.
        place = {GetComponent<engine::Canvas>()->ScreenToWorld(pixels), place.z};
    }
    MainGamePlay::Instance->controlPoolsGP->ActiveTextNoice(place, TextNoice::kHand, "Tap hero to control");
}

// Only tells the battle to let go of the hero; the widgets are left alone here.
void ControlUIGamePlay::BtnUnSelectUnit_OnClick() {
    MainGamePlay::Instance->SetUnActiveControlUnit();
    Config::LogEvent("unselect_unit_control");
}

void ControlUIGamePlay::SetActiveUIControlUnit() {
    ShowControl(true);
    MainGamePlay::Instance->SetInfoBtnSkillControlUnitUI(uIControlUnit->btnAttack,
                                                         uIControlUnit->listBtnSkillControlUnitUI);
    Config::LogEvent("select_unit_control");
}

void ControlUIGamePlay::UnActiveUIControlUnit() { ShowControl(false); }

// In a world the hero stays in the player's hands, and there are no cards to make room for.
void ControlUIGamePlay::ShowControl(bool steering) {
    ShowWidgets(steering, uIControlUnit);
    // Leaves before isControlUnit is touched, so in a world the flag does not tell whether a hero
    // is steered.
    if (Config::IsWorldMode(Config::typeModeInGame)) return;
    ShowWidgets(steering, mBtnUnSelectUnit);
    ShowWidgets(!steering, mBtnSelectUnit, objLevel);
    // Moves the cards only on a real change, so repeated calls with the same value do no harm.
    if (std::exchange(isControlUnit, steering) != steering) MoveCards(steering);
}

REGISTER_COMPONENT(ControlUIGamePlay)
