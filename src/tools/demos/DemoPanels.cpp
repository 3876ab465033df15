/*
 * Shows nested panels under one root: buttons push panels onto the stack of MainPanel or Panel1,
 * and the back button or Escape asks the top one to go back. Whenever a child shows or hides,
 * MainPanel moves its back button to fit the new top panel.
 */
#include "tools/demos/DemoPanels.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

namespace Utilities::Demo {

REGISTER_COMPONENT(SamplePanel)
REGISTER_COMPONENT(Panel1)
REGISTER_COMPONENT(MainPanel)
REGISTER_COMPONENT(ControlsHUD)

engine::Routine SamplePanel::Transit(const char* trigger) {
    GetObject()->GetComponentInChildren<engine::FrameAnimator>(true)->SetTrigger(trigger);
    // Holds the transition open for 0.3 seconds after the trigger, which gives the animation time
    // to play.
    co_await engine::Seconds(0.3f);
}

void Panel1::OnStart() {
    mBtnPanel1A->click.Add({this, &Panel1::ShowPanel1A});
    mBtnPanel1B->click.Add({this, &Panel1::ShowPanel1B});
}

MainPanel* MainPanel::instance() { return engine::World::FindComponent<MainPanel>(); }

void MainPanel::Init() {
    for (PanelController* panel : GetObject()->GetComponentsInChildren<PanelController>(true)) {
        // The search returns the root as well, and calling Init on itself would never end.
        if (panel == this) continue;
        panel->GetObject()->SetActive(false);
        panel->Init();
    }
}

void MainPanel::OnStart() { mBtnGlobalBack->click.Add({this, &MainPanel::OnBtnBack_Pressed}); }

void MainPanel::Update() {
    if (engine::Input::IsKeyDown(engine::Key::Escape)) OnBtnBack_Pressed();
}

void MainPanel::OnBtnBack_Pressed() {
    if (TopPanel()) TopPanel()->Back();
}

void MainPanel::OnAnyChildShow(PanelController* pPanel) {
    // The base class goes first, so that the button is placed by the stack as it stands after the
    // change.
    PanelController::OnAnyChildShow(pPanel);
    PlaceBackButton();
}

void MainPanel::OnAnyChildHide(PanelController* pPanel) {
    PanelController::OnAnyChildHide(pPanel);
    PlaceBackButton();
}

void MainPanel::PlaceBackButton() {
    engine::Object* button = mBtnGlobalBack->GetObject();
    button->SetActive(TopPanel() != nullptr);
    if (!TopPanel()) return;
    button->SetAsLastSibling();  // so that it does not count among those before the panel
    // Taking the top panel's index pushes that panel up by one. From button, A, top, the line
    // above makes A, top, button; index 1 then gives A, button, top. Without that step the index
    // would be 2, and the button would land above the panel.
    button->SetSiblingIndex(TopPanel()->GetObject()->SiblingIndex());
}

void ControlsHUD::OnStart() {
    // Found once at the start, so the root must already be in the scene.
    MainPanel* root = MainPanel::instance();
    mBtnPanel1->click.Add({root, &MainPanel::ShowPanel1});
    mBtnPanel2->click.Add({root, &MainPanel::ShowPanel2});
    mBtnPanel3->click.Add({root, &MainPanel::ShowPanel3});
    mBtnPanel4->click.Add({root, &MainPanel::ShowPanel4});
    mBtnPanel5->click.Add({root, &MainPanel::ShowPanel5});
    mBtnDataDemo->click.Add({root, &MainPanel::ShowDemoDataPanel});
}

}  // namespace Utilities::Demo
