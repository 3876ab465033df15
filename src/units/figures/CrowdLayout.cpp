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
constexpr float kWidthsOfBody = 1.2f;
// Speeds: apart for two on one spot, home to the unit's true place, and of both together.
constexpr float kPartingSpeed = 16, kHomingSpeed = 0.6f, kFastestGivingWay = 1.6f;
// How far a picture may be from its unit, which must not seem to walk into its foe.
constexpr float kMostAhead = 0.1f, kMostBehind = 3, kMostAcross = 1.2f;
// A larger heap can't be read anyway, and must not cost the square of its size.
constexpr size_t kMostNeighbours = 12;

// A boss's warnings, a steered hero and a rider on its mount must be seen exactly where they are.
bool GivesWay(const BaseUnit& unit) {
    return !unit.infoUnit.isBoss &&
           unit.infoUnit.basedata.typeInBattle != TypeManager::TYPE_UNIT_IN_BATTLE_BOSS &&
           !unit.baseUnitData.linkedMount && !unit.infoUnit.basedata.isMount && !unit.IsControlled();
}

// The sign of a skill that waits for a tap hides a face as well as a head does.
float TopOf(const BaseUnit& unit) {
    bool hasSign = unit.iconTouchSkill && unit.iconTouchSkill->ActiveSelf();
    return (hasSign ? *unit.iconTouchSkill : unit.hpbar->MainOb()).LocalPosition().y;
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
        Figure figure{.unit = &unit,
                      .shift = shift,
                      .place = unit.baseUnitData.position + shift->way,
                      .width = unit.infoMyself->basedata.width * kWidthsOfBody,
                      .height = unit.hpbar->MainOb().LocalPosition().y,
                      .top = TopOf(unit),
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
}

// Each keeps the other out of an ellipse, which reaches farther behind a tall figure than before it.
void CrowdLayout::Part(Figure& left, Figure& right) {
    engine::Vec2 apart = right.place - left.place;
    float width = (left.width + right.width) / 2;
    if (apart.x >= width) return;
    const Figure &front = apart.y > 0 ? left : right, &back = apart.y > 0 ? right : left;
    float depth = std::max(front.top - back.height * (1 - kShareOfFace), kLeastDepthApart);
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
        wanted.x = std::clamp(wanted.x * forward, -kMostBehind, kMostAhead) * forward;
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
