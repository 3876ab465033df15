/*
 * Tests the stack of PanelController with a subclass that records what it hears. Panels are pushed
 * onto a root or onto one another, and changes complete over several frames. A test therefore
 * calls an operation, steps frames and then compares three things: the stack, the active children
 * and the record. The later tests interrupt the show and hide effects and check touches meanwhile.
 */
#include <gtest/gtest.h>

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Fingers.h"
#include "framework/ui/panels/PanelController.h"

using namespace engine;
using Utilities::Components::PanelController;

namespace {

// Tells what happens to it and to the panels on it: shown ones as +name, hidden ones as -name.
class HeardPanel : public PanelController {
public:
    FIELDS_WITH_BASE(HeardPanel, PanelController)

    void OnAnyChildShow(PanelController* panel) override {
        // The base class does its own work first; the override only adds the name to the record.
        PanelController::OnAnyChildShow(panel);
        heard += "+" + panel->GetObject()->Name();
    }
    void OnAnyChildHide(PanelController* panel) override {
        PanelController::OnAnyChildHide(panel);
        heard += "-" + panel->GetObject()->Name();
    }
    void Init() override { ++inits; }
    // Both effects last 0.3 seconds, long enough to interrupt. Panels without enableFXTransition
    // do not wait for them, which is why other tests need only a few frames.
    Routine IE_ShowFX() override { co_await Seconds(0.3f); }
    Routine IE_HideFX() override { co_await Seconds(0.3f); }

    // Lists the stack from bottom to top, hidden panels included, while Visible() lists only what
    // is active.
    std::string Stack() const {
        std::string names;
        for (PanelController* panel : panelStack) names += panel->GetObject()->Name();
        return names;
    }

    std::string heard;
    int inits = 0;
};
REGISTER_COMPONENT(HeardPanel)

struct PanelsTest : testing::Test, Fingers {
    HeardPanel* root = Add<HeardPanel>("root", {}, {1920, 1080});

    HeardPanel* Panel(const std::string& name, PanelController* parent = nullptr) {
        Object* object =
            Add(name.c_str(), {}, {800, 600}, (parent ? parent : root)->GetObject())->GetObject();
        // The object is off before the panel is added, so a panel starts hidden and appears only
        // when pushed.
        object->SetActive(false);
        return object->AddComponent<HeardPanel>();
    }
    std::string Visible() const {
        std::string names;
        for (const auto& child : root->GetObject()->Children())
            if (child->ActiveSelf()) names += child->Name();
        return names;
    }
};

}  // namespace

