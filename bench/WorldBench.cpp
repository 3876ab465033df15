// What the engine adds to the bare work: each pair runs the same thing with and without it.
#include <benchmark/benchmark.h>
#include <box2d/b2_dynamic_tree.h>

#include "engine/app/Engine.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

struct Counter {
    float value = 0;
    void Count() { value = value * 0.999f + 1; }
};

class CounterComponent : public Component {
public:
    FIELDS(CounterComponent)
    Counter counter;
    void Update() override { counter.Count(); }
};

REGISTER_COMPONENT(CounterComponent)

constexpr int kObjects = 10000;

void Updates_Bare(benchmark::State& state) {
    std::vector<std::unique_ptr<Counter>> counters;
    for (int i = 0; i < kObjects; ++i) counters.push_back(std::make_unique<Counter>());
    for (auto _ : state)
        for (auto& counter : counters) {
            counter->Count();
            benchmark::DoNotOptimize(counter->value);
        }
}
BENCHMARK(Updates_Bare);

void Updates_Engine(benchmark::State& state) {
    Engine engine({});
    for (int i = 0; i < kObjects; ++i) Object::Create("o")->AddComponent<CounterComponent>();
    World::Update();
    for (auto _ : state) World::Update();
}
BENCHMARK(Updates_Engine);

constexpr int kBoxes = 1000;
constexpr float kField = 60;

Vec2 Start(int i) { return {float(i % 40) / 40 * kField, float(i / 40) / 25 * 4}; }

void Boxes_Bare(benchmark::State& state) {
    b2DynamicTree tree;
    struct Counted {
        bool QueryCallback(int) { return ++hits, true; }
        int hits = 0;
    } counted;
    std::vector<int> proxies;
    auto bounds = [](Vec2 p) { return b2AABB{{p.x - 0.5f, p.y - 0.5f}, {p.x + 0.5f, p.y + 0.5f}}; };
    for (int i = 0; i < kBoxes; ++i) proxies.push_back(tree.CreateProxy(bounds(Start(i)), nullptr));
    float shift = 0;
    for (auto _ : state) {
        shift += 0.02f;
        for (int i = 0; i < kBoxes; ++i) {
            b2AABB now = bounds(Start(i) + Vec2{shift, 0});
            if (!tree.GetFatAABB(proxies[size_t(i)]).Contains(now))
                tree.MoveProxy(proxies[size_t(i)], now, {0, 0});
        }
        for (int i = 0; i < kBoxes; ++i) tree.Query(&counted, bounds(Start(i) + Vec2{shift, 0}));
    }
    benchmark::DoNotOptimize(counted.hits);
}
BENCHMARK(Boxes_Bare);

void Boxes_Engine(benchmark::State& state) {
    Engine engine({});
    std::vector<Object*> objects;
    for (int i = 0; i < kBoxes; ++i) {
        objects.push_back(Object::Create("o"));
        objects.back()->SetLocalPosition(Start(i));
        objects.back()->AddComponent<Collider>();
    }
    float shift = 0;
    for (auto _ : state) {
        shift += 0.02f;
        for (int i = 0; i < kBoxes; ++i) objects[size_t(i)]->SetLocalPosition(Start(i) + Vec2{shift, 0});
        for (int i = 0; i < kBoxes; ++i)
            benchmark::DoNotOptimize(Queries::Overlap(Start(i) + Vec2{shift, 0}, {1, 1}, ~0u));
    }
}
BENCHMARK(Boxes_Engine);

}  // namespace
