#include <set>

#include "battle/effects/Cast.h"
#include "battle/effects/QuietBattle.h"
#include "engine/scene/Template.h"
#include "model/design/BattleTables.h"
#include "model/sound/SoundManager.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/projectiles/BulletController.h"
#include "units/records/EffectOrder.h"

namespace {

struct Hooks : QuietBattle {
    // The one skeletal effect that is playing, which is then put away.
    struct Seen {
        std::string name;
        engine::Vec3 place;
        float angle = 0;
        bool mirrored = false;
        engine::Object* parent = nullptr;
    };
    Seen TakeEffect() {
        Seen seen;
        for (AnimSpineEffectPlay* effect : game.listAnimSpineEffectPlay) {
            if (!effect->isActive) continue;
            EXPECT_EQ(seen.name, "") << "there are two";
            const engine::Object& object = *effect->GetObject();
            seen = {object.Name(), object.Position(), object.Angle(), object.Place().Determinant() < 0,
                    object.Parent()};
            effect->Hide();
        }
        return seen;
    }
    static double TimeOf(int sound) { return SoundManager::Instance()->GetSound(sound, false)->playedAt; }
};

}  // namespace

TEST_F(Hooks, TheKnightsThirdSkillShowsAnEffectAtEachOfItsEvents) {
    BaseUnit& knight = battle.Place(Cast::kGuard, BattleRun::kHeroes, {0, -2});
    auto show = [&](int key, bool isRight, int event) {
        game.CreateEffect({.keyDicMain = key,
                           .idUnit = Cast::kKnight,
                           .isAttack = false,
                           .index = 3,
                           .pos = {1, -2, 10},
                           .isRight = isRight,
                           .indexEvent = event});
        return TakeEffect();
    };
    Seen charge = show(knight.Key(), true, 0);
    EXPECT_EQ(charge.parent, knight.otherHelp->trHeightUnit.Get());
    EXPECT_LT((charge.place - engine::Vec3{1, -1, 9.95f}).Length(), 1e-3f);
    EXPECT_NE(show(999, true, 0).parent, knight.otherHelp->trHeightUnit.Get()) << "nobody has that key";

    Seen right = show(knight.Key(), true, 1), left = show(knight.Key(), false, 2);
    EXPECT_EQ(right.name, "WhiteSmash");
    EXPECT_EQ(std::tuple(right.place.x, right.angle, right.mirrored), std::tuple(2.25f, -45, false));
    EXPECT_EQ(std::tuple(left.place.x, left.angle, left.mirrored), std::tuple(-0.25f, 90, true));
    EXPECT_EQ(show(knight.Key(), true, 3).name, "");
}

TEST_F(Hooks, AttacksSkillsAndHitsOfOneNumberDiffer) {
    struct Case {
        int idUnit;
        bool isAttack;
        int index;
        bool isHit;
        const char* effect;
    };
    for (Case row : {Case{Cast::kRock, false, 2, false, "Roll"},
                     {Cast::kRock, true, 2, true, "Rock"},
                     {Cast::kRock, true, 2, false, ""},
                     {Cast::kRock, false, 2, true, ""},
                     {Cast::kAnneBonny, false, 0, true, "Pistol"},
                     {Cast::kAnneBonny, true, 0, true, ""},
                     {Cast::kKnight, true, -1, false, ""},
                     {Cast::kKnight, true, 1001, false, ""}}) {
        game.CreateEffect(
            {.idUnit = row.idUnit, .isAttack = row.isAttack, .index = row.index, .isHit = row.isHit});
        EXPECT_EQ(TakeEffect().name, row.effect) << row.idUnit << ' ' << row.isAttack << ' ' << row.isHit;
    }
}

TEST_F(Hooks, OnlyRobinHasArrows) {
    constexpr int kLongbow = TypeManager::ID_GUN_BULLET_NON_LIMIT;
    float speed = 7;
    EXPECT_FALSE(game.CreateBulletControler(Cast::kIceDrake, kLongbow, speed));
    EXPECT_EQ(speed, 7);
    EXPECT_EQ(game.CreateBulletControler(Cast::kRobin, kLongbow, speed)->GetObject()->Name(), "Arrow");
    EXPECT_EQ(speed, 30);
}

TEST_F(Hooks, TheBulletOfANewGunHitsAsItsRowSays) {
    AllInfoGuns guns{
        .arrBullets = {
            {.idGun = 99, .pool = 1, .speed = 20, .hit = engine::Template::Get("effects/hits/Blue")}}};
    const AllInfoGuns* shipped = std::exchange(game.allInfoGuns, &guns);
    float speed = 0;
    BulletController* bullet = game.CreateBulletControler(Cast::kDevil, 99, speed);
    bullet->SetInfoBullet({.idGun = 99, .idBulletGun = 99});
    bullet->ActiveHit(nullptr);
    game.allInfoGuns = shipped;
    EXPECT_EQ(TakeEffect().name, "Blue");
}

TEST_F(Hooks, WhatCantPlayAsAnEffectIsNamedAndNotShown) {
    EXPECT_FALSE(pools.ActiveSpineAnimEffect(engine::Template::Get("effects/small/Blood"), {}, 0, true));
    EXPECT_EQ(std::exchange(battle.run.errors, {}).size(), 1u);
}

TEST_F(Hooks, ADeathCriesAndTheBodyFallsALittleLater) {
    BaseUnit& dog = battle.Place(Cast::kDog, BattleRun::kDevils, {5, -2});
    battle.Pass(0.5f);
    battle.Kill(dog);
    ASSERT_TRUE(battle.Until([&] { return TimeOf(IDs::SOUND_CB_BODY_FALL) > 0; }, 1));
    EXPECT_NEAR(TimeOf(IDs::SOUND_CB_BODY_FALL) - TimeOf(IDs::SOUND_CB_DOG_HIT), 0.21, 0.011);
}

TEST_F(Hooks, TheBlowThatFellsADevilSplashesOrSparksAsThePlayerWishes) {
    battle.Place(Cast::kGuard, BattleRun::kHeroes, {0, -2});
    auto seenAtDeath = [&] {
        BaseUnit& pup = battle.Place(Cast::kPup, BattleRun::kDevils, {0.8f, -2});
        std::set<std::string> seen;
        EXPECT_TRUE(battle.Until([&] { return pup.isHpZero; }, 30));
        for (const std::string& name : pools.ObjectsOut()) seen.insert(name);
        battle.Pass(3);
        return seen;
    };
    EXPECT_TRUE(seenAtDeath().contains("Blood"));
    Config::isOnBlood = false;
    std::set<std::string> seen = seenAtDeath();
    EXPECT_TRUE(seen.contains("Armour") && !seen.contains("Blood"));
}

TEST_F(Hooks, APerkBeyondTheLastHasNoIcon) {
    EXPECT_TRUE(game.GetSpriteIconSkill(0, IDs::UNIT_1_GUARD));
    EXPECT_FALSE(game.GetSpriteIconSkill(9, IDs::UNIT_1_GUARD));
    EXPECT_FALSE(game.GetSpriteIconSkill(-1, IDs::UNIT_1_GUARD));
}
