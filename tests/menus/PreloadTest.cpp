#include <thread>

#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "menus/HomeTest.h"

using ClosedPanels = HomeTest;

TEST_F(ClosedPanels, AreDrawnAheadWithoutATraceInTheGame) {
    Play("size 480x270");
    engine::Screen::Open();
    ComeHome("wins=30 taught heroes=17");
    probe.run.engine.Draw();
    for (; !engine::Preload::IsDone(); std::this_thread::sleep_for(std::chrono::milliseconds(1)))
        engine::Preload::Continue();
    EXPECT_TRUE(Shows("btnEditTeam/badge"));
    EXPECT_EQ(Reported("spin_show") + Reported("sausage_show"), 0);

    auto filled = [] { return engine::Screen::GetPainter().GetBackend().atlas->PagesFilled(); };
    for (std::string door : {"btnFight", "btnBoss", "hero2/tap", "btnEditTeam", "cook/tap", "truck/tap",
                             "btnWheel", "btnSafe", "btnSetting"}) {
        float before = filled();
        Press("MainMenuPanel/" + door);
        probe.run.engine.Draw();
        EXPECT_EQ(filled(), before) << door << " had to draw something";
        Back();
    }
}
