// A long evening in one run of the game: a hundred battles (every mission, the bosses and rivals, with teams
// of all heroes), and between them the loading screens, the home screen and its panels. Memory must stay
// level, and the last battle, which is the first one again, must step as fast.
//
// All frames are played and prepare their pictures; one in a hundred is drawn, and those in which a screen
// changes. Without a graphics chip, LP_NO_RAST=1 saves the time of filling pixels and takes the same memory.
// (GALLIUM_NOOP=1 does not: that driver never frees a texture.)
//
//     LP_NO_RAST=1 build/quarnfell_bench --benchmark_filter=Evening
#include <cstdio>
#include <fstream>
#include <set>
#include <thread>

#include "Batches.h"
#include "Ratio.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattlePlayer.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Random.h"
#include "engine/draw/Preload.h"
#include "engine/scene/World.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"

namespace {

using CoreGameBase::UI::MainPanel;

constexpr int kBattles = 100, kMissions = 82, kDrawEvery = 100;

// `name` is that of a line of the process's status: VmRSS for now, VmHWM for the most so far.
double Megabytes(const std::string& name) {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == name + ":") status >> kilobytes;
    return kilobytes / 1024;
}

// The same mission opens and ends the evening, and comes twice in between.
bool IsYardstick(int number) { return number % 33 == 0; }

std::vector<BattleSetup> BattlesOfTheEvening() {
    const char* const kOthers[] = {"56001", "55001", "56002", "55001", "56003", "55001"};
    auto heroes = GameData::Instance()->UnitsGroup()->GetUnits(true, false);
    std::vector<BattleSetup> battles;
    for (int number = 0, missions = 0, others = 0; number < kBattles; ++number) {
        bool isOther = !IsYardstick(number) && number % 7 == 5;
        int won = IsYardstick(number) ? 24 : isOther ? 60 : missions++ % kMissions;
        BattleSetup setup{.stage = isOther ? kOthers[others++ % 6] : std::to_string(101 + won),
                          .won = won,
                          .team = {},
                          .truck = 5 + won / 3,
                          .cook = 5};
        for (int place = 0; place < 5; ++place) {
            auto hero = size_t((IsYardstick(number) ? 0 : number) + 3 * place) % heroes.size();
            setup.team.push_back({heroes[hero]->Id(), 15 + won / 2, 1 + won / 21});
        }
        battles.push_back(setup);
    }
    return battles;
}

class EveningPlayer {
public:
    EveningPlayer() {
        engine::Screen::GetPainter().GetBackend().onBatch = [this](auto...) { ++mCalls; };
        run.DoAll("player wins=24 taught gold=900000\nscene Home");
    }
    ~EveningPlayer() { engine::Screen::GetPainter().GetBackend().onBatch = nullptr; }

    // Two of the panels, others each time.
    void Browse(int number) {
        constexpr void (MainPanel::*kPanels[])() = {
            &MainPanel::ShowMissionDetailPanel, &MainPanel::ShowEditTeamPanel, &MainPanel::ShowVehiclePanel,
            &MainPanel::ShowFoodPanel,          &MainPanel::ShowBossPopup,     &MainPanel::ShowShopPanel,
            &MainPanel::ShowSpinningWheelPanel, &MainPanel::ShowSafePopup,     &MainPanel::ShowSettingPanel,
            &MainPanel::ShowBestiaryPanel,      &MainPanel::ShowPVPLobby};
        while (!engine::Preload::IsDone()) Frame(false);
        Linger();
        for (int i : {2 * number, 2 * number + 1}) {
            (MainPanel::instance()->*kPanels[size_t(i) % std::size(kPanels)])();
            Linger();
            run.Do("key Escape");
        }
    }

