#pragma once
#include <string>

#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class ControlUIGamePlay;

// The battle stands still: the player goes on, switches sound and blood, or after a question begins anew or
// gives up.
class PopupPause : public engine::Component {
public:
    FIELDS(PopupPause, btnResume, btnRetry, btnMenu, popupConfirm, txtQuestion, btnOK, btnCancel, btnMusic,
           btnSound, btnVibration, btnBlood, btnBgMusic, btnBgSound, btnBgVibration, txtBtnMusic, txtBtnSound,
           txtBtnVibration, txtBlood, spriteOn, spriteOff, xModeBossBtnMap, xModeBossBtnResume)
    engine::Ref<engine::Button> btnResume, btnRetry, btnMenu;
    engine::Ref<engine::Object> popupConfirm;
    engine::Ref<engine::Text> txtQuestion;
    engine::Ref<engine::Button> btnOK, btnCancel;
    engine::Ref<engine::Button> btnMusic, btnSound, btnVibration, btnBlood;
    engine::Ref<engine::Image> btnBgMusic, btnBgSound, btnBgVibration;
    engine::Ref<engine::Text> txtBtnMusic, txtBtnSound, txtBtnVibration, txtBlood;
    engine::SpriteRef spriteOn, spriteOff;
    float xModeBossBtnMap = -189, xModeBossBtnResume = 189;  // where there is no retry between them

    // Not against a boss or another player, nor in hard mode or in a run through a world.
    static bool CanRetry();

    void SetInfo(ControlUIGamePlay* hud);  // once
    void HardBackActive();                 // the back key

    void OnEnable() override { StartRoutine(IgnoreFingers()); }

private:
    engine::Routine IgnoreFingers();
    void WireSwitches();
    void RefreshSwitches();
    void ShowPopupConfirmHome();
    void ShowPopupConfirm(void (PopupPause::*confirmed)());
    void HidePopupConfirm() { popupConfirm->SetActive(false); }
    void BtnOkQuit_OnClick();
    void BtnRetry_OnClick();
    void BtnHome_OnClick();

    engine::Ref<ControlUIGamePlay> controlUI;
    engine::Delegate<void()> mConfirmed;  // what the question is about
};

// Tells how a battle is played, which stands still meanwhile. It hides itself until it is asked for.
class PopupHelpBox : public engine::Component {
public:
    FIELDS(PopupHelpBox, btnShow, btnExit)
    engine::Ref<engine::Button> btnShow, btnExit;

    void ClickShow();
    void ClickExit();
    void OnCreate() override;
};
