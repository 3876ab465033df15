/*
 * Plays out the deaths of units in a running battle and checks what they leave behind: kills,
 * rage, the pools' balance, the lists of units and the corpse. The tests set units down, hurt them
 * with blows written as pieces of JSON, and step the battle until a condition holds or its time is
 * up. They note a unit's key while it stands and ask by that key whether it is gone, because the
 * object itself goes back to a pool and can serve another life. The last test rests on that reuse
 * and compares a first life with one lived after a much altered one.
 */
#include "units/unit/UnitBattle.h"

#include "battle/stage/ControlStageBase.h"
#include "engine/base/Random.h"

namespace {

class Death : public UnitBattle {
protected:
    // Sums over the kinds, so a test can compare the totals around a death without knowing under
    // which kind it was counted.
    static int Kills() {
        int kills = 0;
        for (const auto& kind : Game().mKillsCount) kills += kind.second;
        return kills;
    }
    // Leaves one way to die with one rate, so there is nothing else to choose from. Both lists are
    // replaced together to keep one rate for each way.
    static void DiesAs(BaseUnit& unit, int typeDie) {
        unit.infoUnit.basedata.arrTypeDie = {typeDie};
        unit.infoUnit.basedata.arrRateTypeDie = {1};
    }
};

}  // namespace

TEST_F(Death, EveryWayToDiePaysOnceAndGivesTheUnitBack) {
    // Drift is measured along x from 0, where the unit is set down. A corpse also means that a
    // dying animation is seen and that the figure fades.
    struct Way {
        const char* what;
        int typeDie;
        const char* race;
        float leastDrift, mostDrift;
        bool leavesCorpse;
    };
    // The race of the blow can overrule the way to die: both wind rows name the plain fall, yet
    // expect a drift of about 18 and no corpse.
    for (const Way& way :
         {Way{"falls", TypeManager::TYPE_DIE_NORMAL_STAND, "NORMAL", 0, 0, true},
          {"is pushed", TypeManager::TYPE_DIE_PUSH_SMALL, "NORMAL", 0.8f, 1.4f, true},
          {"is flung", TypeManager::TYPE_DIE_PUSH_LARGE, "NORMAL", 3.3f, 5.5f, true},
          {"dies of frost", TypeManager::TYPE_DIE_NORMAL_STAND, "FREEZE", 0, 0, true},
          {"dies of a stunning blow", TypeManager::TYPE_DIE_NORMAL_STAND, "STUN", 0, 0, true},
          {"bursts", TypeManager::TYPE_DIE_EXPLOSION_BROKEN, "NORMAL", 0, 0, false},
          {"is blown away", TypeManager::TYPE_DIE_NORMAL_STAND, "WIND", 17.9f, 18.1f, false},
          {"is blown away again", TypeManager::TYPE_DIE_NORMAL_STAND, "WIND", 17.9f, 18.1f, false}}) {
        SCOPED_TRACE(way.what);
        // Read before the unit is placed, so the number of units out is right again only once this
        // one has been given back.
        int out = Game().controlPoolsGP->UnitsOut(), kills = Kills(), rage = Game().countRage;
        BaseUnit& devil = Stand(kDevil, kDevils);
        int key = devil.Key(), gain = devil.infoUnit.basedata.rageGain;
        DiesAs(devil, way.typeDie);
        // The second deadly blow must add nothing, which is why one kill and one gain of rage are
        // expected below.
        for (int blows = 0; blows < 2; ++blows)
            Blast(devil, R"("damAttack": 1e6, "timeActiveEffect": 30, "raceAttack": ")" +
                             std::string(way.race) + '"');

        float drift = 0, opacity = 1;
        bool lay = false;
        ASSERT_TRUE(Until(
            [&] {
                // Asked before the readings, so drift and opacity keep their values from the last
                // moment at which the unit was there.
                if (IsGone(key)) return true;
                drift = devil.trMySelf->Position().x;
                opacity = FigureOf(devil).opacity;
                // Gathered over the whole wait, unlike the two readings above, because the
                // animation may have been seen at any time.
                lay |= AnimationOf(devil).starts_with("die");
                return false;
            },
            4));
        // The lower bound gives way by 0.4 and the upper one does not: a small push may end
        // between 0.4 and 1.4, a plain fall between -0.4 and 0.
        EXPECT_TRUE(drift >= way.leastDrift - 0.4f && drift <= way.mostDrift) << drift;
        EXPECT_EQ(lay, way.leavesCorpse);
        // Holds both ways: a unit that bursts or is blown away must still have an opacity of 0.1
        // or more when last seen.
        EXPECT_EQ(opacity < 0.1f, way.leavesCorpse) << "a corpse has faded when it goes";
        EXPECT_EQ(Kills(), kills + 1);
        EXPECT_EQ(Game().countRage, rage + gain);
        EXPECT_EQ(Game().controlPoolsGP->UnitsOut(), out);
        EXPECT_EQ(Game().GetCountUnit(kDevil, kDevils), 0);
    }
}