TEST_F(PanelsTest, StackAnswersEachOperation) {
    std::map<char, HeardPanel*> panels;
    for (char name : std::string("ABCDP")) panels[name] = Panel(std::string(1, name));
    HeardPanel *a = panels['A'], *b = panels['B'], *p = panels['P'];

    // One row: the stack to build, the operation, and what the stack, the screen and the record
    // must hold afterwards.
    struct Case {
        const char* stack;  // pushed on top of one another; the locked ones in lower case
        std::function<void()> act;
        const char* after;
        const char* visible;  // in drawing order
        const char* heard;
    };
    // With true as second argument PushPanel keeps the covered panel in the stack but hides it
    // (ABP, visible AP); with false it replaces it (AP). A locked panel is neither replaced nor
    // popped: popping everything from aBcD leaves AC. Operations that pop several panels report
    // one hide in all, so PopTillPanel(b) on ABCD closes C and D and is heard once, as -B.
    const Case cases[] = {
        {"AB", [&] { root->PushPanel(b, false); }, "AB", "AB", ""},
        {"AB", [&] { root->PushPanel(a, false); }, "AB", "AB", ""},
        {"AB", [&] { root->PushPanel(a, false, false); }, "AA", "A", "+A-B"},
        {"AB", [&] { root->PushPanel(p, false); }, "AP", "AP", "+P-B"},
        {"AB", [&] { root->PushPanel(p, true); }, "ABP", "AP", "+P-B"},
        {"AB", [&] { root->PushPanel(p, false, true, false); }, "AP", "AP", "+P-B"},
        {"Ab", [&] { root->PushPanel(p, false); }, "ABP", "ABP", "+P"},
        {"", [&] { root->PopPanel(); }, "", "", ""},
        {"A", [&] { root->PopPanel(); }, "", "", "-A"},
        {"a", [&] { root->PopPanel(); }, "A", "A", ""},
        {"", [&] { root->PopTillOneLeft(); }, "", "", ""},
        {"ABCD", [&] { root->PopTillOneLeft(); }, "A", "A", "-B"},
        {"ABcD", [&] { root->PopTillOneLeft(); }, "AC", "AC", "-B"},
        {"aBcD", [&] { root->PopAllPanels(); }, "AC", "AC", "-A"},
        {"ABCD", [&] { root->PopTillPanel(b); }, "AB", "AB", "-B"},
        {"AB", [&] { root->PopTillPanel(b); }, "AB", "AB", "-B"},
        {"ABCD", [&] { root->PopTillNoPanel(b); }, "A", "A", "-B"},
        {"ABCD", [&] { root->PopTillNoPanel(p); }, "ABCD", "ABCD", ""},
        {"ABC", [&] { root->PopAllThenPush(p); }, "P", "P", "-A+P"},
    };
    for (const Case& each : cases) {
        for (char name : std::string(each.stack)) {
            HeardPanel* panel = panels[char(std::toupper(name))];
            root->PushPanelToTop(panel);
            // The lock comes after the push and follows the case of the letter, so a panel left
            // over from an earlier row gets the right state too.
            panel->Lock(std::islower(name));
        }
        // The pushes have to settle before the record is cleared; otherwise their shows would be
        // counted with the operation under test.
        run.Frames(3);
        root->heard.clear();
        each.act();
        run.Frames(4);
        // The loop variable refers into the array, so the difference of the addresses is the
        // number of the row.
        int row = int(&each - cases);
        EXPECT_EQ(root->Stack(), each.after) << "case " << row;
        EXPECT_EQ(Visible(), each.visible) << "case " << row;
        EXPECT_EQ(root->heard, each.heard) << "case " << row;

        // Locked panels survive PopAllPanels, so they are unlocked first to leave an empty stack
        // for the next row.
        for (auto [name, panel] : panels) panel->Lock(false);
        root->PopAllPanels();
        run.Frames(4);
    }

    // What was kept comes back.
    root->PushPanelToTop(a);
    root->PushPanel(p, true);
    run.Frames(3);
    root->heard.clear();
    root->PopPanel(false);
    // Right after the call P is already gone and A not yet back, so nothing is visible until the
    // next frames bring A.
    EXPECT_EQ(Visible(), "");
    run.Frames(3);
    EXPECT_EQ(Visible(), "A");
    EXPECT_EQ(root->heard, "+A-P");
}

TEST_F(PanelsTest, TemplatesBecomeLivePanels) {
    auto original = Object::CreateTemplate("shop");
    Ref<HeardPanel> shop = original->AddComponent<HeardPanel>();
    HeardPanel* first = root->PushPanelToTop(shop);
    // Pushing a template makes a live copy and points the caller's Ref at it. The next push
    // therefore finds the same panel, and Init runs just once.
    EXPECT_EQ(shop.Get(), first);
    EXPECT_EQ(first->inits, 1);
    root->PopPanel();
    run.Frames(3);
    EXPECT_EQ(root->PushPanel(shop, false), first);
    EXPECT_EQ(first->inits, 1);
    root->PopPanel();
    run.Frames(3);

    auto once = Object::CreateTemplate("reward");
    Ref<HeardPanel> reward = once->AddComponent<HeardPanel>();
    reward->useOnce = true;
    EXPECT_EQ(root->GetCachedPanel(reward), nullptr);
    // With useOnce each push makes a new copy, and the Ref keeps pointing at the template. The
    // cache returns the newest copy.
    Ref<HeardPanel> one = root->PushPanelToTop(reward), two = root->PushPanelToTop(reward);
    EXPECT_NE(one.Get(), two.Get());
    EXPECT_TRUE(reward->GetObject()->IsTemplate());
    EXPECT_EQ(root->GetCachedPanel(reward), two.Get());
    run.Frames(3);
    root->PopPanel();
    run.Frames(3);
    // A used copy is still there shortly after its hide and is destroyed some frames later. The
    // older copy stays alive, but the cache does not fall back to it.
    EXPECT_TRUE(two);
    run.Frames(6);
    EXPECT_FALSE(two);
    EXPECT_TRUE(one);
    EXPECT_EQ(root->GetCachedPanel(reward), nullptr);
}

