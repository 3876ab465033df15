// 400 animated figures of a full battle, drawn through the engine, against the same triangles handed to SDL
// in one call. The ratio of the two stands in the last line.
#include <SDL.h>

#include "Ratio.h"
#include "engine/app/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRenderer.h"

using namespace engine;

namespace {

constexpr int kFigures = 400;

class Battle {
public:
    Battle() : engine({.clock = clock}) {
        Object::Create("camera")->AddComponent<Camera>()->size = 5.4f;
        const char* names[] = {"guard", "gunner", "devil", "devil_dog"};
        const char* animations[] = {"idle", "run", "attack1", "hit"};
        for (int i = 0; i < kFigures; ++i) {
            Object* object = Object::Create("figure");
            object->SetLocalPosition(
                {float(i % 25) * 0.72f - 8.6f, float(i / 25) * 0.55f - 5, float(i / 25)});
            auto* figure = object->AddComponent<SkeletonRenderer>();
            figure->skeleton = SkeletonData::Load(std::string("characters/") + names[i % 4]);
            figure->Initialize();
            figure->Player().Set(0, animations[i / 4 % 4], true).SetTrackTime(float(i) * 0.037f);
            figures.push_back(figure);
        }
        for (int i = 0; i < 20; ++i) Frame();
    }
    void Frame() {
        Move();
        Screen::DrawFrame();
    }
    void Move() {
        clock->Advance(1 / 60.0);
        engine.Frame();
    }

    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    Engine engine;
    std::vector<SkeletonRenderer*> figures;
};

void Figures_Pose(benchmark::State& state) {
    Battle battle;
    for (auto _ : state) {
        battle.Move();
        for (auto* figure : battle.figures) benchmark::DoNotOptimize(figure->Player().BonePlaces().data());
    }
}
BENCHMARK(Figures_Pose)->Unit(benchmark::kMicrosecond);

// Posing and gathering the triangles, without the graphics chip.
void Figures_Gather(benchmark::State& state) {
    Battle battle;
    Painter& painter = Screen::GetPainter();
    painter.SetView(Camera::Main()->WorldToPixels());
    for (auto _ : state) {
        battle.Move();
        for (auto* figure : battle.figures) figure->Draw(painter);
        painter.GetBackend().vertices.clear();
        painter.GetBackend().indices.clear();
    }
}
BENCHMARK(Figures_Gather)->Unit(benchmark::kMicrosecond);

void Figures_EngineAgainstSdl(benchmark::State& state) {
    Battle battle;
    Painter& painter = Screen::GetPainter();
    Painter::Backend& backend = painter.GetBackend();
    painter.SetView(Camera::Main()->WorldToPixels());
    for (auto* figure : battle.figures) figure->Draw(painter);
    SDL_Texture* texture = backend.texture;
    auto vertices = backend.vertices;
    auto indices = backend.indices;
    SDL_Renderer* renderer = backend.renderer;
    backend.Flush();
    SDL_RenderPresent(renderer);

    painter.PixelAt({0, 0});  // waits until all is drawn
    Ratio ratio;
    for (auto _ : state) {
        ratio.Measure(
            [&] {
                battle.Frame();
                painter.PixelAt({0, 0});
            },
            [&] {
                SDL_RenderClear(renderer);
                SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                                   int(indices.size()));
                SDL_RenderPresent(renderer);
                painter.PixelAt({0, 0});
            });
    }
    state.counters["quads"] = double(vertices.size() / 4);
    ratio.Report(state);
}
BENCHMARK(Figures_EngineAgainstSdl)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(3);

}  // namespace
