#pragma once
#include <map>
#include <string>
#include <vector>

#include "battle/hud/buttons/AutoSpawnUnit.h"
#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "model/economy/RewardInfo.h"
#include "units/effects/KeyedTimer.h"

class CurrencyView;
class EnergyBar;
class LoadingPanel;
class PopupHelpBox;
class PopupEndRun;
class PopupLose;
class PopupPause;
class PopupPickAbility;
class PWBuffUI;
class UIControlUnit;
class WinPopup;
struct InfoCallBackUnitSkillBtn;
namespace Utilities::Components {
class ImageWithText;
}

// The HUD of a battle ("hud/Hud"): cards, bars, automatic play, the buttons of a steered hero, and the popups
// that pause and end the battle. Units never call it; they go through the hooks of the battle's controller.
class ControlUIGamePlay : public engine::Component {
public:
    FIELDS(ControlUIGamePlay, btnSpawm, powerUp, popupWin, popupLose, popupPause, popupPickAbility,
           popupEndRun, trContentListBtn, trContentListBtnTop, objScrollBtnBot, objScrollBtnTop, mBtnAuto,
           mBtnUnAuto, txtCountTimeAuto, imgAutoTopList, imgAutoBotList, energyBar, rageBar, txtCountEnergy,
           txtCountRage, goldView, trContentPowerup, pwShowUI, mBtnPause, mBtnSelectUnit, mBtnUnSelectUnit,
           uIControlUnit, ParentAddValue, parentPopup, mWarningBg, mIwtMessage, timeHideText, objTopBar,
           txtLevel, txtStage, objDebug, objLevel, helpBox, loadingPanel)
    // Templates.
    engine::Ref<engine::Object> btnSpawm, powerUp, popupWin, popupLose, popupPause, popupPickAbility,
        popupEndRun;
    // The cards stand at the bottom, and at the top while a hero is steered.
    engine::Ref<engine::Object> trContentListBtn, trContentListBtnTop, objScrollBtnBot, objScrollBtnTop;
    engine::Ref<engine::Button> mBtnAuto, mBtnUnAuto;
    engine::Ref<engine::Text> txtCountTimeAuto;
    engine::Ref<engine::Object> imgAutoTopList, imgAutoBotList;
    engine::Ref<EnergyBar> energyBar, rageBar;
    engine::Ref<engine::Text> txtCountEnergy, txtCountRage;
    engine::Ref<CurrencyView> goldView;
    engine::Ref<engine::Object> trContentPowerup;
    engine::Ref<PWBuffUI> pwShowUI;
    engine::Ref<engine::Button> mBtnPause, mBtnSelectUnit, mBtnUnSelectUnit;
    engine::Ref<UIControlUnit> uIControlUnit;
    engine::Ref<engine::Object> ParentAddValue;  // of the notices
    engine::Ref<engine::Object> parentPopup;
    engine::Ref<PopupHelpBox> helpBox;
    engine::Ref<LoadingPanel> loadingPanel;
    engine::Ref<engine::Object> mWarningBg;  // the banner of the final wave
    engine::Ref<Utilities::Components::ImageWithText> mIwtMessage;
    float timeHideText = 2;
    engine::Ref<engine::Object> objTopBar, objLevel, objDebug;
    engine::Ref<engine::Text> txtLevel, txtStage;

    // ---- ControlUIGamePlay.cpp: set-up, in this order, and what is shown during the battle

    std::vector<int> arrIDsUnitUI;  // the units and items that get cards, by the battle's ids
    bool isControlUnit = false;

    void SetupArrIdUnit();
    void SetFirstInfo();

    void SetCountEnergy(int value);
    void SetCountRage(int value);
    void AddGoldUI(int indexGold);  // pays it into the player's wallet, and saves
    void ActiveFinalWave();
    bool IsBannerShown() const;
    void ShowUsePowerUp(int id, float time);
    void SetTimePowerUp(float time);
    void EndPowerUpUI(int id);  // its time is over
    void SetActiveUIControlUnit();
    void UnActiveUIControlUnit();
    // A bubble on top of a widget, which goes after a while, also in a pause.
    void ShowText(const std::string& content, float width, float height, const engine::RectTransform& target);

