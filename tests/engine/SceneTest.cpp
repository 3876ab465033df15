#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"

using namespace engine;

namespace {

std::string sCalls;

class Recorder : public Component {
public:
    FIELDS(Recorder, friendOfMine, friends, word, place)
    Ref<Recorder> friendOfMine;
    std::vector<Ref<Object>> friends;
    std::string word;
    Vec2 place;

    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void Update() override { Note("update"); }
    void LateUpdate() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

private:
    void Note(const char* what) { sCalls += GetObject()->Name() + "." + what + " "; }
};
REGISTER_COMPONENT(Recorder)

// Does what it is told when it is created or enabled.
class Meddler : public Component {
public:
    FIELDS(Meddler)
    std::function<void(Object&)> created, enabled;

    void OnCreate() override {
        sCalls += "(";
        if (created) created(*GetObject());
        sCalls += ") ";
    }
    void OnEnable() override {
        sCalls += GetObject()->Name() + ".on ";
        if (enabled) enabled(*GetObject());
    }
};
REGISTER_COMPONENT(Meddler)

std::string Calls() { return std::exchange(sCalls, ""); }

Routine Walk(std::string* steps) {
    *steps += "a";
    co_await NextFrame();
    *steps += "b";
    co_await Seconds(0.05f);
    *steps += "c";
}
Routine WalkTwice(std::string* steps) {
    co_await Walk(steps);
    co_await Walk(steps);
    co_await EndOfFrame();
    *steps += "!";
}

}  // namespace

TEST(Scene, HooksRunInsideActivationAndInOrder) {
    TestRun run;
    Calls();
    Object* parent = Object::Create("p");
    parent->SetActive(false);
    Object* child = Object::Create("c", parent);
    child->AddComponent<Recorder>();
    parent->AddComponent<Recorder>();
    EXPECT_EQ(Calls(), "");
    parent->SetActive(true);
    EXPECT_EQ(Calls(), "p.create c.create p.enable c.enable ");
    run.Frames(1);
    EXPECT_EQ(Calls(), "p.start c.start p.update c.update p.late c.late ");
    child->SetActive(false);
    EXPECT_EQ(Calls(), "c.disable ");
    child->SetActive(true);
    EXPECT_EQ(Calls(), "c.enable ");
    child->GetComponent<Recorder>()->SetEnabled(false);
    Calls();
    run.Frames(1);
    EXPECT_EQ(Calls(), "p.update p.late ");

    Ref<Object> gone = parent;
    Ref<Recorder> component = child->GetComponent<Recorder>();
    parent->Destroy();
    EXPECT_TRUE(gone);
    run.Frames(1);
    EXPECT_FALSE(gone);
    EXPECT_FALSE(component);
    EXPECT_EQ(Calls(), "p.update p.late p.disable p.destroy c.destroy ");
}

TEST(Scene, HooksMayChangeWhatIsBeingActivated) {
    TestRun run;
    auto add = [](const char* name, Object* parent) {
        Object* object = Object::Create(name, parent);
        return object->AddComponent<Meddler>();
    };
    Object* root = Object::Create("root");
    root->SetActive(false);

    // One hides itself, one adds another component, one comes to the front, one joins another parent.
    add("a", root)->created = [](Object& object) { object.SetActive(false); };
    add("b", root)->created = [](Object& object) { object.AddComponent<Recorder>(); };
    add("c", root)->enabled = [](Object& object) { object.SetAsLastSibling(); };
    add("d", root)->enabled = [&](Object& object) { object.SetParent(nullptr); };
    add("e", root);
    Calls();
    root->SetActive(true);
    EXPECT_EQ(Calls(), "() (b.create b.enable ) () () () b.on c.on d.on e.on ");
    Object* alone = Object::Create("alone");
    alone->SetActive(false);
    alone->AddComponent<Meddler>()->created = [](Object& object) { object.SetActive(false); };
    alone->SetActive(true);
    EXPECT_FALSE(alone->GetComponent<Meddler>()->IsRunning());

    // What is enabled while its parent goes away does not run.
    Object* other = Object::Create("other");
    other->SetActive(false);
    add("first", other)->enabled = [&](Object&) { other->SetActive(false); };
    auto* second = add("second", other);
    other->SetActive(true);
    EXPECT_FALSE(second->IsRunning());
}

TEST(Scene, CopiesPointIntoThemselves) {
    TestRun run;
    auto original = Object::CreateTemplate("Row");
    Object* button = original->AddTemplateChild(Object::CreateTemplate("button"));
    Object* other = Object::Create("other");
    auto* recorder = original->AddComponent<Recorder>();
    recorder->friendOfMine = button->AddComponent<Recorder>();
    recorder->friends = {button, other};
    recorder->word = "hello";
    EXPECT_TRUE(original->IsTemplate());
    Calls();

    Object* copy = original->Copy(other, "Row 2");
    auto* twin = copy->GetComponent<Recorder>();
    EXPECT_EQ(Calls(), "Row 2.create button.create Row 2.enable button.enable ");
    EXPECT_EQ(twin->friendOfMine, copy->Find("button")->GetComponent<Recorder>());
    EXPECT_EQ(twin->friends[0], copy->Find("button"));
    EXPECT_EQ(twin->friends[1], other);
    EXPECT_EQ(twin->word, "hello");
}

