/*
 * Takes a panel through hidden, coming, shown and leaving. Show and Hide each start a routine that
 * calls the hooks, runs the effects if they are enabled, and ends with the callback and an event.
 * The two routines stop each other through their handles, in BeforeShowing and BeforeHiding, so an
 * override that leaves out the base call would let both run on.
 */
#include "framework/ui/panels/PanelController.h"

#include <algorithm>

#include "engine/scene/RegisterComponent.h"

using engine::Delegate;
using engine::Ref;
using engine::Routine;
using engine::Routines;

namespace Utilities::Components {

void PanelController::OnCreate() {
    PanelStack::OnCreate();
    if (btnBack) btnBack->click.Add({this, &PanelController::BtnBack_Pressed});
}

// Below a parent that is switched off, a panel on its way out still has to get there.
void PanelController::OnDisable() {
    if (!IsLeaving() || !GetObject()->ActiveSelf()) Become(State::Hidden);
}

bool PanelController::CanPop() const {
    return !mIsLock &&
           std::ranges::none_of(panelStack, [](const auto& panel) { return panel && panel->mIsLock; });
}

bool PanelController::IsActiveAndEnabled() const { return IsEnabled() && GetObject()->ActiveInHierarchy(); }

engine::CanvasGroup* PanelController::CanvasGroup() {
    if (!mCanvasGroup) mCanvasGroup = GetComponent<engine::CanvasGroup>();
    if (!mCanvasGroup) mCanvasGroup = GetObject()->AddComponent<engine::CanvasGroup>();
    return mCanvasGroup;
}

engine::Canvas* PanelController::Canvas() {
    if (!mCanvas) mCanvas = GetComponent<engine::Canvas>();
    if (!mCanvas) mCanvas = GetObject()->AddComponent<engine::Canvas>();
    return mCanvas;
}

void PanelController::Become(State state) {
    mState = state;
    // A panel without effects doesn't ask for the group here, so none is added to it.
    if (enableFXTransition) CanvasGroup()->interactable = !IsTransiting();
}

// A root hands the call to its top panel, which hands it back to the root as
// PopChildrenThenParent. With B open on A and A on the root, this ends in A popping B.
void PanelController::Back() {
    if (mParentPanel)
        mParentPanel->PopChildrenThenParent();
    else if (PanelController* top = TopPanel())
        top->Back();
}

// ---- show

void PanelController::Show(Delegate<void()> pOnDidShow) {
    if (!GetObject()->ActiveSelf() || IsLeaving())
        mWaitShow = Routines::Start(IE_Show(std::move(pOnDidShow)), this);
}

Routine PanelController::IE_Show(Delegate<void()> pOnDidShow) {
    onWillShow();
    BeforeShowing();
    mShowToFinish = std::move(pOnDidShow);
    GetObject()->SetAsLastSibling();
    GetObject()->SetActive(true);
    if (enableFXTransition) co_await IE_ShowFX();
    co_await engine::NextFrame();
    FinishShow();
}

void PanelController::FinishShow() {
    // The slot is emptied before the callbacks run, so a show ends only once, whether its routine
    // or Hide gets here first, and even if a callback calls Hide.
    auto pOnDidShow = std::exchange(mShowToFinish, std::nullopt);
    if (!pOnDidShow) return;
    AfterShowing();
    (*pOnDidShow)();
    onDidShow();
}

void PanelController::BeforeShowing() {
    Become(State::Coming);
    waitHide.Stop();
}

void PanelController::AfterShowing() {
    // OnDisable may have made it hidden in the meantime, and that must stand.
    if (mState == State::Coming) Become(State::Shown);
}

// ---- hide

void PanelController::Hide(Delegate<void()> pOnDidHide) {
    // A panel that is still coming in ends that first, so that its two effects don't pull at it together.
    if (GetObject()->ActiveSelf()) FinishShow();
    // Asked again, because the callbacks run by FinishShow may have switched the panel off.
    if (GetObject()->ActiveSelf()) waitHide = Routines::Start(IE_Hide(std::move(pOnDidHide)), this);
}

Routine PanelController::IE_Hide(Delegate<void()> pOnDidHide) {
    onWillHide();
    BeforeHiding();
    // Panels on this one leave first, from the top. With three of them, the hides start a frame
    // apart, and this panel's own effect waits until the last of them is inactive.
    while (Ref<PanelController> top = TopPanel()) {
        Take(top);
        top->Hide();
        if (TopPanel())
            co_await engine::NextFrame();
        else
            co_await engine::WaitUntil([top] { return !top || !top->GetObject()->ActiveSelf(); });
    }
    PopAllPanels();
    if (enableFXTransition) co_await IE_HideFX();
    GetObject()->SetActive(false);
    co_await engine::NextFrame();
    AfterHiding();
    pOnDidHide();
    onDidHide();
}

void PanelController::BeforeHiding() {
    Become(State::Leaving);
    mWaitShow.Stop();
}

void PanelController::AfterHiding() {
    Become(State::Hidden);
    // IE_Hide still runs the callback and onDidHide after this, so the object has to outlive the
    // call.
    if (useOnce) GetObject()->Destroy(0.1f);
}

REGISTER_COMPONENT(PanelController)

}  // namespace Utilities::Components
