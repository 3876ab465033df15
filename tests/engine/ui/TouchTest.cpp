/*
 * Checks how fingers reach buttons, plain images, drag listeners and the gestures that the world
 * hears. The fixture's buttons append words to one shared string on down, up and click, so a
 * single comparison shows which widget heard what and in which order. Reading that string empties
 * it, and a comparison therefore covers just what came since the one before. Most steps move a
 * finger in coordinates that have 0, 0 at the centre of the screen, while raw touches are fed
 * where the test must decide how many frames pass.
 */
#include <gtest/gtest.h>

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/touch/Gestures.h"
#include "engine/ui/touch/TouchRouter.h"

using namespace engine;

namespace {

struct TouchTest : testing::Test, Fingers {
    Button* AddButton(const char* name, Vec2 place, Vec2 size, Object* parent = nullptr) {
        Image* image = Add(name, place, size, parent);
        auto* button = image->GetObject()->AddComponent<Button>();
        // The listeners outlive this call, so they capture a string of their own and not the
        // caller's pointer.
        std::string shown = name;
        button->down.Add([this, shown] { heard += shown + " down "; });
        button->up.Add([this, shown] { heard += shown + " up "; });
        button->click.Add([this, shown] { heard += shown + " click "; });
        return button;
    }
    std::string Heard() { return std::exchange(heard, ""); }

    std::string heard;
};

class Pulled : public Component, public DragListener {
public:
    FIELDS(Pulled)
    void OnBeginDrag(const WidgetTouch&) override { calls += "begin "; }
    // Adding up the deltas makes the total independent of how many events the movement arrives in.
    void OnDrag(const WidgetTouch& touch) override { moved += touch.delta; }
    void OnEndDrag(const WidgetTouch&) override { calls += "end "; }
    std::string calls;
    Vec2 moved;
};
REGISTER_COMPONENT(Pulled)

// Catches touches on its left half only.
class HalfImage : public Image {
public:
    FIELDS_WITH_BASE(HalfImage, Image)
    bool Catches(Vec2 place) const override { return Image::Catches(place) && place.x < 0; }
};
REGISTER_COMPONENT(HalfImage)

}  // namespace

TEST_F(TouchTest, TopmostWidgetTakesTheTouch) {
    AddButton("low", {0, 0}, {200, 200});
    // This one covers x from 0 to 100 and the lower one from -100 to 100, so 50 lies on both and
    // -50 on the lower one alone.
    Button* high = AddButton("high", {50, 0}, {100, 100});
    Tap({50, 0});
    EXPECT_EQ(Heard(), "high down high up high click ");
    Tap({-50, 0});
    EXPECT_EQ(Heard(), "low down low up low click ");

    // A disabled one swallows it, and so does one in a locked group; an open group lets it through.
    high->SetEnabled(false);
    Tap({50, 0});
    EXPECT_EQ(Heard(), "");
    high->SetEnabled(true);
    auto* group = high->GetObject()->AddComponent<CanvasGroup>();
    group->interactable = false;
    Tap({50, 0});
    EXPECT_EQ(Heard(), "");
    group->blocksTouches = false;
    Tap({50, 0});
    EXPECT_EQ(Heard(), "low down low up low click ");

    // A canvas with a higher order lies above, wherever it stands in the tree.
    Object* above = Object::Create("above");
    above->AddComponent<Canvas>()->order = 1;
    // First place in the tree would put it lowest, so it can only be the order of 1 that makes its
    // cover swallow the tap.
    above->SetSiblingIndex(0);
    Add("cover", {0, 0}, {400, 400}, above);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "");
}

TEST_F(TouchTest, ClickIsPressAndReleaseOnTheSameWidget) {
    AddButton("a", {-100, 0}, {100, 100});
    Button* b = AddButton("b", {100, 0}, {100, 100});
    Add("picture on b", {0, 0}, {40, 40}, b->GetObject());
    // The press belongs to a, so a gets the up although the finger lifts over b. Neither is
    // clicked.
    Press({-100, 0});
    Release({100, 0});
    EXPECT_EQ(Heard(), "a down a up ");
    // The picture has no button of its own, so a press on it must count for its parent b. The
    // release at 130 is outside the picture but still on b, which ends at 150.
    Press({100, 0});
    Move({60, 0});
    Release({130, 0});
    EXPECT_EQ(Heard(), "b down b up b click ");

    // A button that shrinks while it is pressed keeps the finger at its edge.
    b->down.Add([b] { b->GetObject()->SetLocalScale({0.8f, 0.8f}); });
    // At a scale of 0.8 the right edge moves from 150 to 140, so the finger at 148 is outside by
    // the time it lifts and must still click.
    Tap({148, 0});
    EXPECT_EQ(Heard(), "b down b up b click ");

    Press({-100, 0}, 0);
    Press({100, 0}, 1);
    Release({-100, 0}, 0);
    // A cancelled finger gives its button an up but no click, and does not disturb the other
    // finger.
    Touch(Touch::Phase::Cancelled, {100, 0}, 1);
    EXPECT_EQ(Heard(), "a down b down a up a click b up ");

    // Both within one frame.
    Input::FeedTouch(0, Touch::Phase::Began, {860, 540});
    Input::FeedTouch(0, Touch::Phase::Ended, {860, 540});
    run.Frames(3);
    EXPECT_EQ(Heard(), "a down a up a click ");
}

