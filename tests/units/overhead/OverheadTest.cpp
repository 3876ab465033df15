/*
 * Checks what is drawn above and around units: health bars, damage numbers, speech bubbles, attack
 * warnings, range marks and names. The fixture supplies one bare object as the unit, and the tests
 * ask the pools for a marker, let the battle run and measure what is shown. Many of the checks
 * repeat with the unit mirrored, because a marker attached to it would otherwise turn over with
 * it. One test stands apart and plays whole missions to see that bubbles stay within the view.
 */
#include "battle/effects/QuietBattle.h"
#include "engine/draw/Camera.h"
#include "engine/draw/components/TextRenderer.h"
#include "engine/scene/Template.h"
#include "units/overhead/HpBarUnit.h"
#include "units/overhead/SpeechUnit.h"
#include "units/overhead/UnitTalkSystem.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/overhead/markers/ShowRangeAttack.h"
#include "units/overhead/texts/NameUnit.h"
#include "units/overhead/texts/TextLostHp.h"

namespace {

struct Overhead : QuietBattle {
    // Objects are searched below the root of the pools, and the tests rely on the order in which
    // they come back.
    template <class T>
    std::vector<T*> Shown() const {
        return pools.GetObject()->GetComponentsInChildren<T>();
    }

    engine::Object* unit = engine::Object::Create("Unit");
};

}  // namespace

TEST_F(Overhead, TheFillKeepsToTheLeftEndAndAnEmptyBarHides) {
    auto& bar =
        *engine::Template::Get("effects/HpBar")->Copy(unit, "HpBar")->GetComponentInChildren<HpBarUnit>(true);
    UnitHpData health;
    health.SetFull(200);
    // A quarter of the health gives a fill of 0.74 / 4 = 0.185, starting at -0.37. Scaling the
    // unit by -1 must not move the fill to the other end.
    health.hp = 50;
    for (float facing : {1.f, -1.f}) {
        unit->SetLocalScale({facing, 1});
        bar.SetValueBarHP(health);
        EXPECT_NEAR(bar.sHp->WorldBounds().min.x, -0.37f, 1e-4f);
        EXPECT_NEAR(bar.sHp->WorldBounds().Size().x, 0.74f / 4, 1e-4f);
    }
    // The bar is still up after 1.9 s and has gone after 2.1 s.
    bar.UpdateMe(1.9f);
    EXPECT_TRUE(bar.MainOb().ActiveSelf());
    bar.UpdateMe(0.2f);
    EXPECT_FALSE(bar.MainOb().ActiveSelf());

    // Numbers that follow one another are set apart so that they do not cover each other. The
    // sideways offset returns to 0.4 at the sixth, while the height repeats after three.
    const engine::Vec2 places[] = {{0.4f, 0}, {0, 0.2f},     {-0.4f, 0.4f},
                                   {0.2f, 0}, {-0.2f, 0.2f}, {0.4f, 0.4f}};
    for (engine::Vec2 place : places) {
        // The health is kept at zero, so the bar must stay hidden through all these changes.
        health.hp = 0;
        bar.ChangeBarHp(health, 10, true, false, 0, BattleRun::kDevils);
        EXPECT_EQ(engine::Vec2(Shown<TextLostHp>().back()->GetObject()->Position()), place);
    }
    EXPECT_FALSE(bar.MainOb().ActiveSelf());
}

