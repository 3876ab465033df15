/*
 * Tests the search for targets without a battle, on plain lists of bodies. One test compares its
 * choice with a slow look at everybody on random fields, another changes one rule at a time on a
 * fixed field, and the last asks whether a fire keeps a hero from a target. SearchAmong fills and
 * sorts a search, while the request says who looks, from where and how far.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "ai/targets/TargetSearch.h"
#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"

namespace {

using Request = InfoUnitFindTargetData;
constexpr int kAlly = TypeManager::TAG_INDEX_ALLY, kEnemy = TypeManager::TAG_INDEX_ENEMY;
constexpr int kZombie = TypeManager::TAG_INDEX_ZOMBIE, kSoul = TypeManager::TAG_INDEX_SOUL;

InfoUnitToFindTarget Body(int key, int race, float x, float y = 0, bool isBase = false) {
    return {.keyDicMain = key,
            .myRace = race,
            .isBase = isBase,
            .position = {x, y},
            .zVatTheHalf = 0.2f,
            .widthHalf = 0.3f};
}

// Sorting comes after the last body is added and before the first Find. The rules can still be
// changed afterwards, as one test does for its cases.
TargetSearch SearchAmong(const std::vector<InfoUnitToFindTarget>& units,
                         int mode = Config::TYPE_MODE_DESTROY_BARRIER) {
    TargetSearch search;
    // The 77 is the key of the unit under the player's control, which the cases about steering
    // use.
    search.rules = {
        mode, Config::STAGE_GAMEPLAY_PLAYING, TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK, 77, {}};
    for (const InfoUnitToFindTarget& unit : units) search.Add(unit);
    search.Sort();
    return search;
}

const Request kHero{.keyDicMain = 99, .myRace = kAlly, .indexTag = kAlly};

// Scores everybody, in the order of groups and of entry.
int BestByLookingAtAll(std::vector<InfoUnitToFindTarget> units, const Request& request) {
    // A stable sort keeps the order of entry within a race. Together with the strict comparison
    // below, this settles ties in favour of the first.
    std::ranges::stable_sort(units, {}, &InfoUnitToFindTarget::myRace);
    const FindWindow& w = request.window;
    int best = -1;
    float bestScore = -1;
    for (const InfoUnitToFindTarget& unit : units) {
        // Gaps run to the edge of the body, not to its middle, and are 0 where the two overlap. A
        // wide body can thus win over one whose middle is nearer.
        float gx = std::max(0.f, std::abs(unit.position.x - request.position.x) - unit.widthHalf);
        float gy = std::max(0.f, std::abs(unit.position.y - request.position.y) - unit.zVatTheHalf);
        // A unit nearer than minXFind is not refused; it only gets no points for x. In depth, both
        // limits refuse.
        if (unit.myRace == request.myRace || gx > w.maxXFind || gy < w.minYFind || gy > w.maxYFind) continue;
        // With x from 0 to 8 and depth from 0 to 1, gaps of 2 and 0.3 give 10 * 0.75 + 10 * 0.5 =
        // 12.5. The depth part falls below 0 beyond 0.6 of the span, and a sum of -1 or less is
        // never chosen, as bestScore starts there.
        float score = (gx >= w.minXFind ? 10 * (1 - gx / (w.maxXFind - w.minXFind)) : 0) +
                      10 * (1 - gy / (0.6f * (w.maxYFind - w.minYFind)));
        if (score > bestScore) std::tie(best, bestScore) = std::pair(unit.keyDicMain, score);
    }
    return best;
}

}  // namespace

TEST(TargetSearch, FindsWhomALookAtEverybodyWouldFind) {
    engine::Random::Seed(5);
    // Steps of a quarter put many bodies at equal distances.
    auto coarse = [](int from, int to) {
        return float(engine::Random::Range(from * 4, to * 4)) / 4;
    };  // makes ties
    for (int field = 0; field < 40; ++field) {
        std::vector<InfoUnitToFindTarget> units;
        for (int key = 1; key <= 60; ++key) {
            units.push_back(Body(key, engine::Random::Range(1, 4), coarse(-6, 6), coarse(-3, -1), key == 9));
            // Every ninth body is six times as wide as the rest, which tells the gap to an edge
            // from the distance to a middle.
            units.back().widthHalf = key % 9 == 0 ? 1.5f : 0.25f;
        }
        // In this mode units look both ways, which the comparison takes for granted, as it knows
        // no direction.
        const TargetSearch search = SearchAmong(units, Config::TYPE_MODE_BOSS);
        for (FindWindow window :
             {FindWindow{}, {0, 1, 0, 0.5f}, {-2, 2, -1, 1}, {3, 5, 0, 2}, {0, 8, 0.5f, 1}}) {
            Request request = kHero;
            request.position = {coarse(-7, 7), coarse(-3, -1)};
            request.window = window;
            ASSERT_EQ(search.Find(request), BestByLookingAtAll(units, request)) << "field " << field;
        }
    }
}

TEST(TargetSearch, FollowsTheRulesOfWhoLooksWhere) {
    InfoUnitToFindTarget dead = Body(6, kEnemy, 0.5f), hidden = Body(7, kEnemy, 0.6f),
                         busy = Body(3, kZombie, 3);
    dead.isDie = true;
    hidden.isShowInBattle = false;
    // Two already look at it and two is its limit, so it counts as busy, though only for a request
    // that asks about that.
    busy.maxRangeUnitLook = busy.countMeleeUnitLook = 2;
    // Seen from 0 to the right, the soul, the dead and the hidden stand nearest but do not count,
    // nor does the ally at 1. That leaves 3, then the base at 7, which shields whoever stands at
    // 9.
    const std::vector units{Body(1, kEnemy, -2),
                            Body(2, kAlly, 1),
                            busy,
                            Body(4, kEnemy, 7, 0, true),
                            Body(5, kSoul, 0.4f),
                            dead,
                            hidden,
                            Body(8, kEnemy, 9)};
    using Rules = TargetSearch::Rules;
    // A case alters a fresh request and fresh rules, so the cases do not depend on their order.
    struct Case {
        const char* what;
        void (*change)(Request&, Rules&);
        int found;
    };
    const Case cases[] = {
        {"a hero looks ahead", [](Request&, Rules&) {}, 3},
        {"a devil looks left",
         [](Request& r, Rules&) { r.myRace = r.indexTag = kEnemy, r.position.x = 2.9f; }, 2},
        {"all the map", [](Request& r, Rules&) { r.isFindAllMap = true; }, 1},
        {"armies look both ways", [](Request&, Rules& b) { b.typeModeInGame = Config::TYPE_MODE_BOSS; }, 1},
        {"not behind the barrier", [](Request& r, Rules&) { r.position.x = 7.5f; }, -1},
        {"until it falls",
         [](Request& r, Rules& b) { r.position.x = 7.5f, b.stageGamePlay = Config::STAGE_GAMEPLAY_FINISH; },
         8},
        {"allies are spared",
         [](Request&, Rules& b) {
             // With zombies among the allies the busy one drops out, and the base is the next
             // ahead.
             b.listAllAlly = {{kAlly, kZombie}};
         },
         4},
        {"and the busy, if asked", [](Request& r, Rules&) { r.checkMaxLook = true; }, 4},
        {"a thrown thing spares bases",
         [](Request& r, Rules&) {
             // From 7 the base itself would be nearest, but it is spared, so the foe at 9 is
             // found.
             r.myRace = r.indexTag = kSoul, r.idGroupAtkChange = kAlly, r.position.x = 7;
         },
         8},
        {"a target is kept", [](Request& r, Rules&) { r.keyDicTarget = 4; }, TargetSearch::kKeepTarget},
        {"unless told to look", [](Request& r, Rules&) { r.keyDicTarget = 4, r.triggerFindTarget = true; },
         3},
        {"or a condition asks",
         [](Request& r, Rules&) {
             r.keyDicTarget = 4, r.typeFindTarget = Request::TYPE_FIND_TARGET_CONDITION;
         },
         3},
        {"the locked find nobody", [](Request& r, Rules&) { r.isLockTarget = true; }, -1},
        {"nor the blind", [](Request& r, Rules&) { r.keyDicTarget = 4, r.isNotFindTarget = true; }, -1},
        {"nor the steered", [](Request& r, Rules&) { r.keyDicMain = 77; }, -1},
        {"who aim where they face",
         [](Request& r, Rules&) {
             // The steered unit gets no target by itself, but this kind of search still serves it.
             // It faces left, so the foe at -2 is the answer.
             r.keyDicMain = 77, r.myFacingRight = false,
             r.typeFindTarget = Request::TYPE_FIND_TARGET_GAN_NHAT;
         },
         1},
        {"a window without depth", [](Request& r, Rules&) { r.window.maxYFind = 0; }, 3},
    };
    for (const Case& c : cases) {
        TargetSearch search = SearchAmong(units);
        Request request = kHero;
        c.change(request, search.rules);
        EXPECT_EQ(search.Find(request), c.found) << c.what;
    }
}

TEST(TargetSearch, AFireKeepsACarefulHeroFromWhoStandsBesideIt) {
    Request hero = kHero;
    hero.isActiveAIFire = true;
    // The fire covers x from 1 to 2 and lies across the way from the hero at 0 to the foe at 3,
    // who stands outside it.
    const std::vector<InfoAreaInFindTargetData> fire{
        {{{1, -0.5f}, {2, 0.5f}}, TypeManager::ID_AREA_SURFACE_FIRE, 5}};
    EXPECT_FALSE(TargetSearch::CheckAllFireAreaBreakTarget(hero, Body(1, kEnemy, 3, 1), fire));
    // The same foe on the left has no fire before it, so it may be chosen.
    EXPECT_TRUE(TargetSearch::CheckAllFireAreaBreakTarget(hero, Body(1, kEnemy, -3, 1), fire));
    // The foe is about 3.2 away, so with a range of 5 the hero can hit it without going through
    // the fire.
    hero.rangeAttack = 5;
    EXPECT_TRUE(TargetSearch::CheckAllFireAreaBreakTarget(hero, Body(1, kEnemy, 3, 1), fire));
}
