#include "battle/popups/PopupPause.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "battle/world/WorldControlStage.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/texts/Localization.h"
#include "services/ads/AdsController.h"

namespace {

GameConfigGroup& Settings() { return *GameData::Instance()->GameConfigGroup(); }

void ReportLeaving(const std::string& event, const std::string& timeParameter) {
    int level = GameData::Instance()->MissionsGroup()->CountMissionWin() + 1;
    Config::LogEvent(event, Constants::PARAM_LEVEL_NAME, std::to_string(level));
    ControlUIGamePlay::ReportPlayTime(level, timeParameter);
}

}  // namespace

bool PopupPause::CanRetry() {
    return !MainGamePlay::IsArmyBattle() && !Config::isHardMode && !WorldControlStage::IsRunning();
}

void PopupPause::SetInfo(ControlUIGamePlay* hud) {
    controlUI = hud;
    btnResume->click.Add({hud, &ControlUIGamePlay::ClickBtnResume});
    btnMenu->click.Add({this, &PopupPause::ShowPopupConfirmHome});
    btnRetry->click.Add({this, [this] { ShowPopupConfirm(&PopupPause::BtnRetry_OnClick); }});
    btnOK->click.Add({this, &PopupPause::BtnOkQuit_OnClick});
    btnCancel->click.Add({this, &PopupPause::HidePopupConfirm});
    WireSwitches();
    HidePopupConfirm();

    if (!CanRetry()) {
        btnRetry->GetObject()->SetActive(false);
        btnMenu->GetObject()->Rect()->anchoredPosition.x = xModeBossBtnMap;
        btnResume->GetObject()->Rect()->anchoredPosition.x = xModeBossBtnResume;
    } else if (MainGamePlay::Instance->controlStage->infoStage.id == ControlTutorialGP::kFirstStage &&
               !Config::gpTestStage) {
        btnRetry->GetObject()->SetActive(false);
        btnMenu->GetObject()->SetActive(false);
    }
}

// The game also pauses by itself, under a finger that meant the battle.
engine::Routine PopupPause::IgnoreFingers() {
    auto& widgets = *GetComponent<engine::CanvasGroup>();
    widgets.interactable = false;
    co_await engine::RealSeconds(1);
    widgets.interactable = true;
}

void PopupPause::HardBackActive() {
    popupConfirm->ActiveSelf() ? HidePopupConfirm() : controlUI->ClickBtnResume();
}

// ---- switches

void PopupPause::WireSwitches() {
    btnMusic->click.Add([] { Settings().SetEnableMusic(!Settings().EnableMusic()); });
    btnSound->click.Add([] { Settings().SetEnableSFX(!Settings().EnableSFX()); });
    btnVibration->click.Add([] { Settings().SetEnableVibration(!Settings().EnableVibration()); });
    btnBlood->click.Add([] { Config::isOnBlood = !Config::isOnBlood; });
    for (engine::Button* button : {btnMusic, btnSound, btnVibration, btnBlood})
        button->click.Add({this, &PopupPause::RefreshSwitches});
    RefreshSwitches();
}

void PopupPause::RefreshSwitches() {
    auto show = [this](bool on, engine::Image& background, engine::Text& label) {
        background.sprite = on ? spriteOn : spriteOff;
        label.text = on ? "ON" : "OFF";
    };
    show(Settings().EnableMusic(), *btnBgMusic, *txtBtnMusic);
    show(Settings().EnableSFX(), *btnBgSound, *txtBtnSound);
    show(Settings().EnableVibration(), *btnBgVibration, *txtBtnVibration);
    show(Config::isOnBlood, *btnBlood->GetComponent<engine::Image>(), *txtBlood);
}

// ---- leaving

void PopupPause::ShowPopupConfirmHome() {
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_BOSS)
        controlUI->ClickBtnMenu();
    else
        ShowPopupConfirm(&PopupPause::BtnHome_OnClick);
}

void PopupPause::ShowPopupConfirm(void (PopupPause::*confirmed)()) {
    txtQuestion->text = Localization::Get(WorldControlStage::IsRunning() ? Localization::QUIT_RUN
                                                                         : Localization::QUIT_BATTLE);
    mConfirmed = {this, confirmed};
    popupConfirm->SetActive(true);
}

void PopupPause::BtnOkQuit_OnClick() { std::exchange(mConfirmed, nullptr)(); }

void PopupPause::BtnRetry_OnClick() {
    ReportLeaving(Constants::EVENT_INGAME_PAUSE_RETRY, "time_retry");
    AdsController::Instance()->ShowInterAd({this, [this](bool) { controlUI->ClickRetry(); }});
}

void PopupPause::BtnHome_OnClick() {
    ReportLeaving(Constants::EVENT_INGAME_PAUSE_HOME, "time_quit");
    controlUI->ClickBtnMenu();
}

// ---- help

void PopupHelpBox::OnCreate() {
    if (btnShow) btnShow->click.Add({this, &PopupHelpBox::ClickShow});
    btnExit->click.Add({this, &PopupHelpBox::ClickExit});
    GetObject()->SetActive(false);
}

void PopupHelpBox::ClickShow() {
    GetObject()->SetActive(true);
    MainGamePlay::Instance->PauseGame();
}

void PopupHelpBox::ClickExit() {
    GetObject()->SetActive(false);
    MainGamePlay::Instance->ResumeGame();
}

REGISTER_COMPONENT(PopupPause)
REGISTER_COMPONENT(PopupHelpBox)
