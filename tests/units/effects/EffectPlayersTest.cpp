#include "battle/effects/QuietBattle.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/design/BattleTables.h"
#include "units/effects/EffectOnUnit.h"
#include "units/effects/SpriteListBasic.h"
#include "units/effects/barrier/EffectHitU1002.h"
#include "units/effects/barrier/SpriteBase1002.h"
#include "units/effects/debris/DropItemDie.h"
#include "units/effects/debris/PartDrop.h"
#include "units/effects/players/AnimSpinePlay.h"

namespace {

struct EffectPlayers : QuietBattle {
    // A piece of a template, alone on the field.
    template <class T>
    static T& Show(const char* path) {
        engine::Object* original = engine::Template::Get(path)->GetComponentInChildren<T>(true)->GetObject();
        return *original->Copy(nullptr, "Shown")->template GetComponent<T>();
    }
};

}  // namespace

TEST_F(EffectPlayers, AStatusIsDoneOnceAndOnlyWhenItsTimeIsUp) {
    engine::Object* holder = engine::Object::Create("Holder");
    std::vector<int> done, flickers;
    auto show = [&] {
        return pools.ActiveEffectOnUnit(
            TypeManager::TYPE_EFFECT_THUNDER, holder, {0, 1}, 0.39f, [&](int kind) { done.push_back(kind); },
            [&](int, int index) { flickers.push_back(index); });
    };
    show();
    battle.Step(19);
    EXPECT_TRUE(done.empty());
    EXPECT_EQ(flickers, (std::vector{1, 0, 1, 0}));
    battle.Step();
    show()->Hide();
    battle.Pass(1);
    EXPECT_EQ(done, std::vector{TypeManager::TYPE_EFFECT_THUNDER});
    EXPECT_TRUE(holder->Children().empty());
}

TEST_F(EffectPlayers, AFadeOrAnEndAnimationIsOverExactlyAtTheEndOfTheLife) {
    auto &fading = Show<AnimSpinePlay>("effects/ground/Oil"),
         &ending = Show<AnimSpinePlay>("effects/ground/Medkit");
    int hidden = 0;
    for (AnimSpinePlay* player : {&fading, &ending}) {
        player->actionHide.Add([&] { ++hidden; });
        player->SetTimeDestroy(2, player == &ending);
    }
    battle.Pass(1.24f);
    EXPECT_EQ(fading.skeletonAnimation->opacity, 1);
    battle.Pass(0.4f);
    EXPECT_NEAR(fading.skeletonAnimation->opacity, 0.5f, 0.05f);
    battle.Pass(0.3f);
    EXPECT_EQ(ending.skeletonAnimation->Player().Current(0)->Name(), "end");
    EXPECT_EQ(ending.skeletonAnimation->opacity, 1);
    EXPECT_EQ(hidden, 0);
    battle.Pass(0.2f);
    EXPECT_EQ(hidden, 2);
}

TEST_F(EffectPlayers, APuddleCountsDownThroughItsFade) {
    auto& puddle = Show<SpriteListBasic>("effects/ground/Water");
    const float& alpha = puddle.GetComponent<engine::SpriteRenderer>()->color.a;
    float left = 0;
    int hidden = 0;
    puddle.ActionUpdateHide.Add([&](float seconds) { left = seconds; });
    puddle.ActionHide.Add([&] { ++hidden; });

    puddle.SetActiveTimeHide(1.5f, true);
    battle.Pass(1.6f);
    EXPECT_EQ(std::pair(hidden, alpha), std::pair(1, 1.f)) << "too short a life for a fade";

    puddle.SetActiveTimeHide(5, true);
    battle.Pass(2.5f);
    EXPECT_NEAR(left, 2.5f, 0.05f);
    EXPECT_EQ(alpha, 1);
    battle.Pass(1.5f);
    EXPECT_NEAR(left, 1, 0.05f);
    EXPECT_NEAR(alpha, 0.5f, 0.03f);
    battle.Pass(1.2f);
    EXPECT_EQ(hidden, 2);
}

TEST_F(EffectPlayers, APieceBouncesTwiceRestsAndFades) {
    InfoItemDieData pieces{0, {{engine::Sprite::Load("battlefield/debris_horn"), false}}};
    DropItemDie& piece = *pools.spawnDropItemDie(pieces, {1, 0}, {}, 0, 0, true);
    piece.SetInfo(pieces.arrInfoItem[0].icon, false,
                  {.posStart = {0, -1, 500},
                   .yGround = -2,
                   .posEnd = {1.2f, -2},
                   .kcYMax = 1,
                   .time = 0.6f,
                   .angleEnd = 90});
    const engine::Object& picture = *piece.img->GetObject();
    battle.Pass(0.3f);
    EXPECT_NEAR(picture.Position().y, 0, 0.01f) << "the peak";
    EXPECT_EQ(piece.GetObject()->Position().y, -2);
    battle.Pass(7.7f);
    EXPECT_LT((picture.Position() - engine::Vec3{1.2f + 0.6f + 0.4f, -2, 650}).Length(), 0.01f);
    EXPECT_EQ(piece.img->color.a, 1);
    battle.Pass(0.65f);
    EXPECT_NEAR(piece.img->color.a, 0.5f, 0.1f);
    EXPECT_FALSE(piece.shadow->GetObject()->ActiveSelf());
    battle.Pass(0.6f);
    EXPECT_TRUE(pools.ObjectsOut().empty());
}

TEST_F(EffectPlayers, ATossedPartComesToRestOnItsFloor) {
    auto original = engine::Template::Read(engine::Json::parse(R"({"name": "Part", "components": [
        {"type": "SpriteRenderer"}, {"type": "RigidBody"},
        {"type": "PartDrop", "lucDay": [50, 300], "yEnd": -1, "timeWait": 1, "timeFade": 0.5}]})"),
                                           {"test"});
    auto& part = *original->Copy(nullptr, "Part")->GetComponent<PartDrop>();
    ASSERT_TRUE(battle.Until([&] { return part.state == PartDrop::State::Resting; }, 5));
    battle.Pass(1.2f);
    EXPECT_NEAR(part.GetObject()->Position().y, -1, 0.5f);
    EXPECT_GT(part.GetObject()->Position().x, 0.5f);
    EXPECT_EQ(part.state, PartDrop::State::Fading);
    battle.Pass(0.4f);
    EXPECT_FALSE(part.GetObject()->ActiveSelf());
}

TEST_F(EffectPlayers, TheBarrierFlashesOnceForAHitAndLeansInTheFan) {
    BaseUnit& barrier =
        battle.Place(Config::ID_CB_BASE_ZOMBIE, BattleRun::kDevils, {7.36f, 0.55f}, R"({"idSkin": 1})");
    battle.Step(3);
    auto& hit = *barrier.GetObject()->GetComponentInChildren<EffectHitU1002>();
    engine::SkeletonRenderer& figure =
        barrier.GetObject()->GetComponentInChildren<SpriteBase1002>()->flag->Figure();
    for (float secondShare : {0.5f, 0.f}) {
        battle.Hit(barrier, 1);
        battle.Step(3);
        EXPECT_EQ(figure.color, hit.colorNhay);
        hit.SetActiveNhay(secondShare);
        battle.Step(4);
        EXPECT_EQ(hit.isActive, secondShare == 0) << "only its end starts a flash anew";
        battle.Pass(0.2f);
        EXPECT_EQ(figure.color, engine::Color{});
    }
    game.ActiveFanSkill(true);
    hit.SetActiveNhay(0.5f);
    EXPECT_EQ(figure.Player().Current(0)->Name(), "getRage");
}
