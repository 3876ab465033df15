/*
 * Checks what blows and effects do to a unit, from shoves, stuns and resistances to warnings,
 * stage triggers, clones, thrown items, health bars and the sign of a tap skill. The tests use the
 * shared battle fixture as it is: they place units, act on them, let some steps pass and compare
 * the result with worked numbers or with a second unit left as a measure. Simple blows go through
 * Blast or Hit, while a blow is built with DmgUnitHelper where the striker or a thrown item
 * matters. Many expectations hold only for a moment, so the steps and seconds between the calls
 * are part of the test.
 */
#include "units/unit/UnitBattle.h"

#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/overhead/HpBarUnit.h"
#include "units/overhead/SpeechUnit.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/overhead/texts/TextLostHp.h"
#include "units/overhead/texts/TextNodeUnit.h"
#include "units/unit/BrainUnit.h"

using Hits = UnitBattle;

// Strikes four devils of rising resistance with the same blow and follows the figure and its
// shadow apart: the figure rises while the shadow keeps to the ground.
TEST_F(Hits, ResistanceShortensPushAndThrowAndTheShadowStaysDown) {
    struct Case {
        int resist;
        float pushed, thrown;
    };
    float y = -3;
    // The shove is a speed: 4 a second for 0.49 seconds, which fills 25 steps of 0.02, gives 2,
    // and a resistance of 50 leaves 1 of it. The throw loses just half that share, so a height of
    // 2 becomes 1.5 at 50 and 1 at 100. A resistance of 250 counts as 100.
    for (Case c : {Case{0, 2, 2}, {50, 1, 1.5f}, {100, 0, 1}, {250, 0, 1}}) {
        // Gives each devil a row of its own, from -2.6 up to -1.4, since the earlier ones are
        // still standing.
        BaseUnit& devil = Stand(kDevil, kDevils, {0, y += 0.4f});
        devil.infoUnit.knockBackResist = c.resist;
        Blast(
            devil,
            R"("distanceKnockBack": 4, "timeKnockBack": 0.49, "distanceForeHeight": 2, "timeForeHeight": 0.8)");
        float highest = 0;
        // Fifty steps are one second, enough for the shove and for the throw of 0.8 seconds to
        // end.
        for (int step = 0; step < 50; ++step) {
            Step();
            // Measured from the devil's row, so it is the height above the ground and not the
            // place on the field.
            highest = std::max(highest, FigureOf(devil).GetObject()->Position().y - y);
            ASSERT_NEAR(devil.shadownUnit->Position().y, y, 0.05f);
        }
        EXPECT_NEAR(devil.trMySelf->Position().x, c.pushed, 1e-3f) << c.resist;
        EXPECT_NEAR(highest, c.thrown, 1e-3f) << c.resist;
        EXPECT_EQ(devil.baseUnitData.heightGravity, 0);
    }
}

TEST_F(Hits, AKnockBackReplacesOneThatHasDoneLess) {
    MotionUnit& motion = *Stand(kDevil, kDevils).motionUnit;
    motion.ActiveKnockBack({1, 0}, 5, 1);
    Pass(0.2f);
    // After 0.2 seconds the first push has covered 5 * 0.2 = 1, less than the 3 * 0.5 = 1.5 that
    // this one brings, so it is replaced.
    motion.ActiveKnockBack({0, 1}, 3, 0.5f);
    ASSERT_EQ(motion.listForeActive.size(), 1u);
    EXPECT_EQ(motion.listForeActive[0].distanceOn1s, 3);
    Pass(0.2f);
    // The running push has now covered 3 * 0.2 = 0.6, more than the 1 * 0.5 = 0.5 of the new one,
    // so both stay in the list.
    motion.ActiveKnockBack({1, 0}, 1, 0.5f);
    // A push without speed is not taken up, however long it would last, so the list stays at two.
    motion.ActiveKnockBack({1, 0}, 0, 9);
    EXPECT_EQ(motion.listForeActive.size(), 2u);
}

