/*
 * Finds the best foe for a unit among plain records, grouped by race and by whether they are
 * bases. Add fills the groups and Sort orders each along x; both must be done, and rules filled
 * in, before Find is asked, since the walk relies on that order. Find settles whether a search is
 * due, then has SearchGroup go through each hostile group while one Best is carried from group to
 * group. CheckAllFireAreaBreakTarget stands apart and works on its arguments alone.
 */
#include "ai/targets/TargetSearch.h"

#include <algorithm>
#include <cmath>

#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/design/TypeManager.h"

namespace {

constexpr float kFullScore = 10;     // for no gap at all, along the lane and in depth each
constexpr float kDepthShare = 0.6f;  // of the window's depth, at which the score for depth is used up

// Falls evenly with the gap: 3 of a range of 6 gives 5. Past the range it turns negative and
// counts against the rest of the score. A range of 0 gives 0 instead of a division by zero.
float ScoreOfGap(float gap, float range) { return range > 0 ? kFullScore * (1 - gap / range) : 0; }

// From 4 to a body centred on 10 with a half of 2, the way is 6 and the gap 4.
float GapTo(float place, float centre, float half) { return std::abs(SignedGap(centre - place, half)); }

// Shooters and melee units are counted apart, each against the same limit. The searcher's present
// target is exempt, or its own place in the count could drive it away.
bool HasFoesEnough(const InfoUnitToFindTarget& unit, const InfoUnitFindTargetData& request) {
    int lookers = request.rangeAttack > 0 ? unit.countRangeUnitLook : unit.countMeleeUnitLook;
    return unit.keyDicMain != request.keyDicTarget && unit.maxRangeUnitLook >= 0 &&
           lookers >= unit.maxRangeUnitLook;
}

}  // namespace

void TargetSearch::Clear() {
    mAdded = 0;
    // The groups stay, emptied, so their storage is used again. widestHalf must go back to 0
    // because Add can only raise it, and a stale width would lengthen the walks.
    for (Group& group : mGroups) {
        group.units.clear();
        group.widestHalf = 0;
    }
}

void TargetSearch::Add(const InfoUnitToFindTarget& unit) {
    if (unit.isDie || !unit.isShowInBattle || unit.myRace == TypeManager::TAG_INDEX_SOUL) return;
    const std::pair kind(unit.myRace, unit.isBase);
    // Keeps the groups ordered by race, and within a race the others before the bases, which the
    // tie rule in SearchGroup builds on.
    auto group = std::ranges::lower_bound(mGroups, kind, {}, &Group::raceAndIsBase);
    if (group == mGroups.end() || group->raceAndIsBase != kind) group = mGroups.insert(group, {kind, 0, {}});
    group->units.push_back({unit, mAdded++});
    group->widestHalf = std::max(group->widestHalf, unit.widthHalf);
}

void TargetSearch::Sort() {
    for (Group& group : mGroups)
        std::ranges::sort(group.units, {}, [](const Candidate& unit) { return unit.position.x; });
}

// A dead unit counts as content even without a target, so Find answers kKeepTarget for it. With
// isNotFindTarget set the answer is kNoTarget instead.
bool TargetSearch::KeepsTarget(const InfoUnitFindTargetData& request) {
    return request.typeFindTarget == InfoUnitFindTargetData::TYPE_FIND_TARGET_NORMAL &&
           !request.isNotFindTarget && (request.keyDicTarget != -1 || request.isDie) &&
           !request.triggerFindTarget;
}

bool TargetSearch::IsSteered(const InfoUnitFindTargetData& request) const {
    return request.keyDicMain == rules.keyUnitControl &&
           rules.modeControlUnit == TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK;
}

// The order of the tests carries the rules: a search for the nearest passes both the lock and the
// steering, one for a condition passes the lock but not the steering, and a unit's own search is
// stopped by either.
bool TargetSearch::NeedsSearch(const InfoUnitFindTargetData& request) const {
    if (request.isNotFindTarget || KeepsTarget(request)) return false;
    if (request.typeFindTarget == InfoUnitFindTargetData::TYPE_FIND_TARGET_GAN_NHAT) return true;
    bool isLocked =
        request.typeFindTarget == InfoUnitFindTargetData::TYPE_FIND_TARGET_NORMAL && request.isLockTarget;
    return !isLocked && !IsSteered(request);
}

