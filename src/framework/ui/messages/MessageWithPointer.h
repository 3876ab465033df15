#pragma once
#include <string>

#include "engine/time/Routine.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/messages/PointerAlignment.h"

namespace Utilities::Components {

// A notice board: a text in its box and an arrow, each beside a widget. With pPostValidate they are placed
// again in the next frames, until the layout has settled.
class MessageWithPointer : public engine::Component {
public:
    FIELDS(MessageWithPointer, mRectMessage, mTxtMessage, mRectPointer, mDialogGroup)
    int id = 0;  // of the notification that it shows

    engine::RectTransform* RectMessage() const { return mRectMessage; }
    engine::RectTransform* RectPointer() const { return mRectPointer; }

    void PointToTarget(engine::RectTransform* pTarget, PointerAlignment pAlignment, float pOffset = 0,
                       bool pPostValidate = true);
    void MessageToTarget(engine::RectTransform* pTarget, const std::string& pMessage,
                         PointerAlignment pAlignment, engine::Vec2 pSize, float pOffset = 0,
                         bool pPostValidate = true);

private:
    struct Place {
        engine::Ref<engine::RectTransform> target;
        PointerAlignment alignment;
        float offset;
    };
    void ShowAsDialog(bool dialog);
    void Put(engine::RectTransform* widget, const Place& place, engine::RoutineHandle& validating,
             bool validate);
    engine::Routine IE_PostValidate(engine::Ref<engine::RectTransform> widget, Place place);

    engine::Ref<engine::RectTransform> mRectMessage;
    engine::Ref<engine::Text> mTxtMessage;
    engine::Ref<engine::RectTransform> mRectPointer;
    engine::Ref<engine::Object> mDialogGroup;  // a frame for large boxes, whose text begins at the upper left
    engine::RoutineHandle mMessageValidating, mPointerValidating;
};

}  // namespace Utilities::Components