TEST_F(Hits, ADodgedBlowDoesNothingAtAll) {
    BaseUnit& guard = Stand(kGuard, kHeroes);
    guard.infoUnit.dogeChancCurrent = 100;
    // One blow carries damage, a stun and a shove, so the three checks below cover the parts that
    // a dodge has to cancel together.
    Blast(
        guard,
        R"("damAttack": 1e6, "raceAttack": "STUN", "timeActiveEffect": 5, "distanceKnockBack": 4, "timeKnockBack": 1)");
    // Gives the stun and the shove time to show, had they been let through.
    Step(3);
    EXPECT_EQ(guard.unitHpData.hp, guard.unitHpData.maxHp);
    EXPECT_FALSE(guard.motionUnit->isActiveStun);
    EXPECT_EQ(guard.baseUnitData.position.x, 0);
}

// Follows what appears over a devil that takes no damage: a zero, the word BLOCK or a spoken line.
// The strikes build on each other, so their order and the pauses between them matter.
TEST_F(Hits, InVainShowZerosAndTheFirstOfAKindNamesWhomHeFears) {
    using T = TypeManager;
    // Built by hand because the words depend on who strikes, and the striker's id is set on the
    // finished damage.
    auto strike = [&](BaseUnit& devil, int type, int element = 0, int by = kGunner) {
        DamageIntoUnit hit = DmgUnitHelper::GetDmgIntoUnit(
            {.typeHit = T::HIT_ATTACK_ALLY, .typeVatThe = T::VATTHE_UNIT},
            {.typeAttack = type, .raceAttack = element, .damAttack = 50, .damRateAttack = 1});
        hit.idUnit = by;
        devil.infoMyself->AddDmgIntoVT(hit);
        Step(2);
    };
    // Gathers the texts in a fixed order, words first, then one entry for lost health however many
    // numbers there are, then speech. The expected lists follow that order.
    auto shown = [&] {
        const engine::Object& pools = *Game().controlPoolsGP->GetObject();
        std::vector<std::string> texts;
        for (const auto* word : pools.GetComponentsInChildren<TextNodeUnit>())
            texts.push_back(word->txt->text);
        if (!pools.GetComponentsInChildren<TextLostHp>().empty()) texts.push_back("number");
        for (const auto* line : pools.GetComponentsInChildren<SpeechUnit>()) texts.push_back(line->txt->text);
        return texts;
    };
    using Texts = std::vector<std::string>;
    Pass(1.1f);  // until the HUD's first hint has gone
    BaseUnit &devil = Stand(kDevil, kDevils, {4, -2}), &other = Stand(kDevil, kDevils, {6, -2});
    // Refers to this devil's own data, so a resistance set later takes effect on it. The other
    // devil has its own and is set separately.
    InfoUnit& design = devil.infoUnit.basedata;
    strike(devil, T::ATTACK_TYPE_MELEE);
    EXPECT_EQ(shown(), Texts{"number"});
    // The pauses of a second let the last number or word go, so the next list holds just what the
    // next strike brings.
    Pass(1);

    // He fears the Guard, the player's only hero, who need not hear it.
    design.meleeResist = other.infoUnit.basedata.meleeResist = 100;
    // Struck by the guard he fears, he shows the zero and says nothing. His line must not be used
    // up by this, since it is still expected further down.
    strike(devil, T::ATTACK_TYPE_MELEE, 0, kGuard);
    EXPECT_EQ(shown(), Texts{"0"});
    // Somebody else is speaking for a tenth of a second, which makes the devil hold his line back.
    Game().controlPoolsGP->ShowSpeedBubble("Hey!", other.trMySelf, true, 0.1f);
    strike(devil, T::ATTACK_TYPE_MELEE);
    EXPECT_EQ(shown(), (Texts{"0", "Hey!"})) << "he waits until he can be understood";
    Pass(0.1f);
    // The third strike in a short time, and still there is a single zero in the list.
    strike(devil, T::ATTACK_TYPE_MELEE);
    EXPECT_EQ(shown(), (Texts{"0", "That tickles! But please, no Guard!"})) << "one at a time";
    Pass(4.5f);
    // The line belongs to the kind and not to the unit: this devil is struck in vain for the first
    // time and stays silent.
    strike(other, T::ATTACK_TYPE_MELEE);
    EXPECT_EQ(shown(), Texts{"0"});

    // Whatever the reason is.
    Pass(1);
    design.thunderResist = 100;
    // A ranged blow, because melee is already resisted in full and would hide whether the element
    // was.
    strike(devil, T::ATTACK_TYPE_RANGE, T::ATTACK_RACE_THUNDER);
    EXPECT_EQ(shown(), Texts{"0"});
    Pass(1);
    devil.baseUnitData.isImmDmgExplosion = true;
    strike(devil, T::ATTACK_TYPE_EXPLOTION);
    EXPECT_EQ(shown(), Texts{"BLOCK"}) << "for a while";
    Pass(1);
    // The same immunity now comes from a passive skill, and the answer changes from BLOCK to a
    // plain zero.
    design.arrInfoSkillUnit.push_back({.typeSkill = T::SKILL_TYPE_PASS_BE_ATTACK,
                                       .idSkill = T::IDSKILL_IMMUTE_DMG_EXPLOSION,
                                       .timeActive = 999});
    strike(devil, T::ATTACK_TYPE_EXPLOTION);
    EXPECT_EQ(shown(), Texts{"0"}) << "for good";
}

