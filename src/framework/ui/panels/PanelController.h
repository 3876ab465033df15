#pragma once
#include <optional>

#include "engine/base/Delegate.h"
#include "engine/time/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "framework/ui/panels/PanelStack.h"

namespace Utilities::Components {

// A screen, popup or tool window. It is hidden while its object is inactive; showing and hiding take at least
// a frame, and go on as routines. Derive from it for each panel: fill it in Init and BeforeShowing, and
// animate it in IE_ShowFX and IE_HideFX. An override of a hook calls the base first.
class PanelController : public PanelStack {
public:
    FIELDS(PanelController, useOnce, enableFXTransition, btnBack)
    bool useOnce = false;             // made anew at every push, and destroyed after it is hidden
    bool enableFXTransition = false;  // runs the effects, and takes no touches meanwhile
    engine::Ref<engine::Button> btnBack;

    engine::Event<> onWillShow, onWillHide, onDidShow, onDidHide;

    bool IsShowing() const { return mState != State::Hidden; }  // also on its way in or out
    bool IsTransiting() const { return mState == State::Coming || IsLeaving(); }
    bool IsLeaving() const { return mState == State::Leaving; }
    bool IsLock() const { return mIsLock; }
    bool CanPop() const;  // neither it nor a panel directly on it is locked
    bool IsActiveAndEnabled() const;
    // Both are added when first asked for.
    engine::CanvasGroup* CanvasGroup();
    engine::Canvas* Canvas();

    void Lock(bool pIsLock) { mIsLock = pIsLock; }  // against being popped
    void BtnBack_Pressed() { Back(); }

    virtual void Init() {}  // once, after it was made from its template
    // Closes the deepest panel that is open on this one, else this one if it is on top.
    virtual void Back();
    // A panel that is shown cannot be shown, nor an inactive one hidden; the callback is dropped then. One
    // on its way out stays, and that hide has no end; one on its way in ends its show at once and leaves.
    virtual void Show(engine::Delegate<void()> pOnDidShow = {});
    virtual void Hide(engine::Delegate<void()> pOnDidHide = {});

    void OnCreate() override;
    void OnDisable() override;

protected:
    virtual engine::Routine IE_ShowFX() { co_return; }
    virtual engine::Routine IE_HideFX() { co_return; }
    virtual void BeforeShowing();
    virtual void AfterShowing();
    virtual void BeforeHiding();
    virtual void AfterHiding();

private:
    enum class State { Hidden, Coming, Shown, Leaving };
    void Become(State state);
    void FinishShow();
    std::optional<engine::Delegate<void()>> mShowToFinish;  // the callback of a show that has not ended
    engine::Routine IE_Show(engine::Delegate<void()> pOnDidShow);
    engine::Routine IE_Hide(engine::Delegate<void()> pOnDidHide);

    State mState = State::Hidden;
    bool mIsLock = false;
    engine::Ref<engine::CanvasGroup> mCanvasGroup;
    engine::Ref<engine::Canvas> mCanvas;
    engine::RoutineHandle mWaitShow, waitHide;
};

}  // namespace Utilities::Components
