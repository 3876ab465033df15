#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/scene/World.h"
#include "engine/ui/graphics/Image.h"
#include "framework/scene/ComponentExtension.h"
#include "framework/scene/SceneLoader.h"
#include "framework/scene/TransformExtension.h"
#include "framework/time/waits/CustomWait.h"
#include "framework/time/waits/RoutineMediator.h"

using namespace Utilities::Common;

namespace {

struct Waits : testing::Test {
    TestRun run;
    std::string calls;

    void SetUp() override {
        RoutineMediator::Instance();
        run.Frames(1);
    }
    engine::Delegate<void(float)> Note(std::string name) {
        return [this, name](float) { calls += name + " "; };
    }
    WaitUtil::Countdown Countdown(int id, float seconds, std::string name) {
        auto event = std::make_shared<WaitUtil::CountdownEvent>(id);
        event->waitTime = seconds;
        event->doSomething = Note(std::move(name));
        return event;
    }
};

}  // namespace

TEST_F(Waits, CountdownsFireNewestFirstOnTheirOwnTime) {
    float overtime = 0;
    WaitUtil::Start(0, [&](float seconds) { overtime = seconds; });
    WaitUtil::Start(0.1f, Note("scaled"));
    WaitUtil::Start(0.1f, true, Note("real"));
    run.Frames(1);
    EXPECT_FLOAT_EQ(overtime, 0.02f);
    engine::Time::SetScale(0);
    run.Frames(10);
    EXPECT_EQ(calls, "real ");
    engine::Time::SetScale(1);
    run.Frames(5);
    EXPECT_EQ(calls, "real scaled ");

    calls.clear();
    WaitUtil::Start(0.01f, Note("1"));
    WaitUtil::Start(0.01f, Note("2"));
    run.Frames(2);
    EXPECT_EQ(calls, "2 1 ");
}

TEST_F(Waits, LongOnesEndOnTime) {
    CountdownEventsManager countdowns;
    countdowns.Register(Countdown(0, 3600, "over"));
    for (int frame = 0; frame < 3599 * 60; ++frame) countdowns.Update(1 / 60.f, 0);
    EXPECT_EQ(calls, "");
    for (int frame = 0; frame < 2 * 60; ++frame) countdowns.Update(1 / 60.f, 0);
    EXPECT_EQ(calls, "over ");
}

TEST_F(Waits, OneWithAnIdReplacesTheOther) {
    WaitUtil::Start(Countdown(7, 0.01f, "old"));
    WaitUtil::Start(Countdown(8, 0.01f, "other"));
    WaitUtil::Start(Countdown(7, 0.01f, "new"));
    WaitUtil::Start(Countdown(9, 0.01f, "removed"));
    WaitUtil::RemoveCountdownEvent(9);
    WaitUtil::RemoveCountdownEvent(10);
    run.Frames(3);
    EXPECT_EQ(calls, "other new ");
}

TEST_F(Waits, CallbacksMayChangeTheList) {
    auto last = Countdown(0, 0.01f, "last");
    auto kept = Countdown(0, 0.03f, "kept");
    WaitUtil::Start(last);
    WaitUtil::Start(kept);
    WaitUtil::Start(0.01f, [&](float) {
        calls += "remover ";
        WaitUtil::RemoveCountdownEvent(last);
        WaitUtil::Start(0, Note("added"));
    });
    WaitUtil::Start(0.01f, [](float) { throw std::runtime_error("broken"); });
    run.Frames(1);
    EXPECT_EQ(calls, "remover ");
    EXPECT_EQ(run.errors.size(), 1u);
    run.Frames(3);
    EXPECT_EQ(calls, "remover added kept ");

    // One that starts itself anew from its own call.
    calls.clear();
    auto again = std::make_shared<WaitUtil::CountdownEvent>(5);
    again->waitTime = 0.01f;
    again->doSomething = [&, event = again.get()](float) {
        calls += "again ";
        if (calls.size() < 12) event->Run();
    };
    again->Run();
    run.Frames(5);
    EXPECT_EQ(calls, "again again ");
}

