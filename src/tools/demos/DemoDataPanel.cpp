/*
 * Moves values between a set of widgets and the saved group demoGroup, in both directions, while a
 * running clock drives the progress bar. LoadData also runs when the panel is enabled, so
 * ExampleGameData must have been initialised by then.
 */
#include "tools/demos/DemoDataPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "tools/demos/ExampleGameData.h"

namespace Utilities::Demo {

REGISTER_COMPONENT(DemoDataPanel)

void DemoDataPanel::OnStart() {
    mProgressBar->Max = 20;
    mBtnSave->click.Add({this, &DemoDataPanel::SaveData});
    mBtnLoad->click.Add({this, &DemoDataPanel::LoadData});
}

void DemoDataPanel::Update() {
    mTime += engine::Time::Delta();
    mProgressBar->Value = std::fmod(mTime, 30.f);
    mFPSCounter.Update(engine::Time::Delta());
    if (mFPSCounter.updated) mTxtFPS->text = std::to_string(mFPSCounter.fps);
}

void DemoDataPanel::LoadData() {
    const DemoGroup3& data = *ExampleGameData::Instance()->demoGroup;
    mTogSlider->SetOn(data.toggleIsOn->Value());
    mInputFiled->SetText(data.inputFieldText->Value());
    // The clock is set along with the bar; otherwise the next Update would jump back to the old
    // time.
    mTime = mProgressBar->Value = data.progressBarValue->Value();
    // Saved tabs count from 1, so 2 selects mTabs[1]. A saved 0 wraps around to a huge number and
    // fails the range check, which leaves the tabs alone.
    if (size_t tab = size_t(data.tabIndex->Value()) - 1; tab < mTabs.size()) mTabs[tab]->SetOn(true);
}

void DemoDataPanel::SaveData() {
    const DemoGroup3& data = *ExampleGameData::Instance()->demoGroup;
    data.toggleIsOn->SetValue(mTogSlider->IsOn());
    data.inputFieldText->SetValue(mInputFiled->GetText());
    data.progressBarValue->SetValue(mProgressBar->Value);
    auto tab = std::ranges::find_if(mTabs, [](const auto& toggle) { return toggle->IsOn(); });
    // With no tab on, the saved index keeps its former value.
    if (tab != mTabs.end()) data.tabIndex->SetValue(int(tab - mTabs.begin()) + 1);
}

}  // namespace Utilities::Demo
