/*
 * Checks pools that hand out copies of a template and take them back, alone, filled from the
 * scene, or gathered in a container with one pool for each template. An item moves between a
 * waiting and an active list, and the tests follow it by comparing pointers and list sizes. They
 * also destroy or switch off items behind the pool's back, which it has to cope with at the next
 * spawn.
 */
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/scene/CustomPoolBuiltIn.h"
#include "framework/scene/PoolsContainer.h"

using namespace Utilities::Common;
using engine::Object;

namespace {
class Bullet : public engine::Component {
public:
    FIELDS(Bullet)
};
REGISTER_COMPONENT(Bullet)

struct Pools : testing::Test {
    // Declared first, so that it is created before the template and destroyed after it.
    TestRun run;
    std::unique_ptr<Object> stored = Object::CreateTemplate("Bullet");
    Bullet* original = stored->AddComponent<Bullet>();
};
}  // namespace

TEST_F(Pools, HandOutTheLongestWaiting) {
    CustomPool<Bullet> pool(original, 3, nullptr, false, "Shot");
    EXPECT_EQ(pool.Parent()->Name(), "Pool_Shot");
    auto waiting = pool.InactiveList();
    ASSERT_EQ(waiting.size(), 3u);
    EXPECT_EQ(waiting[0]->GetObject()->Name(), "Bullet");
    EXPECT_FALSE(waiting[0]->GetObject()->ActiveSelf());
    bool reused;
    for (auto& item : waiting) EXPECT_EQ(pool.Spawn({1, 2}, true, &reused), item);
    EXPECT_TRUE(reused);
    Bullet* fourth = pool.Spawn({}, false, &reused);
    EXPECT_FALSE(reused);
    // The copies made in advance kept the template's name, while one made on demand takes the name
    // of the pool.
    EXPECT_EQ(fourth->GetObject()->Name(), "Shot");
    EXPECT_TRUE(fourth->GetObject()->ActiveSelf());

    pool.Release(waiting[1]);
    pool.Release(waiting[0]);
    // Already waiting, so it is neither listed twice nor moved back: it has waited longest and
    // comes out next.
    pool.Release(waiting[1]);
    EXPECT_EQ(pool.InactiveList().size(), 2u);
    EXPECT_EQ(pool.Spawn(), waiting[1]);
    pool.Release(fourth);
    // Now the last one released comes first, although waiting[0] has waited longer.
    pool.takesNewest = true;
    EXPECT_EQ(pool.Spawn(), fourth);
    pool.takesNewest = false;
    pool.ReleaseAll();
    EXPECT_EQ(pool.InactiveList().size(), 4u);
    EXPECT_TRUE(pool.ActiveList().empty());

    pool.limitNumber = 2;
    Bullet* oldest = pool.Spawn();
    pool.Spawn();
    pool.Spawn();
    // The third spawn went over the limit of 2, so the item that had been out longest was taken
    // back.
    EXPECT_FALSE(pool.FindFromActive(oldest));
    EXPECT_EQ(pool.ActiveList().size(), 2u);
}

TEST_F(Pools, TakeBackWhatWasOnlySwitchedOff) {
    CustomPool<Bullet> pool(original, 1, nullptr, false, "", true);
    Bullet* item = pool.Spawn();
    item->GetObject()->SetActive(false);
    EXPECT_EQ(pool.Spawn(), item);
    EXPECT_EQ(pool.InactiveList().size(), 1u);

    item->GetObject()->Destroy();
    pool.InactiveList()[0]->GetObject()->Destroy();
    // Both items were destroyed without telling the pool, which must then make a new one and not
    // hand out a dead one.
    run.Frames(1);
    EXPECT_NE(pool.Spawn(), nullptr);
}

TEST_F(Pools, BuiltInOnesBeginWithWhatStandsInTheScene) {
    Object* place = Object::Create("place");
    auto* shown = Object::Create("shown", place)->AddComponent<Bullet>();
    auto* hidden = Object::Create("hidden", place)->AddComponent<Bullet>();
    hidden->GetObject()->SetActive(false);
    CustomPoolBuiltIn<Bullet> pool;
    engine::ReadJson(engine::Json::parse(R"({"mBuiltInObjs": ["shown", "hidden"]})"), pool,
                     {.name = "pool", .scope = place});
    pool.Init();
    EXPECT_EQ(shown->GetObject()->Parent()->Name(), "shown_BuiltInPool");
    // The hidden object counts as waiting and the shown one as active, so the second spawn finds
    // none left and copies the shown one.
    EXPECT_EQ(pool.Spawn(), hidden);
    EXPECT_EQ(pool.Spawn()->GetObject()->Name(), "shown");
    pool.Release(shown->GetObject());
    // Three were active: the shown object, the hidden one and the copy.
    EXPECT_EQ(pool.ActiveList().size(), 2u);
}

TEST_F(Pools, ContainersKeepOneForEachTemplate) {
    PoolsContainer<Object> pools("pools", 1, nullptr);
    Object* placed = Object::Create("placed");
    Object* copy = pools.Spawn(placed, {3, 4});
    // A template that stands in the scene is switched off and moved under the container, whereas
    // the stored one below stays active.
    EXPECT_FALSE(placed->ActiveSelf());
    EXPECT_EQ(placed->Parent()->Name(), "pools");
    EXPECT_EQ(copy->Position(), (engine::Vec3{3, 4}));
    EXPECT_EQ(pools.Get(placed), pools.Add(placed));
    Object* other = pools.Get(stored.get())->Spawn();
    EXPECT_TRUE(stored->ActiveSelf());
    EXPECT_EQ(pools.GetActiveList().size(), 2u);
    pools.Release(other);
    // The container is given just the item and has to find which of its pools it came from.
    pools.Release(copy);
    EXPECT_TRUE(pools.GetActiveList().empty());

    Object* outsider = Object::Create("outsider");
    pools.CreatePool(placed, {outsider});
    EXPECT_EQ(pools.FindComponent(outsider), outsider);
    EXPECT_EQ(outsider->Parent()->Name(), "pools");

    // A pool made elsewhere gives its items to the one that is there, but for those that are gone.
    auto elsewhere = std::make_shared<CustomPool<Object>>(placed, 2, nullptr);
    elsewhere->InactiveList()[0]->Destroy();
    run.Frames(1);
    pools.Add(elsewhere);
    // The pool made elsewhere still lists its dead item at 0, so the survivor is at 1.
    EXPECT_EQ(pools.FindComponent(elsewhere->InactiveList()[1]), elsewhere->InactiveList()[1]);
}
