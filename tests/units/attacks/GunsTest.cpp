/*
 * Checks how guns hurt, use up their clip and reload, and how bullets bounce, pierce, burst and
 * fly side by side. Armed builds a gunner from a row of the gun table and starts a new battle, and
 * the dummies placed after it show by their losses which shots hit. Some tests let the gunner's
 * brain fire, others hold it still and set off single shots. The attack is 100, so a loss of 50
 * means a hit at half strength.
 */
#include "units/attacks/Sparring.h"
#include "units/projectiles/BulletController.h"

class Guns : public Sparring {
protected:
    // A gunner whose one attack fires that gun of the table.
    BaseUnit& Armed(int idGun, const std::string& shot = "", const std::string& more = "",
                    const std::string& gun = "") {
        std::string id = std::to_string(idGun);
        // The texts are pasted in behind existing members, so each must begin with a comma: gun
        // extends the gun, shot the first attack, and more the unit. The second attack is a blast
        // of half strength, which a shot can name as number 2.
        return Begin(R"("rangeAttackX": 5, "guns": [{"from": "Datas/DataInfoGuns/InfoGuns#)" + id + "\"" +
                         gun + R"(}],
            "arrInfoAttackUnit": [{"from": "Common#shot", "idGun": )" +
                         id + shot + R"(},
                                  {"from": "Common#blast", "damRateAttack": 0.5}])" +
                         more,
                     kGunner);
    }
    // Takes the first gun in the map, which holds the one that Armed gave; the unit must have a
    // gun.
    static int Clip(BaseUnit& unit) { return unit.otherHelp->dicInfoGun.begin()->second.indexBullet; }
    static std::vector<BulletController*>& Flying() { return BattleRun::Game().listBulletController; }
    // Waits until no bullet is in flight, so that bounces and pierced targets are counted too, and
    // takes one more step before the losses are read.
    void FireOnce(BaseUnit& unit) {
        Strike(unit);
        EXPECT_TRUE(battle.Until([] { return Flying().empty(); }, 3));
        battle.Step();
    }
};

TEST_F(Guns, EachKindHitsInItsOwnWay) {
    struct Case {
        const char* what;
        int idGun;
        const char* shot;
        Losses lost;
        int rounds;
    };
    // The losses are in the order of the dummies, from near to far. Three rays of 100 make 300. A
    // shot through all halves from 100 to 50, 25 and 12, and the fifth dummy loses 12 as well. The
    // bone deals 100 and its blast 50 to the first two, hence 150 and 50.
    const Case cases[] = {
        {"all three rays of a shotgun", 1, "", {300, 0, 0, 0, 0}, 2},
        {"the sure shot", 3, "", {100, 0, 0, 0, 0}, 0},
        {"a pistol", 5, "", {100, 0, 0, 0, 0}, 2},
        {"a shot through all", 4, R"(, "isXuyen": true, "indexTargetGetDam": 0)", {100, 50, 25, 12, 12}, 2},
        {"lightning through two", 22, R"(, "isXuyen": true, "indexTargetGetDam": 2)", {100, 50, 0, 0, 0}, 2},
        {"a blast at the target", 10, R"(, "sizeColl": [2, 1])", {100, 100, 0, 0, 0}, 0},
        {"a bullet", 20, "", {100, 0, 0, 0, 0}, 1},
        {"a pistol's bullet", 2, "", {100, 0, 0, 0, 0}, 1},
        {"an ember", 33, "", {100, 0, 0, 0, 0}, 1},
        {"a bone that bursts", 23, R"(, "indexAttackExplosion": 2)", {150, 50, 0, 0, 0}, 1},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        BaseUnit& hero = Armed(one.idGun, std::string(R"(, "indexBullet": 2)") + one.shot);
        for (float x : {3.f, 3.9f, 4.8f, 5.7f, 6.6f}) Dummy(x);
        // Read before the first shot, since the gunner starts firing by itself as soon as the
        // battle runs.
        int full = Clip(hero);
        ASSERT_TRUE(UntilHurt(*dummies[0]));
        EXPECT_EQ(AllLost(), one.lost);
        EXPECT_EQ(full - Clip(hero), one.rounds);
    }
}

TEST_F(Guns, AnEmptyClipIsFilledByTheAiOrByATimer) {
    for (const char* isTimed : {"false", "true"}) {
        SCOPED_TRACE(isTimed);
        BaseUnit& hero =
            Armed(20, "", std::string(R"(, "speedAttackRange": 0.1, "isAutoReloadBullet": )") + isTimed,
                  R"(, "clipSize": 2, "indexBullet": 2, "bulletReload": 1)");
        BaseUnit& foe = Dummy(4);
        ASSERT_TRUE(battle.Until([&] { return hero.infoUnit.isActiveReloadBullet; }, 4));
        // The clip of 2 is refilled one round at a time, so there is a moment with a single round
        // in it.
        ASSERT_TRUE(battle.Until([&] { return Clip(hero) == 1; }, 3));
        EXPECT_TRUE(hero.infoUnit.isActiveReloadBullet) << "it goes on until the clip is full";
        ASSERT_TRUE(battle.Until([&] { return !hero.infoUnit.isActiveReloadBullet; }, 3));
        EXPECT_EQ(Clip(hero), 2);
        // Two rounds made two hits; nothing was fired during the reload.
        EXPECT_EQ(Lost(foe), 200);
        EXPECT_TRUE(UntilHurt(foe));
    }
}