// Measures hindrances by the way walked in a fixed time, against the way walked freely at the
// start.
TEST_F(Hits, FrostStopsColdSlowsAndAStunHolds) {
    BaseUnit& devil = Place(kDevil, kDevils, {6, -2});
    // The devil walks towards smaller x, so the start minus the end gives a positive way.
    auto walked = [&](float seconds) {
        float from = devil.baseUnitData.position.x;
        Pass(seconds);
        return from - devil.baseUnitData.position.x;
    };
    Pass(0.3f);
    float free = walked(0.4f);
    // A devil that stood still would pass the comparisons below without proving anything.
    ASSERT_GT(free, 0.2f);
    const std::string cold = R"("raceAttack": "COLD", "timeActiveEffect": 1, "valueActiveEffect": 0.5)";
    Blast(devil, cold);
    EXPECT_NEAR(walked(0.4f), free / 2, 1e-3f);

    // A resistance of 50 halves the two seconds of frost. After 0.02 + 0.9 = 0.92 seconds the
    // devil must still stand, and after 0.2 more it must walk at full pace.
    devil.infoUnit.freezeResistCurent = 50;
    Blast(devil, R"("raceAttack": "FREEZE", "timeActiveEffect": 2)");
    Step();
    // Cast on the frozen devil. If it took the place of the frost, he would walk at half pace
    // instead of standing.
    Blast(devil, cold);
    EXPECT_EQ(walked(0.9f), 0) << "cold does not thaw";
    Pass(0.2f);
    EXPECT_NEAR(walked(0.4f), free, 1e-3f);

    Blast(devil, R"("raceAttack": "STUN", "timeActiveEffect": 1)");
    Step(2);
    EXPECT_EQ(walked(0.9f), 0);
    // By now about 1.5 seconds have gone by, well past the one second of the stun.
    Pass(0.6f);
    EXPECT_NEAR(walked(0.4f), free, 1e-3f);
}

