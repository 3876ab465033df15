#include "battle/effects/PoolTemplates.h"
#include "battle/effects/QuietBattle.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/scene/Template.h"
#include "framework/scene/CustomPool.h"
#include "model/IDs.h"
#include "model/design/BattleTables.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/ground/BaseArea.h"
#include "units/projectiles/BulletController.h"

namespace {

struct BattlePools : QuietBattle {
    using Names = std::vector<std::string>;

    const engine::Vec3 here{2, -2, 498};
};

}  // namespace

TEST_F(BattlePools, AThirdOfTheExpectedUnitsIsBuiltAhead) {
    struct Case {
        int id, expected;
        size_t built;
    };
    for (Case row : {Case{IDs::OLD_UNIT_11_DEVIL, 5, 1},
                     {IDs::OLD_UNIT_12_DEVIL_DOG, 6, 2},
                     {IDs::OLD_UNIT_13_DEVIL_TREE, 29, 9},
                     {IDs::OLD_UNIT_14_DEVIL_BIG, 1000, 10}}) {
        pools.SetupPoolElement(row.id, row.expected);
        EXPECT_EQ(pools.GetObjectPool(row.id)->InactiveList().size(), row.built) << row.expected;
    }
    EXPECT_EQ(pools.UnitsOut(), 1) << "the truck";
    pools.SetupPoolElement(Config::ID_CB_SKILL_BOOM, 1);
    EXPECT_EQ(battle.Errors(), "");
}

TEST_F(BattlePools, WhatHasNoTemplateIsNotHandedOut) {
    EXPECT_FALSE(pools.SpawnBullet(0));
    EXPECT_FALSE(pools.SpawnBullet(1000));
    EXPECT_FALSE(pools.GetAnimSkillUnit(TypeManager::ID_ANIM_SKILL_UNIT_1_3));
    EXPECT_FALSE(pools.spawnDropItemDie({}, {1, 0}, here, 0, 0, true));
    EXPECT_EQ(battle.Errors(), "");
    EXPECT_FALSE(pools.SpawmUnit(777));
    EXPECT_NE(battle.Errors().find("Chua co pool cua unit voi id : 777"), std::string::npos);
    pools.CreateSurface({.idSurface = 10, .posSurface = here, .timeHideAdd = 5});
    EXPECT_NE(battle.Errors().find("area surface nay : 10"), std::string::npos);
    battle.run.errors.clear();
    EXPECT_EQ(pools.ObjectsOut(), Names{});
}

TEST_F(BattlePools, EverythingThatEndsByItselfComesBack) {
    using Pools = ControlPoolsGP;
    for (auto show :
         {&Pools::CreateDustEffect, &Pools::ShowGroundDust, &Pools::ShowExplosionPoisonFly,
          &Pools::ShowPoisonExplosion, &Pools::ShowExplosionBox, &Pools::ShowArrowSkillU41,
          &Pools::CreateSkillNitroExplosion, &Pools::CreateExplosionVehicle, &Pools::CreateSkillBoom,
          &Pools::CreateSkillNitro, &Pools::CreateSkillBoomWater, &Pools::ActiveTextGoldKill})
        std::invoke(show, pools, here);
    pools.ShowExplosion1(here);
    for (auto show : {&Pools::ShowBulletHItArmor, &Pools::ShowBlood, &Pools::ShowPartSpread})
        std::invoke(show, pools, here, true);
    for (engine::Object* original : pools.Templates().All())
        if (original->GetComponent<AnimSpineEffectPlay>())
            pools.ActiveSpineAnimEffect(original, here, 0, true);
    for (int kind = TypeManager::ID_AREA_SURFACE_OIL; kind <= TypeManager::ID_AREA_SURFACE_MEDKIT; ++kind)
        pools.CreateSurface({.idSurface = kind,
                             .posSurface = {float(kind) * 4, -20},
                             .timeHideAdd = 3,
                             .countTimeBeforeAreaSave = 3,
                             .countTimeSwichAreaSave = 3});
    pools.ShowHitBlood(here, TypeManager::ATTACK_TYPE_RANGE, true);
    pools.ShowHitBloodCrit(here, TypeManager::ATTACK_TYPE_MELEE, true);
    pools.ShowBulletHit(0, true, here, 0, true);
    pools.spawnBulletShell(here, 2, -2, true);
    pools.spawnDropAllPartDie(*game.GetInfoItemDieExplosionData(IDs::OLD_UNIT_15_DEVIL_ROCK), {}, here, 2, -2,
                              true);
    pools.ShowTxtHelp(true, here);
    pools.ShowTxtNode(here, "MISS", {}, 1);
    pools.ActiveTextNoice({}, 0, "Missing");
    EXPECT_GT(pools.ObjectsOut().size(), 30u);

    battle.Until([&] { return pools.ObjectsOut().empty(); }, 40);
    EXPECT_EQ(pools.ObjectsOut(), Names{});
    EXPECT_EQ(battle.Errors(), "");
}