TEST_F(Guns, ABulletArrivesWhenItWouldBeThere) {
    BaseUnit& hero = Still(Armed(33));  // 10 units a second
    BaseUnit& foe = Dummy(1.5f + 0.35f);
    Strike(hero);
    // Strike has already taken one step, so the bullet is still on its way after the second step
    // and hits in the third.
    battle.Step();
    EXPECT_EQ(Lost(foe), 0);
    battle.Step();
    EXPECT_EQ(Lost(foe), 100);
}

TEST_F(Guns, BulletsBounceAndPierceAndComeBackAsNew) {
    BaseUnit& hero = Still(Armed(20));
    Dummy(3);
    Dummy(4.5f, 0.7f);
    Dummy(6);
    Dummy(3.8f, -0.7f, kHeroes);
    InfoAbilityBonus& bonus = hero.infoUnit;
    // The reference is to a part of infoUnit, and assigning it puts the bonuses not named here
    // back to their defaults.
    bonus = {.bonusBounce = 1, .rateDmgBounce = 0.5f, .rangeFindTargetBounce = 2.5f};
    FireOnce(hero);
    // The bounce goes to the dummy at 4.5, about 1.7 away, at half strength. The one at 6 is 3
    // away and out of range, and the nearer unit at 3.8 is on the gunner's own side.
    EXPECT_EQ(AllLost(), (Losses{100, 50, 0, 0}));

    Dummy(7);
    bonus = {.bonusPiercing = 1, .rateBaseDmgPiercing = 1, .rateDmgPiercing = 0.5f};
    FireOnce(hero);
    // In line behind the first dummy, the one at 6 loses 50 and the one at 7 loses 25; the one
    // standing aside is missed.
    EXPECT_EQ(AllLost(), (Losses{200, 50, 50, 0, 25}));

    bonus.rateDmgPiercing = 2;  // a loss beyond the whole must not turn into a gain
    FireOnce(hero);
    // The two behind lose 1 each, the least a hit takes.
    EXPECT_EQ(AllLost(), (Losses{300, 50, 51, 0, 26}));

    bonus = {};
    FireOnce(hero);
    // With the bonuses gone only the first dummy is hit, so a bullet keeps nothing from the shot
    // before.
    EXPECT_EQ(AllLost(), (Losses{400, 50, 51, 0, 26}));
}

TEST_F(Guns, AGunnerCanShootTheBarrierDown) {
    BaseUnit& hero = Armed(20, R"(, "indexAttackExplosion": 2)");
    BaseUnit& barrier = BattleRun::Place(Config::ID_CB_BASE_ZOMBIE, kDevils, {7.36f, 0.55f});
    ASSERT_TRUE(UntilHurt(barrier));
    EXPECT_EQ(Lost(barrier), 150);
    // Attacks are numbered from 1 in the design but from 0 in this array, so this is the blast.
    // Without it a hit takes 100 instead of 150.
    hero.infoUnit.basedata.arrInfoAttackUnit[1].isNotActiveOnBase = true;
    ASSERT_TRUE(UntilHurt(barrier));
    EXPECT_EQ(Lost(barrier), 250);
    barrier.unitHpData.hp = 200;
    EXPECT_TRUE(battle.Until([] { return Config::stageGamePlay == Config::STAGE_GAMEPLAY_FINISH; }, 8));
}

TEST_F(Guns, ABurstFiresVolleysSideBySideUntilTheClipIsEmpty) {
    BaseUnit& hero = Still(
        Armed(17, R"(, "idBulletGun": 17)", "",
              R"(, "indexBullet": 2, "amountBulletFire": 3, "distanceBulletFire": 0.4, "accuracy": 0)"));
    BaseUnit& foe = Dummy(5);
    hero.infoUnit.idGunUse = 17;
    hero.infoUnit.amountBurst = 3;
    // A unit held still does not aim, so its direction is set by hand.
    hero.awarenessUnitData.directionLookAt = {1, 0};
    hero.otherHelp->ActiveFireBulletBrust(hero.otherHelp->AttackById(1, false));
    ASSERT_EQ(Flying().size(), 3u);
    // The first bullet flies in the middle, the second 0.4 above it and the third 0.4 below.
    EXPECT_NEAR(Flying()[1]->shot.heightImg - Flying()[0]->shot.heightImg, 0.4f, 1e-5);
    EXPECT_NEAR(Flying()[2]->shot.heightImg - Flying()[0]->shot.heightImg, -0.4f, 1e-5);
    battle.Pass(3);
    // The clip holds 2 rounds, so only two of the three volleys are fired: 2 times 3 bullets of
    // 100.
    EXPECT_EQ(Lost(foe), 600);
    EXPECT_EQ(hero.infoUnit.countBurst, 0);
}

TEST_F(Guns, AnExtraShotDoublesAVolleyAndAnEvenOneLeavesTheMiddleFree) {
    BaseUnit& hero = Still(Armed(17, R"(, "idBulletGun": 17)", "",
                                 R"(, "amountBulletFire": 1, "distanceBulletFire": 0.4, "accuracy": 0)"));
    hero.infoUnit.idGunUse = 17;
    hero.infoUnit.bonusExtraShot = 1;
    hero.infoUnit.rateExtraShot = 100;
    hero.awarenessUnitData.directionLookAt = {0, 1};
    hero.otherHelp->ActiveFireBulletBrust(hero.otherHelp->AttackById(1, false));
    ASSERT_EQ(Flying().size(), 2u);
    float muzzle = hero.otherHelp->posBullet[0]->Position().x;
    // Two bullets 0.4 apart lie 0.2 to either side of the muzzle. As the gunner looks along y, the
    // volley spreads along x.
    EXPECT_NEAR(Flying()[0]->shot.posStart.x, muzzle - 0.2f, 1e-5);
    EXPECT_NEAR(Flying()[1]->shot.posStart.x, muzzle + 0.2f, 1e-5);
}
