#pragma once
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/debug/FPSCounter.h"
#include "framework/ui/controls/ProgressBars.h"
#include "framework/ui/panels/PanelController.h"

namespace Utilities::Demo {

// Widgets that are filled from saved values, and written back into them.
class DemoDataPanel : public Components::PanelController {
public:
    FIELDS_WITH_BASE(DemoDataPanel, PanelController, mTxtFPS, mTogSlider, mTabs, mBtnSave, mBtnLoad,
                     mProgressBar, mInputFiled)

    void LoadData();
    void SaveData();  // the values reach the disk with the data manager's next save

    void OnStart() override;
    void OnEnable() override { LoadData(); }
    void Update() override;

private:
    engine::Ref<engine::Text> mTxtFPS;
    engine::Ref<engine::Toggle> mTogSlider;
    std::vector<engine::Ref<engine::Toggle>> mTabs;
    engine::Ref<engine::Button> mBtnSave, mBtnLoad;
    engine::Ref<Components::ProgressBar> mProgressBar;
    engine::Ref<engine::InputField> mInputFiled;
    Common::FPSCounter mFPSCounter;
    float mTime = 0;
};

}  // namespace Utilities::Demo
