/*
 * Runs a screen of widgets and the popups that open over it. Buttons on the root push a popup,
 * point out a widget or show messages. One popup class serves several popups, and the parts that
 * are set decide what it does: a list is filled, rewards are spread out, and an answer button
 * keeps the panel locked until it is pressed.
 */
#include "tools/demos/Gallery.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/ui/effects/SimpleLeanFX.h"
#include "framework/ui/panels/TransitionFX.h"

using engine::RectTransform;
using namespace Utilities::Components;

namespace Utilities::Demo {

// ---- a popup

void GalleryPanel::Init() {
    if (btnDone) btnDone->click.Add({this, &GalleryPanel::BtnBack_Pressed});
    if (btnInner) btnInner->click.Add({this, &GalleryPanel::ShowInner});
    if (btnAnswer) btnAnswer->click.Add({this, &GalleryPanel::Answer});
}

void GalleryPanel::Answer() {
    // Unlocks first, because the lock set in BeforeShowing is there to stop the panel from going
    // back.
    Lock(false);
    Back();
}

void GalleryPanel::BeforeShowing() {
    PanelController::BeforeShowing();
    if (btnAnswer) Lock(true);
    if (list) list->Init(200, true);
    // Gathers the cells at their anchors, so that the tween started in AfterShowing has a common
    // point to spread them from.
    if (rewards)
        for (const auto& cell : rewards->GetObject()->Children()) cell->Rect()->anchoredPosition = {};
}

void GalleryPanel::AfterShowing() {
    PanelController::AfterShowing();
    if (rewards) rewards->AlignByTweener();
}

engine::Routine GalleryPanel::IE_ShowFX() {
    constexpr float kSeconds = 0.3f;
    // The fade takes 0.15 s and the bubble 0.3 s, so the routine waits for the longer of the two.
    TransitionFX(this, {}).Fade(0, 1, kSeconds / 2);
    if (auto* fx = SimpleLeanFX::instance()) fx->Bubble(frame, kSeconds);
    co_await engine::RealSeconds(kSeconds);
}

engine::Routine GalleryPanel::IE_HideFX() {
    constexpr float kSeconds = 0.15f;
    TransitionFX(this, {}).Fade(1, 0, kSeconds);
    co_await engine::RealSeconds(kSeconds);
}

// ---- the root

void Gallery::OnStart() {
    btnSettings->click.Add({this, &Gallery::ShowSettings});
    btnList->click.Add({this, &Gallery::ShowList});
    btnRewards->click.Add({this, &Gallery::ShowRewards});
    btnTeach->click.Add({this, &Gallery::Teach});
    btnTell->click.Add({this, &Gallery::Tell});
    // The button is disabled on the next line, and this action then answers a press with the
    // reason.
    btnLocked->SetInactiveStateAction({this, &Gallery::TellWhyLocked});
    btnLocked->SetEnable(false);
}

void Gallery::Update() {
    if (engine::Input::WasKeyPressed(engine::Key::Escape)) Back();
}

void Gallery::ShowSettings() {
    // Takes away the mask that Teach may have left around this very button, so it does not stay
    // over the popup.
    mask->Active(false);
    PushPanelToTop(settings);
}

void Gallery::Teach() {
    // The hole takes both its place and its shape from the settings button, so it fits whatever
    // sprite the button wears.
    mask->FocusToTargetImmediately(btnSettings->GetObject()->Rect());
    mask->CreateHoleFromSprite(btnSettings->GetComponent<engine::Image>()->sprite);
}

void Gallery::Tell() {
    MessagesManager::Notification notice(1);
    notice.target = btnTeach->GetObject()->Rect();
    notice.alignment = PointerAlignment::Top;
    notice.message = "The hand shows the way";
    notice.size = {448, 96};
    messages->ShowNotificationBoard(notice);
    messages->ShowToastMessage("Soup is ready!", 2.5f);
}

void Gallery::TellWhyLocked() {
    messages->ShowMessageBubble(btnLocked->GetObject()->Rect(),
                                {"First feed the team", {272, 128}, false, -104});
}

// ---- rows

void OptimizedScrollItemTest::UpdateContent(int pIndex) {
    // A row can be given another index later, so name and text are both written again on each
    // call.
    OptimizedScrollItem::UpdateContent(pIndex);
    GetObject()->SetName(std::to_string(pIndex));
    if (mTxtIndex) mTxtIndex->text = std::to_string(pIndex);
}

REGISTER_COMPONENT(GalleryPanel)
REGISTER_COMPONENT(Gallery)
REGISTER_COMPONENT(OptimizedScrollItemTest)

}  // namespace Utilities::Demo
