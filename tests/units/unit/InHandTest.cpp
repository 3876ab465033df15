/*
 * Puts heroes into the player's hand and checks what the buttons, taps and held touches bring
 * about, from reloading and attacks to skills and the marks that show reach. Take sets a hero down
 * and gives the player control of it, and AttackUntil goes on pressing the attack button until
 * something has happened. The tests of touch skills leave the hero free and touch it, or an object
 * that stands for it, instead. Tests that loop over settings start a new battle in each round
 * before they read or change a design.
 */
#include "battle/field/FieldTap.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "units/effects/EffectPWBuff.h"
#include "units/overhead/markers/ShowRangeAttack.h"
#include "units/overhead/markers/TouchSkillShowTarget.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

// Heroes of the real cast in the player's hand.
class InHand : public UnitBattle {
protected:
    BaseUnit& Take(int idUnit, engine::Vec2 place = {0, -2}) {
        BaseUnit& hero = Place(idUnit, kHeroes, place);
        Game().SetActiveControlUnit(hero.Key());
        // Two steps let the change of control take effect before the test goes on.
        Step(2);
        return hero;
    }
    // Presses, then waits up to a tenth of a second for the condition, as a player does who
    // hammers the button. The last line asks once more, so a condition met during the final wait
    // still counts.
    template <class Condition>
    bool AttackUntil(Condition holds, float mostSeconds) {
        constexpr float kBetweenPresses = 0.1f;
        for (float seconds = 0; seconds < mostSeconds && !holds(); seconds += kBetweenPresses) {
            Game().ActiveBtnA();
            Until(holds, kBetweenPresses);
        }
        return holds();
    }
    static bool ShowsReloadIcon() {
        return std::ranges::count(Game().controlPoolsGP->ObjectsOut(), "Reload") > 0;
    }
};

}  // namespace

TEST_F(InHand, AGunnerReloadsHoweverOftenTheButtonIsPressed) {
    for (bool isTimed : {false, true}) {
        SCOPED_TRACE(isTimed);
        ASSERT_TRUE(Start({}));
        Design(kGunner).isAutoReloadBullet = isTimed;
        BaseUnit& gunner = Take(kGunner);
        InfoGun& gun = *gunner.otherHelp->GetGun(gunner.infoUnit.basedata.guns.at(0).id);
        // One bullet is left, so the first shot empties the clip and starts the reload.
        gun.indexBullet = 1;
        ASSERT_TRUE(AttackUntil([&] { return gunner.infoUnit.isActiveReloadBullet; }, 2));
        EXPECT_EQ(ShowsReloadIcon(), isTimed);
        // The button is still being pressed during the reload, which must neither stop it nor
        // start it over.
        ASSERT_TRUE(AttackUntil([&] { return gun.indexBullet == gun.clipSize; }, 3));
        EXPECT_FALSE(ShowsReloadIcon());
        ASSERT_TRUE(AttackUntil([&] { return gun.indexBullet < gun.clipSize; }, 2));

        gunner.UseGun(gun.id);
        gunner.otherHelp->ActiveDropAllBulletToReload();
        EXPECT_EQ(gun.indexBullet, 0);
        // Waits without pressing: bullets that were dropped must come back by themselves.
        EXPECT_TRUE(Until([&] { return gun.indexBullet == gun.clipSize; }, 3));
    }
}

TEST_F(InHand, EveryHeroHurtsADevilAndTheBarrierByTheButton) {
    for (const UnitData* hero : GameData::Instance()->UnitsGroup()->GetUnits(false, false)) {
        // Links the model's hero to the id used in battle. The cast is to a reference, so a hero
        // of another type throws instead of giving a null.
        const int idUnit = dynamic_cast<const CharacterData&>(*hero).baseData().oldId;
        for (int idTarget : {kDevil, Config::ID_CB_BASE_ZOMBIE}) {
            ASSERT_TRUE(Start({}));
            if (!Design(idUnit).isCanControl) continue;
            const bool isBarrier = idTarget != kDevil;
            // The added health keeps one strong blow from removing the target before its loss is
            // read.
            BaseUnit& target =
                Stand(idTarget, kDevils, {7.36f, isBarrier ? 0.55f : -2}, R"({"hpAdd": 100000})");
            // Takes half the target's width into account, so each hero starts 7.36 - 6.8 = 0.56
            // from the edge of a narrow target and of a broad one alike.
            Take(idUnit, {6.8f - target.infoMyself->basedata.widthHalf, -2});
            EXPECT_TRUE(AttackUntil([&] { return target.unitHpData.hp < target.unitHpData.maxHp; }, 5))
                << "hero " << idUnit << ", target " << idTarget;
        }
    }
}

TEST_F(InHand, AButtonPressedAsTheHeroFallsGivesNoSecondRevival) {
    constexpr int kKeyOfItsThrow = 1;
    BaseUnit& knight = Take(kHeadlessKnight);
    int key = knight.Key();
    Kill(knight);
    // Pressed between the deadly blow and the fall, the moment in which a skill could disturb the
    // revival. The second Kill must still be final.
    Game().ActiveBtnSkill(kKeyOfItsThrow);
    ASSERT_TRUE(Until([&] { return knight.IsDead(); }, 1));
    ASSERT_TRUE(Until([&] { return !knight.IsDead(); }, 5));
    Kill(knight);
    EXPECT_TRUE(Until([&] { return IsGone(key); }, 5));
}