    void FitCanvas();
    void OnCreate() override { FitCanvas(); }
    void Update() override;
    void OnDestroy() override;

    // ---- ControlUIGamePlay.Cards.cpp

    std::vector<engine::Ref<InfoBtnSpawm>> listInfoBtnSpawn;
    engine::Event<> ReCheckEnergyBtns;  // raised by the battle after energy or rage have changed

    void SetListBtn();  // last of the set-up
    InfoBtnSpawm* AddBtnSpawnUnit(int idUnit);
    InfoBtnSpawm* GetInfoBtnSpawm(int idUnit) const;  // none when it has no card
    void SetActivePWCd() { ShowQuickened(true); }
    void SetUnActivePWCd() { ShowQuickened(false); }

    // A rage skill gets no card: it is used at once when the rage is full.
    void AddBtnSkillUnit(const engine::Delegate<void(const InfoCallBackUnitSkillBtn&)>& callback,
                         const InfoCallBackUnitSkillBtn& offer);
    bool CheckHasSkillInScroll(int keySkill) const;
    void RemoveBtnSkillUnit(int keySkill);

    void ActiveAutoSpawn();
    void UnActiveAutoSpawn();
    void BtnAuto_OnClick();  // these two also remember the choice
    void BtnUnAuto_OnClick();

    // ---- ControlUIGamePlay.Popups.cpp

    engine::Ref<WinPopup> objPopupWin;  // each is made when it is first needed
    engine::Ref<PopupLose> objPopupLose;
    engine::Ref<PopupPause> objPopupPause;
    engine::Ref<PopupPickAbility> objPopupPickAbility;
    engine::Ref<PopupEndRun> objPopupEndRun;

    bool IsPopupShown() const;  // one of these, or the help
    void ShowPopupWin(int star, const std::map<int, int>& pTotalKills, int time,
                      const std::vector<RewardInfo>& pRewards, int indexBonusCount, int idMissionCheck);
    void ShowPopupLose(const std::vector<RewardInfo>& pRewards);
    void ShowPickAbility(const std::vector<int>& idsAbility, engine::Delegate<void(int)> onPicked);
    void ShowEndOfRun(bool isWon, const std::vector<RewardInfo>& rewards);
    void ReviceGame();
    void ClickBtnPause();
    void ClickBtnResume();
    void ClickBtnMenu();  // home, or back to the editor that tries this battle
    void ClickRetry();
    void LoadNextStage() { Leave("GamePlay"); }  // of a run through a world
    // Tells the analytics how long a level was played, under the name of the way in which it ended.
    static void ReportPlayTime(int level, const std::string& parameter);

    // For developers.
    void CickBtnRs();  // plays the battle anew, with the design data downloaded again if it was before
    void CickBtnRsDontLoad() { ClickRetry(); }
    void ClickBtnDebug();
    void ClickLeftStage() { StepStage(-1); }
    void ClickRightStage() { StepStage(1); }

private:
    bool IsFirstLesson() const;
    void SetupPowerUp();
    void HideWhatTheModeLacks();
    engine::Routine HintAtControl();
    void BtnSelectUnit_OnClick();
    void BtnUnSelectUnit_OnClick();
    void ShowControl(bool steering);

    InfoBtnSpawm* GetBtnSpawm();
    void MoveCards(bool toTop);
    void ShowQuickened(bool quickened);
    void SwitchAuto(bool on, const std::string& event);
    void UpdateAutoSpawn();

    void OnBackKey();
    void Leave(const std::string& scene);
    void StepStage(int by);

    std::vector<engine::Ref<InfoBtnSpawm>> listBtnSpawmPool;
    AutoSpawnUnit autoSpawnUnit{listInfoBtnSpawn};
    KeyedTimer mAutoTimer;  // on battle time, so that a battle repeats
    bool mQuickened = false;
    float countTimeHideText = 0;
};
