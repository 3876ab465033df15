/*
 * Runs small battles and checks that the drawn figures keep pace with the units' data: tints of
 * afflictions, the moment of a blow, the length of strides, skins and rage animations. The fixture
 * adds to UnitBattle one helper that afflicts a unit and one that reads back which tint its figure
 * wears. A test places units, lets time run with Step, Pass or Until, and then compares the
 * figure's colour, track or skin with what the battle did. Time adds up within a test, so the
 * order and length of the waits matter.
 */
#include "units/figures/SpineAnimUnit1001.h"

#include "battle/effects/Cast.h"
#include "engine/scene/Template.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/figures/Decorations.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

class Figures : public UnitBattle {
protected:
    // The effect is written as a piece of JSON for Blast. The step afterwards lets it take hold,
    // so a test may read the tint straight away.
    void Afflict(BaseUnit& unit, const std::string& race, float seconds) {
        Blast(unit, R"("valueActiveEffect": 0.5, "raceAttack": ")" + race + R"(", "timeActiveEffect": )" +
                        std::to_string(seconds));
        Step();
    }
    // A tint counts only if both the light and the dark colour match the player's settings
    // exactly. The first match wins, and "own" means that none of the four fits.
    static std::string TintOf(const BaseUnit& unit) {
        const auto& player = *FigureOf(unit).GetObject()->GetComponent<SpineUnit>();
        for (const auto& [name, tint] : {std::pair{"poison", player.poison},
                                         {"fire", player.burnFire},
                                         {"ice", player.freeze},
                                         {"thunder", player.thunder}})
            if (FigureOf(unit).color == tint.color && FigureOf(unit).darkTint == tint.black) return name;
        return "own";
    }
};

}  // namespace

TEST_F(Figures, IceOutranksOtherTintsAndTheRightOneReturns) {
    BaseUnit& devil =
        Stand(kDevil, kDevils, {0, -2}, R"({"isChangeColor": true, "colorNormalR": 1, "colorBlackB": 0.5})");
    // The fire ends at about 0.5 s and the ice at about 1 s, while the poison lasts until about 2
    // s. The look at 0.7 s therefore falls after the fire but within the ice, and the one at 1.2 s
    // finds only the poison left.
    Afflict(devil, "FIRE", 0.5f);
    EXPECT_EQ(TintOf(devil), "fire");
    Afflict(devil, "FREEZE", 1);
    Afflict(devil, "POISON", 2);
    Pass(0.7f);
    EXPECT_EQ(TintOf(devil), "ice") << "neither the poison nor the end of the fire shows through";
    Pass(0.5f);
    EXPECT_EQ(TintOf(devil), "poison");

    // The lightning is given 3 seconds, yet its tint must have made way for the poison 0.35 s
    // after it is first seen. At most 0.65 s pass here, so the poison is still running.
    Afflict(devil, "LIGHTING", 3);
    EXPECT_TRUE(Until([&] { return TintOf(devil) == "thunder"; }, 0.3f));
    Pass(0.35f);
    EXPECT_EQ(TintOf(devil), "poison");
    // By the look 0.8 s later the poison has run out and the cold has not. After 1.1 s the cold is
    // over too, and the colours given to Stand return, with the channels left out there at 0.
    Afflict(devil, "COLD", 1);
    Pass(0.8f);
    EXPECT_EQ(TintOf(devil), "ice");
    Pass(0.3f);
    EXPECT_EQ(FigureOf(devil).color, (engine::Color{1, 0, 0}));
    EXPECT_EQ(FigureOf(devil).darkTint, (engine::Color{0, 0, 0.5f}));
}

TEST_F(Figures, ABlowFallsAtItsMomentAndIceHoldsItBack) {
    BaseUnit& devil = Stand(kDevil, kDevils, {1, -2});
    BaseUnit& guard = Place(kGuard, kHeroes, {0, -2});
    guard.controlSkillUnit->FirstSetup({});
    auto hurt = [&] { return devil.unitHpData.hp < devil.unitHpData.maxHp; };
    ASSERT_TRUE(Until([&] { return guard.baseUnitData.actionState == TypeManager::UNIT_STATE_ATTACK; }, 3));
    // The freeze comes once the attack has begun but before its blow. For that whole second the
    // devil must stay unhurt, and the blow must then fall within half a second, so the attack is
    // held and not cancelled.
    Afflict(guard, "FREEZE", 1);
    EXPECT_FALSE(Until(hurt, 1));
    ASSERT_TRUE(Until(hurt, 0.5f));
    engine::SkeletonPlayer& player = FigureOf(guard).Player();
    // The track must stand at the attack event when the damage shows. The tolerance is just over
    // one step of 0.02 s, since the track moves on in whole steps.
    EXPECT_NEAR(player.Current(0)->TrackTime(), player.EventTimes(AnimationOf(guard), "attack").at(0),
                0.021f);
}