TEST_F(Overhead, DamageDriftsAsideAndHealingRises) {
    constexpr int kHeal = TypeManager::ATTACK_RACE_REGEN_HEAL;
    // Each digit becomes a sprite, and the case decides what is added to it. Devils have 0, or 10
    // with the flag set, so 15 gives 11 and 15. Heroes have 20 even with the flag, and healing has
    // 30. A minus sign stays plain text.
    EXPECT_EQ(TextLostHp::GetTextUseSprite(7, BattleRun::kDevils, false, 0), "<sprite index=7>");
    EXPECT_EQ(TextLostHp::GetTextUseSprite(15, BattleRun::kDevils, true, 0),
              "<sprite index=11><sprite index=15>");
    EXPECT_EQ(TextLostHp::GetTextUseSprite(-4, BattleRun::kHeroes, true, 0), "-<sprite index=24>");
    EXPECT_EQ(TextLostHp::GetTextUseSprite(30, BattleRun::kHeroes, false, kHeal),
              "<sprite index=33><sprite index=30>");

    pools.ShowTxtLostHP(5, BattleRun::kDevils, {}, false, false, 0);
    pools.ShowTxtLostHP(5, BattleRun::kHeroes, {}, false, false, kHeal);
    battle.Pass(0.3f);
    // The numbers must outlast a whole second of pause. Once the battle resumes, 0.4 s more is
    // enough to make them vanish, so the pause does not use up their time.
    game.PauseGame();
    battle.Pass(1);
    std::vector<TextLostHp*> numbers = Shown<TextLostHp>();
    ASSERT_EQ(numbers.size(), 2u);
    EXPECT_LT(numbers[0]->GetObject()->Position().x, -0.2f);
    EXPECT_EQ(numbers[1]->GetObject()->Position().x, 0);
    EXPECT_GT(numbers[1]->GetObject()->Position().y, 0.3f);
    game.ResumeGame();
    battle.Pass(0.4f);
    EXPECT_TRUE(pools.ObjectsOut().empty());
}

TEST_F(Overhead, ABubbleFitsItsLineAndFollowsItsSpeaker) {
    pools.ShowSpeedBubble("Hi", unit, true, 1);
    // The long line has to wrap: the bubble may grow to a width of 4.2 and must then become
    // taller.
    pools.ShowSpeedBubble("Hand over the recipes, or the whole valley goes without its supper!", unit, true,
                          2);
    std::vector<SpeechUnit*> bubbles = Shown<SpeechUnit>();
    engine::Vec2 small = bubbles[0]->spriteRender->size, large = bubbles[1]->spriteRender->size;
    EXPECT_EQ(small.x, 2);
    EXPECT_LE(large.x, 4.2f);
    EXPECT_GT(large.y, small.y + 0.5f);

    unit->SetPosition({3, 0});
    // The first bubble was given 1 second and is gone, while the second, with 2, is still there
    // and has moved with the unit to x = 3.
    battle.Pass(1.1f);
    EXPECT_EQ(Shown<SpeechUnit>(), std::vector{bubbles[1]});
    const engine::Rect first = bubbles[1]->spriteRender->WorldBounds();
    EXPECT_NEAR(first.min.x, 3 + bubbles[1]->addWidth, 1e-4f);

    pools.ShowSpeedBubble("Or pay!", unit, true, 2);
    // The new bubble is read from index 0, ahead of the one still shown. It has to sit wholly
    // above that one, apart from rounding.
    const engine::Rect second = Shown<SpeechUnit>().at(0)->spriteRender->WorldBounds();
    EXPECT_GE(second.min.y, first.max.y - 1e-4f) << "an answer covers nothing";
    pools.ShowTxtLostHP(5, BattleRun::kDevils, {}, false, false, 0);
    // A bubble is drawn over the damage numbers, so they cannot hide its words.
    EXPECT_GT(bubbles[1]->spriteRender->order,
              Shown<TextLostHp>()[0]->GetObject()->GetComponentInChildren<engine::TextRenderer>()->order);
}

