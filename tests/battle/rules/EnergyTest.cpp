#include <gtest/gtest.h>

#include "battle/field/GoldDrop.h"
#include "battle/player/BattleRun.h"
#include "engine/data/Resources.h"
#include "model/GameData.h"
#include "model/gifts/ItemsGroup.h"

TEST(BattleEnergy, FoodComesByTheCooksSpeedUpToTheBrim) {
    BattleRun battle;
    engine::Resources::Load<InfoFirstSetupGame>("Datas/HelpData/InfoFirstGame")->timeRegenEnergy = 2;
    battle.Start({.truck = 2, .cook = 4});
    MainGamePlay& game = battle.Game();
    EXPECT_EQ(game.countEnergy, 25);
    EXPECT_FLOAT_EQ(game.timeUpEnergy, 1.6f);
    battle.Pass(5);
    EXPECT_EQ(game.countEnergy, 28);
    game.AddEnergy(99);
    battle.Pass(2);
    EXPECT_EQ(game.countEnergy, 100);

    std::vector<int> reports;
    game.ActionAddRage.Add([&](int rage) { reports.push_back(rage); });
    game.AddRage(5);
    game.AddRage(7);
    battle.Step(2);
    EXPECT_EQ(reports, std::vector{12}) << "one report in a step";
}

TEST(BattleEnergy, EachTimedPowerUpEndsByItself) {
    BattleRun battle;
    for (int id : {Config::PW_POWER, Config::PW_QUICKEN, Config::PW_REGEN, Config::PW_PROTECT})
        GameData::Instance()->ItemsGroup()->AddPowerUpItem(id, 1);
    battle.Start({});
    MainGamePlay& game = battle.Game();
    int drops = 0;
    battle.stepped.Add([&] {
        for (GoldDrop* drop : game.listGoldDrop)
            if (drop->CanBeCollected()) ++drops, drop->Collect();
    });
    battle.Pass(19.5f);
    EXPECT_GT(game.ratePWRegen, 1);
    EXPECT_GT(game.ratePWCdSpawn, 1);
    battle.Pass(7);
    EXPECT_EQ(game.ratePWRegen, 1);
    EXPECT_EQ(game.ratePWCdSpawn, 1);
    EXPECT_EQ(drops, 3);
    EXPECT_EQ(battle.Errors(), "");
}