TEST(Scene, TemplatesWireByNameAndNameWhatIsWrong) {
    TestRun run;
    JsonPlace place{"panels/Safe"};
    auto made = Template::Read(ParseJson(R"({
        "name": "Safe", "rect": {"sizeDelta": [400, 200]},  // comments may stand here
        "components": [{"type": "Recorder", "friendOfMine": "Bottom/btnOk", "friends": ["Bottom", "nobody"], "word": 3,
                        "colour": 1}, {"type": "Unheard"}],
        "children": [{"name": "Bottom", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0],
                                                 "sizeDelta": [-40, 50]},
                      "children": [{"name": "btnOk", "components": [{"type": "Recorder"}]},
                                   {"name": "star"}, {"name": "star", "layer": 40}]}]
    })",
                                         place),
                               place);
    auto* recorder = made->GetComponent<Recorder>();
    EXPECT_EQ(recorder->friendOfMine->GetObject()->Name(), "btnOk");
    EXPECT_EQ(made->Find("Bottom")->Rect()->Size(), (Vec2{360, 50}));
    EXPECT_EQ(made->Find("Bottom")->LocalPosition(), (Vec3{0, -100}));
    EXPECT_EQ(made->Find("Bottom")->Children().size(), 3u);
    EXPECT_EQ(run.errors, (std::vector<std::string>{
                              "panels/Safe: Safe: Recorder has no field \"colour\"",
                              "panels/Safe: Safe: there is no component \"Unheard\"",
                              "panels/Safe: Safe: Bottom: layer: expected a layer from 0 to 31",
                              "panels/Safe: Safe: Recorder: friends: row 1: no object \"nobody\"",
                              "panels/Safe: Safe: Recorder: word: expected a text",
                          }));
}

TEST(Scene, PlacesSurviveANewParent) {
    TestRun run;
    Object* mirrored = Object::Create("mirrored");
    mirrored->SetLocalPosition({10, 5, 2});
    mirrored->SetLocalScale({-2, 2});
    Object* child = Object::Create("child", mirrored);
    child->SetLocalPosition({1, 1, 1});
    child->SetLocalAngle(30);
    EXPECT_EQ(child->Position(), (Vec3{8, 7, 3}));
    Affine before = child->Place();
    child->SetParent(nullptr);
    Affine after = child->Place();
    EXPECT_NEAR(before.a, after.a, 1e-4);
    EXPECT_NEAR(before.d, after.d, 1e-4);
    EXPECT_NEAR(before.b, after.b, 1e-4);
    EXPECT_EQ(child->Position(), (Vec3{8, 7, 3}));
    child->SetParent(mirrored);
    EXPECT_NEAR(child->LocalPosition().x, 1, 1e-5);
    EXPECT_NEAR(child->LocalAngle(), 30, 1e-3);
    mirrored->SetParent(child);
    EXPECT_EQ(run.errors.size(), 1u);
}

TEST(Routine, RunsAtOnceWaitsAndNests) {
    TestRun run;
    std::string steps;
    RoutineHandle handle = Routines::Start(WalkTwice(&steps));
    EXPECT_EQ(steps, "a");
    run.Frames(1);
    EXPECT_EQ(steps, "ab");
    run.Frames(2);
    EXPECT_EQ(steps, "ab");
    run.Frames(1);
    EXPECT_EQ(steps, "abca");
    run.Frames(10);
    EXPECT_EQ(steps, "abcabc!");
    EXPECT_FALSE(handle.IsRunning());
}

TEST(Routine, EndsWithItsOwner) {
    TestRun run;
    Object* object = Object::Create("owner");
    auto* owner = object->AddComponent<Recorder>();
    std::string steps;
    owner->StartRoutine(Walk(&steps));
    object->SetActive(false);
    run.Frames(5);
    EXPECT_EQ(steps, "a");
    owner->StartRoutine(Walk(&steps));
    EXPECT_EQ(run.errors.size(), 1u);

    steps.clear();
    RoutineHandle handle = Routines::Start(Walk(&steps), owner);  // goes on while the owner is inactive
    run.Frames(1);
    object->Destroy();
    run.Frames(5);
    EXPECT_EQ(steps, "ab");
    EXPECT_FALSE(handle.IsRunning());
}

TEST(Routine, ADelayedCallReplacesItsEqual) {
    class Bell : public Referable {
    public:
        void Ring() {
            if (++rings == 1) Routines::CallLater(0.1f, {this, &Bell::Ring});
        }
        int rings = 0;
    };
    TestRun run;
    auto bell = std::make_unique<Bell>(), other = std::make_unique<Bell>();
    Routines::CallLater(0.1f, {bell.get(), &Bell::Ring});
    Routines::CallLater(0.1f, {other.get(), &Bell::Ring});
    run.Frames(4);
    Routines::CallLater(0.1f, {bell.get(), &Bell::Ring});
    run.Frames(4);
    EXPECT_EQ(bell->rings, 0);
    EXPECT_EQ(other->rings, 1);
    Routines::CancelCall({other.get(), &Bell::Ring});
    run.Frames(10);
    EXPECT_EQ(bell->rings, 2);
    EXPECT_EQ(other->rings, 1);
    Routines::CallLater(0.1f, {bell.get(), &Bell::Ring});
    bell.reset();
    run.Frames(10);
    EXPECT_EQ(run.errors.size(), 0u);
}

TEST(Tween, CompletesOnceAndMayStartTheNext) {
    TestRun run;
    std::vector<float> values;
    int completed = 0;
    Tween::Settings settings{.to = 10, .seconds = 0.1f, .ease = ease::Linear, .id = 7};
    settings.update = [&](float value) { values.push_back(value); };
    settings.complete = [&] {
        if (++completed == 1) Tween::Start(settings);
    };
    Tween::Start(settings);
    Time::SetScale(0);
    run.Frames(3);
    EXPECT_FLOAT_EQ(values.back(), 0);
    Time::SetScale(1);
    Tween::Complete(7);
    EXPECT_FLOAT_EQ(values.back(), 10);
    EXPECT_TRUE(Tween::IsRunning(7));
    run.Frames(10);
    EXPECT_EQ(completed, 2);
    EXPECT_FALSE(Tween::IsRunning(7));
}
