#include <set>

#include "engine/TestFolder.h"
#include "engine/base/Random.h"
#include "menus/gifts/GiftsTest.h"
#include "menus/gifts/NoteSpinPopup.h"
#include "menus/gifts/SpinningWheel.h"
#include "model/GameRun.h"
#include "model/PrintReward.h"

class LuckyWheel : public GiftsTest {
protected:
    void Enter(const std::string& player) {
        ComeHome("wins=10 taught " + player);
        Press("btnWheel");
        EventDispatcher::AddListener<RewardClaimedEvent>(listener);
    }
    ~LuckyWheel() override { EventDispatcher::RemoveListener<RewardClaimedEvent>(listener); }
    void Hear(const RewardClaimedEvent& event) { gifts.push_back(event.reward); }
    static SpinningWheel& Panel() { return *Main().SpinningWheelPanel(); }
    static WheelData& Data() { return *Save().WheelData(); }
    static int SectorAtThePointer() {
        return int(std::lround(-Panel().mContent->LocalAngle() / 60) % 6 + 6) % 6;
    }

    using EventDispatcher = Utilities::Common::EventDispatcher;
    EventDispatcher::EventDelegate<RewardClaimedEvent> listener{this, &LuckyWheel::Hear};
    std::vector<RewardInfo> gifts;
};

TEST_F(LuckyWheel, ATurnCantBeLeftAndPaysAfterTenSeconds) {
    Enter("gems=49");
    EXPECT_EQ(TextOf("mBtnSpin/price"), "Free");
    EXPECT_FALSE(Shows("mBtnSpinAds"));
    PressBoth("mBtnSpin", "mBtnSpin");
    Back();
    float farthestTick = 0;
    for (int step = 0; step < 90; ++step) {
        Pass(0.1f);
        farthestTick = std::max(farthestTick, std::abs(Panel().mPointer->LocalAngle()));
    }
    EXPECT_GT(farthestTick, 20);
    EXPECT_EQ(Top(), "SpinningWheel");
    EXPECT_TRUE(gifts.empty());
    const float angle = Panel().mContent->LocalAngle();
    Pass(1);
    EXPECT_GT(std::abs(std::remainder(Panel().mContent->LocalAngle() - angle, 360.f)), 5)
        << "it is seen to turn in its last half second";
    TakeGifts();
    EXPECT_EQ(gifts.size(), 1u);
    EXPECT_EQ(Data().SpinCount(), 1);

    Play("player gems=49");
    Press("mBtnSpin");
    EXPECT_EQ(Tooltip(), "Not enough Gem");
    EXPECT_FALSE(Panel().IsTurning());
}

TEST_F(LuckyWheel, EachSectorPaysItsRowAndTheBarItsSteps) {
    const std::map<int, RewardInfo> bonus{
        {2, {1, 2, 50}}, {5, {1, 2, 100}}, {10, {1, 2, 150}}, {15, {1, 2, 200}}, {20, {3, 24, 1}}};
    Enter("gems=5000");
    engine::Random::Seed(7);
    std::set<int> sectors;
    for (int spin = 1; spin <= 21 || (sectors.size() < 6 && spin < 80); ++spin) {
        SCOPED_TRACE(spin);
        int gems = Gems();
        gifts.clear();
        Play("press mBtnSpin");
        EXPECT_EQ(gems - Gems(), spin == 1 ? 0 : 50);
        Panel().GetObject()->SetActive(false);  // ends the turn
        Panel().GetObject()->SetActive(true);

        int sector = SectorAtThePointer();
        sectors.insert(sector);
        EXPECT_TRUE(Panel().mListImgLight[size_t(sector)]->ActiveSelf());
        ASSERT_EQ(gifts.size(), 1 + bonus.count(spin));
        RewardInfo row = Data().WheelRewards()[size_t(sector)].GetReward();
        if (row.Id() >= 0)
            EXPECT_EQ(gifts[0], row);
        else
            EXPECT_TRUE(gifts[0].Type() == row.Type() ||
                        (row.Type() == 3 && gifts[0] == RewardInfo(1, 2, 40)));
        EXPECT_EQ(Data().CountRollRewardHeroGetGem() == 0, gifts[0].Type() == 3);
        EXPECT_TRUE(!bonus.count(spin) || gifts[1] == bonus.at(spin));
        EXPECT_EQ(Shows("SpinningWheel/bonus"), spin < 20);
        EXPECT_EQ(Shows("bonusHint"), spin < 20);
        TakeGifts();
    }
    EXPECT_EQ(sectors.size(), 6u);
}

