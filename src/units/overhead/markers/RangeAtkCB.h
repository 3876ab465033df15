#pragma once
#include "engine/draw/components/SpriteRenderer.h"
#include "units/overhead/markers/Telegraph.h"

// A box on the ground, a little larger than the blow that will land in it.
class RangeAtkCB : public Telegraph {
public:
    FIELDS(RangeAtkCB, imgArea)

    engine::Ref<engine::SpriteRenderer> imgArea;

    // The offset counts in sizes of the box.
    void SetInfo(float timeShow, engine::Vec2 sizeColl, engine::Vec2 offsetColl);
};
