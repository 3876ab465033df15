#include <gtest/gtest.h>

#include "balance/CampaignPlayer.h"
#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/GameRun.h"
#include "model/IDs.h"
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

// The pace that the tables are tuned for. `balance` prints the whole curve.
TEST(Campaign, HeroesArriveSteadilyAndNobodyIsStuck) {
    for (const auto& habits : {CampaignPlayer::kPatient, CampaignPlayer::kImpatient})
        for (uint64_t seed : {1, 2, 3}) {
            SCOPED_TRACE(habits.name + " with seed " + std::to_string(seed));
            Device device;
            GameRun game(device);
            engine::Random::Seed(seed);
            auto steps = CampaignPlayer(game.run, habits).Play(82);
            ASSERT_EQ(steps.size(), 82u);
            struct {
                int mission, least, most;
            } pace[] = {{6, 3, 6}, {15, 5, 8}, {30, 7, 10}, {82, 12, 17}};
            for (auto [mission, least, most] : pace) {
                EXPECT_GE(steps[size_t(mission - 1)].heroes, least) << mission;
                EXPECT_LE(steps[size_t(mission - 1)].heroes, most) << mission;
            }
            for (const auto& step : steps) EXPECT_LE(step.tries, 6) << step.mission;
        }
}