int TargetSearch::Find(const InfoUnitFindTargetData& request) const {
    if (!NeedsSearch(request)) return KeepsTarget(request) ? kKeepTarget : kNoTarget;
    const int ownGroup = request.idGroupAtkChange >= 1 ? request.idGroupAtkChange : request.myRace;
    const int side = GetTypeHuongFindTarget(request, request.window.minXFind < 0);
    Best best;
    for (const Group& group : mGroups) {
        const auto [race, isBase] = group.raceAndIsBase;
        // The ally list is read in one direction: the pair (1, 2) spares group 2 from group 1, but
        // not the reverse.
        if (race == ownGroup || CheckAllyGroup(ownGroup, race)) continue;
        if (isBase && request.myRace == TypeManager::TAG_INDEX_SOUL) continue;
        SearchGroup(group, request, side, best);
    }
    return best.unit ? best.unit->keyDicMain : kNoTarget;
}

// Walks outwards from the searcher, and stops where not even the widest body at the best depth could win,
// or from where on all stand behind their base.
void TargetSearch::SearchGroup(const Group& group, const InfoUnitFindTargetData& request, int side,
                               Best& best) const {
    const float x = request.position.x;
    const FindWindow& window = request.window;
    auto consider = [&](const Candidate& unit) {
        float leastGap = GapTo(x, unit.position.x, group.widestHalf);
        // An upper bound for this unit and all farther out. It may not sink below 0 for x, because
        // a body nearer than minXFind scores exactly 0 there. With a window of 0 to 20 and a least
        // gap of 15 it is 2.5 + 10 = 12.5.
        float mostScore =
            std::max(0.0f, ScoreOfGap(leastGap, window.maxXFind - window.minXFind)) + kFullScore;
        // A bound equal to the best score goes on, since an equal unit that was added earlier must
        // still win.
        if (leastGap > window.maxXFind || mostScore < best.score) return false;
        if (!CheckHuongTarget(side, x, unit.position.x, group.widestHalf)) return false;
        float score = Score(unit, request, side);
        // Order decides only within a race, between its bases and the others too. Between races
        // the earlier group keeps the tie.
        bool winsTie = score == best.score && best.unit && best.unit->myRace == unit.myRace &&
                       unit.order < best.unit->order;
        if (score > best.score || winsTie) best = {score, &unit};
        // A unit that Score rejects does not end the walk, as one farther out may fit in depth.
        return true;
    };

    auto xOf = [](const Candidate& unit) { return unit.position.x; };
    // Units at exactly x must fall into a walk that takes place: upper_bound puts them on the
    // left, lower_bound on the right. When both walks run, each unit is still met once.
    const auto middle = side == Config::DIRECTION_LEFT ? std::ranges::upper_bound(group.units, x, {}, xOf)
                                                       : std::ranges::lower_bound(group.units, x, {}, xOf);
    if (side != Config::DIRECTION_LEFT)
        for (auto unit = middle; unit != group.units.end() && consider(*unit);) ++unit;
    if (side != Config::DIRECTION_RIGHT)
        for (auto unit = middle; unit != group.units.begin() && consider(*(unit - 1));) --unit;
}

float TargetSearch::Score(const Candidate& unit, const InfoUnitFindTargetData& request, int side) const {
    // Equals the score Best starts with, and a tie needs a unit already chosen, so a rejected one
    // cannot win.
    constexpr float kRejected = -1;
    const FindWindow& window = request.window;
    float gapX = GapTo(request.position.x, unit.position.x, unit.widthHalf);
    float gapY = GapTo(request.position.y, unit.position.y, unit.zVatTheHalf);
    if (gapX > window.maxXFind || gapY < window.minYFind || gapY > window.maxYFind) return kRejected;
    if (!CheckHuongTarget(side, request.position.x, unit.position.x, unit.widthHalf)) return kRejected;
    if (request.checkMaxLook && HasFoesEnough(unit, request)) return kRejected;

    float scoreX = gapX >= window.minXFind ? ScoreOfGap(gapX, window.maxXFind - window.minXFind) : 0;
    // In a window of 20 by 10, gaps of 5 and 3 score 7.5 along x and, over a depth range of 6,
    // another 5: 12.5 in all.
    return scoreX + ScoreOfGap(gapY, kDepthShare * (window.maxYFind - window.minYFind));
}

