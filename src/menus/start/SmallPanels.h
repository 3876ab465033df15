#pragma once
#include <vector>

#include "engine/ui/controls/Toggle.h"
#include "framework/ui/controls/TextButtons.h"
#include "framework/ui/messages/ImageWithText.h"
#include "menus/common/GameBasePanel.h"

// Asks before the game is left.
class QuitPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(QuitPanel, GameBasePanel, m_BtnCancel, m_BtnQuit)
    engine::Ref<engine::Button> m_BtnCancel, m_BtnQuit;

    void SetInfo() {}
    void OnStart() override;

private:
    void BtnCancel_Pressed() { Back(); }
    void BtnQuit_Pressed();
};

// Asks for a rating in the store, at most once in a run of the game.
class RatePanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(RatePanel, GameBasePanel, btnRate)
    engine::Ref<engine::Button> btnRate;

    static inline bool isShowed = false;

    void SetInfo() { clickRate = false; }
    void OnStart() override;

private:
    void BtnRate_Pressed();

    bool clickRate = false;
};

// ---- No screen of the game leads to the following.

// Who made the game, rolling upwards without end.
class CreditPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(CreditPanel, GameBasePanel, mStartY, mContent, mTxtDescripton)
    float mStartY = 0;
    engine::Ref<engine::RectTransform> mContent;
    engine::Ref<engine::Text> mTxtDescripton;

    void Init() override;
    void OnEnable() override { StartRoutine(MoveToTop()); }

private:
    engine::Routine MoveToTop();
};

// Lets the player go on after agreeing that the game is unfinished.
class EarlyAccessWarningPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(EarlyAccessWarningPopup, GameBasePanel, mTogIknow, mBtnPlay)
    engine::Ref<engine::Toggle> mTogIknow;
    engine::Ref<Utilities::Components::JustButton> mBtnPlay;

    using GameBasePanel::Init;
    void Init(engine::Delegate<void()> onPlay);
    void OnCreate() override;

private:
    void OnTogIknow_Changed(bool on) { mBtnPlay->SetEnable(on); }
    void BtnPlay_Pressed();

    engine::Delegate<void()> mOnPlay;
};

// Frames for the end of a battle, which whoever opens them fills. The battle has popups of its own.
class VictoryPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(VictoryPanel, GameBasePanel, mImgStars, mTxtMissionName, mTxtDifficult, mRewards, mBtnOk)
    std::vector<engine::Ref<engine::Image>> mImgStars;
    engine::Ref<engine::Text> mTxtMissionName, mTxtDifficult;
    std::vector<engine::Ref<Utilities::Components::ImageWithText>> mRewards;
    engine::Ref<engine::Button> mBtnOk;
};

class DefeatePanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(DefeatePanel, GameBasePanel, mTxtMissionName, mTxtDifficult, mTxtHint, mBtnGoToMap,
                     mBtnRestartMission)
    engine::Ref<engine::Text> mTxtMissionName, mTxtDifficult, mTxtHint;
    engine::Ref<engine::Button> mBtnGoToMap, mBtnRestartMission;
};

// Marks the dialog of a tutorial for whoever wants to show it.
class DialogTutorialUpgrade : public engine::Component {
public:
    FIELDS(DialogTutorialUpgrade, dialog)
    engine::Ref<engine::Object> dialog;
};