TEST_F(InHand, ATappedSkillIsNotLostToOneThatTheHeroChoosesMeanwhile) {
    for (const char* own :
         {R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [9, 4])",
          R"("typeSkill": "TIME_ACTIVE", "idSkill": "DROP_BOX")"}) {
        SCOPED_TRACE(own);
        ASSERT_TRUE(Start({}));
        Design(kGuard).arrInfoSkillUnit = {
            Written<InfoSkillUnit>(R"({"id": 1, "typeSkill": "TOUCH_SKILL", "idSkill": "TOUCH_REGEN_HP",
                "indexSkill": 1, "value": 0.5, "countDown": 99})"),
            Written<InfoSkillUnit>(std::string("{") + own +
                                   R"(, "id": 2, "indexSkill": 2, "countDown": 99, "firstCountDown": 0.5})")};
        Stand(kDevil, kDevils, {5, -2});
        BaseUnit& guard = Place(kGuard, kHeroes, {0, -2});
        guard.unitHpData.hp = 10;
        // The stun holds the guard for one second. The tap comes after five steps and the hero's
        // own skill is ready after 0.5 seconds, so both fall into that time and have to wait for
        // its end.
        Blast(guard, R"("damAttack": 1, "raceAttack": "STUN", "timeActiveEffect": 1)");
        Step(5);
        guard.TouchEventSkill();
        Pass(4);
        EXPECT_GT(guard.unitHpData.hp, 10);
        // Both skills must have had their turn: the healing shows in the health above, the hero's
        // own choice in this count.
        EXPECT_EQ(guard.controlSkillUnit->allSkillUnitData.ByKey(2)->countUseSkill, 1);
    }
}

TEST_F(InHand, AHeldThrowShowsWhereItWillLand) {
    Design(kGunner).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "TOUCH_SKILL", "idSkill": "DROP_BOOM", "indexSkill": 1, "countDown": 9})")};
    BaseUnit& gunner = Stand(kGunner, kHeroes);
    gunner.StartTouchSkill();
    Step();
    // The gunner stands at x 0, so the mark's place equals the range itself.
    EXPECT_FLOAT_EQ(gunner.targetHold->Position().x, Config::rangeDropBoom);
    gunner.TouchEventSkill();
    Step();
    EXPECT_FALSE(gunner.targetHold->ActiveSelf());
}

TEST_F(InHand, TheIconOfFearGoesWithTheFearAndTheRowClosesUp) {
    BaseUnit& guard = Take(kGuard);
    auto add = [&](int idPW) {
        EffectPWBuff* icon = Game().controlPoolsGP->ActiveEffectPWUnit(guard.trMySelf);
        icon->SetInfo(idPW);
        guard.AddEffectPW(icon);
        return icon->GetObject();
    };
    engine::Object *fear = add(EffectPWBuff::kIdFear), *speed = add(Config::PW_SPEED);
    // Two icons are centred over the hero, half a width to either side. Once fear has gone, the
    // other moves to the middle at 0.
    EXPECT_FLOAT_EQ(speed->LocalPosition().x, guard.wIconPW / 2);
    Game().ActionFearAlly(true);
    EXPECT_TRUE(guard.isFear);
    Game().ActionFearAlly(false);
    EXPECT_FALSE(fear->ActiveSelf());
    EXPECT_EQ(speed->LocalPosition().x, 0);
}

TEST_F(InHand, AHeroThatPicksItsOwnTargetsShowsHowFarItLooks) {
    // Set before the hero is taken, so that the frame is there from the start of the control.
    Game().modeControlUnit = TypeManager::MODE_CONTROL_UNIT_AUTO_ATTACK;
    BaseUnit& gunner = Take(kGunner);
    ASSERT_TRUE(gunner.showRangeAttack);
    const auto& frame = *gunner.showRangeAttack->GetComponent<engine::SpriteRenderer>();
    // The hero looks to both sides, so the frame is twice as wide as its reach.
    EXPECT_EQ(frame.size.x, 2 * gunner.infoUnit.kcAutoFindX);
    Game().SetUnActiveControlUnit();
    Step(2);
    EXPECT_FALSE(frame.GetObject()->ActiveSelf());
}

TEST_F(InHand, ASkillThatIsHeldGoesOffOnceWhenTheFingerLifts) {
    Design(kGuard).arrInfoSkillUnit = {Written<InfoSkillUnit>(
        R"({"id": 1, "typeSkill": "TOUCH_SKILL", "idSkill": "TAUNT", "indexSkill": 1, "countDown": 9})")};
    BaseUnit& guard = Stand(kGuard, kHeroes);
    engine::Object& spot = *engine::Object::Create("Spot");
    spot.SetPosition({3, -2});
    auto& target = *spot.AddComponent<TouchSkillShowTarget>();
    // One component serves both the press and the release, so a single object is enough to hold
    // and let go.
    target.touchStart = target.touchUp = spot.AddComponent<FieldTap>();
    target.SetInfo(&guard);
    // A reference, so the count read later is the current one.
    const InfoSkillUnitData& skill = *guard.controlSkillUnit->allSkillUnitData.ByKey(1);
    ASSERT_TRUE(Hold("Spot"));
    Pass(1);
    EXPECT_TRUE(guard.isHoldSkill);
    // Holding for a second must not use the skill. The release does, and the two seconds after it
    // would show a second use.
    EXPECT_EQ(skill.countUseSkill, 0);
    Release();
    Pass(2);
    EXPECT_EQ(skill.countUseSkill, 1);
}
