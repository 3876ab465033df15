#include "battle/hud/HudRun.h"
#include "battle/steering/Joystick.h"
#include "battle/steering/UIControlUnit.h"
#include "engine/draw/Screen.h"
#include "model/IDs.h"
#include "model/sound/SoundManager.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/markers/RangeAtkCB.h"

namespace {

class Steering : public testing::Test {
protected:
    using Phase = HudRun::Phase;

    BaseUnit& Steer(int idUnit) {
        BaseUnit& hero = battle.Place(idUnit, HudRun::kHeroes, {3, -2.3f});
        battle.Step(2);
        battle.TapUnit(hero);
        EXPECT_EQ(battle.Game().keyUnitControl, hero.Key());
        battle.Pass(0.3f);
        return hero;
    }
    float WayInASecond(const BaseUnit& hero) {
        float before = hero.baseUnitData.position.x;
        battle.Pass(1);
        return hero.baseUnitData.position.x - before;
    }
    void ExpectNobodySteered() {
        EXPECT_EQ(battle.Game().keyUnitControl, -1);
        EXPECT_TRUE(battle.Game().isCanSelectUnitControl);
        EXPECT_TRUE(battle.Shows("bottomTray/cards/spawn_2"));
        EXPECT_FALSE(battle.Shows("btnAttack"));
        EXPECT_FALSE(battle.Game().trViewSelectUnit->ActiveInHierarchy());
        EXPECT_FALSE(JoystickBase::OnSwipeDirection.HasListeners());
    }

    HudRun battle{BattleSetup{.team = {{1}, {2}, {5}}}};
};

}  // namespace

TEST_F(Steering, AHeroFollowsTheStickUntilTheFingerLiftsAnywhere) {
    BaseUnit& guard = Steer(HudRun::kGuard);
    EXPECT_TRUE(battle.Shows("topTray/cards/spawn_2"));
    EXPECT_EQ(WayInASecond(guard), 0);
    battle.SetEnergy(0);
    battle.Press("spawn_2");
    for (const RisingNotice* notice : battle.Hud().ParentAddValue->GetComponentsInChildren<RisingNotice>())
        EXPECT_LT(battle.PlaceOnScreen(*notice->txtValue->GetObject()).y, engine::Screen::Size().y);

    for (Phase end : {Phase::Ended, Phase::Cancelled}) {
        battle.Touch(Phase::Began, engine::Vec2{0, 1});
        battle.Touch(Phase::Moved, engine::Vec2{-1, 1});
        EXPECT_LT(WayInASecond(guard), -0.5f);
        battle.Touch(end, "btnPause");
        EXPECT_EQ(WayInASecond(guard), 0);
    }

    battle.Press("btnUnSelectUnit");
    ExpectNobodySteered();
    battle.Place(HudRun::kDevil, HudRun::kDevils, {7, -2.3f});
    battle.Pass(0.5f);
    EXPECT_GT(WayInASecond(guard), 0.5f);
}

TEST_F(Steering, AHeroStaysInThePictureAtBothEndsOfTheRoad) {
    BaseUnit& guard = Steer(HudRun::kGuard);
    for (float way : {-1.f, 1.f}) {
        guard.baseUnitData.position.x = guard.baseUnitData.positionOld.x = 11.5f * way;
        JoystickBase::OnSwipeStarted({});
        JoystickBase::OnSwipeDirection({way, 0});
        battle.Pass(2);
        JoystickBase::OnSwipeEnded({});
        const engine::Vec2 foot = engine::Camera::Main()->WorldToScreen(guard.baseUnitData.position);
        EXPECT_GT(std::min(foot.x, engine::Screen::Size().x - foot.x), engine::Screen::Size().x / 50) << way;
        EXPECT_GT(way * guard.baseUnitData.position.x, 11.8f);
    }
}

TEST_F(Steering, AHeroStrikesOnlyAtTheButton) {
    BaseUnit& guard = Steer(HudRun::kGuard);
    BaseUnit& devil = battle.Place(HudRun::kDevil, HudRun::kDevils,
                                   engine::Vec2{0.9f, 0} + guard.baseUnitData.position, R"({"hpAdd": 5000})");
    battle.Pass(1.5f);
    EXPECT_EQ(devil.unitHpData.hp, devil.unitHpData.maxHp);
    const auto& click = *SoundManager::Instance()->GetSound(IDs::SOUND_UI_BUTTON_CLICK, false);
    const double clickedAt = click.playedAt;
    battle.Press("btnAttack");
    EXPECT_EQ(click.playedAt, clickedAt) << "a blow is heard by itself";
    EXPECT_TRUE(battle.Until([&] { return devil.unitHpData.hp < devil.unitHpData.maxHp; }, 1));
    const engine::Image& cover = *battle.Hud().uIControlUnit->btnAttack->imgCountDown;
    EXPECT_TRUE(battle.Until([&] { return cover.amount > 0; }, 1));
}