TEST_F(Figures, TheFeetOfSlowGiantsGripTheGround) {
    for (int idUnit : {23, 29}) {
        const BaseUnit& giant = Place(idUnit, kDevils, {8, -2});
        // The giant gets time to settle into its run, because the measurement below needs one and
        // the same track entry at both ends.
        Pass(4);
        const engine::SkeletonRenderer& figure = FigureOf(giant);
        const engine::TrackEntry& run = *FigureOf(giant).Player().Current(0);
        const float time = run.TrackTime(), x = giant.baseUnitData.position.x;
        Pass(1);
        // Loops played times the ground covered by one loop must equal the way walked, within 5
        // percent. Half a loop with a stride of 0.8 would have to move the giant by 0.4. The
        // scales of the figure and of its object both lengthen the stride. The way is the old x
        // minus the new one, since the devil walks towards smaller x.
        const float strides = (run.TrackTime() - time) / run.animation->duration,
                    stride = run.animation->travel * figure.heightScale *
                             figure.GetObject()->Place().Direction({0, 1}).Length(),
                    way = x - giant.baseUnitData.position.x;
        EXPECT_NEAR(strides * stride, way, 0.05f * way) << idUnit;
    }
}

TEST_F(Figures, ACrowdIdlesOutOfStepAndDressesByRank) {
    std::set<int> phases;
    std::vector<std::string> skins;
    for (int rank = 1; rank <= 7; ++rank)
        Place(kGuard, kHeroes, {float(rank), -2}, R"({"rank": )" + std::to_string(rank) + "}");
    Pass(1);
    for (const BaseUnit* guard : Units(kHeroes, kGuard)) {
        // Times are sorted into tenths of a second, so 0.43 becomes 4. Seven different values mean
        // that no two guards share a tenth.
        phases.insert(int(FigureOf(*guard).Player().Current(0)->AnimationTime() * 10));
        skins.push_back(FigureOf(*guard).Player().Skin());
    }
    EXPECT_EQ(phases.size(), 7u);
    // Rank 1 wears skin1, ranks 2 and 3 wear skin2, and ranks 4 to 7 wear skin3. The list also
    // relies on Units returning the guards in the order in which they were placed.
    EXPECT_EQ(skins,
              (std::vector<std::string>{"skin1", "skin2", "skin2", "skin3", "skin3", "skin3", "skin3"}));
}

TEST_F(Figures, TheTruckGetsSootyOneStageAtAHit) {
    BaseUnit& truck = *Game().baseUnitA;
    const auto& player = *truck.trMySelf->GetComponentInChildren<SpineAnimUnit1001>();
    // A single hit of 70 percent moves the truck just to the first stage, and a further 5 percent
    // brings the second. The third hit shows that it stays there.
    for (auto [share, skin] : {std::pair{0.7f, "1DMG_1"}, {0.05f, "1DMG_2"}, {0.05f, "1DMG_2"}}) {
        Hit(truck, share * float(truck.unitHpData.maxHp));
        Step();
        EXPECT_EQ(FigureOf(truck).Player().Skin(), skin);
        // The skin is a plain character pointer here, so it is made a string to compare the text
        // and not the address.
        EXPECT_EQ(player.smoke2->ActiveSelf(), std::string(skin) == "1DMG_2");
    }
    Kill(truck);
    EXPECT_TRUE(Until([&] { return Game().isDieVehicleAlly; }, 0.2f));
    auto explosions = [] { return std::ranges::count(Game().controlPoolsGP->ObjectsOut(), "Wreck"); };
    Pass(2.5f);
    EXPECT_GT(explosions(), 1) << "long after those of its damage";
}

TEST_F(Figures, TheFanBlowsForFiveSecondsEvenWhenTheTruckIsHit) {
    BaseUnit& truck = *Game().baseUnitA;
    int gusts = 0;
    // The counter is attached before the rage is filled, so that the first gust is counted as
    // well.
    truck.actionUnit->ActiveSkill.Add([&gusts](int) { ++gusts; });
    Stand(kDevil, kDevils, {0, -2}, R"({"hpAdd": 100000})");
    Game().AddRage(Config::maxRage);
    ASSERT_TRUE(Until([&] { return Game().isFanActive; }, 1));
    // This hit comes while the fan is running and must neither end attackRage nor cost a gust. Ten
    // gusts in 4.8 s is about one each half second, and the further second passes the five-second
    // mark.
    Hit(truck, 1);
    Pass(4.8f);
    EXPECT_EQ(AnimationOf(truck), "attackRage");
    EXPECT_EQ(gusts, 10);
    Pass(1);
    EXPECT_FALSE(Game().isFanActive);
    EXPECT_EQ(AnimationOf(truck), "idle");
}