    // From the home screen to the home screen. Gives the mean time of a step.
    double Fight(const BattleSetup& setup) {
        run.Prepare(setup);
        MainPanel::instance()->LoadGamePlayScreen();
        Load("GamePlay", toBattle);
        lands.insert(run.Game().controlStage->infoStage.idBG);
        engine::Random::Seed(setup.seed);

        int steps = 0;
        double drawing = 0;
        engine::Delegate<void()> draw = [&] {
            if (++steps % kDrawEvery != 0) return;
            drawing += ThreadMilliseconds([&] {
                Draw();
                if (!Config::stageGamePlay.IsOver()) calls.push_back(mCalls);
                for (const BaseUnit* unit : run.Units()) kinds.insert(unit->idUnit);
            });
        };
        run.stepped.Add(draw);
        BattlePlayer player(run, BattlePlayer::Kind::Keen);
        player.mostSeconds = 240;
        double all = ThreadMilliseconds([&] { result = player.PlayOn(); });
        run.stepped.Remove(draw);

        for (int i = 0; i < 5; ++i) Linger();  // over the popup
        run.Game().controlUI->ClickBtnMenu();
        Load("Home", toHome);
        run.run.log.clear();
        return (all - drawing) / steps;
    }

    // The longest frames of each load: while its screen moves, and of the three in which the scene begins.
    struct Loads {
        std::vector<double> waiting, beginning;
    } toBattle, toHome;
    BattleRun run;
    BattleResult result;
    std::set<int> lands, kinds;  // that were drawn
    std::vector<double> calls;   // of the battles' frames

private:
    void Draw() {
        mCalls = 0;
        engine::Screen::DrawFrame();
        // As a screen would, this keeps frames from piling up with all that they hold.
        engine::Screen::GetPainter().PixelAt({0, 0});
    }
    double Frame(bool isDrawn) {
        // The other threads get time to work, as they do in play.
        if (engine::Preload::IsUnderWay()) std::this_thread::sleep_for(std::chrono::milliseconds(4));
        return ThreadMilliseconds([&] {
            run.Wait(0);
            if (isDrawn || ++mFrames % kDrawEvery == 0)
                Draw();
            else
                engine::Preload::Continue();
        });
    }
    void Linger() {
        for (int frames = 40; frames-- > 0;) Frame(frames == 0);
    }
    void Load(const std::string& scene, Loads& loads) {
        constexpr int kFramesToRead = 14;  // a scene's file, and to make room for its pictures
        double waiting = 0, last = 0;
        for (int frame = 0; !engine::World::IsSceneLoaded(scene); last = Frame(frame++ < kFramesToRead))
            waiting = std::max(waiting, last);
        loads.waiting.push_back(waiting);
        loads.beginning.push_back(std::max({last, Frame(true), Frame(true)}));
    }

    int mFrames = 0, mCalls = 0;
};

void Evening(benchmark::State& state) {
    engine::Log::SetPrinted(false);
    for (auto _ : state) {
        EveningPlayer player;
        std::vector<double> memory, yardstick;
        for (int number = 0; const BattleSetup& setup : BattlesOfTheEvening()) {
            std::ofstream("/proc/self/clear_refs") << 5;  // the most so far begins anew
            player.Browse(number);
            double step = player.Fight(setup);
            if (IsYardstick(number)) yardstick.push_back(step);
            memory.push_back(Megabytes("VmHWM"));
            std::fprintf(stderr,
                         "%3d  stage %-5s %-4s %3.0f s  step %.3f ms  longest frames to it %3.0f %3.0f, "
                         "home %3.0f %3.0f ms  %3.0f MB, at most %3.0f\n",
                         ++number, setup.stage.c_str(), player.result.outcome.c_str(), player.result.seconds,
                         step, player.toBattle.waiting.back(), player.toBattle.beginning.back(),
                         player.toHome.waiting.back(), player.toHome.beginning.back(), Megabytes("VmRSS"),
                         memory.back());
        }
        std::fputs(player.run.Errors().c_str(), stderr);
        state.counters = {{"MB_peak", std::ranges::max(memory)},
                          {"MB_second_quarter", Median({memory.begin() + 25, memory.begin() + 50})},
                          {"MB_last_quarter", Median({memory.begin() + 75, memory.end()})},
                          {"last_step_against_first", yardstick.back() / yardstick.front()},
                          {"lands", double(player.lands.size())},
                          {"kinds", double(player.kinds.size())},
                          {"calls_median", Median(player.calls)},
                          {"calls_most", std::ranges::max(player.calls)},
                          {"errors", double(player.run.run.errors.size())}};
    }
    engine::Log::SetPrinted(true);
}
BENCHMARK(Evening)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
