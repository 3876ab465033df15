#include <gtest/gtest.h>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattleRun.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonData.h"
#include "menus/home/MainPanel.h"

namespace {

// How many of a figure's parts lie on the graphics chip in a skin.
int PartsDrawn(const std::string& figure, const std::string& skin) {
    engine::SkeletonRef skeleton = engine::SkeletonData::Load("characters/" + figure);
    int count = 0;
    for (int part = 0; part < int(skeleton->art.parts.size()); ++part)
        if (const engine::Sprite* sprite = skeleton->PartSprite(part, skeleton->FindSkin(skin)))
            count += sprite->pixels->atlas == engine::Screen::GetPainter().GetBackend().atlasNumber &&
                     !sprite->pixels->copies[0].empty();
    return count;
}

}  // namespace

// In a wide window the home screen, the HUD and the field all have different scales.
TEST(BattlePictures, AreDrawnForThoseWhoComeAndLastThroughTheStartAndARetry) {
    BattleRun battle;
    battle.DoAll("size 640x270\nplayer wins=3 taught\nscene Home");
    engine::Screen::Open();
    const auto& backend = engine::Screen::GetPainter().GetBackend();
    battle.stepped.Add(engine::Screen::DrawFrame);
    battle.Prepare({.stage = "104", .won = 3, .team = {{.id = 1, .rank = 4}}});
    CoreGameBase::UI::MainPanel::instance()->LoadGamePlayScreen();
    int pages = 0;
    for (; !engine::World::IsSceneLoaded("GamePlay"); battle.Step())
        if (!engine::Preload::IsDone()) pages = backend.atlasNumber;
    battle.Step(20);
    EXPECT_EQ(backend.atlasNumber, pages) << "what was drawn ahead is gone";
    EXPECT_GT(PartsDrawn("guard", "skin3"), PartsDrawn("guard", "skin1")) << "they share only a few";
    EXPECT_EQ(PartsDrawn("devil_dragon", "skin1"), 0);

    const size_t drawnLate = backend.drawnLate;
    engine::Ref<MainGamePlay> first = &battle.Game();
    for (battle.Game().controlUI->ClickRetry(); first;) battle.Step();
    battle.Step(20);
    EXPECT_EQ(backend.atlasNumber, pages);
    EXPECT_LT(backend.drawnLate - drawnLate, 10u) << "a few particles in new sizes at most";
    EXPECT_EQ(battle.Errors(), "");
}
