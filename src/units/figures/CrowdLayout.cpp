#include "units/figures/CrowdLayout.h"

#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "battle/effects/Placing.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "model/ConfigGP.h"
#include "units/damage/InfoMySelf.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(CrowdLayout)

namespace {

// So much of a figure's height must show above the one before it.
constexpr float kShareOfFace = 0.58f, kLeastDepthApart = 0.5f;
// Arms, shields and weapons stand out from the trunk.
constexpr float kWidthsOfBody = 1.2f, kLeastWidthOfHeight = 0.9f;
// Speeds: apart for two on one spot, home to the unit's true place, and of both together.
constexpr float kPartingSpeed = 16, kHomingSpeed = 0.6f, kFastestGivingWay = 1.6f;
// How far a picture may be from its unit, which must not seem to walk into its foe.
constexpr float kMostAhead = 0.1f, kMostBehind = 4.2f, kMostAcross = 1.2f;
constexpr float kRadiusOfSign = 0.32f, kSpeedOfSign = 3;
constexpr float kHighestSign = 3.2f;  // just below the HUD
constexpr float kEdgeOfView = 8;      // nobody gives way beyond it
// A larger heap can't be read anyway, and must not cost the square of its size.
constexpr size_t kMostNeighbours = 12;

// A boss's warnings, a steered hero and a rider on its mount must be seen exactly where they are.
bool GivesWay(const BaseUnit& unit) {
    return !unit.infoUnit.isBoss &&
           unit.infoUnit.basedata.typeInBattle != TypeManager::TYPE_UNIT_IN_BATTLE_BOSS &&
           !unit.baseUnitData.linkedMount && !unit.infoUnit.basedata.isMount && !unit.IsControlled();
}

// A crown, horns or a boss's bulk hide more than the body that stands on the ground.
float WidthOf(const BaseUnit& unit, float height) {
    return std::max(unit.infoMyself->basedata.width * kWidthsOfBody, height * kLeastWidthOfHeight);
}

bool SeemsToStandFirmly(const BaseUnit& unit, engine::Vec2 shift, Grid* grid) {
    if (!grid) return true;
    Grid::Cell cell = grid->GetXY(shift + unit.baseUnitData.position);
    return !grid->IsInside(cell.x, cell.y) ||
           SystemUpdatePathfindingUnit::CheckCanMove(unit.infoUnit.typeMoveUnit,
                                                     grid->GetGridObject(cell.x, cell.y)->typeNode);
}

engine::Vec2 NoLongerThan(engine::Vec2 way, float most) {
    float length = way.Length();
    return length > most ? way * (most / length) : way;
}

}  // namespace

void CrowdLayout::LateUpdate() {
    const MainGamePlay* battle = MainGamePlay::Instance;
    if (!battle || !battle->IsSetUp()) return;
    Grid* grid = battle->isMapPathfinding ? battle->pathfindingGridSetup->pathfindingGrid.get() : nullptr;
    // No longer than a step, in which a heap still settles without trembling.
    const float deltaTime = std::min(engine::Time::Delta(), BattleMainGame::deltaTime);
    mFigures.clear();
    for (const BrainUnit* brain : battle->listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        engine::DrawShift* shift = engine::DrawShift::On(*unit.trMySelf);
        // The fallen lie where they were seen to fall.
        if (!shift || unit.IsDead()) continue;
        const float height = unit.hpbar->MainOb().LocalPosition().y;
        Figure figure{.unit = &unit,
                      .shift = shift,
                      .place = unit.baseUnitData.position + shift->way,
                      .width = WidthOf(unit, height),
                      .height = height,
                      .givesWay = GivesWay(unit),
                      .push = {}};
        if (unit.baseUnitData.isShowInBattle)
            mFigures.push_back(figure);
        else
            Move(figure, grid, deltaTime);
    }
    std::ranges::sort(mFigures, {},
                      [](const Figure& figure) { return std::pair(figure.place.x, figure.unit->Key()); });
    for (size_t i = 0; i < mFigures.size(); ++i)
        for (size_t j = i + 1; j < mFigures.size() && j <= i + kMostNeighbours; ++j)
            Part(mFigures[i], mFigures[j]);
    for (const Figure& figure : mFigures) Move(figure, grid, deltaTime);

    // The elder's sign comes first, or two in one column would change places all the time.
    auto others = std::ranges::partition(mFigures, [](const Figure& figure) {
        return figure.unit->iconTouchSkill && figure.unit->iconTouchSkill->ActiveSelf();
    });
    std::ranges::subrange owners(mFigures.begin(), others.begin());
    std::ranges::sort(owners, {}, [](const Figure& figure) { return figure.unit->Key(); });
    mSigns.clear();
    for (const Figure& owner : owners) LiftSign(owner, deltaTime);
}

