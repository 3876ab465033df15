#pragma once
#include "engine/frames/FrameAnimator.h"
#include "framework/ui/panels/PanelController.h"
#include "tools/demos/DemoDataPanel.h"

// The ways in which a panel can open: in place of another, over a hidden one, on top, or inside one.
namespace Utilities::Demo {

// Comes and goes by the states of its animator.
class SamplePanel : public Components::PanelController {
public:
    FIELDS_WITH_BASE(SamplePanel, PanelController)

protected:
    engine::Routine IE_ShowFX() override { return Transit("Open"); }
    engine::Routine IE_HideFX() override { return Transit("Close"); }

private:
    engine::Routine Transit(const char* trigger);
};

// Has a stack of its own.
class Panel1 : public SamplePanel {
public:
    FIELDS_WITH_BASE(Panel1, SamplePanel, mBtnPanel1A, mBtnPanel1B, mPanel1A, mPanel1B)

    void ShowPanel1A() { PushPanel(mPanel1A, true); }
    void ShowPanel1B() { PushPanel(mPanel1B, true); }
    void OnStart() override;

private:
    engine::Ref<engine::Button> mBtnPanel1A, mBtnPanel1B;
    engine::Ref<SamplePanel> mPanel1A, mPanel1B;
};

// The root. Its back button lies directly beneath the top panel, so that a touch beside that one closes it.
class MainPanel : public Components::PanelController {
public:
    using DemoMainPanel = MainPanel;  // its name in templates, since the game has a MainPanel too
    FIELDS_WITH_BASE(DemoMainPanel, PanelController, mBtnGlobalBack, mPanel1, mPanel2, mPanel3, mPanel4,
                     mPanel5, mDemoDataPanel)
    static MainPanel* instance();

    void ShowPanel1() { PushPanel(mPanel1, false); }
    void ShowPanel2() { PushPanel(mPanel2, true); }
    void ShowPanel3() { PushPanelToTop(mPanel3); }
    void ShowPanel4() { PushPanel(mPanel4, false); }
    void ShowPanel5() { PushPanelToTop(mPanel5); }
    void ShowDemoDataPanel() { PushPanelToTop(mDemoDataPanel); }
    void OnBtnBack_Pressed();

    void Init() override;
    void OnAnyChildShow(PanelController* pPanel) override;
    void OnAnyChildHide(PanelController* pPanel) override;
    void OnStart() override;
    void Update() override;

private:
    void PlaceBackButton();

    engine::Ref<engine::Button> mBtnGlobalBack;
    engine::Ref<Panel1> mPanel1;
    engine::Ref<SamplePanel> mPanel2, mPanel3, mPanel4, mPanel5;
    engine::Ref<DemoDataPanel> mDemoDataPanel;
};

// The bar of buttons that open them.
class ControlsHUD : public engine::Component {
public:
    FIELDS(ControlsHUD, mBtnPanel1, mBtnPanel2, mBtnPanel3, mBtnPanel4, mBtnPanel5, mBtnDataDemo)
    void OnStart() override;

private:
    engine::Ref<engine::Button> mBtnPanel1, mBtnPanel2, mBtnPanel3, mBtnPanel4, mBtnPanel5, mBtnDataDemo;
};

}  // namespace Utilities::Demo
