#pragma once
#include <vector>

#include "engine/draw/DrawShift.h"

class BaseUnit;
class Grid;

// All who fight one foe stand at the same distance from it, in a column in which each would hide the next.
// This lets their pictures give way to each other until every face shows: sideways and to the rear, and back
// again as soon as there is room. It writes only their DrawShift, so blows, reaches and
// paths know nothing of it. The sign of a skill that waits for a tap rises on a string until it covers
// nobody.
class CrowdLayout final : public engine::Component {
public:
    FIELDS(CrowdLayout)

    void LateUpdate() override;

private:
    struct Figure {
        const BaseUnit* unit;
        engine::DrawShift* shift;
        engine::Vec2 place;  // as drawn
        float width, height;
        bool givesWay;
        engine::Vec2 push;  // in units a second
    };
    static void Part(Figure& left, Figure& right);
    // The grid, if the land has one, keeps the picture out of water and walls.
    static void Move(const Figure& figure, Grid* grid, float deltaTime);
    void LiftSign(const Figure& owner, float deltaTime);

    // Kept for their room.
    std::vector<Figure> mFigures;
    std::vector<engine::Vec2> mSigns;  // where those that are placed already want to be
};