// The controlled unit is settled before isFindAllMap and the tag are looked at; while steered it
// looks where it faces, unless both sides are asked for.
int TargetSearch::GetTypeHuongFindTarget(const InfoUnitFindTargetData& request, bool isHaiBenCheck) const {
    if (!Config::IsMissionMode(rules.typeModeInGame)) return Config::DIRECTION_ALL;
    if (request.keyDicMain == rules.keyUnitControl) {
        if (!IsSteered(request) || isHaiBenCheck) return Config::DIRECTION_ALL;
        return request.myFacingRight ? Config::DIRECTION_RIGHT : Config::DIRECTION_LEFT;
    }
    if (request.isFindAllMap) return Config::DIRECTION_ALL;
    if (request.indexTag == TypeManager::TAG_INDEX_ENEMY || request.indexTag == TypeManager::TAG_INDEX_ZOMBIE)
        return Config::DIRECTION_LEFT;
    return request.indexTag == TypeManager::TAG_INDEX_ALLY ? Config::DIRECTION_RIGHT : Config::DIRECTION_ALL;
}

bool TargetSearch::CheckHuongTarget(int side, float x, float xTarget, float widthHalfTarget) const {
    const int mode = rules.typeModeInGame;
    if (side == Config::DIRECTION_ALL || mode == Config::TYPE_MODE_BOSS ||
        mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP || mode == Config::TYPE_MODE_DAY_LANE)
        return true;
    // Until the battle is decided, nobody goes after those who still stand behind the other side's base.
    const bool isOver = rules.stageGamePlay == Config::STAGE_GAMEPLAY_FINISH;
    // The centre must lie on the right side, but the limit is held against the near edge: with a
    // limit of 30, a body at 31 with a half of 2 still counts.
    if (side == Config::DIRECTION_RIGHT)
        return xTarget >= x &&
               xTarget - widthHalfTarget <= (isOver ? ConfigGP::xMaxOutMap : Config::xMaxFindTarget);
    return side == Config::DIRECTION_LEFT && xTarget <= x &&
           xTarget + widthHalfTarget >= (isOver ? ConfigGP::xMinOutMap : Config::xMinFindTarget);
}

bool TargetSearch::CheckAllyGroup(int ownGroup, int group) const {
    return std::ranges::find(rules.listAllAlly, std::pair(ownGroup, group)) != rules.listAllAlly.end();
}

bool TargetSearch::CheckAllFireAreaBreakTarget(const InfoUnitFindTargetData& request,
                                               const InfoUnitToFindTarget& target,
                                               const std::vector<InfoAreaInFindTargetData>& areas) {
    // Concerns allied melee units with isActiveAIFire set that are not yet marked by
    // isTriggerSurfaceFire; for all others no fire matters.
    if (request.myRace != TypeManager::TAG_INDEX_ALLY || !request.isActiveAIFire ||
        request.isTriggerSurfaceFire || request.rangeAttack > 0)
        return true;
    auto around = [](engine::Vec2 place, float half) {
        return engine::Rect::Around(place, {2 * half, 2 * half});
    };
    const engine::Rect own = around(request.position, request.zVatTheHalf);
    const engine::Rect other = around(target.position, target.zVatTheHalf);
    const bool isTargetRight = target.position.x >= request.position.x;
    // The stretch runs from the outer edge of one body to the outer edge of the other, so it
    // includes both.
    const float left = (isTargetRight ? own : other).min.x, right = (isTargetRight ? other : own).max.x;

    return std::ranges::none_of(areas, [&](const InfoAreaInFindTargetData& area) {
        if (area.id != TypeManager::ID_AREA_SURFACE_FIRE || area.damAttack <= 0) return false;
        const engine::Rect& fire = area.box;
        auto spans = [&](const engine::Rect& body) {
            return fire.min.y <= body.max.y && fire.max.y >= body.min.y;
        };
        // Passes over a fire that lies in depth wholly to one side of both the target's centre and
        // the searcher's body. Along x, a fire beginning up to kcAllyWaitFire beyond the right end
        // still counts.
        bool liesBetween = (target.position.y <= fire.max.y || fire.max.y >= own.min.y) &&
                           (target.position.y >= fire.min.y || fire.min.y <= own.max.y) &&
                           right >= fire.min.x - Config::kcAllyWaitFire && fire.max.x >= left;
        // A fire that overlaps both bodies in depth does not bar the way.
        return liesBetween && !(spans(own) && spans(other));
    });
}
