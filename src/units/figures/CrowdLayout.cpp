#include "units/figures/CrowdLayout.h"

#include <span>

#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "battle/effects/Placing.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "model/ConfigGP.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/InfoMySelf.h"
#include "units/figures/Footwork.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(CrowdLayout)

namespace {

// Arms, shields and weapons stand out from the trunk.
constexpr float kWidthsOfBody = 1.2f, kLeastWidthOfHeight = 0.9f;
// In shares of a figure's size: what hides others, and what it is known by.
constexpr float kHalfOfBulk = 0.45f, kHalfOfFace = 0.36f, kKnees = 0.2f, kCrown = 0.9f;
constexpr float kWidestPair = 2.3f;  // no two overlap who stand farther apart
// Of two who stand nearly in line, the smaller is drawn before the larger.
constexpr float kUsualHeight = 1.5f, kFartherForHeight = 0.5f;
constexpr engine::Vec2 kSizeOfBase{2.6f, 2};
constexpr float kRangeOfShooters = 3;

// The posts that are tried: so many ranks behind the true place, in so many lines across the road, which is
// painted a little wider than the lane.
constexpr int kRanks = 11, kLines = 5;
constexpr float kBetweenRanks = 0.42f;
constexpr float kNearestLine = ConfigGP::yMinMap - 0.1f, kFarthestLine = ConfigGP::yMaxMap + 0.2f;
constexpr float kEdgeOfView = 8;  // nobody gives way beyond it
constexpr float kSecondsBetweenLooks = 0.3f, kSecondsStruckAt = 2.5f;
// A larger heap can't be read anyway, and must not cost the square of its size.
constexpr int kLooksInAFrame = 2;
constexpr size_t kMostNeighbours = 24;

// What speaks against a post. A figure that is wholly hidden costs 1; these count for each unit of length.
constexpr float kCostOfBehind = 0.02f, kCostOfBehindStruckAt = 0.4f, kCostOfAhead = 0.3f,
                kCostOfAcross = 0.01f;
constexpr float kCostOfWay = 0.06f, kCostOfLunge = 0.05f;
constexpr float kCostOfSettingOut = 0.08f, kWorthHurrying = 0.25f, kNoPost = 1e6f;
// So much counts an overlap with one who will give way, with a boss or another who cannot, and one in
// passing.
constexpr float kCareForLesserClaim = 0.4f, kCareForFixed = 1.7f, kCareInPassing = 0.1f;
constexpr float kShareInTheWay = 0.25f;

// Along and across the road: from how far off its ideal place a blow still seems to land, and a lunge gets
// there.
constexpr engine::Vec2 kSlackOfBlow{0.35f, 0.75f}, kReachOfLunge{1.3f, 1.1f};

// A boss's warnings, a steered hero and a rider on its mount must be seen where they are.
bool GivesWay(const BaseUnit& unit) {
    return !unit.infoUnit.isBoss &&
           unit.infoUnit.basedata.typeInBattle != TypeManager::TYPE_UNIT_IN_BATTLE_BOSS &&
           !unit.baseUnitData.linkedMount && !unit.infoUnit.basedata.isMount && !unit.IsControlled();
}

float Backwards(const BaseUnit& unit) { return -Placing::Forward(unit.baseUnitData.facingRight); }

bool IsWithinLunge(const BaseUnit& unit, engine::Vec2 offIdeal) {
    constexpr float kDrift = 0.1f;
    const float behind = offIdeal.x * Backwards(unit);
    return behind > -kSlackOfBlow.x - kDrift && behind < kReachOfLunge.x + kDrift &&
           std::abs(offIdeal.y) < kReachOfLunge.y + kDrift;
}

// So much of the way to the ideal place as the blow needs.
engine::Vec2 LungeOver(const BaseUnit& unit, engine::Vec2 way) {
    return {std::min(way.x * Backwards(unit) + kSlackOfBlow.x, 0.f) * Backwards(unit),
            way.y - std::clamp(way.y, -kSlackOfBlow.y, kSlackOfBlow.y)};
}

// The cheapest of the places that it is shown.
struct BestPlace {
    engine::Vec2 place;
    float cost;

    void Consider(engine::Vec2 other, float itsCost) {
        if (itsCost < cost) *this = {other, itsCost};
    }
};

}  // namespace

