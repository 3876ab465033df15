#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupEndRun.h"
#include "battle/popups/PopupLose.h"
#include "battle/popups/PopupPause.h"
#include "battle/popups/PopupPickAbility.h"
#include "battle/popups/WinPopup.h"
#include "battle/stage/ControlStage.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "battle/tutorial/TutorialViews.h"
#include "battle/world/WorldControlStage.h"
#include "engine/app/Device.h"
#include "engine/scene/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "menus/start/LoadingPanel.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/sound/SoundManager.h"

namespace {

bool IsShown(const engine::Component* popup) { return popup && popup->GetObject()->ActiveSelf(); }

// Makes it when it is needed for the first time.
template <class Popup>
Popup& Open(engine::Ref<Popup>& popup, const engine::Object& original, engine::Object* parent) {
    if (!popup) popup = original.Copy(parent, original.Name())->template GetComponent<Popup>();
    popup->GetObject()->SetAsLastSibling();
    popup->GetObject()->SetActive(true);
    return *popup;
}

void FadeAway(engine::Object& widgets) {
    constexpr float kSeconds = 0.25f;
    auto* group = widgets.AddComponent<engine::CanvasGroup>();
    group->blocksTouches = false;
    engine::Tween::Start({.from = 1,
                          .to = 0,
                          .seconds = kSeconds,
                          .update = [group](float opacity) { group->opacity = opacity; },
                          .complete = [group] { group->GetObject()->SetActive(false); },
                          .owner = group});
}

int MissionsWon() { return GameData::Instance()->MissionsGroup()->CountMissionWin(); }
int PlayingBoss() { return GameData::Instance()->GameConfigGroup()->PlayingBoss(); }

}  // namespace

bool ControlUIGamePlay::IsPopupShown() const {
    return IsShown(objPopupWin) || IsShown(objPopupLose) || IsShown(objPopupPause) || IsShown(helpBox) ||
           IsShown(objPopupPickAbility) || IsShown(objPopupEndRun);
}

// ---- the end of the battle

void ControlUIGamePlay::ReportPlayTime(int level, const std::string& parameter) {
    constexpr int kLastLevelReported = 150;
    if (level <= kLastLevelReported)
        Config::LogEvent("level_completed_" + std::to_string(level), parameter,
                         int(MainGamePlay::Instance->timePlayBattle));
}

void ControlUIGamePlay::ShowPopupWin(int /*star*/, const std::map<int, int>& /*pTotalKills*/, int /*time*/,
                                     const std::vector<RewardInfo>& pRewards, int indexBonusCount,
                                     int idMissionCheck) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    battle.SetUnActiveControlUnit();
    if (Config::IsWorldMode(Config::typeModeInGame)) return ShowEndOfRun(true, pRewards);
    battle.targetPosDrag->OnDragEnd();
    Open(objPopupWin, *popupWin, parentPopup).SetInfo(pRewards, indexBonusCount, this);
    for (engine::Object* tray : {objScrollBtnBot, objScrollBtnTop}) FadeAway(*tray);
    for (engine::Object* hidden : {trContentPowerup, battle.controlStage->objWarning})
        hidden->SetActive(false);

    if (battle.controlTut) battle.controlTut->HideArrow();

    // The win has been counted already.
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER_PVP) {
        Config::LogEvent(Constants::EVENT_WIN_PVP);
    } else if (Config::typeMenuInGameMode == Config::TYPE_MODE_BOSS) {
        Config::LogEvent("win_boss_" + std::to_string(PlayingBoss() - 1));
    } else if (idMissionCheck == static_cast<ControlStage&>(*battle.controlStage).idMissionPlay) {
        Config::LogEvent(Constants::EVENT_LEVEL_COMPLETED, Constants::PARAM_LEVEL_COMP,
                         "level_" + std::to_string(MissionsWon()));
        ReportPlayTime(MissionsWon(), "time_comp");
    }
}