// Guards against an owner that holds on to a mark after its time: its removal would then take away
// the mark of whoever shows one next.
TEST_F(Hits, AWarningThatTimedOutIsNoLongerItsOwners) {
    BaseUnit &first = Stand(kDevil, kDevils), &second = Stand(kDevil, kDevils, {3, -2});
    auto attack = Written<InfoAttackUnit>(
        R"({"from": ["Common#blow", "Common#announced"], "timeHelpActiveAttack": 0.5})");
    first.ActiveHelpAttack(attack, {-1, 0});
    // Just past the 0.5 seconds of the first warning, so it has ended before the second one
    // begins.
    Pass(0.6f);
    second.ActiveHelpAttack(attack, {-1, 0});
    first.DieBienMatLuon();
    Step(3);
    ASSERT_TRUE(second.motionUnit->rangeAreaAtk);
    EXPECT_TRUE(second.motionUnit->rangeAreaAtk->GetObject()->ActiveInHierarchy());
}

TEST_F(Hits, TheDragonsWarningGoesWhenItsBreathComes) {
    constexpr int kDragon = 24;
    // The added health keeps the guard alive as a target during the wait of up to 20 seconds.
    Stand(kGuard, kHeroes, {0, -2}, R"({"hpAdd": 100000})");
    // A reference to the dragon's own field, so it turns from empty to set and back as the battle
    // goes on.
    const auto& warning = Place(kDragon, kDevils, {3, -2}).motionUnit->effectWarningSkill1;
    ASSERT_TRUE(Until([&] { return bool(warning); }, 20));
    // Kept apart from the field, so the mark can still be looked at after the dragon has let go of
    // it.
    const engine::Object& mark = *warning->GetObject();
    // Looks 0.4 seconds before the announced time is up, then 0.5 seconds later, which is 0.1
    // after it.
    Pass(Design(kDragon).arrInfoAttackUnit.at(2).timeHelpActiveAttack - 0.4f);
    EXPECT_TRUE(mark.ActiveInHierarchy());
    Pass(0.5f);
    EXPECT_FALSE(mark.ActiveInHierarchy());
    EXPECT_FALSE(warning);
}

// The devil calls the first wave when it falls below half its health and the second when it dies.
// The stage gives them different kinds of enemy, so they can be counted apart.
TEST_F(Hits, TriggersOfAStageAnswerOnceEach) {
    ASSERT_TRUE(Start({.stage = R"({"listTriggerWaves": [
        {"id": 1, "listEnemys": [{"id": 7, "amount": 1, "indexPosition": 1, "typeTag": 2}]},
        {"id": 2, "listEnemys": [{"id": 14, "amount": 1, "indexPosition": 1, "typeTag": 2}]}]})"}));
    BaseUnit& devil = Stand(kDevil, kDevils, {0, -2},
                            R"({"isTriggerHelp": true, "dkTriggerHelp": [{"type": 3}], "isTriggerWave": true,
        "dkTriggerWave": [{"type": 2, "value": 0.5, "indexWaveTrigger": 1}, {"type": 1, "indexWaveTrigger": 2}]})");
    EXPECT_TRUE(devil.isTalkHelp);
    // A click on the spawn button is what ends the call for help.
    Game().ClickBtnSpawm();
    EXPECT_FALSE(devil.isTalkHelp);
    // The hits take 0.3 of full health each, leaving 0.7, 0.4, 0.1 and nothing. The dog comes at
    // 0.4 and must not come again at 0.1, and the gunner comes with the death.
    for (auto [dogs, gunners] : {std::pair{0u, 0u}, {1, 0}, {1, 0}, {1, 1}}) {
        Hit(devil, 0.3f * float(devil.unitHpData.maxHp));
        Pass(1.5f);
        EXPECT_EQ(Units(kDevils, kDog).size(), dogs);
        EXPECT_EQ(Units(kDevils, kGunner).size(), gunners);
    }
}

TEST_F(Hits, OnlyHeroesGetPowerUps) {
    Game().listPowerupActive = {Config::PW_SPEED, Config::PW_PROTECT};
    // The same kind stands on both sides, so the side alone can explain a difference.
    BaseUnit &hero = Place(kGuard, kHeroes, {0, -2}), &rival = Place(kGuard, kDevils, {4, -2});
    EXPECT_FLOAT_EQ(hero.motitionData.Speed(), 1.5f * hero.motitionData.moveSpeed);
    EXPECT_FLOAT_EQ(rival.motitionData.Speed(), rival.motitionData.moveSpeed);
    Hit(hero, 200);
    Hit(rival, 200);
    Step();
    // The protection takes off 15 percent: 200 becomes 170, while the rival loses the full 200.
    EXPECT_EQ(hero.unitHpData.maxHp - hero.unitHpData.hp, 170);
    EXPECT_EQ(rival.unitHpData.maxHp - rival.unitHpData.hp, 200);
}

TEST_F(Hits, ClonesJumpOutSmallerAndJoinWhenTheyHaveLanded) {
    Design(kDog).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "DIE_SKILL", "idSkill": "SUMMON_NEAR", "indexSkill": 1,
        "countDown": -1, "value": 2, "idUnit": [1], "typeGroup": -1, "typeSkillSummonUnit": "CLONE", "typeAppearSummon": "JUMP",
        "addStatCloneHp": 0.5, "addStatCloneAtk": 1, "addStatCloneSpeed": 1, "addStatCloneAtkSpeed": 1, "addStatCloneSize": 0.7})")};
    // A devil of full size, there to compare the clones with. It also counts among the three
    // awaited below, which leaves two for the skill.
    BaseUnit& grown = Stand(kDevil, kDevils, {5, -2});
    BaseUnit& dog = Stand(kDog, kDevils);
    int key = dog.Key();
    Kill(dog);
    ASSERT_TRUE(Until([&] { return Units(kDevils, kDevil).size() == 3; }, 2));
    // The last of the list is a clone, since the grown devil was there before.
    BaseUnit& clone = *Units(kDevils, kDevil).back();
    Step(4);
    // A clone in the air has height but is not in the battle yet. It joins when it lands.
    EXPECT_GT(clone.baseUnitData.heightGravity, 0);
    EXPECT_FALSE(clone.baseUnitData.isShowInBattle);
    ASSERT_TRUE(Until([&] { return clone.baseUnitData.isShowInBattle; }, 1));
    EXPECT_EQ(clone.unitHpData.maxHp, grown.unitHpData.maxHp / 2);
    // The size must reach both the data and the drawn figure, so the two are compared separately.
    EXPECT_FLOAT_EQ(clone.infoMyself->basedata.zObject, 0.7f * grown.infoMyself->basedata.zObject);
    EXPECT_FLOAT_EQ(FigureOf(clone).GetObject()->Place().d, 0.7f * FigureOf(grown).GetObject()->Place().d);
    EXPECT_TRUE(Until([&] { return IsGone(key); }, 2));
}

