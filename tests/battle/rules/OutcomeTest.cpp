#include <gtest/gtest.h>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattleRun.h"
#include "battle/popups/PopupLose.h"
#include "engine/TestFolder.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/GameData.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "units/effects/players/AnimSpinePlay.h"

namespace {

using Outcome = MainGamePlay::Outcome;

constexpr const char* kOnlyBarrier = R"({"listEnemysStart": [
    {"id": 1002, "amount": 1, "typeTag": 2, "idSkin": 1, "infoPosSpawnCustom": {"type": 1, "pos": [7.36, 0.55]}}]})";

int MissionsWon() { return GameData::Instance()->MissionsGroup()->CountMissionWin(); }

}  // namespace

TEST(BattleOutcome, TheBarriersFallWinsOnceAndTheTruckDrivesOff) {
    BattleRun battle({.stage = kOnlyBarrier, .won = 3});
    MainGamePlay& game = battle.Game();
    BaseUnit& devil = battle.Place(1, battle.kDevils, {9, -2});
    battle.Kill(*game.baseUnitZ);
    battle.Step(2);
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Won);
    EXPECT_TRUE(Config::isJustWin) << "three stars";
    EXPECT_TRUE(game.controlUI->objScrollBtnBot->ActiveSelf()) << "the cards fade";
    EXPECT_EQ(GameData::Instance()->MissionsGroup()->CountRequestWinStreak(), 1);

    battle.Kill(devil);
    EXPECT_TRUE(battle.Until([&] { return game.baseUnitA->baseUnitData.position.x > 13; }, 10))
        << game.baseUnitA->baseUnitData.position.x;
    battle.Pass(2);
    EXPECT_FALSE(game.controlUI->objScrollBtnBot->ActiveSelf());
    EXPECT_EQ(MissionsWon(), 4);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleOutcome, WhatStandsBesideTheBarrierStaysAndIsBlownUpByTheTruckPieceByPiece) {
    BattleRun battle({.stage = kOnlyBarrier});
    auto standing = [&] {
        const auto& roots = battle.Game().GetObject()->GetScene()->Roots();
        return std::ranges::count_if(roots, [](const auto& root) {
            return root->ActiveSelf() && root->template GetComponent<engine::SpriteRenderer>();
        });
    };
    battle.Step(5);
    battle.Kill(*battle.Game().baseUnitZ);
    std::vector<long> counts{standing()};
    for (int step = 0; step < 600; ++step) {
        battle.Step();
        if (long count = standing(); count != counts.back()) counts.push_back(count);
    }
    EXPECT_EQ(counts, (std::vector<long>{4, 3, 2, 1, 0}));
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleOutcome, OfTwoBasesThatFallInOneStepTheFirstDecides) {
    BattleRun battle({.stage = kOnlyBarrier});
    battle.Kill(*battle.Game().baseUnitA);
    battle.Kill(*battle.Game().baseUnitZ);
    battle.Pass(1);
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Won);
    EXPECT_FALSE(battle.Game().controlUI->objPopupLose);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleOutcome, TheTruckBurnsOutBeforeItsLossIsShownAndNothingTurnsItMeanwhile) {
    BattleRun battle({.stage = kOnlyBarrier});
    MainGamePlay& game = battle.Game();
    battle.Kill(*game.baseUnitA);
    battle.Step(2);
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Lost);
    game.controlUI->ClickBtnPause();
    game.baseUnitZ->DieBienMatLuon();
    battle.Pass(3);
    EXPECT_FALSE(game.controlUI->IsPopupShown());
    battle.Pass(0.3f);
    EXPECT_TRUE(game.controlUI->objPopupLose);
    for (const AnimSpinePlay* blast : game.listAnimSpinePlay) {
        if (!blast->IsRunning()) continue;
        auto* figure = blast->GetObject()->GetComponentInChildren<engine::SkeletonRenderer>();
        EXPECT_GT(figure->Player().Current(0)->AnimationTime(), 0.5f) << "it would hang there in full blaze";
    }
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Lost);
    EXPECT_EQ(MissionsWon(), 0);
    EXPECT_EQ(battle.Errors(), "");
}

