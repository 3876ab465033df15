#include "battle/field/FieldTap.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"

bool FieldTap::LiesAt(engine::Vec2 place) const {
    return engine::Rect::Around(offset + GetObject()->SeenPosition(), size).Contains(place);
}

void FieldTap::LateUpdate() {
    using Phase = engine::Touch::Phase;
    for (const engine::Touch& touch : engine::Input::Touches()) {
        if (touch.finger == mFinger && (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled)) {
            mFinger = -1;
            released();
        }
        if (touch.phase != Phase::Began || engine::TouchRouter::IsOverWidget(touch.finger)) continue;
        const engine::Camera* camera = engine::Camera::Main();
        if (!camera || !Covers(camera->ScreenToWorld(touch.place))) continue;
        mFinger = touch.finger;
        tapped();
    }
}

REGISTER_COMPONENT(FieldTap)