TEST_F(PanelsTest, BackClosesTheDeepestOpenPanel) {
    HeardPanel *low = Panel("low"), *high = Panel("high");
    HeardPanel *inner = Panel("inner", high), *deepest = Panel("deepest", inner);
    auto* close = Add("close", {300, 200}, {100, 100}, low->GetObject())->GetObject()->AddComponent<Button>();
    low->btnBack = close;
    root->PushPanelToTop(low);
    root->PushPanelToTop(high);
    high->PushPanelToTop(inner);
    inner->PushPanelToTop(deepest);
    run.Frames(3);
    // The search goes down through the nested stacks: root holds high, high holds inner, and inner
    // holds deepest.
    EXPECT_EQ(root->GetHighestPanel(), deepest);
    EXPECT_EQ(deepest->GetRootPanel(), root);
    EXPECT_EQ(low->Index(), 1);
    EXPECT_EQ(low->PanelOrder(), 1);

    // Asked of whom it may be, root or a panel further below.
    PanelController* asked[]{root, low, high, low};
    PanelController* closed[]{deepest, inner, high, low};
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(closed[i]->IsShowing());
        if (i < 3)
            asked[i]->Back();
        else
            Tap({300, 200});
        run.Frames(4);
        // Just one panel closes per step: those up to i are gone and the later ones still show.
        for (int j = 0; j < 4; ++j) EXPECT_EQ(closed[j]->IsShowing(), j > i) << i << j;
    }
}

TEST_F(PanelsTest, HidesWhatIsOpenOnItFirst) {
    HeardPanel* panel = Panel("panel");
    std::string hidden;
    root->PushPanelToTop(panel);
    HeardPanel* inner[3];
    for (int i = 0; i < 3; ++i) {
        inner[i] = Panel(std::to_string(i), panel);
        inner[i]->onWillHide.Add([&hidden, i] { hidden += std::to_string(i); });
        panel->PushPanelToTop(inner[i]);
    }
    // A lock does not keep a panel open when the panel beneath it hides: 1 still takes its turn
    // between 2 and 0.
    inner[1]->Lock(true);
    panel->onDidHide.Add([&] { hidden += "."; });
    run.Frames(3);
    panel->Hide();
    // The first nested panel closes within the call and one more with each frame, from the top
    // down. The loop ends at 210, before the last entry is used.
    for (const char* expected : {"2", "21", "210", "210"}) {
        EXPECT_EQ(hidden, expected);
        // The panel itself stays until the ones on it are closed, so the dot of onDidHide comes
        // last.
        EXPECT_TRUE(panel->IsShowing());
        if (hidden == "210") break;
        run.Frames(1);
    }
    run.Frames(3);
    EXPECT_EQ(hidden, "210.");
    EXPECT_FALSE(panel->GetObject()->ActiveSelf());
}

TEST_F(PanelsTest, ComesBackFromItsWayOut) {
    HeardPanel *low = Panel("low"), *high = Panel("high");
    low->enableFXTransition = high->enableFXTransition = true;
    root->PushPanelToTop(low);
    run.Frames(20);
    root->PushPanel(high, true);
    // Five frames are too few for an effect of 0.3 seconds, so the pop arrives while high is
    // coming in and low is going out.
    run.Frames(5);
    root->PopPanel();
    run.Frames(40);
    EXPECT_EQ(Visible(), "low");
    EXPECT_TRUE(low->IsShowing());

    low->Back();
    run.Frames(5);
    // The panel is pushed again while still leaving. It must end up visible, and no longer in
    // transition, since it would take no touches then.
    root->PushPanelToTop(low);
    run.Frames(40);
    EXPECT_EQ(Visible(), "low");
    EXPECT_FALSE(low->IsTransiting());
}

TEST_F(PanelsTest, LeavesOnItsWayIn) {
    HeardPanel* panel = Panel("panel");
    panel->enableFXTransition = true;
    int shown = 0;
    panel->onDidShow.Add([&] { ++shown; });
    root->PushPanelToTop(panel);
    run.Frames(10);
    // The show effect is still running at this point. The panel must leave all the same, yet
    // onDidShow is still called once.
    root->Back();
    run.Frames(8);
    EXPECT_TRUE(panel->IsTransiting()) << "takes no touches while it leaves";
    run.Frames(20);
    EXPECT_FALSE(panel->IsShowing());
    EXPECT_EQ(shown, 1) << "whoever waits for the show hears of it";
}

TEST_F(PanelsTest, TakesNoTouchesOnTheWay) {
    HeardPanel* panel = Panel("panel");
    panel->enableFXTransition = true;
    int clicks = 0;
    Add("button", {0, 0}, {100, 100}, panel->GetObject())
        ->GetObject()
        ->AddComponent<Button>()
        ->click.Add([&] { ++clicks; });
    root->PushPanelToTop(panel);
    // This tap falls into the show effect and must be lost; the same tap after 20 frames gives the
    // first click.
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(panel->IsTransiting());
    run.Frames(20);
    EXPECT_FALSE(panel->IsTransiting());
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    root->Back();
    // Back only starts the hide effect, so the panel still counts as showing, but taps no longer
    // reach its button.
    EXPECT_TRUE(panel->IsShowing());
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    run.Frames(20);
    EXPECT_FALSE(panel->IsShowing());
}