TEST_F(LuckyWheel, PromisesNoHeroWhomItCannotGive) {
    constexpr int kSectorOfHeroes = 3;
    auto sector = [] { return Panel().mListTxtValue[kSectorOfHeroes]->text; };
    Enter("spins=20");
    EXPECT_EQ(TextOf("promise"), "Spin to win\na new hero!");
    const std::string ofHero = sector();
    Play("player heroes=99\nwait 1.1");
    EXPECT_EQ(TextOf("promise"), "Spin to win\nmore gems!");
    EXPECT_NE(ofHero, "40");
    EXPECT_EQ(sector(), "40");
}

TEST_F(LuckyWheel, ThePrizeComesOnceWhateverEndsTheTurn) {
    Enter("gems=500 spins=5");
    std::function<void()> ends[]{[] { Save().SaveGame(); }, [] { engine::World::SendQuit(); },
                                 [this] { Play("scene Home"); }};
    for (const auto& end : ends) {
        gifts.clear();
        Press("mBtnSpin");
        end();
        Pass(22);
        EXPECT_EQ(gifts.size(), 1u);
        if (Top() == "RewardsPopup") Back();
    }
}

TEST_F(LuckyWheel, TenVideosComeInAPeriodAndNoneIsLostToASecondFinger) {
    Enter("gems=500 spins=20");
    Data().SpinFree();
    for (int spin = 0; spin < 9; ++spin) Data().Spin(true);
    Pass(1.2f);
    EXPECT_EQ(TextOf("mBtnSpinAds/label"), "9/10");
    Panel().mBtnSpinAds->click();
    Panel().mBtnSpin->click();
    EndVideo(true);
    Pass(10);
    TakeGifts();
    EXPECT_EQ(gifts.size(), 2u);
    Press("mBtnSpinAds");
    EXPECT_TRUE(Tooltip().starts_with("Reset in ")) << Tooltip();
}

TEST_F(LuckyWheel, TheOddsAddUp) {
    Enter("hero=2");
    Press("btnOdds");
    float sum = 0;
    for (ItemRateView* row : AllShown<ItemRateView>()) sum += std::stof(row->txtRate->text);
    EXPECT_NEAR(sum, 100, 0.1f);
    EXPECT_EQ(AllShown<ItemRateView>().front()->txtAmount->text, "x40");
}

TEST(ShortWheel, IsNamedInTheLogAndTurnsAllTheSame) {
    ForgetEarlierVisits();
    Tables tables{
        {"WheelRewards", R"([{"id": 1, "rewardType": 1, "rewardId": 2, "rewardValue": 20, "ratio": 25}])"}};
    Probe probe({}, tables.path);
    ASSERT_TRUE(probe.DoAll("player wins=10 taught gems=500\nscene Home\nwait 1\npress btnWheel\nwait 0.5"));
    for (int spin = 0; spin < 5; ++spin)
        EXPECT_TRUE(probe.DoAll("press mBtnSpin\nwait 11\nkey Escape\nwait 1"));
    EXPECT_EQ(GameData::Instance()->WheelData()->SpinCount(), 5);
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{"Data/WheelRewards: has 1 rows for 6 sectors"});
}

// What lies on the disk at some moment is what a kill at that moment leaves.
TEST(KilledWheel, HasTakenThePriceAndGivenThePrize) {
    TestFolder save, inTheTurn, afterTheTurn;
    int gemsWithPrize = 0;
    {
        Probe probe(save.path);
        ASSERT_TRUE(probe.DoAll("player wins=4 taught gems=500 spins=4\nscene Home\nwait 0.5"));
        GameData::Instance()->WheelData()->SpinFree();
        GameData::Instance()->Save(true);
        ASSERT_TRUE(probe.DoAll("press btnWheel\nwait 0.3\npress mBtnSpin"));
        for (const TestFolder* left : {&inTheTurn, &afterTheTurn}) {
            probe.run.Frames(55, 0.1f);
            std::filesystem::copy(save.path, left->path, std::filesystem::copy_options::recursive);
        }
        gemsWithPrize = GameData::Instance()->CurrenciesGroup()->GetCash();
    }
    for (const TestFolder* left : {&inTheTurn, &afterTheTurn, &inTheTurn}) {
        Probe probe(left->path);
        probe.Do("player");
        EXPECT_EQ(GameData::Instance()->CurrenciesGroup()->GetCash(), gemsWithPrize);
        EXPECT_EQ(GameData::Instance()->WheelData()->SpinCountGetBonus(), 5);
    }
    EXPECT_GE(gemsWithPrize, 500 - 50 + 100);
}