TEST_F(Waits, AutoRestartGoesOnUntilRemovedOrItsTargetIsGone) {
    engine::Object* object = engine::Object::Create("target");
    auto event = Countdown(0, 0.04f, "");
    event->autoRestart = true;
    event->doSomething = {object, [&](float) { calls += "x"; }};
    WaitUtil::Start(event);
    run.Frames(8);
    EXPECT_EQ(calls, "xxxx");
    bool breaks = true;
    event->breakCondition = [&] { return breaks; };
    run.Frames(8);
    EXPECT_EQ(calls, "xxxx");
    breaks = false;
    object->Destroy();
    run.Frames(8);
    EXPECT_EQ(calls, "xxxx");
    EXPECT_TRUE(RoutineMediator::Instance().countdowns.IsEmpty());
}

TEST_F(Waits, ConditionsQueuedActionsAndTasks) {
    bool ready = false;
    auto event = std::make_shared<WaitUtil::ConditionEvent>();
    event->triggerCondition = [&] { return ready; };
    event->onTrigger = [&] { calls += "ready "; };
    event->onUpdate = [&] { calls += "not yet "; };
    event->Start();
    run.Frames(2);
    ready = true;
    run.Frames(2);
    EXPECT_EQ(std::exchange(calls, ""), "not yet not yet ready ");

    std::promise<int> work;
    WaitUtil::WaitTask<int>(work.get_future().share(), [&] { calls += "done "; });
    WaitUtil::Enqueue([&] { calls += "1 "; });
    WaitUtil::Enqueue([&] { calls += "2 "; });
    run.Frames(1);
    EXPECT_EQ(calls, "1 ");
    work.set_value(1);
    run.Frames(2);
    EXPECT_EQ(calls, "1 done 2 ");
}

TEST_F(Waits, CustomOnesTellHowTheyEnd) {
    std::string told;
    auto wait = std::make_unique<CustomWait>();
    wait->onStart = [&] { told += "start "; };
    wait->onComplete = [&] { told += "complete "; };
    wait->onBreak = [&] { told += "break "; };
    wait->waitTime = 1;
    wait->offsetTime = 0.5f;
    wait->Run();
    run.Frames(1, 0.25f);
    EXPECT_TRUE(wait->isRunning());
    EXPECT_NEAR(wait->GetProgress(), 0.75f, 0.03f);
    run.Frames(2, 0.25f);
    EXPECT_FALSE(wait->isRunning());
    wait->breakCondition = [] { return true; };
    wait->Run();
    wait->breakCondition = {};
    wait->Run();
    wait = nullptr;
    run.Frames(9, 0.25f);
    EXPECT_EQ(told, "start complete start break start ");
}

TEST_F(Waits, UpdatersAreCalledOnceAFrame) {
    struct Updater : IUpdate {
        int calls = 0;
        void Update(float) override { ++calls; }
    };
    auto updater = std::make_shared<Updater>();
    WaitUtil::AddUpdate(updater);
    WaitUtil::AddUpdate(updater);
    run.Frames(3);
    WaitUtil::RemoveUpdate(updater);
    run.Frames(3);
    EXPECT_EQ(updater->calls, 3);
}

TEST(ComponentExtension, UsesRowsAgain) {
    TestRun run;
    engine::Object* parent = engine::Object::Create("list");
    std::vector<engine::Ref<engine::Object>> rows{engine::Object::Create("Template", parent)};
    engine::Object* second = ComponentExtension::Obtain(rows, parent);
    EXPECT_EQ(second->Name(), "Template_2");
    EXPECT_TRUE(second->ActiveSelf());
    ComponentExtension::Free(rows);
    EXPECT_EQ(ComponentExtension::Obtain(rows, parent), rows[0]);
    EXPECT_FALSE(rows[0]->ActiveSelf());
    EXPECT_EQ(rows.size(), 2u);
    ComponentExtension::Prepare(rows, second, parent, 2, "more");
    EXPECT_EQ(rows[3]->Name(), "more");
    ComponentExtension::SetActive(static_cast<engine::Component*>(nullptr), true);
    EXPECT_EQ(run.errors.size(), 1u);
}