TEST_F(TouchTest, WidgetMayGoAtItsOwnClick) {
    Button* button = AddButton("popup", {0, 0}, {100, 100});
    // The reference turns false when the object is destroyed, which a plain pointer could not
    // tell.
    Ref<Object> popup = button->GetObject();
    int taps = 0;
    Gestures::Tapped().Add([&](const Gesture&) { ++taps; });
    button->click.Add([&] {
        popup->SetActive(false);
        popup->Destroy();
        // The failure must end as one entry in the run's errors and must not undo the destruction
        // asked for above.
        throw std::runtime_error("a listener failed");
    });
    Press({0, 0});
    Input::FeedTouch(0, Touch::Phase::Ended, {960, 540});
    run.Frames(1);
    EXPECT_FALSE(popup);
    EXPECT_TRUE(TouchRouter::IsOverWidget(0));  // the tap belongs to the popup, not to what was behind it
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(run.errors.size(), 1u);
    // With the popup gone the same place is free, so this tap does reach the gestures.
    Press({0, 0});
    EXPECT_FALSE(TouchRouter::IsOverWidget(0));
    Release({0, 0});
    EXPECT_EQ(taps, 1);

    // Or while it is pressed.
    Button* other = AddButton("other", {0, 0}, {100, 100});
    Press({0, 0});
    other->GetObject()->Destroy();
    run.Frames(1);
    Release({0, 0});
    // Still the one error from the popup's listener: releasing a finger whose widget is gone adds
    // none.
    EXPECT_EQ(run.errors.size(), 1u);
}

TEST_F(TouchTest, GraphicsNarrowWhatTheyCatch) {
    AddButton("behind", {0, 0}, {400, 400});
    Add<HalfImage>("half", {0, 0}, {100, 100});
    Image* masked = Add("masked", {-150, 0}, {100, 100});
    masked->GetObject()->AddComponent<RectMask>();
    // It spans y from 50 to 150 while the mask ends at 50, so a tap at its centre falls through to
    // the button behind.
    Add("beyond the mask", {0, 100}, {100, 100}, masked->GetObject());
    Tap({-20, 0});
    EXPECT_EQ(Heard(), "");
    Tap({20, 0});
    EXPECT_EQ(Heard(), "behind down behind up behind click ");
    Tap({-150, 0});
    EXPECT_EQ(Heard(), "");
    Tap({-150, 100});
    EXPECT_EQ(Heard(), "behind down behind up behind click ");
}

TEST_F(TouchTest, DragsReachTheNearestListener) {
    auto* pulled = Add("list", {0, 0}, {400, 400})->GetObject()->AddComponent<Pulled>();
    AddButton("row", {0, 0}, {100, 100}, pulled->GetObject());
    Press({0, 0});
    // Ten units are too few to begin a drag, and the next move to 40 is enough.
    Move({0, 10});
    EXPECT_EQ(pulled->calls, "");
    Move({0, 40});
    EXPECT_EQ(pulled->calls, "begin ");
    // The beginning drag takes the finger from the row: it hears an up without a click, and
    // nothing at the later release.
    EXPECT_EQ(Heard(), "row down row up ");
    Move({5, 40});
    Release({5, 40});
    EXPECT_EQ(pulled->calls, "begin end ");
    // The first 10 units came before the drag began and are left out: 30 from the second move,
    // then 5 sideways.
    EXPECT_EQ(pulled->moved, (Vec2{5, 30}));
    EXPECT_EQ(Heard(), "");
}

TEST_F(TouchTest, WorldHearsOfFreeFingers) {
    Add("widget", {0, 0}, {100, 100});
    std::string gestures;
    Vec2 moved;
    Gestures::Tapped().Add([&](const Gesture&) { gestures += "tap "; });
    Gestures::DragStarted().Add([&](const Gesture&) { gestures += "start "; });
    Gestures::Dragged().Add([&](const Gesture& gesture) { moved += gesture.delta; });
    Gestures::DragEnded().Add(
        [&](const Gesture& gesture) { gestures += "end" + std::to_string(gesture.finger); });
    Tap({0, 0});
    // What counts is where the finger went down, so leaving the widget does not make this a drag
    // for the world.
    Press({0, 0});
    Move({300, 0});
    Release({300, 0});
    EXPECT_EQ(gestures, "");
    Tap({300, 0});
    // This finger rests on the widget throughout and must not keep finger 1 from dragging.
    Press({0, 0}, 0);
    Press({300, 0}, 1);
    Move({340, 0}, 1);
    Move({360, 10}, 1);
    Release({360, 10}, 1);
    EXPECT_EQ(gestures, "tap start end1");
    EXPECT_EQ(moved, (Vec2{60, 10}));
}

TEST_F(TouchTest, PausingLetsGoOfEverything) {
    AddButton("a", {0, 0}, {100, 100});
    Press({0, 0});
    Input::FeedPause(true);
    // A repeated pause must not send a second up.
    Input::FeedPause(true);
    run.Frames(2);
    EXPECT_TRUE(Input::Touches().empty());
    // The finger was already let go by the pause, so lifting it adds neither an up nor a click.
    Release({0, 0});
    EXPECT_EQ(Heard(), "a down a up ");
}