void CrowdLayout::LiftSign(const Figure& owner, float deltaTime) {
    engine::Object& sign = *owner.unit->iconTouchSkill;
    const float x = owner.place.x, rest = owner.place.y + sign.LocalPosition().y;
    float y = rest;
    // Above one head it may meet the next.
    for (float before = y - 1; y > before && y < kHighestSign;) {
        before = y;
        auto riseAbove = [&](float middle, float halfWidth, float bottom, float top) {
            if (std::abs(middle - x) < halfWidth + kRadiusOfSign && y + kRadiusOfSign > bottom)
                y = std::max(y, top + kRadiusOfSign);
        };
        for (const Figure& other : mFigures)
            riseAbove(other.place.x, other.width / 3, other.place.y + other.height * (1 - kShareOfFace),
                      other.place.y + other.height);
        for (engine::Vec2 other : mSigns)
            riseAbove(other.x, kRadiusOfSign, other.y - kRadiusOfSign, other.y + kRadiusOfSign);
    }
    y = std::min(y, std::max(rest, kHighestSign));
    mSigns.push_back({x, y});

    float& lift = engine::DrawShift::On(sign)->way.y;
    lift += std::clamp(y - rest - lift, -kSpeedOfSign * deltaTime, kSpeedOfSign * deltaTime);
    sign.Find("String")->SetLocalScale({1, sign.LocalPosition().y + lift - owner.height});
}

// Each keeps the other out of an ellipse, which reaches farther behind a tall figure than before it.
void CrowdLayout::Part(Figure& left, Figure& right) {
    engine::Vec2 apart = right.place - left.place;
    float width = (left.width + right.width) / 2;
    if (apart.x >= width) return;
    const Figure &front = apart.y > 0 ? left : right, &back = apart.y > 0 ? right : left;
    float depth = std::max(front.height - back.height * (1 - kShareOfFace), kLeastDepthApart);
    // Never quite in line, or a column would only grow longer and not break into ranks.
    // In shares of the ellipse, times `rim`: a heap has thousands of pairs, and dividing is slow.
    const float rim = width * depth;
    engine::Vec2 share{std::max(apart.x, 0.1f * width) * depth, apart.y * width};
    if (share.SquaredLength() >= rim * rim) return;
    engine::Vec2 outwards{share.x * depth, share.y * width};
    engine::Vec2 push = outwards * ((rim - share.Length()) * kPartingSpeed / (rim * outwards.Length()));
    left.push -= push;
    right.push += push;
}

void CrowdLayout::Move(const Figure& figure, Grid* grid, float deltaTime) {
    const BaseUnit& unit = *figure.unit;
    const engine::Vec2 shift = figure.shift->way;
    engine::Vec2 wanted;
    if (figure.givesWay) {
        wanted = shift + figure.push * deltaTime;
        wanted -= NoLongerThan(wanted, kHomingSpeed * deltaTime);
        float forward = Placing::Forward(unit.baseUnitData.facingRight), y = unit.baseUnitData.position.y;
        float room = std::clamp(kEdgeOfView + unit.baseUnitData.position.x * forward, 0.f, kMostBehind);
        wanted.x = std::clamp(wanted.x * forward, -room, kMostAhead) * forward;
        wanted.y = std::clamp(wanted.y, std::clamp(ConfigGP::yMinMap - y, -kMostAcross, 0.f),
                              std::clamp(ConfigGP::yMaxMap - y, 0.f, kMostAcross));
    }
    const float most = kFastestGivingWay * deltaTime;
    const engine::Vec2 way = NoLongerThan(wanted - shift, most);
    // Along a bank if not straight on; and home, if the unit's own walk has carried the picture over it.
    engine::Vec2 next = shift - NoLongerThan(shift, 2 * most);
    for (engine::Vec2 tried : {way, engine::Vec2{way.x, 0}, engine::Vec2{0, way.y}, engine::Vec2{}}) {
        if (!SeemsToStandFirmly(unit, shift + tried, grid)) continue;
        next = shift + tried;
        break;
    }
    figure.shift->way = {next, next.y};  // what stands lower is nearer
}
