#include <gtest/gtest.h>

#include "balance/CampaignReport.h"
#include "model/Config.h"
#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/UserData.h"

// What a player would look at to see whether anything was lost.
static std::string Belongings() {
    GameData& game = *GameData::Instance();
    UserData profile;
    game.GetDataMyLocal(profile);
    std::string text = profile.ToJsonString();
    for (int id : game.UnitsGroup()->CharactersEquipped()) text += " " + std::to_string(id);
    for (CharacterData* devil : game.UnitsGroup()->GetZombieUnits())
        text += "," + std::to_string(devil->KillsCount());
    return text + " mission " + std::to_string(game.MissionsGroup()->CurrentMissionId());
}

TEST(Campaign, TenMissionsLaterEverythingIsStillThere) {
    Device device;
    std::string before;
    {
        GameRun game(device);
        for (int mission = 1; mission <= 10; ++mission) {
            EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), mission);
            CampaignPlayer::TakeHome(game->MissionsGroup()->Cleared(Config::TYPE_MODE_DESTROY_BARRIER,
                                                                    {{IDs::UNIT_11_DEVIL, 5 + mission}}));
            if (int hero = game->UnitsGroup()->ClaimHeroId(); hero != -1) CampaignPlayer::RescueHero(hero);
        }
        CharacterData& guard = *game->UnitsGroup()->GetCharacterData(IDs::UNIT_1_GUARD);
        while (game->CurrenciesGroup()->Pay(IDs::CURRENCY_GOLD, guard.GetCostUpgrade()))
            ASSERT_TRUE(guard.LevelUp());
        EXPECT_GT(guard.Level(), 10);
        EXPECT_GE(game->UnitsGroup()->GetCountUnitUnlock(), 3);
        EXPECT_EQ(game->MissionsGroup()->CountMissionWin(), 10);
        before = Belongings();
    }
    GameRun game(device);
    EXPECT_EQ(Belongings(), before);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}

// The pace that the tables are tuned for.
TEST(Campaign, HeroesArriveSteadily) {
    const CampaignPlayer::Habits patient, impatient{.missionsInARow = 40,
                                                    .videos = CampaignPlayer::Videos::All,
                                                    .gems = CampaignPlayer::Habits::Gems::ForSpins};
    const struct { int mission, least, most; } pace[] = {{6, 3, 6}, {15, 5, 8}, {30, 7, 10}, {82, 12, 17}};
    for (const auto& habits : {patient, impatient})
        for (uint64_t seed : {1, 2, 3}) {
            BattleRun battle;
            CampaignPlayer player(battle, habits, seed);
            for (auto [mission, least, most] : pace) {
                player.SkipThrough(mission);
                int heroes = GameData::Instance()->UnitsGroup()->GetCountUnitUnlock();
                EXPECT_TRUE(heroes >= least && heroes <= most)
                    << heroes << " after mission " << mission << ", seed " << seed << ", videos "
                    << int(habits.videos);
            }
        }
}

// ---- The campaign, fought for real. Each area is a test of its own, so that they run side by side. The
// limits are wider than the aims of the tuning (docs/campaign.md): any change to a unit deals other battles.

namespace {

CampaignReport Played(CampaignPlayer::Habits habits, int first, int last) {
    BattleRun battle;
    CampaignPlayer player(battle, habits, 1);
    player.SkipThrough(first - 1);
    CampaignReport report(player.PlayThrough(last));
    EXPECT_EQ(battle.Errors(), "");
    EXPECT_EQ(report.stuck, 0) << report.JsonLines();
    return report;
}

}  // namespace

#ifdef __SANITIZE_ADDRESS__

TEST(Campaign, ASliceIsWon) { EXPECT_EQ(Played({}, 19, 20).won, 2); }

#else

class CampaignArea : public testing::TestWithParam<int> {};

TEST_P(CampaignArea, IsWonByAKeenPlayerButNotForFree) {
    int area = GetParam(), last = 9 * area + 1, first = area == 1 ? 1 : last - 8;
    CampaignReport report = Played({}, first, last);
    SCOPED_TRACE(report.Table());
    EXPECT_EQ(report.won, last - first + 1);
    EXPECT_LE(report.mostTries, area == 1 ? 2 : 6);
    EXPECT_GE(report.shortest, 45);
    EXPECT_LE(report.longest, 300);
    EXPECT_GE(report.announcedCame, 0.7 * report.announced);
    if (area == 1) return;
    double seconds = 0;
    for (const CampaignPlayer::Step& step : report.steps) seconds += step.seconds;
    EXPECT_GE(seconds / double(report.steps.size()), 80);
    EXPECT_TRUE(std::ranges::any_of(report.steps, [](const CampaignPlayer::Step& step) {
        return step.tries > 1 || step.truckHealth < 0.9;
    })) << "The devils were never a danger.";
}
INSTANTIATE_TEST_SUITE_P(All, CampaignArea, testing::Range(1, 10), testing::PrintToStringParamName());

TEST(Campaign, EachBossPutsUpAFightAndIsBeatenSoonAfterHeComes) {
    constexpr int kMostTries = 6;
    for (int boss : {1, 2, 3}) {
        BattleRun battle;
        CampaignPlayer player(battle, {}, 1);
        int opensAfter = LogicAPI::LevelUnlocedkBoss(boss) - 1;
        player.SkipThrough(opensAfter - 1);
        CampaignPlayer::Step step;
        for (int last = opensAfter; last < opensAfter + kMostTries && step.boss != boss; ++last)
            step = player.PlayThrough(last).back();
        EXPECT_EQ(step.boss, boss);
        EXPECT_GE(step.bossSeconds, 30) << "boss " << boss;
    }
}

TEST(Campaign, AutomaticPlayBringsANewcomerThroughTheFirstFifteen) {
    CampaignReport report =
        Played({.player = BattlePlayer::Kind::Auto, .videos = CampaignPlayer::Videos::AfterDefeat}, 1, 15);
    EXPECT_TRUE(report.won == 15 && report.mostTries <= 4) << report.Table();
    for (const CampaignPlayer::Step& step : report.steps)
        EXPECT_TRUE(step.mission > 6 || step.tries == 1) << report.Table();
}

// Heroes who heal faster than they are hurt, before a barrier that they never get down.
TEST(Campaign, WhoeverSitsItOutLosesHisTruckAfterSixMinutes) {
    for (const char* stage : {"101", "116", "131", "182"}) {
        BattleRun battle({.stage = stage, .won = 81, .team = {{5, 30, 30}}, .truck = 13});
        battle.Game().baseUnitZ->unitHpData.hp = 1'000'000'000;
        BattleResult result = BattlePlayer(battle, BattlePlayer::Kind::Keen).PlayOn();
        EXPECT_EQ(result.outcome, "lost") << stage;
        EXPECT_LT(result.seconds, 390) << stage;
    }
}

// No blade cuts stale bread.
TEST(Campaign, GuardsAloneAreStuckAtTheSandwich) {
    CampaignReport report = Played({.only = {IDs::UNIT_1_GUARD}}, 1, 10);
    EXPECT_EQ(report.won, 9) << report.Table();
}

#endif