void CrowdLayout::LateUpdate() {
    const MainGamePlay* battle = MainGamePlay::Instance;
    const float deltaTime = engine::Time::Delta();
    if (!battle || !battle->IsSetUp() || deltaTime <= 0) return;
    mGrid = battle->isMapPathfinding ? battle->pathfindingGridSetup->pathfindingGrid.get() : nullptr;
    mClock += deltaTime;
    mFigures.clear();
    mBases.clear();
    for (const BrainUnit* brain : battle->listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        if (unit.footwork && unit.IsDead())
            unit.footwork->Move(deltaTime, FigureOf(unit).farther);
        else if (unit.footwork)
            mFigures.push_back(FigureOf(unit));
        else if (unit.IsBase() && !unit.IsDead())
            mBases.push_back({&unit, unit.otherHelp->trHeightUnit->Position(), kSizeOfBase, 0, Claim::Base});
    }

    mLooksLeft = kLooksInAFrame;
    for (Figure& figure : mFigures)
        if (figure.unit->footwork->SwingsByHand()) StepIn(figure);
    for (size_t i = 0; i < mFigures.size() && mLooksLeft > 0; ++i)
        if (Figure& figure = mFigures[mNextToLook++ % mFigures.size()];
            mClock >= figure.unit->footwork->notes.nextLook)
            Look(figure);

    // The elder's sign comes first, or two in one column would change places all the time.
    mSigns.clear();
    for (const Figure& figure : mFigures) {
        Footwork& feet = *figure.unit->footwork;
        const engine::Vec2 before = feet.Ground();
        feet.Move(deltaTime, figure.farther);
        if (figure.unit->iconTouchSkill->ActiveSelf()) FloatSign(figure, feet.Ground() - before, deltaTime);
    }
}

CrowdLayout::Figure CrowdLayout::FigureOf(const BaseUnit& unit) const {
    const Footwork& feet = *unit.footwork;
    const Claim claim = !GivesWay(unit) || feet.IsHeld()             ? Claim::Fixed
                        : feet.SwingsByHand()                        ? Claim::Swinging
                        : mClock < feet.notes.struckAtUntil          ? Claim::StruckAt
                        : unit.infoUnit.maxRange >= kRangeOfShooters ? Claim::Shooting
                                                                     : Claim::Waiting;
    // A crown, horns or a boss's bulk hide more than the body that stands on the ground.
    const float height = unit.hpbar->MainOb().LocalPosition().y;
    const float width =
        std::max(unit.infoMyself->basedata.width * kWidthsOfBody, height * kLeastWidthOfHeight);
    const float farther = unit.baseUnitData.linkedMount ? 0 : (height - kUsualHeight) * kFartherForHeight;
    // A runner takes long to reach its post.
    const engine::Vec2 shift = feet.IsMarching() && !feet.IsHopping() ? feet.Stand() : feet.Post();
    return {&unit, shift + unit.baseUnitData.position, {width, height}, farther, claim};
}

CrowdLayout::Figure* CrowdLayout::Find(const BaseUnit* unit) {
    auto found = std::ranges::find(mFigures, unit, &Figure::unit);
    return found == mFigures.end() ? nullptr : &*found;
}

// The share of the farther one that the nearer one hides.
inline float CrowdLayout::Overlap(const Figure& one, const Figure& other) {
    if (std::abs(one.place.x - other.place.x) >= kHalfOfBulk * (one.size.x + other.size.x)) return 0;
    const bool isNearer = one.Depth() < other.Depth();
    const Figure &front = isNearer ? one : other, &back = isNearer ? other : one;
    const engine::Vec2 apart = back.place - front.place;
    const float bulk = kHalfOfBulk * front.size.x, face = kHalfOfFace * back.size.x;
    const float width = std::min(bulk, apart.x + face) - std::max(-bulk, apart.x - face);
    if (width <= 0) return 0;
    const float knees = apart.y + kKnees * back.size.y, crown = apart.y + kCrown * back.size.y;
    const float height = std::min(kCrown * front.size.y, crown) - std::max(0.f, knees);
    return height <= 0 ? 0 : width * height / (2 * face * (crown - knees));
}

// All whom it could overlap, anywhere between these two along the road.
void CrowdLayout::FindNeighbours(const Figure& figure, float from, float to) {
    const float middle = (from + to) / 2, reach = std::abs(to - from) / 2 + kWidestPair;
    mNeighbours.clear();
    // Each begins beside itself, so that in a heap not all avoid the same few.
    const auto own = mFigures.begin() + (&figure - mFigures.data());
    for (std::span<const Figure> others :
         {std::span(own + 1, mFigures.end()), std::span(mFigures.begin(), own)})
        for (auto other = others.begin(); other != others.end() && mNeighbours.size() < kMostNeighbours;
             ++other)
            if (std::abs(other->place.x - middle) < reach) mNeighbours.push_back(*other);
    // Newcomers march out from behind their base.
    if (figure.unit->footwork->IsMarching()) return;
    for (const Figure& base : mBases)
        if (std::abs(base.place.x - middle) < reach) mNeighbours.push_back(base);
}