// The guard is set to burst and is struck once plainly and once by wind, two ends that leave no
// corpse, so a revival has to be chosen before either of them.
TEST_F(Death, AGrantedRevivalComesBeforeWindAndBursting) {
    for (int race : {TypeManager::ATTACK_RACE_NORMAL, TypeManager::ATTACK_RACE_WIND}) {
        BaseUnit& guard = Stand(kGuard, kHeroes);
        int key = guard.Key();
        DiesAs(guard, TypeManager::TYPE_DIE_EXPLOSION_BROKEN);
        // One revival at half health. The first deadly hit uses it up, so the last Kill must find
        // none left.
        guard.infoUnit.indexRivive = 1;
        guard.infoUnit.rateHpRevive = 0.5f;
        Hit(guard, 1e6f, race);
        Pass(1.5f);
        Kill(guard);  // while it is immune
        Pass(1);
        // The kill during the immunity must neither end the guard nor take from the half of its
        // health that it rose with.
        ASSERT_FALSE(IsGone(key) || guard.IsDead());
        EXPECT_EQ(guard.unitHpData.hp, guard.unitHpData.maxHp / 2);
        Kill(guard);
        EXPECT_TRUE(Until([&] { return IsGone(key); }, 1));
    }
}

TEST_F(Death, ASkillLetsTheFallenRiseOnce) {
    // Changed before the dog is placed, so that this dog comes with the skill.
    Design(kDog).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "DIE_SKILL", "idSkill": "HS", "indexSkill": 2, "timeActive": 2, "countDown": -1})")};
    BaseUnit& dog = Stand(kDog, kDevils);
    BaseUnit& guard = Place(kGuard, kHeroes, {-5, -2});
    int key = dog.Key();
    // The guard has to be aiming at the dog first, or the -1 after the death would prove nothing.
    ASSERT_TRUE(Until([&] { return guard.baseUnitData.keyDicMainTarget == key; }, 1));
    Kill(dog);
    ASSERT_TRUE(Until([&] { return dog.IsDead(); }, 0.2f));
    EXPECT_EQ(guard.baseUnitData.keyDicMainTarget, -1);
    ASSERT_TRUE(Until([&] { return !dog.IsDead(); }, 4));
    EXPECT_EQ(dog.unitHpData.hp, dog.unitHpData.maxHp);
    // The risen dog keeps its key, so the guard can take it up again as the same target.
    EXPECT_TRUE(Until([&] { return guard.baseUnitData.keyDicMainTarget == key; }, 1));
    // The fading of the fallen body must be undone as well.
    EXPECT_EQ(FigureOf(dog).opacity, 1);
    Kill(dog);
    EXPECT_TRUE(Until([&] { return IsGone(key); }, 4));
}

