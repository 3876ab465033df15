#include "battle/effects/QuietBattle.h"
#include "engine/scene/Template.h"
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/unit/ActionUnit.h"

namespace {

// The pictures of skill items, on a bare hub that notes what they tell their carrier.
struct SkillItems : QuietBattle {
    static constexpr int kBash = TypeManager::ID_ANIM_SKILL_UNIT_2_1,
                         kGrenade = TypeManager::ID_ANIM_SKILL_UNIT_27_1;

    void SetUp() override {
        QuietBattle::SetUp();
        hub.ActiveDmgUnitSkill.Add([this](int index) { moments.push_back(index); });
        hub.DieBienMatLuon.Add([this] { ++vanished; });
    }
    void TearDown() override {
        EXPECT_TRUE(pools.ObjectsOut().empty());
        EXPECT_FALSE(hub.SetTimeScale.HasListeners() || hub.DieAction.HasListeners() ||
                     hub.ResetPool.HasListeners());
        QuietBattle::TearDown();
    }
    void Start(int idItem, float life, bool hurtsAtEnd = false, float beat = 0) {
        pools.GetAnimSkillUnit(idItem)->SetAnimationActive(&hub, life > 0, life, hurtsAtEnd, beat,
                                                           BattleRun::kHeroes);
    }

    ActionUnit& hub = *engine::Object::Create("Carrier")->AddComponent<ActionUnit>();
    std::vector<int> moments;
    int vanished = 0;
};

}  // namespace

TEST_F(SkillItems, WithoutALifeItHurtsAtItsEventAndEndsWithItsAnimation) {
    for (int idItem : {kBash, kBash, TypeManager::ID_ANIM_SKILL_UNIT_24_1}) {
        Start(idItem, 0);
        battle.Pass(1);
    }
    EXPECT_EQ(moments, (std::vector{0, 0, 0}));
    EXPECT_EQ(vanished, 3);
}

TEST_F(SkillItems, WithALifeItBeatsUntilThatIsOver) {
    Start(kGrenade, 1.5f, true, 0.5f);
    battle.Pass(1.4f);
    EXPECT_EQ(moments, (std::vector{0, 1, 1}));
    EXPECT_EQ(vanished, 0);
    battle.Pass(1);
    EXPECT_EQ(moments.size(), 4u);
    EXPECT_EQ(vanished, 1);
}

TEST_F(SkillItems, FrostHoldsTheAnimationOfThisUseOnly) {
    Start(kBash, 0);
    hub.SetTimeScale(0);
    battle.Pass(1);
    EXPECT_TRUE(moments.empty());
    hub.DieBienMatLuon();
    Start(kBash, 0);
    battle.Pass(1);
    EXPECT_EQ(moments.size(), 1u);
}

TEST_F(SkillItems, ALastBlowThatEndsTheCarrierFallsOnce) {
    hub.ActiveDmgUnitSkill.Add([this](int) { hub.DieBienMatLuon(); });
    Start(kGrenade, 0.5f, true);
    battle.Pass(1);
    EXPECT_EQ(moments.size(), 1u);
}

TEST_F(SkillItems, ACarrierThatIsPooledTakesItsPictureAlongWithoutABlow) {
    Start(kGrenade, 0.5f, true, 0.2f);
    hub.ResetPool();
    battle.Pass(1);
    EXPECT_TRUE(moments.empty());
    EXPECT_EQ(vanished, 0);
}

TEST_F(SkillItems, OneDrawnInFramesWearsTheLookOfItsSide) {
    auto original = engine::Template::Read(engine::Json::parse(R"({"name": "Item",
        "components": [{"type": "FrameAnimator"},
                       {"type": "FrameUnitSkillBasic", "arrObjAlly": ["Blue"], "arrObjEnemy": ["Red"]}],
        "children": [{"name": "Blue"}, {"name": "Red"}]})"),
                                           {"test"});
    engine::Object& item = *original->Copy(nullptr, "Item");
    item.GetComponent<AnimationUnitSkillBase>()->SetAnimationActive(&hub, true, 0.3f, false, 0,
                                                                    BattleRun::kDevils);
    EXPECT_TRUE(item.Find("Red")->ActiveSelf() && !item.Find("Blue")->ActiveSelf());
    battle.Pass(0.4f);
    EXPECT_FALSE(item.ActiveSelf());
}