// Two who are half hidden are better than one who is gone. It stops counting when the cost is `enough`.
float CrowdLayout::CostOfCover(const Figure& figure, float enough) const {
    auto costOf = [](float share) { return share * (0.4f + 0.6f * share); };
    float hidden = 0, cost = 0;
    for (const Figure& other : mNeighbours) {
        const float share = Overlap(figure, other);
        if (share <= 0) continue;
        if (other.claim < figure.claim)
            cost += kCareForLesserClaim * costOf(share);
        else if (other.Depth() <= figure.Depth())
            hidden += share;
        else if (other.claim != Claim::Base)
            cost += costOf(other.claim == Claim::Fixed ? kCareForFixed * share : share);
        if (cost + costOf(hidden) >= enough) break;
    }
    return cost + costOf(hidden);
}

// Of going there from where it is seen, and of standing there.
float CrowdLayout::CostOfMove(const Figure& figure, engine::Vec2 place, float enough) const {
    const engine::Vec2 seen = figure.unit->footwork->Stand() + figure.unit->baseUnitData.position;
    float cost = (place - seen).Length() * kCostOfWay;
    if (cost >= enough || !MayStand(*figure.unit, place)) return kNoPost;
    cost += CostOfCover(figure.At(place), enough - cost);
    if (cost >= enough) return kNoPost;
    Figure passing = figure.At((place + seen) / 2);
    passing.claim = Claim::Shooting;  // nobody gives way to it
    return cost + kCareInPassing * CostOfCover(passing, (enough - cost) / kCareInPassing);
}

bool CrowdLayout::MayStand(const BaseUnit& unit, engine::Vec2 place) const {
    constexpr float kHair = 0.01f;
    const engine::Vec2 home = unit.baseUnitData.position;
    if (place == home) return true;
    if (place.y < kNearestLine - kHair || place.y > kFarthestLine + kHair ||
        std::abs(place.x) > std::max(kEdgeOfView, std::abs(home.x) + kHair))
        return false;
    if (!mGrid) return true;
    const Grid::Cell cell = mGrid->GetXY(place);
    return !mGrid->IsInside(cell.x, cell.y) ||
           SystemUpdatePathfindingUnit::CheckCanMove(unit.infoUnit.typeMoveUnit,
                                                     mGrid->GetGridObject(cell.x, cell.y)->typeNode);
}

// The player must see the hero whom he steers, also where that one truly is behind a base.
engine::Vec2 CrowdLayout::InFrontOfBases(const Figure& figure) const {
    constexpr float kAhead = 0.15f;
    engine::Vec2 place = figure.place;
    for (const Figure& base : mBases)
        if (Overlap(figure, base) > 0) place.y = std::min(place.y, base.place.y - kAhead);
    return place;
}

void CrowdLayout::Send(Figure& figure, engine::Vec2 place, bool hurries) {
    figure.place = place;
    figure.unit->footwork->GoTo(place - figure.unit->baseUnitData.position, hurries);
}

// It stays where it is seen, unless its true place is free or another post clearly better.
void CrowdLayout::Look(Figure& figure) {
    const BaseUnit& unit = *figure.unit;
    Footwork& feet = *unit.footwork;
    const engine::Vec2 home = unit.baseUnitData.position, seen = home + feet.Stand();
    feet.notes.nextLook = mClock + kSecondsBetweenLooks;
    const BaseUnit* rider = unit.baseUnitData.IsRidden() ? unit.MountPartner() : nullptr;
    if (unit.IsControlled() || (rider && rider->IsControlled()))
        return Send(figure, InFrontOfBases(figure.At(home)), true);
    if (!GivesWay(unit)) return Send(figure, home, true);
    if (figure.claim >= Claim::Swinging || feet.IsHopping()) return;

    const float backwards = Backwards(unit);
    const float costOfBehind = figure.claim == Claim::StruckAt ? kCostOfBehindStruckAt : kCostOfBehind;
    auto costOfShift = [&](engine::Vec2 place) {
        const float behind = (place.x - home.x) * backwards;
        return std::max(behind * costOfBehind, -behind * kCostOfAhead) +
               std::abs(place.y - home.y) * kCostOfAcross;
    };
    FindNeighbours(figure, home.x, home.x + backwards * kRanks * kBetweenRanks);
    const float present =
        MayStand(unit, seen) ? costOfShift(seen) + CostOfCover(figure.At(seen), kNoPost) : kNoPost;
    if (seen != home && CostOfCover(figure.At(home), kCostOfAcross) < kCostOfAcross)
        return Send(figure, home, present > kWorthHurrying);

    // A runner swerves for less.
    BestPlace best{seen, present - (feet.IsMarching() ? 0 : kCostOfSettingOut)};
    if (best.cost > 0) --mLooksLeft;
    for (int rank = 0; rank <= kRanks && float(rank) * kBetweenRanks * costOfBehind < best.cost; ++rank)
        for (int line = -1; line < kLines; ++line) {
            const float y =
                line < 0 ? home.y : engine::Lerp(kNearestLine, kFarthestLine, float(line) / (kLines - 1));
            const engine::Vec2 place{home.x + float(rank) * kBetweenRanks * backwards, y};
            best.Consider(place,
                          costOfShift(place) + CostOfMove(figure, place, best.cost - costOfShift(place)));
        }
    if (best.place != seen) return Send(figure, best.place, present - best.cost > kWorthHurrying);
    figure.place = seen;
    feet.GoTo(feet.Stand(), false);
}

