/*
 * Places a pointer and a message beside a target, each by itself. PointToTarget and
 * MessageToTarget prepare their widget and hand it to Put, which places it at once and, if asked,
 * starts a routine that places it again over the next five frames. Each widget has its own routine
 * handle, so a new call replaces only the routine of the same widget.
 */
#include "framework/ui/messages/MessageWithPointer.h"

#include "engine/scene/RegisterComponent.h"

using engine::RectTransform;

namespace Utilities::Components {

void MessageWithPointer::PointToTarget(RectTransform* pTarget, PointerAlignment pAlignment, float pOffset,
                                       bool pPostValidate) {
    if (!mRectPointer || !pTarget) return;
    mRectPointer->GetObject()->SetActive(true);
    TurnArrow(mRectPointer->GetObject(), pAlignment);
    Put(mRectPointer, {pTarget, pAlignment, pOffset}, mPointerValidating, pPostValidate);
}

void MessageWithPointer::MessageToTarget(RectTransform* pTarget, const std::string& pMessage,
                                         PointerAlignment pAlignment, engine::Vec2 pSize, float pOffset,
                                         bool pPostValidate) {
    if (!mRectMessage) return;
    mRectMessage->GetObject()->SetActive(true);
    mRectMessage->SetSize(pSize);
    if (mTxtMessage) mTxtMessage->text = pMessage;
    // Both sides must reach their limit: 300 by 160 is a dialog, 300 by 159 is not.
    if (mDialogGroup) ShowAsDialog(pSize.x >= 300 && pSize.y >= 160);
    if (!pTarget) mRectMessage->anchoredPosition = {};
    Put(mRectMessage, {pTarget, pAlignment, pOffset}, mMessageValidating, pPostValidate);
}

void MessageWithPointer::ShowAsDialog(bool dialog) {
    using Style = engine::TextStyle;
    mDialogGroup->SetActive(dialog);
    mTxtMessage->style.align = dialog ? Style::Align::Left : Style::Align::Center;
    mTxtMessage->style.verticalAlign = dialog ? Style::VerticalAlign::Top : Style::VerticalAlign::Middle;
}

void MessageWithPointer::Put(RectTransform* widget, const Place& place, engine::RoutineHandle& validating,
                             bool validate) {
    SetEnabled(true);
    // Otherwise the old routine would pull the widget back to its former target. It stops even
    // when there is no new one.
    validating.Stop();
    if (!place.target) return;
    PlaceBeside(widget, place.target, place.alignment, place.offset);
    if (validate) validating = engine::Routines::Start(IE_PostValidate(widget, place), this);
}

// Takes its arguments by value, as it goes on after the call that started it.
engine::Routine MessageWithPointer::IE_PostValidate(engine::Ref<RectTransform> widget, Place place) {
    for (int i = 0; i < 5; ++i) {
        co_await engine::NextFrame();
        // Either may have gone during the frame's wait.
        if (!widget || !place.target) co_return;
        PlaceBeside(widget, place.target, place.alignment, place.offset);
    }
}

REGISTER_COMPONENT(MessageWithPointer)

}  // namespace Utilities::Components
