#pragma once
#include <vector>

#include "engine/scene/Object.h"

class BaseUnit;
class Grid;

// All who fight one foe stand at the same distance from it, in a column in which each would hide the next.
// This finds each picture a post at which it shows, beside or behind its true place, and Footwork takes it
// there. Whoever swings gets a post within a lunge of its foe's picture, and whoever stood there falls back:
// a melee takes turns at the front. Blows, reaches and paths know nothing of it. The sign of a skill that
// waits for a tap floats on a string above its hero, where it covers nobody.
class CrowdLayout final : public engine::Component {
public:
    FIELDS(CrowdLayout)

    void LateUpdate() override;

private:
    // Of two who want one place, the earlier in this list gives way.
    enum class Claim { Shooting, Waiting, StruckAt, Swinging, Fixed, Base };
    struct Figure {
        const BaseUnit* unit;
        engine::Vec2 place;  // of its post, on the field
        engine::Vec2 size;
        float farther;  // it is sorted as if it stood so much farther back
        Claim claim;

        float Depth() const { return place.y + farther; }
        Figure At(engine::Vec2 other) const { return {unit, other, size, farther, claim}; }
    };

    // CrowdLayout.cpp: posts
    Figure FigureOf(const BaseUnit& unit) const;
    Figure* Find(const BaseUnit* unit);
    static float Overlap(const Figure& one, const Figure& other);
    void FindNeighbours(const Figure& figure, float from, float to);
    float CostOfCover(const Figure& figure, float enough) const;
    float CostOfMove(const Figure& figure, engine::Vec2 place, float enough) const;
    bool MayStand(const BaseUnit& unit, engine::Vec2 place) const;
    engine::Vec2 InFrontOfBases(const Figure& figure) const;
    static void Send(Figure& figure, engine::Vec2 place, bool hurries);
    void Look(Figure& figure);
    void StepIn(Figure& figure);
    void TakePostForBlow(Figure& figure, engine::Vec2 ideal);
    engine::Vec2 IdealForBlow(const Figure& figure, const BaseUnit& foe) const;

    // CrowdLayout.Signs.cpp
    void FloatSign(const Figure& owner, engine::Vec2 moved, float deltaTime);
    float HeightOfSign(float x, float rest) const;

    Grid* mGrid = nullptr;  // if the land has one, it keeps the pictures out of water and walls
    float mClock = 0;
    size_t mNextToLook = 0;
    int mLooksLeft = 0;  // in this frame

    // Kept for their room.
    std::vector<Figure> mFigures, mBases, mNeighbours;
    std::vector<engine::Vec2> mSigns;  // where those that are placed already want to be
};