// In each frame of a swing, since its foe may give way meanwhile.
void CrowdLayout::StepIn(Figure& figure) {
    const BaseUnit& unit = *figure.unit;
    Footwork& feet = *unit.footwork;
    const bool isFirst = !std::exchange(feet.notes.hasAimed, true);
    if (!isFirst && !feet.CanHopBeforeBlow()) return;
    const BaseUnit* foe = MainGamePlay::Instance->GetUnitDic(unit.baseUnitData.keyTargetAttackUnit);
    if (!foe || foe->IsDead()) return;

    // The foe comes forward to meet it.
    if (Figure* met = isFirst && foe->footwork ? Find(foe) : nullptr) {
        foe->footwork->notes.struckAtUntil = mClock + kSecondsStruckAt;
        if (std::exchange(met->claim, std::max(met->claim, Claim::StruckAt)) < Claim::StruckAt) Look(*met);
    }
    if (figure.claim == Claim::Fixed) return;

    const engine::Vec2 ideal = IdealForBlow(figure, *foe);
    if (isFirst || !IsWithinLunge(unit, figure.place - ideal)) TakePostForBlow(figure, ideal);
    feet.SetLunge(LungeOver(unit, ideal - figure.place));
}

void CrowdLayout::TakePostForBlow(Figure& figure, engine::Vec2 ideal) {
    const BaseUnit& unit = *figure.unit;
    const engine::Vec2 reach{kReachOfLunge.x * Backwards(unit), kReachOfLunge.y};
    auto costOfLunge = [&](engine::Vec2 place) { return (place - ideal).Length() * kCostOfLunge; };
    FindNeighbours(figure, ideal.x, ideal.x + reach.x);
    BestPlace best{unit.baseUnitData.position, kNoPost};
    if (IsWithinLunge(unit, figure.place - ideal))
        best = {figure.place,
                costOfLunge(figure.place) + CostOfCover(figure, kNoPost) - 2 * kCostOfSettingOut};
    for (float along : {0.f, 0.33f, 0.67f, 1.f, -0.2f})
        for (float across : {0.f, -0.5f, 0.5f, -1.f, 1.f}) {
            engine::Vec2 place = ideal + reach * engine::Vec2{along, across};
            place.y = std::clamp(place.y, kNearestLine, kFarthestLine);
            best.Consider(place,
                          costOfLunge(place) + CostOfMove(figure, place, best.cost - costOfLunge(place)));
        }
    if (best.place == figure.place) return unit.footwork->GoTo(unit.footwork->Post(), true);

    Send(figure, best.place, true);
    for (auto other = mFigures.begin(); other != mFigures.end() && mLooksLeft > 0; ++other)
        if (other->claim < figure.claim && Overlap(figure, *other) > kShareInTheWay) Look(*other);
}

// As far from the foe's picture as it truly is from the foe, and at least clear of it.
engine::Vec2 CrowdLayout::IdealForBlow(const Figure& figure, const BaseUnit& foe) const {
    const BaseUnitData& own = figure.unit->baseUnitData;
    if (!foe.footwork) return {own.position.x, figure.place.y};  // a base is struck all across the lane
    const Figure other = FigureOf(foe);
    const float forward = Placing::Forward(own.facingRight);
    const float apart = std::max((foe.baseUnitData.position.x - own.position.x) * forward,
                                 kHalfOfFace * (figure.size.x + other.size.x));
    return other.place - engine::Vec2{apart * forward, 0};
}