// Compares the speed before the death with the speed after the rise, so both the power-up and the
// surface have to be applied anew, and once.
TEST_F(Death, WhoRisesHasItsPowerUpAndStandsInTheSameOil) {
    Game().listPowerupActive = {Config::PW_SPEED};
    Game().controlPoolsGP->CreateSurface(
        {.idSurface = TypeManager::ID_AREA_SURFACE_OIL, .posSurface = {0, -2, 498}, .timeHideAdd = 60});
    BaseUnit& knight = Place(kHeadlessKnight, kHeroes, {0, -2});
    knight.SetNotFindTarget();
    Pass(0.1f);
    float speed = knight.motitionData.Speed();
    // Makes sure that both influences work before the death. Otherwise equal speeds would also
    // come out if neither had worked at all.
    EXPECT_GT(knight.motitionData.pWSpeed, 0);
    EXPECT_LT(knight.motitionData.tileSpeedChange, 1);
    Kill(knight);
    ASSERT_TRUE(Until([&] { return knight.IsDead(); }, 1));
    ASSERT_TRUE(Until([&] { return !knight.IsDead(); }, 5));
    Step(2);
    EXPECT_EQ(knight.motitionData.Speed(), speed);
}

TEST_F(Death, NoStunBreaksOffADyingBlast) {
    // Cuts or fills the list to two entries, so the pushed attack becomes the third, in step with
    // the id 3 that the skill below names.
    Design(kDog).arrInfoAttackUnit.resize(2);
    Design(kDog).arrInfoAttackUnit.push_back(
        Written<InfoAttackUnit>(R"({"id": 3, "from": "Common#blast", "typeAttack": "EXPLOTION_ALL"})"));
    Design(kDog).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "DIE_SKILL", "idSkill": "DIE_EXPLOSION", "indexSkill": 1, "idAttack": 3, "countDown": -1})")};
    BaseUnit& guard = Stand(kGuard, kHeroes, {-0.8f, -2});
    BaseUnit& dog = Stand(kDog, kDevils);
    int key = dog.Key();
    Kill(dog);
    Pass(0.2f);
    // The stun falls between the deadly blow and the blast and would last 30 seconds, yet the dog
    // has to be gone within two.
    Blast(dog, R"("raceAttack": "STUN", "timeActiveEffect": 30)");
    EXPECT_TRUE(Until([&] { return IsGone(key); }, 2));
    Step();
    // The guard stands 0.8 away and nothing else is sent against it, so lost health shows that the
    // blast went off.
    EXPECT_LT(guard.unitHpData.hp, guard.unitHpData.maxHp);
    EXPECT_EQ(Kills(), 1);
}

TEST_F(Death, WhoHidesTwiceAndDiesHiddenLeavesTheListsAsTheyWere) {
    BaseUnit& other = Stand(kDevil, kDevils, {3, -2});
    BaseUnit& devil = Stand(kDevil, kDevils);
    int key = devil.Key();
    // Both calls are doubled on purpose: hiding twice must not remove too much, and showing twice
    // must not list the devil a second time.
    for (int i = 0; i < 2; ++i) devil.HideInBattle();
    for (int i = 0; i < 2; ++i) devil.UnHideInBattle();
    EXPECT_EQ(Game().GetListUnit(kDevils).size(), 2u);

    devil.HideAndDontAttack(0.5f);
    Kill(devil);
    ASSERT_TRUE(Until([&] { return devil.IsDead(); }, 0.2f));
    // Called on a unit that is already dead, which must not bring it back into the lists.
    devil.UnHideAndDontAttack();
    EXPECT_TRUE(Until([&] { return IsGone(key); }, 4));
    EXPECT_EQ(Game().GetListUnit(kDevils), std::vector{other.Key()});
    EXPECT_EQ(Game().GetCountUnit(kDevil, kDevils), 1);
}

TEST_F(Death, AKillersSkillMakesTheFallenBurst) {
    BaseUnit& victim = Stand(kDevil, kDevils, {1, -2});
    BaseUnit& bystander = Stand(kDevil, kDevils, {2, -2.6f});
    Place(kGuard, kHeroes, {0, -2}, R"({"atkAdd": 50, "arrInfoSkillAdd": [{"id": 2, "level": 1}]})");
    // With 1 health left, the guard's first blow that does damage is the deadly one, and the burst
    // follows from its added skill.
    victim.unitHpData.hp = 1;
    ASSERT_TRUE(Until([&] { return victim.IsDead(); }, 3));
    Step(5);
    EXPECT_LT(bystander.unitHpData.hp, bystander.unitHpData.maxHp);
    EXPECT_TRUE(Units(TypeManager::TAG_INDEX_SOUL).empty()) << "an item without a picture goes at once";
}

