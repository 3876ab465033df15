#include <numeric>

#include "balance/CampaignPlayer.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/missions/MissionsGroup.h"
#include "services/OnlineGame.h"

namespace {

int PowerOfBestFive() {
    std::vector<int> powers;
    for (const UnitData* hero : GameData::Instance()->UnitsGroup()->GetUnitsUnlocked())
        powers.push_back(
            ConfigGP::CalculatePower({{hero->Id(), 1, hero->Level(), hero->Rank()}}, {hero->Id()}));
    std::ranges::sort(powers, std::greater());
    return std::accumulate(powers.begin(), powers.begin() + GlobalConfig::MAX_PVP_SLOT, 0);
}

// Of all whom a search offers now, the weakest first.
std::vector<int> PowersOfRivals(BattleRun& battle) {
    CloudInfo& cloud = *CloudInfo::Instance();
    cloud.GetWorthyOpponent(CloudInfo::MyMedals());
    battle.Until([&] { return !cloud.IsSearching(); }, 2);
    std::vector<int> powers;
    for (cloud.BattleWith(0); cloud.m_BattleWithId; cloud.BattleWith(0)) {
        powers.push_back(cloud.m_BattleWithId->Power());
        cloud.RemoveCurrentOpponent();
    }
    std::ranges::sort(powers);
    return powers;
}

}  // namespace

// Rivals are found by medals, which only grow, so how near they are depends on how often one fights. The
// local ones are made for two duels between two missions. Every other duel is won, and pays as it does in the
// game.
TEST(LocalRivals, AreAboutAsStrongAsAPlayerWithAsManyMedals) {
    using Videos = CampaignPlayer::Videos;
    struct Case {
        int duelsPerMission;
        CampaignPlayer::Videos videos;
        double least, most;  // the middle rival's power, as a share of the player's
    };
    for (Case c : {Case{2, Videos::ForWins, 0.45, 1.3},
                   {2, Videos::AfterDefeat, 0.7, 1.15},
                   {2, Videos::All, 0.45, 1.45},
                   {1, Videos::AfterDefeat, 0.5, 1.15},
                   {4, Videos::AfterDefeat, 0.7, 1.5}}) {
        BattleRun battle;
        CampaignPlayer player(battle, {.videos = c.videos, .gems = CampaignPlayer::Habits::Gems::Kept}, 1);
        MissionsGroup& missions = *GameData::Instance()->MissionsGroup();
        for (int mission = 1, duels = 0; mission <= 82; ++mission) {
            player.SkipThrough(mission);
            if (GameData::Instance()->UnitsGroup()->GetCountUnitUnlock() < GlobalConfig::MAX_PVP_SLOT)
                continue;
            const std::vector<int> rivals = PowersOfRivals(battle);
            ASSERT_GE(rivals.size(), 6u);
            const double share = double(rivals[rivals.size() / 2]) / PowerOfBestFive();
            const std::string line = Utilities::Common::Format(
                "duels {0} videos {1} mission {2} medals {3} own {4} rivals {5} {6} {7}", c.duelsPerMission,
                int(c.videos), mission, CloudInfo::MyMedals(), PowerOfBestFive(), rivals.front(),
                rivals[rivals.size() / 2], rivals.back());
            if (std::getenv("LONG_RUN")) std::puts(line.c_str());
            EXPECT_TRUE(share >= c.least && share <= c.most) << line;
            constexpr int kMode = Config::TYPE_MODE_DESTROY_BARRIER_PVP;
            for (int i = 0; i < c.duelsPerMission; ++i)
                CampaignPlayer::TakeHome(duels++ % 2 ? missions.Lose(kMode, {})
                                                     : missions.Cleared(kMode, {}));
        }
    }
}
