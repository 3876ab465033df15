#include "units/figures/CrowdLayout.h"
#include "battle/effects/Placing.h"
#include "units/figures/Footwork.h"
#include "units/unit/BaseUnit.h"

namespace {
constexpr float kRadiusOfSign = 0.32f, kSpeedOfSign = 3.5f;
constexpr float kHighestSign = 3.2f;   // just below the HUD
constexpr float kHeightOfChin = 0.4f;  // of a figure's
constexpr float kSecondsBetweenLooksUp = 0.15f;
}  // namespace

// It does not leap with its hero but drifts after him, since a finger has to find it.
void CrowdLayout::FloatSign(const Figure& owner, engine::Vec2 moved, float deltaTime) {
    const BaseUnit& unit = *owner.unit;
    engine::Object& sign = *unit.iconTouchSkill;
    const engine::Vec2 hung{0, sign.LocalPosition().y};
    Footwork::Notes& notes = unit.footwork->notes;
    if (mClock >= notes.nextLookUp) {
        notes.nextLookUp = mClock + kSecondsBetweenLooksUp;
        notes.heightOfSign = HeightOfSign(owner.place.x, owner.place.y + hung.y);
    }
    mSigns.push_back({owner.place.x, notes.heightOfSign});

    engine::Vec3& way = sign.aside;
    const engine::Vec2 now = engine::Vec2(way) - moved;
    const engine::Vec2 wanted = mSigns.back() - (unit.footwork->Ground() + unit.baseUnitData.position + hung);
    way = Placing::Towards(now, wanted, kSpeedOfSign * deltaTime);

    // To the head, as its mirrored parent sees it.
    const float aside = unit.trMySelf->LocalScale().x < 0 ? way.x : -way.x,
                down = hung.y + way.y - owner.size.y;
    engine::Object& string = *sign.Find("String");
    string.SetLocalScale({1, std::hypot(aside, down)});
    string.SetLocalAngle(std::atan2(aside, down) * engine::kRadiansToDegrees);
}

float CrowdLayout::HeightOfSign(float x, float rest) const {
    float y = rest;
    // Above one head it may meet the next.
    for (float before = y - 1; y > before && y < kHighestSign;) {
        before = y;
        auto riseAbove = [&](float middle, float halfWidth, float bottom, float top) {
            if (std::abs(middle - x) < halfWidth + kRadiusOfSign && y + kRadiusOfSign > bottom)
                y = std::max(y, top + kRadiusOfSign);
        };
        for (const Figure& other : mFigures)
            riseAbove(other.place.x, other.size.x / 3, other.place.y + other.size.y * kHeightOfChin,
                      other.place.y + other.size.y);
        for (engine::Vec2 other : mSigns)
            riseAbove(other.x, kRadiusOfSign, other.y - kRadiusOfSign, other.y + kRadiusOfSign);
    }
    return std::min(y, std::max(rest, kHighestSign));
}