// Lives one life, gives the same object a second one full of changes, then repeats the first. A
// field that is not reset on the way shows as a difference at some step.
TEST_F(Death, APooledUnitLeavesNoTrace) {
    // All that can be seen of a life of six seconds in which it fights a guard.
    auto life = [&](BaseUnit*& used) {
        // The same seed starts both lives, so a difference comes from the unit and not from
        // chance.
        engine::Random::Seed(3);
        BaseUnit& devil = *(used = &Place(kDevil, kDevils, {3, -2.5f}));
        BaseUnit& guard = Place(kGuard, kHeroes, {-1, -2});
        std::vector<std::string> seen;
        // 300 steps make six seconds, so one step is 0.02 seconds.
        for (int step = 0; step < 300; ++step) {
            Step();
            std::ostringstream line;
            const engine::SkeletonRenderer& figure = FigureOf(devil);
            engine::Affine place = figure.GetObject()->Place();
            // As text a step compares as a whole and a failure prints its values. A stream writes
            // six significant digits by default, so smaller differences do not count.
            line << place.a << ' ' << place.b << ' ' << place.e << ' ' << place.f << ' ' << AnimationOf(devil)
                 << ' ' << figure.color.g << ' ' << figure.darkTint.b << ' ' << figure.opacity << ' '
                 << devil.unitHpData.hp << ' ' << guard.unitHpData.hp << ' '
                 << devil.shadownUnit->ActiveSelf() << devil.shadownUnit->LocalScale().x << devil.isTalkHelp
                 << devil.otherHelp->trHeightUnit->Children().size();
            seen.push_back(line.str());
        }
        devil.DieBienMatLuon();
        guard.DieBienMatLuon();
        Pass(1);
        return seen;
    };
    Game().controlStage->infoStage.infoDropItem = {};
    BaseUnit *first = nullptr, *second = nullptr;
    std::vector<std::string> fresh = life(first);

    BaseUnit& devil = Stand(kDevil, kDevils, {0, -2},
                            R"({"sizeAdd": 1, "isChangeColor": true, "colorNormalR": 1, "colorBlackB": 0.5,
        "isTriggerHelp": true, "dkTriggerHelp": [{"type": 3}, {"type": 1}], "arrInfoSkillAdd": [{"id": 12, "level": 1}]})");
    // The changes below are worth something only if they are made to the very object that lived
    // the first life.
    ASSERT_EQ(&devil, first);
    devil.ActiveHelpAttack(
        Written<InfoAttackUnit>(
            R"({"from": ["Common#blow", "Common#announced"], "timeHelpActiveAttack": 60})"),
        {1, 0});
    // These effects are given 60 seconds and the deadly hit comes after half a second, so they
    // have to be ended by the death and not by their own time.
    for (std::string race : {"POISON", "FIRE", "STUN", "COLD", "FREEZE"})
        Blast(
            devil,
            R"("timeActiveEffect": 60, "distanceKnockBack": 0.1, "timeKnockBack": 60, "distanceForeHeight": 1,
                        "timeForeHeight": 60, "raceAttack": ")" +
                race + '"');
    Pass(0.5f);
    devil.motionUnit->TrFlip();
    // The devil is flipped and still hidden when the wind takes it, so those states too have to be
    // put right before the next life.
    devil.HideAndDontAttack(2);
    Hit(devil, 1e6f, TypeManager::ATTACK_RACE_WIND);
    Pass(4);
    // Checked before the second life, which would otherwise begin among leftovers of this one.
    EXPECT_EQ(Game().controlPoolsGP->ObjectsOut(), std::vector<std::string>());

    std::vector<std::string> reused = life(second);
    ASSERT_EQ(second, first);
    for (size_t step = 0; step < fresh.size(); ++step)
        ASSERT_EQ(reused[step], fresh[step]) << "step " << step;
}