TEST_F(Steering, SkillButtonsCoolDownOrTellTheRank) {
    Steer(HudRun::kGunner);
    battle.Press("btnSkill2");
    EXPECT_TRUE(battle.Notices("Need Rank 2"));
    EXPECT_FALSE(battle.Shows("btnSkill3"));

    const BtnSkillControlUnitUI& button = *battle.Hud().uIControlUnit->listBtnSkillControlUnitUI[0];
    ASSERT_TRUE(battle.Until([&] { return !button.isActiveCd; }, 30));
    battle.Press("btnSkill1");
    EXPECT_TRUE(battle.Until([&] { return button.isActiveCd; }, 1));
    EXPECT_GT(button.imgCountDown->amount, 0.8f);
}

TEST_F(Steering, ALockedButtonShowsItsOwnSkillWhereverItStands) {
    constexpr int kKnight = 5, kWaterWitch = 13, kGreatWave = 4;  // her fifth perk
    Steer(kKnight);
    battle.Press("btnSkill1");
    EXPECT_TRUE(battle.Notices("Need Rank 2"));

    const BaseUnit& witch = battle.Send(kWaterWitch, {0, -2});
    battle.Game().SetActiveControlUnit(witch.Key());
    battle.Step(2);
    battle.Press("btnSkill2");
    EXPECT_TRUE(battle.Notices("Need Rank 4"));
    EXPECT_EQ(battle.Hud().uIControlUnit->listBtnSkillControlUnitUI[1]->imgIconSkill->sprite,
              battle.Game().GetSpriteIconSkill(kGreatWave, witch.infoUnit.idDataUnit));
}

TEST_F(Steering, ADesignWithoutAttacksOrWithUnknownSkillsDoesNoHarm) {
    BaseUnit& guard = battle.Place(HudRun::kGuard, HudRun::kHeroes, {-2, -2.3f});
    battle.Step(2);
    guard.infoUnit.basedata.listIdAttackControl = {};
    guard.infoUnit.basedata.listIdSkillControl = {77};
    battle.TapUnit(guard);
    battle.Press("btnAttack");
    battle.Step();
    EXPECT_TRUE(battle.Shows("btnAttack"));
    EXPECT_FALSE(battle.Shows("btnSkill1"));
}

TEST_F(Steering, ControlComesBackHoweverTheHeroLeaves) {
    battle.Kill(Steer(HudRun::kGuard));
    battle.Pass(0.2f);
    ExpectNobodySteered();

    Steer(HudRun::kGunner).DieBienMatLuon();
    battle.Pass(0.2f);
    ExpectNobodySteered();
}

TEST_F(Steering, AtTheTrucksFallTheHeroIsLetGoAndTheCameraGoesThere) {
    for (const char* stage : {"{}", R"({"typeModeGame": 4})"}) {
        battle.Start({.stage = stage});
        battle.Game().SetActiveControlUnit(battle.Place(HudRun::kGuard, HudRun::kHeroes, {9, -2.3f}).Key());
        battle.Step(2);
        battle.Touch(Phase::Began, engine::Vec2{0, 1});
        battle.Touch(Phase::Moved, engine::Vec2{1, 1});
        battle.Pass(0.2f);
        const engine::Object& view = *battle.Game().parentCamera;
        EXPECT_GT(view.Position().x, 2) << stage;
        battle.Kill(*battle.Game().baseUnitA);
        battle.Pass(0.2f);
        EXPECT_EQ(battle.Game().keyUnitControl, -1) << stage;
        battle.Touch(Phase::Moved, engine::Vec2{0, 1});
        battle.Touch(Phase::Ended, engine::Vec2{0, 1});
        battle.Pass(0.5f);
        EXPECT_NEAR(view.Position().x, -2.85f, 0.01f) << stage << " the finger steered, and drags no map";
    }
}

TEST_F(Steering, RedGroundIsForWhoeverCanFlee) {
    InfoBlow blow;
    blow.typeHelpActiveAttack = TypeManager::HELP_ACTIVE_ATTACK_AREA;
    blow.timeHelpActiveAttack = 1;
    blow.sizeColl = {2, 1};
    struct Case {
        const char* stage;
        bool isSteered;
    };
    for (Case c : {Case{"{}", true}, {R"({"typeModeGame": 4})", true}, {"56001", false}, {"55001", false}}) {
        battle.Start({.stage = c.stage});
        BaseUnit& devil = battle.Place(HudRun::kDevil, HudRun::kDevils, {3, -2});
        devil.ActiveHelpAttack(blow, {});
        EXPECT_EQ(bool(devil.motionUnit->rangeAreaAtk), c.isSteered) << c.stage;
    }
}

TEST_F(Steering, AStickAmongTheWidgetsSteersAsWell) {
    engine::Object* pad = engine::Object::Create("pad", battle.Hud().GetObject());
    pad->AddComponent<engine::RectTransform>()->anchoredPosition = {-600, 200};
    pad->AddComponent<engine::Graphic>();
    auto* stick = pad->AddComponent<JoystickCanvas>();
    stick->thumb = engine::Object::Create("thumb", pad);
    battle.Game().joystickInput = stick;

    BaseUnit& guard = Steer(HudRun::kGuard);
    float before = guard.baseUnitData.position.x;
    battle.Drag("pad", {-200, 0});
    EXPECT_LT(guard.baseUnitData.position.x, before - 0.1f);
    EXPECT_EQ(WayInASecond(guard), 0);
}
