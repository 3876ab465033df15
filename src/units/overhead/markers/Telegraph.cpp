#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"

void Telegraph::Hide() {
    eCd.Stop();
    Pooled::GiveBack(*this);
    std::exchange(actionHide, nullptr)();
}

// The unit's own mirroring turns the line round when it faces left, so only the slope is left to be set.
void LineDirecAtk::ChangeDirection(engine::Vec2 direction, bool isRight) {
    float forward = isRight ? direction.x : -direction.x;
    GetObject()->SetLocalAngle(std::atan2(direction.y, forward) * engine::kRadiansToDegrees);
}

void RangeAtkCB::SetInfo(float timeShow, engine::Vec2 sizeColl, engine::Vec2 offsetColl) {
    imgArea->size = sizeColl + engine::Vec2{1, 1};
    imgArea->GetObject()->SetLocalPosition(imgArea->size * offsetColl);
    ShowFor(timeShow);
}

REGISTER_COMPONENT(LineDirecAtk)
REGISTER_COMPONENT(RangeAtkCB)