// All those whom a mission sends come and say their lines, since its barrier falls slowly and the truck
// never.
TEST(SpeechBubble, IsWholeWhereverItsSpeakerStands) {
    BattleRun battle;
    for (const char* size : {"size 1920x1080", "size 915x412"})
        for (int mission : {2, 6, 25, 37, 42, 60, 64, 65, 69}) {
            SCOPED_TRACE(std::string(size) + ", mission " + std::to_string(mission));
            battle.Do(size);
            // Mission 2, for instance, is started as stage "102" with 1 mission won.
            ASSERT_TRUE(battle.Start({.stage = std::to_string(100 + mission), .won = mission - 1}));
            MainGamePlay& game = battle.Game();
            game.baseUnitA->unitHpData.SetFull(1'000'000'000);
            const engine::Rect view = engine::Camera::Main()->View();
            int shown = 0, cutOff = 0;
            for (int second = 0; second < 80; ++second) {
                // Eighty hits of 1/85 take about 94 percent, so the barrier is still standing at
                // the end.
                battle.Hit(*game.baseUnitZ, float(game.baseUnitZ->unitHpData.maxHp) / 85);
                // Fifty steps make one second, and the bubbles are measured ten times in it.
                for (int step = 0; step < 50; step += 5) {
                    battle.Step(5);
                    for (const SpeechUnit* bubble :
                         game.controlPoolsGP->GetObject()->GetComponentsInChildren<SpeechUnit>()) {
                        engine::Rect box = bubble->spriteRender->WorldBounds();
                        // This counts sightings and not bubbles, so one bubble is counted at each
                        // look. The minimum below keeps the test from passing when nobody speaks.
                        ++shown;
                        // Left and right allow 0.01 for rounding and the top allows nothing. The
                        // lower edge is not looked at.
                        cutOff += box.min.x < view.min.x - 0.01f || box.max.x > view.max.x + 0.01f ||
                                  box.max.y > view.max.y;
                    }
                }
            }
            EXPECT_GT(shown, 30);
            EXPECT_EQ(cutOff, 0);
            EXPECT_EQ(battle.Errors(), "");
        }
}

TEST_F(Overhead, WarningsPointWhereTheBlowLandsAndTellWhenTheyGo) {
    for (float facing : {1.f, -1.f}) {
        unit->SetLocalScale({facing, 1});
        // The aim has length 1, so it can be compared directly with the line's own direction.
        engine::Vec2 aim{0.8f * facing, 0.6f};
        LineDirecAtk* line = pools.ShowLineDirecAtk({}, aim, unit, facing > 0);
        EXPECT_LT((line->GetObject()->Place().Direction({1, 0}) - aim).Length(), 1e-4f);
        // The line is put away by hand, since the pools are expected to be empty at the end of the
        // round.
        line->Hide();

        RangeAtkCB* box = pools.ShowRangeAtkCB({}, aim, unit, facing > 0);
        int gone = 0;
        box->actionHide = [&] { ++gone; };
        box->SetInfo(0.2f, {9, 9}, {});
        // The second call replaces the first together with its time. At 0.4 s the earlier 0.2 s
        // have passed without actionHide being called, and at 0.6 s it has been called exactly
        // once.
        box->SetInfo(0.5f, {3, 1}, {0.5f, 0});
        battle.Pass(0.4f);
        EXPECT_EQ(box->imgArea->WorldBounds(), engine::Rect::Around({2 * facing, 0}, {4, 2}));
        EXPECT_EQ(gone, 0);
        battle.Pass(0.2f);
        EXPECT_EQ(gone, 1);
        EXPECT_TRUE(pools.ObjectsOut().empty());
    }
}

TEST_F(Overhead, TheRangeGrowsEvenlyToItsNewSize) {
    ShowRangeAttack* range = pools.ShowRangeAtk(unit, 2, 1);
    // This is a reference, so both looks below read the current size.
    const engine::Vec2& size = range->GetComponent<engine::SpriteRenderer>()->size;
    range->SetInfo(4, 1, true);
    // After 26 steps the width is halfway from 2 to 4, and after 53 it must be exactly 4, with no
    // overshoot.
    battle.Step(26);
    EXPECT_NEAR(size.x, 3, 0.01f);
    battle.Step(27);
    EXPECT_EQ(size, (engine::Vec2{4, 1}));
}

TEST_F(Overhead, ANameFollowsItsUnitAndGoesWithIt) {
    engine::Object& label = *engine::Object::Create("Name");
    auto& name = *label.AddComponent<NameUnit>();
    name.txtName = label.AddComponent<engine::TextRenderer>();
    name.SetInfo("Guard", unit);
    unit->SetPosition({3, 0});
    battle.Step();
    EXPECT_EQ(engine::Vec2(label.Position()), (engine::Vec2{3, name.addHeight}));
    // The unit is only switched off, not destroyed, and the name has to follow in the next step.
    unit->SetActive(false);
    battle.Step();
    EXPECT_FALSE(label.ActiveSelf());
}

TEST_F(Overhead, AUnitWithoutLinesSaysNothing) {
    UnitTalkSystem talk;
    talk.SetupInfoTalk(2);
    // The question is repeated because one refusal would not show that the unit stays silent.
    for (int i = 0; i < 40; ++i) EXPECT_FALSE(talk.CheckCanTalk(2));
    EXPECT_EQ(talk.GetTalkDie(2), "");
}