TEST_F(Figures, TheFlashOfABlowShowsWithItOnWhoeverIsStruck) {
    Game().baseUnitA->brainUnit->SetTimeScale(0);  // the truck would shoot first
    for (int id : {Cast::kKnight, Cast::kBlacksmith, Cast::kRoyalGuard, Cast::kArmoredWarrior,
                   Cast::kDevilKnight, Cast::kDevilRoyalKnight, Cast::kDragon}) {
        SCOPED_TRACE(id);
        // Each round has a fresh dog with full health, so the first loss of health marks the
        // fighter's own blow. The large hpAdd lets the dog outlive it.
        BaseUnit& dog = Stand(kDog, kDevils, {3, -2}, R"({"hpAdd": 100000})");
        BaseUnit& fighter = Place(id, kHeroes, {0, -2});
        fighter.controlSkillUnit->FirstSetup({});
        ASSERT_TRUE(Until([&] { return dog.unitHpData.hp < dog.unitHpData.maxHp; }, 10));
        int flashes = 0;
        for (const AnimSpineEffectPlay* effect : Game().listAnimSpineEffectPlay) {
            // The list also holds effects that are not active, and these must not be counted as
            // flashes.
            if (!effect->isActive) continue;
            ++flashes;
            EXPECT_NEAR(effect->GetObject()->Position().x, dog.trMySelf->SeenPosition().x, 0.1f);
        }
        EXPECT_EQ(flashes, 1);
        // Both are removed and a second passes before the next fighter comes, so that the next
        // count starts without this round's flash.
        for (BaseUnit* unit : {&dog, &fighter}) unit->DieBienMatLuon();
        Pass(1);
    }
}

TEST_F(Figures, AVehicleWithAGunOfItsOwnShootsByThatAndTellsTheEndOfItsRage) {
    engine::JsonPlace place{"the test's vehicle"};
    auto written =
        engine::ParseJson(R"({"name": "Cart", "from": "Unit/Common", "active": true, "position": [0, -2, 498],
        "components": [{"type": "BaseUnit", "idUnit": 2}, {"type": "OtherHelpUnit", "trHeightUnit": "Img"}],
        "children": [{"name": "Img", "components": [{"type": "SkeletonRenderer", "skeleton": "characters/guard"},
            {"type": "SpineAnimUnit1001_2", "skeletonGun1": "Gun", "attackRange1": "attack1", "attackRage": "skill1"}],
            "children": [{"name": "Gun", "components": [{"type": "SkeletonRenderer", "skeleton": "characters/guard"}]}]}]})",
                          place);
    BaseUnit& cart = *engine::Template::Read(written, place)->Copy(nullptr, "Cart")->GetComponent<BaseUnit>();
    cart.SetInfoUnitGetData(kGuard, kHeroes);
    // With its brain stopped the cart starts nothing by itself, so the counters answer only to the
    // calls made below.
    cart.brainUnit->timeScale = 0;
    int shots = 0, ends = 0;
    cart.actionUnit->ActiveAttack.Add([&shots](int) { ++shots; });
    cart.actionUnit->EndActiveSkill.Add([&ends] { ++ends; });
    cart.motionUnit->AutoAttackActive(nullptr, {});
    Pass(1);
    EXPECT_EQ(shots, 1);
    EXPECT_EQ(AnimationOf(cart), "idle");

    InfoSkillUnitData rage;
    rage.indexAnimLink = 1;
    cart.motionUnit->SkillAction(rage);
    // A hit reported in the middle of the rage must leave skill1 playing, and the end must still
    // be told exactly once.
    cart.actionUnit->HitAction(1);
    EXPECT_EQ(AnimationOf(cart), "skill1");
    Pass(2);
    EXPECT_EQ(ends, 1);
}

TEST_F(Figures, OneThatIsOnlySceneryPlaysOneAnimationAfterAnother) {
    engine::Object& scenery = *engine::Object::Create("Scenery");
    auto& figure = *scenery.AddComponent<engine::SkeletonRenderer>();
    engine::ReadFields(engine::Json{{"skeleton", "characters/guard"}}, figure, {"the test's figure"});
    figure.Initialize();
    auto& player = *scenery.AddComponent<RandomIdleAnim>();
    player.model = &figure;
    player.anims = {"hit", "attack1"};
    std::set<std::string> played;
    // Thirty looks at 0.3 s apart cover 9 seconds. The set must hold both names and no third, so
    // it shows that the animations change and that nothing outside anims is played.
    for (int i = 0; i < 30; ++i) {
        Pass(0.3f);
        played.emplace(figure.Player().Current(0)->Name());
    }
    EXPECT_EQ(played, (std::set<std::string>{"attack1", "hit"}));
}

TEST_F(Figures, TwoWhoFlinchTogetherDoNotIdleInStepAfterwards) {
    BaseUnit &one = Stand(kDevil, kDevils, {0, -2}), &other = Stand(kDevil, kDevils, {2, -2});
    for (BaseUnit* devil : {&one, &other}) {
        // Stopped brains keep the devils from walking or attacking, so both can fall back to idle
        // after the flinch that they begin in the same step.
        devil->brainUnit->timeScale = 0;
        devil->motionUnit->BeHitActive();
    }
    Pass(1);
    // Animation times can be compared only within the same animation, so the test stops here if
    // the flinch is not over.
    ASSERT_EQ(AnimationOf(one), "idle");
    auto timeOf = [](const BaseUnit& unit) { return FigureOf(unit).Player().Current(0)->AnimationTime(); };
    EXPECT_GT(std::abs(timeOf(one) - timeOf(other)), 0.2f);
}