// Throws a deadly item over a distance of 6, once with a speed and once with none, and expects it
// to arrive in both cases.
TEST_F(Hits, AThrownItemHitsAtItsTargetWhateverItsSpeed) {
    for (float speed : {60.f, 0.f}) {
        BaseUnit& devil = Stand(kDevil, kDevils, {3, -2});
        auto blast = Written<InfoAttackUnit>(R"({"from": "Common#blast", "damAttack": 1e6})");
        DamageIntoUnit damage = DmgUnitHelper::GetDmgIntoUnit(
            {.typeHit = TypeManager::HIT_ATTACK_ALLY, .typeVatThe = TypeManager::VATTHE_UNIT}, blast);
        Game().CreateUnitSoulSkill({.idGroupAtk = kHeroes,
                                    .isRight = true,
                                    .idItemDrop = TypeManager::ID_ANIM_SKILL_UNIT_27_1,
                                    .posStart = {-3, -2},
                                    .posFinal = {3, -2},
                                    .typeItemMove = TypeManager::TYPE_ITEM_MOVE_TO_TARGET,
                                    .typeItemUnitMove = TypeManager::TYPE_UNIT_MOVE_FLY,
                                    .speedMoveItem = speed,
                                    .infoDamage = damage,
                                    .infoAttackUnit = blast});
        // At speed 60 the devil must still be unhurt after 0.8 seconds. At speed 0 there is no
        // pause and the check follows the throw at once.
        Pass(speed > 0 ? 0.8f : 0);
        EXPECT_FALSE(devil.isHpZero) << "it is still in the air";
        EXPECT_TRUE(Until([&] { return devil.isHpZero; }, 1.5f)) << speed;
        // The devil and the item must both have left before the next round puts a new devil on the
        // same spot.
        EXPECT_TRUE(Until([&] { return Game().listBrainUnit.size() == 1; }, 4)) << "only the truck stays";
    }
}

TEST_F(Hits, AMeteorWarnsOnlyOfItsFoes) {
    // The devils' side comes again after the heroes', so a mark left out for one meteor has to be
    // back for the next.
    for (int side : {kDevils, kHeroes, kDevils}) {
        Game().CreateUnitSoulSkill({.idGroupAtk = side,
                                    .idItemDrop = TypeManager::ID_ANIM_SKILL_UNIT_24_1,
                                    .posStart = {0, -2},
                                    .posFinal = {0, -2},
                                    .typeItemMove = TypeManager::TYPE_ITEM_MOVE_NOW_TARGET,
                                    .typeItemUnitMove = TypeManager::TYPE_UNIT_MOVE_FLY});
        Step(5);
        auto* meteor = engine::World::FindComponent<AnimUnitSkillBasic>();
        ASSERT_TRUE(meteor);
        engine::SkeletonPlayer& player =
            meteor->GetObject()->GetComponentInChildren<engine::SkeletonRenderer>()->Player();
        const engine::SkeletonData& figure = *player.Data();
        // Goes from the parts shown at this moment to the names of their slots, so a mark that
        // belongs to the figure but is not drawn does not count.
        const bool warns = std::ranges::any_of(player.ShownParts(), [&](int part) {
            return figure.slots[size_t(figure.art.parts[size_t(part)].slotIndex)] == "mark";
        });
        EXPECT_EQ(warns, side == kDevils);
        // Lets the meteor go, because the search above takes whichever one it finds.
        Pass(1);
    }
}

TEST_F(Hits, InTheArenaFightersAloneAlwaysWearABar) {
    Start({.stage = "55001"});
    BaseUnit& knight = Stand(kHeadlessKnight, kHeroes);
    // The thrown item is itself in the list of units, under the tag for souls, and is the one that
    // must go without a bar.
    Game().CreateUnitSoulSkill({.idGroupAtk = kHeroes,
                                .idItemDrop = TypeManager::ID_ANIM_SKILL_UNIT_27_1,
                                .posStart = {-3, -2},
                                .posFinal = {3, -2},
                                .typeItemMove = TypeManager::TYPE_ITEM_MOVE_TO_TARGET,
                                .typeItemUnitMove = TypeManager::TYPE_UNIT_MOVE_FLY,
                                .speedMoveItem = 10});
    Step(2);
    auto wearsBar = [](const BaseUnit& unit) { return unit.hpbar->MainOb().ActiveInHierarchy(); };
    ASSERT_EQ(Units(TypeManager::TAG_INDEX_SOUL).size(), 1u);
    for (const BaseUnit* unit : Units())
        EXPECT_EQ(wearsBar(*unit), unit->baseUnitData.indexTag != TypeManager::TAG_INDEX_SOUL)
            << unit->idUnit;

    Kill(knight);
    ASSERT_TRUE(Until([&] { return knight.IsDead(); }, 1));
    // The bar goes while the knight lies fallen and has to be switched on again by the rise.
    EXPECT_FALSE(wearsBar(knight));
    ASSERT_TRUE(Until([&] { return !knight.IsDead(); }, 5));
    EXPECT_TRUE(wearsBar(knight)) << "he has risen";
}

TEST_F(Hits, UnitsOnOneSpotSlideApartWithinTheLane) {
    // All five share one point just 0.08 below the upper limit checked later, so they have to part
    // without leaving the lane.
    for (int i = 0; i < 5; ++i) Place(kGuard, kHeroes, {0, -1.3f});
    Pass(3);
    for (const BaseUnit* a : Units(kHeroes, kGuard)) {
        EXPECT_LE(a->trMySelf->Position().y, -1.22f);
        for (const BaseUnit* b : Units(kHeroes, kGuard)) {
            engine::Vec2 gap = a->trMySelf->Position() - b->trMySelf->Position();
            // A gap of more than 0.2 along either axis is enough. A unit compared with itself
            // passes.
            EXPECT_TRUE(a == b || std::max(std::abs(gap.x), std::abs(gap.y)) > 0.2f);
        }
    }
}

// Takes the sign through the states in which a tap would do nothing: hidden, under the player's
// control and just after use.
TEST_F(Hits, TheSignOfATapSkillShowsWheneverATapWouldWork) {
    Design(kGunner).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "TOUCH_SKILL", "idSkill": "TOUCH_REGEN_HP", "indexSkill": 1, "value": 0.5, "countDown": 3})")};
    BaseUnit& gunner = Stand(kGunner, kHeroes);
    auto shown = [&] { return gunner.iconTouchSkill->ActiveSelf(); };
    gunner.HideInBattle();
    EXPECT_FALSE(shown());
    gunner.UnHideInBattle();
    Game().SetActiveControlUnit(gunner.Key());
    Step(2);
    EXPECT_FALSE(shown());
    Game().SetUnActiveControlUnit();
    Step(2);
    ASSERT_TRUE(shown());

    // Another hero stands behind the sign, and the tap is not meant for that one.
    Stand(kGuard, kHeroes, {0, -1.3f}).infoMyself->SetScaleSize(2);
    // Leaves room for healing, so the effect of the tap can be seen in the health.
    gunner.unitHpData.hp = 1;
    Tap(*gunner.iconTouchSkill);
    // Had the tap gone through to the guard behind or to the gunner's body, a unit would now be
    // under control.
    EXPECT_EQ(Game().keyUnitControl, -1);
    EXPECT_TRUE(Until([&] { return gunner.unitHpData.hp > 1; }, 1.5f));
    EXPECT_FALSE(shown());
    // The skill needs 3 seconds to be ready again, so the sign must return within 4.
    EXPECT_TRUE(Until(shown, 4));
}