void ControlUIGamePlay::ShowPopupLose(const std::vector<RewardInfo>& pRewards) {
    if (Config::IsWorldMode(Config::typeModeInGame)) return ShowEndOfRun(false, pRewards);
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER_PVP) {
        Config::LogEvent(Constants::EVENT_LOSE_PVP);
    } else if (Config::typeMenuInGameMode == Config::TYPE_MODE_BOSS) {
        Config::LogEvent("lose_boss_" + std::to_string(PlayingBoss()));
    } else {
        Config::LogEvent(Constants::EVENT_LEVEL_FAILED, Constants::PARAM_LEVEL_FAIL,
                         "level_" + std::to_string(MissionsWon() + 1));
        ReportPlayTime(MissionsWon() + 1, "time_fail");
    }
    Open(objPopupLose, *popupLose, parentPopup).SetInfo(pRewards, this);
    MainGamePlay::Instance->PauseGame();
    if (MainGamePlay::Instance->controlTut) MainGamePlay::Instance->controlTut->HideArrow();
}

// ---- a run through a world

void ControlUIGamePlay::ShowPickAbility(const std::vector<int>& idsAbility,
                                        engine::Delegate<void(int)> onPicked) {
    Open(objPopupPickAbility, *popupPickAbility, parentPopup).SetInfo(idsAbility, std::move(onPicked));
}

void ControlUIGamePlay::ShowEndOfRun(bool isWon, const std::vector<RewardInfo>& rewards) {
    Open(objPopupEndRun, *popupEndRun, parentPopup).SetInfo(isWon, rewards, this);
}

// ---- the end of the battle, continued

void ControlUIGamePlay::ReviceGame() {
    if (objPopupLose) objPopupLose->GetObject()->SetActive(false);
    MainGamePlay::Instance->ResumeGame();
}

// ---- pausing and leaving

void ControlUIGamePlay::ClickBtnPause() {
    if (!Config::stageGamePlay.CanBePaused()) return;
    MainGamePlay::Instance->PauseGame();
    bool isNew = !objPopupPause;
    Open(objPopupPause, *popupPause, parentPopup);
    if (isNew) objPopupPause->SetInfo(this);
    SoundManager::Instance()->PauseMusic();
}

void ControlUIGamePlay::ClickBtnResume() {
    if (!IsShown(objPopupPickAbility)) MainGamePlay::Instance->ResumeGame();
    if (objPopupPause) objPopupPause->GetObject()->SetActive(false);
    SoundManager::Instance()->ResumeMusic();
}

void ControlUIGamePlay::OnBackKey() {
    const ControlTutorialGP* lesson = MainGamePlay::Instance->controlTut;
    if (IsShown(objPopupPause))  // which a break opens over whatever is shown
        objPopupPause->HardBackActive();
    else if (lesson && IsShown(lesson->talkTut))
        lesson->talkTut->Hide();
    else if (IsShown(helpBox))
        helpBox->ClickExit();
    else if (!IsPopupShown() || IsShown(objPopupPickAbility))
        ClickBtnPause();
    else if (IsShown(objPopupEndRun) && objPopupEndRun->buttons->ActiveInHierarchy())
        ClickBtnMenu();
}

void ControlUIGamePlay::ClickBtnMenu() {
    Leave(Config::gpTestWorld ? "ToolCreateWorld" : Config::gpTestStage ? "ToolCreateStageMap" : "Home");
}

void ControlUIGamePlay::ClickRetry() { Leave("GamePlay"); }

// A scene takes some frames to come, in which a button can be pressed again.
void ControlUIGamePlay::Leave(const std::string& scene) {
    if (!Config::stageGamePlay.Leave()) return;
    GameData::Instance()->Save(true);  // or whoever ends the game now has the power-up back that helped him
    if (scene != "GamePlay") WorldControlStage::ResetWorld();
    MainGamePlay::Instance->ResumeGame();
    SoundManager::Instance()->StopMusic(false);  // the editors have none of their own that would replace it
    if (scene == "Home")
        loadingPanel->LoadHomeScene();
    else
        engine::World::LoadScene(scene);
}

void ControlUIGamePlay::OnDestroy() {
    engine::Time::SetScale(1);  // whatever has stopped it in the last frames must not do so in the next scene
    engine::Device::KeepAwake(false);
}

// ---- for developers

void ControlUIGamePlay::CickBtnRs() { Leave(Config::isLoadHttp ? "SceneLoadDataHttp" : "GamePlay"); }

void ControlUIGamePlay::ClickBtnDebug() { objDebug->SetActive(!objDebug->ActiveSelf()); }

void ControlUIGamePlay::StepStage(int by) {
    Config::idStageSelect =
        std::clamp(Config::idStageSelect + by, ControlTutorialGP::kFirstStage, Config::indexMaxIdStage);
    txtStage->text = std::to_string(Config::idStageSelect);
    txtStage->GetObject()->SetActive(true);
}
