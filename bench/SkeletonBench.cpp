// What a frame costs: 400 animated figures of all kinds through the engine against the same triangles handed
// to SDL, and how many pixels figures and lands make the graphics chip fill.
//
// Without a graphics chip the rasteriser hides the engine's own share. Figures_OwnShare takes it out.
#include "Batches.h"
#include "Ratio.h"
#include "engine/app/Engine.h"
#include "engine/data/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/art/AssetsCollection.h"
#include "model/art/GPAssetsCollection.h"

using namespace engine;

namespace {

// A run without a window, seen through a camera like the battle's.
class Stage {
public:
    Stage() : engine({.clock = clock}) { Object::Create("camera")->AddComponent<Camera>()->size = 7; }

    void AddFigures(int count) {
        const auto& kinds = AssetsCollection::instance().unitAnimations();
        const char* animations[] = {"idle", "run", "attack1", "hit"};
        for (int i = 0; i < count; ++i) {
            Object* object = Object::Create("figure");
            object->SetLocalPosition({float(i % 25) * 0.9f - 11, float(i / 25) * 0.7f - 6.5f, float(i / 25)});
            auto* figure = object->AddComponent<SkeletonRenderer>();
            figure->skeleton = kinds.GetAsset(i % 31);
            figure->heightScale = 1.43f / 360;
            figure->Initialize();
            figure->Player().Set(0, animations[i / 31 % 4], true).SetTrackTime(float(i) * 0.037f);
            figures.push_back(figure);
        }
        for (int i = 0; i < 90; ++i) i % 30 == 29 ? Frame() : Move();
    }
    void Move() {
        clock->Advance(1 / 60.0);
        engine.Frame();
    }
    void Frame() {
        Move();
        Screen::DrawFrame();
    }
    static void AwaitChip() { Screen::GetPainter().PixelAt({0, 0}); }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    Engine engine;
    std::vector<SkeletonRenderer*> figures;
};

void Figures_Pose(benchmark::State& state) {
    Stage stage;
    stage.AddFigures(400);
    for (auto _ : state) {
        stage.Move();
        for (auto* figure : stage.figures) benchmark::DoNotOptimize(figure->Player().BonePlaces().data());
    }
}
BENCHMARK(Figures_Pose)->Unit(benchmark::kMicrosecond);

void Figures_EngineAgainstSdl(benchmark::State& state) {
    Stage stage;
    stage.AddFigures(400);
    Batches batches(Screen::DrawFrame);
    Ratio ratio;
    for (auto _ : state)
        ratio.Measure([&] { stage.Frame(), stage.AwaitChip(); },
                      [&] { batches.Replay(), stage.AwaitChip(); });
    batches.Report(state);
    ratio.Report(state);
}
BENCHMARK(Figures_EngineAgainstSdl)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(41);

// Mesa reads its switch once, so this side runs in a process of its own.
void Figures_OwnShare(benchmark::State& state) {
    std::string command = "GALLIUM_NOOP=1 " + std::filesystem::read_symlink("/proc/self/exe").string() +
                          " --benchmark_filter=Figures_EngineAgainstSdl --benchmark_format=json";
    std::string output;
    for (auto _ : state) {
        FILE* child = popen(command.c_str(), "r");
        for (int letter; child && (letter = std::fgetc(child)) != EOF;) output += char(letter);
        if (child) pclose(child);
    }
    Json result = TryParseJson(output)["benchmarks"][0];
    for (const char* name : {"engine_ms", "bare_ms", "ratio"}) state.counters[name] = result.value(name, 0.0);
}
BENCHMARK(Figures_OwnShare)->Iterations(1)->Unit(benchmark::kSecond);

void Land(benchmark::State& state) {
    Stage stage;
    GPAssetsCollection::instance().prefabBg.at(size_t(state.range(0) - 1))->Copy(nullptr, "land");
    stage.Frame();
    Batches(Screen::DrawFrame).Report(state);
    for (auto _ : state) stage.Frame(), stage.AwaitChip();
}
BENCHMARK(Land)->DenseRange(1, 9)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(20);

}  // namespace
