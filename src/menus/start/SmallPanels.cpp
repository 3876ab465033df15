#include "menus/start/SmallPanels.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"

REGISTER_COMPONENT(QuitPanel)
REGISTER_COMPONENT(RatePanel)
REGISTER_COMPONENT(CreditPanel)
REGISTER_COMPONENT(EarlyAccessWarningPopup)
REGISTER_COMPONENT(VictoryPanel)
REGISTER_COMPONENT(DefeatePanel)
REGISTER_COMPONENT(DialogTutorialUpgrade)

void QuitPanel::OnStart() {
    m_BtnCancel->click.Add({this, &QuitPanel::BtnCancel_Pressed});
    m_BtnQuit->click.Add({this, &QuitPanel::BtnQuit_Pressed});
}

void QuitPanel::BtnQuit_Pressed() { engine::Input::FeedQuit(); }

void RatePanel::OnStart() {
    btnRate->click.Add({this, &RatePanel::BtnRate_Pressed});
    isShowed = true;
}

void RatePanel::BtnRate_Pressed() {
    if (!std::exchange(clickRate, true)) CoreGameBase::UI::MainPanel::instance()->ShowRateGoogle();
}

void CreditPanel::Init() {
    mTxtDescripton->text =
        "<size=150%>QUARNFELL</size>\n\nCooked up by the Quarnfell team\n\n"
        "Letters: Quicksand\n\nNo devil went hungry\nin the making of this game.\n\nThank you for playing!";
}

engine::Routine CreditPanel::MoveToTop() {
    constexpr float kSpeed = 80, kMargin = 400;
    for (float y = mStartY;; y += kSpeed * engine::Time::Delta()) {
        float height = mContent->Size().y;
        if (y >= height + kMargin) y = kMargin - height;
        mContent->anchoredPosition.y = y;
        co_await engine::NextFrame();
    }
}

void EarlyAccessWarningPopup::OnCreate() {
    GameBasePanel::OnCreate();
    mTogIknow->changed.Add({this, &EarlyAccessWarningPopup::OnTogIknow_Changed});
    mBtnPlay->click.Add({this, &EarlyAccessWarningPopup::BtnPlay_Pressed});
}

void EarlyAccessWarningPopup::Init(engine::Delegate<void()> onPlay) {
    mOnPlay = std::move(onPlay);
    mTogIknow->SetOn(true);
    mBtnPlay->SetEnable(true);
}

void EarlyAccessWarningPopup::BtnPlay_Pressed() {
    mOnPlay();
    Back();
}