// Killed in the very step that decides, while the truck burns or the last blow is watched.
TEST(BattleOutcome, AnEndAndItsPayAreKeptEvenIfTheGameClosesBeforeAnybodyIsToldOfIt) {
    auto gold = [] { return GameData::Instance()->CurrenciesGroup()->GetGold(); };
    for (bool isWon : {false, true}) {
        TestFolder device, afterwards;
        int before = 0, pay = 0;
        {
            BattleRun battle(device.path);
            battle.Start({.stage = kOnlyBarrier, .won = 45});
            before = gold();
            pay = isWon ? LogicAPI::GetRewardGoldByMission(1, 1)
                        : LogicAPI::GetRewardGoldLoseByMission(1, 1, 0);
            battle.Kill(isWon ? *battle.Game().baseUnitZ : *battle.Game().baseUnitA);
            ASSERT_TRUE(battle.Until([] { return Config::stageGamePlay.IsOver(); }, 1));
            std::filesystem::copy(device.path, afterwards.path, std::filesystem::copy_options::recursive);
        }
        BattleRun restarted(afterwards.path);
        EXPECT_EQ(gold(), before + pay);
        EXPECT_GT(pay, 0);
        EXPECT_EQ(MissionsWon(), isWon ? 46 : 45);
    }
}

// Another device of the same player must not undo it.
TEST(BattleOutcome, AVictoryCountsAsProgressEvenIfTheGameClosesBehindItsPopup) {
    BattleRun battle({.stage = kOnlyBarrier, .team = {{1}, {2}, {4}, {7}, {8}}});
    battle.Pass(1);
    const int before = GameData::Instance()->GameConfigGroup()->SaveCount();
    battle.Kill(*battle.Game().baseUnitZ);
    battle.Step(2);
    ASSERT_EQ(Config::stageGamePlay.outcome(), Outcome::Won);
    EXPECT_GT(GameData::Instance()->GameConfigGroup()->SaveCount(), before);
}

TEST(BattleOutcome, ARevivedTruckCanStillWin) {
    BattleRun battle({.stage = kOnlyBarrier});
    MainGamePlay& game = battle.Game();
    battle.Kill(*game.baseUnitA);
    battle.Pass(4);

    int food = game.countEnergy;
    game.ReviceBaseAlly();
    EXPECT_EQ(game.countEnergy, food + 50);
    EXPECT_EQ(game.GetListBase(battle.kHeroes), std::vector{game.baseUnitA->Key()});
    battle.Hit(*game.baseUnitA, 100);
    battle.Pass(6);
    ASSERT_EQ(Config::stageGamePlay.outcome(), Outcome::Open);
    EXPECT_TRUE(game.baseUnitA->GetObject()->ActiveSelf());
    battle.Kill(*game.baseUnitZ);
    battle.Step(2);
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Won);
    EXPECT_FALSE(Config::isJustWin) << "the truck has a dent";
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleOutcome, AnArmyBattleEndsWithTheLastOfASideHoweverItGoes) {
    struct Case {
        const char* what;
        void (*happens)(BaseUnit& first, BaseUnit& second);
        Outcome outcome;
    };
    const Case cases[] = {
        {"both fall at once",
         [](BaseUnit& first, BaseUnit& second) { BattleRun::Kill(first), BattleRun::Kill(second); },
         Outcome::Won},
        {"one is out of sight",
         [](BaseUnit& first, BaseUnit& second) { BattleRun::Kill(first), second.HideInBattle(); },
         Outcome::Open},
        {"both vanish",
         [](BaseUnit& first, BaseUnit& second) { first.DieBienMatLuon(), second.DieBienMatLuon(); },
         Outcome::Won}};
    BattleRun battle;
    for (const Case& test : cases) {
        battle.Start({.stage = "55001", .opponent = {{1}, {2}}});
        test.happens(*battle.Units(battle.kDevils).at(0), *battle.Units(battle.kDevils).at(1));
        battle.Step(5);
        EXPECT_EQ(Config::stageGamePlay.outcome(), test.outcome) << test.what;
    }
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleOutcome, ABossWhoHasJustFallenIsInTheBestiary) {
    BattleRun battle({.stage = R"({"typeModeGame": 1, "listEnemysStart": [
        {"id": 23, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [4.5, -2.3]}}]})"});
    BaseUnit& boss = *battle.Units(battle.kDevils).at(0);
    const CharacterData& known =
        *GameData::Instance()->UnitsGroup()->GetCharacterData(boss.infoUnit.idDataUnit);
    battle.Kill(boss);
    battle.Pass(3);
    EXPECT_EQ(Config::stageGamePlay.outcome(), Outcome::Won);
    EXPECT_EQ(known.KillsCount(), 1);
    EXPECT_TRUE(known.Viewed());
    EXPECT_EQ(battle.Errors(), "");
}
