// What a frame costs: 400 animated figures of all kinds through the engine against the same triangles handed
// to SDL, and how many pixels figures and lands make the graphics chip fill.
//
// Without a graphics chip the rasteriser hides the engine's own share. Figures_OwnShare takes it out.
#include <SDL.h>

#include "Ratio.h"
#include "engine/app/Engine.h"
#include "engine/data/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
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
        for (int i = 0; i < 90; ++i) Frame();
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

// All calls to SDL of one frame.
class Batches {
public:
    explicit Batches(Stage& stage) {
        Painter::Backend& backend = Screen::GetPainter().GetBackend();
        backend.onBatch = [&](SDL_Texture* texture, std::span<const SDL_Vertex> vertices,
                              std::span<const int> indices) {
            mAll.push_back({texture, {vertices.begin(), vertices.end()}, {indices.begin(), indices.end()}});
        };
        stage.Frame();
        backend.onBatch = nullptr;
    }
    void Replay() const {
        SDL_Renderer* renderer = Screen::GetPainter().GetBackend().renderer;
        SDL_RenderClear(renderer);
        for (const Batch& batch : mAll)
            SDL_RenderGeometry(renderer, batch.texture, batch.vertices.data(), int(batch.vertices.size()),
                               batch.indices.data(), int(batch.indices.size()));
        SDL_RenderPresent(renderer);
    }
    void Report(benchmark::State& state) const {
        double pixels = 0, triangles = 0;
        for (const Batch& batch : mAll)
            for (size_t i = 0; i < batch.indices.size(); i += 3, ++triangles) {
                auto corner = [&](size_t n) { return batch.vertices[size_t(batch.indices[i + n])].position; };
                SDL_FPoint a = corner(0), b = corner(1), c = corner(2);
                pixels += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
            }
        state.counters["calls"] = double(mAll.size());
        state.counters["triangles"] = triangles;
        state.counters["screens_filled"] = pixels / (Screen::Size().x * Screen::Size().y);
    }

private:
    struct Batch {
        SDL_Texture* texture;
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };
    std::vector<Batch> mAll;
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
    Batches batches(stage);
    Ratio ratio;
    for (auto _ : state)
        ratio.Measure([&] { stage.Frame(), stage.AwaitChip(); },
                      [&] { batches.Replay(), stage.AwaitChip(); });
    batches.Report(state);
    ratio.Report(state);
}
BENCHMARK(Figures_EngineAgainstSdl)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(3);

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
    Batches(stage).Report(state);
    for (auto _ : state) stage.Frame(), stage.AwaitChip();
}
BENCHMARK(Land)->DenseRange(1, 9)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(20);

}  // namespace
