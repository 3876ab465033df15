// What the engine adds to the bare work.
#include <box2d/b2_dynamic_tree.h>

#include "Ratio.h"
#include "engine/app/Engine.h"
#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

struct Counter {
    float value = 0;
    // The value tends towards 1000, since 1000 * 0.999 + 1 is 1000 again, so it stays finite
    // however many iterations run.
    void Count() { value = value * 0.999f + 1; }
};

// Does the same Count as the plain loop, so the difference between the two sides is what the
// engine spends on reaching each component.
class CounterComponent : public Component {
public:
    FIELDS(CounterComponent)
    Counter counter;
    void Update() override { counter.Count(); }
};
REGISTER_COMPONENT(CounterComponent)

// 10,000 objects updated against a plain loop.
void Updates(benchmark::State& state) {
    constexpr int kObjects = 10000;
    Engine engine({});
    // Each counter has its own allocation, so the plain loop follows a pointer per item too.
    std::vector<std::unique_ptr<Counter>> counters;
    for (int i = 0; i < kObjects; ++i) {
        counters.push_back(std::make_unique<Counter>());
        Object::Create("counter")->AddComponent<CounterComponent>();
    }
    // One update ahead of the timing keeps work that is done once for new objects out of the
    // ratio.
    World::Update();
    Ratio ratio;
    for (auto _ : state) {
        ratio.Measure([] { World::Update(); },
                      [&] {
                          for (auto& counter : counters) {
                              counter->Count();
                              // Without this the compiler might drop the bare loop, as nothing
                              // else reads the values.
                              benchmark::DoNotOptimize(counter->value);
                          }
                      });
    }
    ratio.Report(state);
}
BENCHMARK(Updates)->Unit(benchmark::kMicrosecond);

struct BoxCounter {
    // The tree ends a query when the callback returns false; true makes it go on to each further
    // overlap.
    bool QueryCallback(int) { return ++hits, true; }
    int hits = 0;
};

b2AABB Bounds(Vec2 center) {
    return {{center.x - 0.5f, center.y - 0.5f}, {center.x + 0.5f, center.y + 0.5f}};
}

// 1,000 moving boxes with 1,000 queries a step against the bare box tree, which only counts its hits.
void Queries(benchmark::State& state) {
    constexpr int kBoxes = 1000;
    // A grid of 40 columns and 25 rows: box 41 starts at (1.5, 0.16). Unit boxes leave gaps of 0.5
    // between columns but overlap along a column, up to six rows away (6 * 0.16 = 0.96).
    auto start = [](int i) { return Vec2{float(i % 40) * 1.5f, float(i / 40) * 0.16f}; };
    Engine engine({});
    b2DynamicTree tree;
    BoxCounter counted;
    std::vector<Object*> objects;
    std::vector<int> proxies;
    for (int i = 0; i < kBoxes; ++i) {
        objects.push_back(Object::Create("box"));
        objects.back()->SetLocalPosition(start(i));
        objects.back()->AddComponent<Collider>();
        proxies.push_back(tree.CreateProxy(Bounds(start(i)), nullptr));
    }
    Vec2 shift;
    std::vector<Hit> hits;
    Ratio ratio;
    for (auto _ : state) {
        shift.x += 0.02f;
        ratio.Measure(
            [&] {
                // Every box moves before the first query, on both sides, so the queries find the
                // positions of the same step.
                for (int i = 0; i < kBoxes; ++i) objects[size_t(i)]->SetLocalPosition(start(i) + shift);
                for (int i = 0; i < kBoxes; ++i)
                    engine::Queries::BoxCast(start(i) + shift, {1, 1}, {}, 0, ~0u, hits);
            },
            [&] {
                for (int i = 0; i < kBoxes; ++i) {
                    b2AABB now = Bounds(start(i) + shift);
                    int proxy = proxies[size_t(i)];
                    // The tree stores bounds with a margin. A step of 0.02 often stays inside it,
                    // and then the tree needs no change.
                    if (!tree.GetFatAABB(proxy).Contains(now)) tree.MoveProxy(proxy, now, {0, 0});
                }
                for (int i = 0; i < kBoxes; ++i) tree.Query(&counted, Bounds(start(i) + shift));
            });
    }
    benchmark::DoNotOptimize(counted.hits);
    ratio.Report(state);
}
BENCHMARK(Queries)->Unit(benchmark::kMicrosecond);

}  // namespace