TEST_F(BattlePools, AnEffectComesOutAgainAsANewOne) {
    engine::Object* holder = engine::Object::Create("Holder");
    engine::Object* original = engine::Template::Get("effects/blows/PurpleThrust");
    AnimSpineEffectPlay* first = pools.ActiveSpineAnimEffect(original, here, 30, false);
    first->SetScale({2, 3});
    EXPECT_EQ(first->GetObject()->LocalScale(), (engine::Vec2{-2, 3}));
    first->SetParent(holder, 0);
    battle.Pass(0.3f);
    first->Hide();
    pools.Release(first);
    holder->SetActive(false);

    AnimSpineEffectPlay* second = pools.ActiveSpineAnimEffect(original, here, 0, true);
    ASSERT_EQ(second, first);
    EXPECT_EQ(second->GetObject()->Place(), engine::Affine::Place(here, 0, {1, 1}));
    battle.Pass(0.3f);
    EXPECT_TRUE(second->GetObject()->ActiveInHierarchy())
        << "neither the old parent nor the old timer has a say";
}

TEST_F(BattlePools, WithoutBloodThereAreSparks) {
    pools.ShowHitBlood(here, TypeManager::ATTACK_TYPE_EXPLOTION, true);
    pools.ShowHitBlood(here, TypeManager::ATTACK_TYPE_MELEE_KNOCKBACK, true);
    EXPECT_EQ(pools.ObjectsOut(), Names{"BloodMelee"});
    battle.Pass(1);

    Config::isOnBlood = false;
    pools.ShowBlood(here, true);
    pools.ShowHitBlood(here, TypeManager::ATTACK_TYPE_EXPLOTION, true);
    pools.ShowHitBloodCrit(here, TypeManager::ATTACK_TYPE_MELEE, true);
    pools.ShowPartSpread(here, true);
    EXPECT_EQ(pools.ObjectsOut(), Names(3, "Armour"));
}

TEST_F(BattlePools, OrdinaryFlashesTakeTurns) {
    for (const char* name : {"Flash2", "Flash3", "Flash1", "Flash2"}) {
        pools.ShowBulletHit(0, false, here, 0, true);
        EXPECT_EQ(pools.ObjectsOut(), Names{name});
        battle.Pass(0.3f);
    }
}

TEST_F(BattlePools, AreasLieAtTheDepthOfTheirKind) {
    const std::pair<int, float> depths[] = {{TypeManager::ID_AREA_SURFACE_OIL, 798},
                                            {TypeManager::ID_AREA_SURFACE_WATER, 798},
                                            {TypeManager::ID_AREA_SURFACE_SMOKE, 497.95f},
                                            {TypeManager::ID_AREA_SURFACE_LIGHTING, -2}};
    for (auto [kind, depth] : depths) {
        pools.CreateSurface({.idSurface = kind, .posSurface = here, .timeHideAdd = 5});
        BaseArea* area = game.listSurface.back();
        EXPECT_EQ(area->id, kind);
        EXPECT_NEAR(area->GetObject()->Position().z, depth, 1e-3);
        area->HideNow();
    }
}