TEST(TransformExtension, FindsCornersWhateverThePivot) {
    TestRun run;
    auto* rect = engine::Object::Create("widget")->AddComponent<engine::RectTransform>();
    rect->sizeDelta = {100, 40};
    rect->pivot = {0, 1};
    rect->anchoredPosition = {10, 20};
    EXPECT_EQ(TransformExtension::TopLeft(rect), (engine::Vec2{10, 20}));
    EXPECT_EQ(TransformExtension::BotLeft(rect), (engine::Vec2{10, -20}));
    EXPECT_EQ(TransformExtension::Center(rect), (engine::Vec2{60, 0}));
    EXPECT_EQ(TransformExtension::Bounds(rect).max, (engine::Vec2{110, 20}));
}

TEST(ComponentExtension, SizesImagesAfterTheirPictures) {
    TestRun run;
    auto* object = engine::Object::Create("image");
    object->AddComponent<engine::RectTransform>();
    auto* image = object->AddComponent<engine::Image>();
    EXPECT_EQ(ComponentExtension::SketchByFixedWidth(image, 30), (engine::Vec2{30, 30}));
    EXPECT_EQ(object->Rect()->Size(), (engine::Vec2{100, 100}));
    auto sprite = std::make_shared<engine::Sprite>();
    sprite->size = {200, 50};
    image->sprite = sprite;
    EXPECT_EQ(ComponentExtension::SketchByFixedWidth(image, 40), (engine::Vec2{40, 10}));
    EXPECT_EQ(ComponentExtension::SketchByFixedHeight(image, 25), (engine::Vec2{100, 25}));
    EXPECT_EQ(ComponentExtension::SetNativeSize(image, {80, 80}), (engine::Vec2{80, 50}));
    EXPECT_EQ(object->Rect()->Size(), (engine::Vec2{80, 50}));
}

TEST(SceneLoader, FillsTheBarForTheMinimumTime) {
    TestFolder assets;
    std::filesystem::create_directory(assets.path / "scenes");
    std::ofstream(assets.path / "scenes/Next.json") << R"({"children": [{"name": "one"}, {"name": "two"}]})";
    TestRun run({}, assets.path);
    std::vector<float> progress;
    bool loadedAtCompletion = true;
    auto load = SceneLoader::LoadScene(
        "Next", false, true, [&](float share) { progress.push_back(share); },
        [&] { loadedAtCompletion = engine::World::IsSceneLoaded("Next"); }, 0.5f);
    run.Frames(20);
    EXPECT_FALSE(load->IsDone());
    EXPECT_GT(progress.back(), 0.8f);
    engine::Time::SetScale(0);
    float halted = progress.back();
    run.Frames(20);
    EXPECT_EQ(progress.back(), halted);
    engine::Time::SetScale(1);
    run.Frames(8);
    EXPECT_TRUE(load->IsDone());
    EXPECT_FALSE(loadedAtCompletion);
    EXPECT_EQ(progress.front(), 0);
    EXPECT_FLOAT_EQ(progress[1], -0.2f);
    EXPECT_EQ(progress.back(), 1);
    EXPECT_TRUE(std::is_sorted(progress.begin() + 1, progress.end()));

    bool completed = false;
    EXPECT_FALSE(SceneLoader::LoadScene("Next", true, true, {}, [&] { completed = true; }));
    EXPECT_TRUE(completed);
    completed = false;
    SceneLoader::UnloadScene("Next", {}, [&] { completed = true; });
    run.Frames(2);
    EXPECT_TRUE(completed);
    EXPECT_FALSE(engine::World::FindObject("two"));
}
