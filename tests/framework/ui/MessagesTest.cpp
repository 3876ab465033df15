/*
 * Tests what is laid over the game: the mask with a hole, message bubbles, notification boards,
 * toasts and the slide of panels. Widgets are copied from templates onto the fixture's canvas
 * beside plain buttons that share one click counter. The tests then tap places and step frames,
 * and tell from the counter and from world places what blocks touches and what follows its target.
 */
#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Fingers.h"
#include "framework/ui/controls/TextButtons.h"
#include "framework/ui/messages/MessagesManager.h"
#include "framework/ui/panels/TransitionFX.h"
#include "framework/ui/screen/HoledLayerMask.h"

using namespace engine;
using namespace Utilities::Components;

namespace {

struct MessagesTest : testing::Test, Fingers {
    Button* button = AddButton("button", {-300, 200});
    int clicks = 0;

    Button* AddButton(const char* name, Vec2 place) {
        auto* added = Add(name, place, {200, 100})->GetObject()->AddComponent<Button>();
        added->click.Add([this] { ++clicks; });
        return added;
    }
    template <class T>
    T* Copy(const char* path) {
        return Template::Get(path)->Copy(canvas, path)->GetComponent<T>();
    }
    // The touches of a grid over the screen that reach a button.
    std::vector<Vec2> Reached() {
        std::vector<Vec2> places;
        for (float y = -500; y <= 500; y += 50)
            for (float x = -920; x <= 920; x += 40) {
                // A tap counts as reaching a button when it raises the counter, so the buttons'
                // clicks keep adding up over a scan.
                int before = clicks;
                Tap({x, y});
                if (clicks > before) places.push_back({x, y});
            }
        return places;
    }
};

}  // namespace

TEST_F(MessagesTest, MaskLetsTouchesThroughInItsHoleOnly) {
    AddButton("other", {300, -200});
    // Each button spans 200 x 100 and the grid steps are 40 and 50, so with one edge of each pair
    // counted it catches 5 x 2 = 10 taps.
    EXPECT_EQ(Reached().size(), 20u);
    auto* mask = Copy<HoledLayerMask>("ui/HoledMask");
    mask->FocusToTargetImmediately(button->GetObject()->Rect());
    std::vector<Vec2> places = Reached();
    EXPECT_EQ(places.size(), 10u);
    for (Vec2 place : places) EXPECT_TRUE(Rect::Around({-300, 200}, {200, 100}).Contains(place));
    EXPECT_TRUE(mask->hand->ActiveSelf());
    EXPECT_FALSE(mask->handFlip->ActiveSelf());

    // It takes the size of a button that grows, and the new place of one whose layout settles.
    button->GetObject()->SetLocalScale({1.5f, 1.5f});
    run.Frames(1);
    EXPECT_NEAR(mask->GetHoleTransform()->Size().x, 300, 0.01f);
    // The button's centre is at -300 and its half width is now 150, so the left part of the mask
    // ends at -450 canvas units, or -4.5 in the world.
    EXPECT_NEAR(mask->imgLeft->GetRect()->WorldBounds().max.x, -4.5f, 1e-4f);
    mask->FocusToTargetImmediately(button->GetObject()->Rect(), true);
    button->GetObject()->SetLocalPosition({0, 0});
    // The hole catches up with a moved target during the frames, with no new call.
    run.Frames(2);
    EXPECT_NEAR(mask->GetHoleTransform()->GetObject()->Position().x, 0, 1e-4f);
    EXPECT_TRUE(mask->handFlip->ActiveSelf());

    // Nothing can be touched while the hole closes in.
    button->GetObject()->SetLocalScale({1, 1});
    clicks = 0;
    mask->FocusToTarget(button->GetObject()->Rect(), 0.5f);
    // The hole starts 2000 wide and shrinks to the button. The tap in its centre is refused until
    // that has ended, though the button lies there all the time.
    EXPECT_NEAR(mask->GetHoleTransform()->Size().x, 2000, 0.1f);
    Tap({0, 0});
    EXPECT_EQ(clicks, 0);
    run.Frames(30);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);

    mask->Active(false);
    // This place is outside the hole and was blocked before; with the mask off it reaches the
    // other button.
    Tap({300, -200});
    EXPECT_EQ(clicks, 2);
}

TEST_F(MessagesTest, MaskFindsThingsOfTheWorld) {
    // With a half height of 10.8 the camera sees 21.6 world units over 1080 canvas units, so one
    // world unit is 50 canvas units in this test.
    Object::Create("camera")->AddComponent<Camera>()->size = 10.8f;
    Object* thing = Object::Create("thing");
    thing->SetPosition({5, 2});
    auto* picture = thing->AddComponent<SpriteRenderer>();
    picture->sprite = Sprite::White();
    picture->size = {2, 4};
    auto* mask = Copy<HoledLayerMask>("ui/HoledMask");
    mask->FocusToTargetImmediately(button->GetObject()->Rect(), false, false);
    // This replaces the focus on the button. The picture of 2 x 4 becomes 100 x 200, the padding
    // adds 20 to the width, and x = 5 becomes 250.
    mask->FocusToTargetImmediately(picture, canvas->Rect(), nullptr, {20, 0});
    run.Frames(2);
    EXPECT_NEAR(mask->GetHoleTransform()->Size().x, 120, 0.01f);
    EXPECT_NEAR(mask->GetHoleTransform()->Size().y, 200, 0.01f);
    EXPECT_NEAR(mask->GetHoleTransform()->anchoredPosition.x, 250, 0.01f);
    // The size given here is already in canvas units, so 60 is taken without conversion.
    mask->FocusToTargetImmediately(thing, {50, 60}, canvas->Rect(), nullptr);
    EXPECT_NEAR(mask->GetHoleTransform()->Size().y, 60, 0.01f);

    const uint32_t pixels[]{0xFF00FF00, 0};
    mask->CreateHoleFromSprite(Sprite::FromPixels(2, 1, pixels));
    EXPECT_TRUE(mask->imgHole->sprite);
    // A null sprite leaves the hole image without one, and the whole test may log just one error.
    mask->CreateHoleFromSprite(nullptr);
    EXPECT_FALSE(mask->imgHole->sprite);
    EXPECT_EQ(run.errors.size(), 1u);
}

TEST_F(MessagesTest, BubbleClosesAtATouchElsewhere) {
    auto* messages = Copy<MessagesManager>("ui/Messages");
    run.Frames(1);
    Object* bubble = messages->ShowMessageBubble(button->GetObject()->Rect(), {"Hot!", {300, 120}, true, 0});
    run.Frames(1);
    // The bubble's centre stands at 260 canvas units, 60 above the centre of the button at 200.
    EXPECT_NEAR(bubble->Position().y, 2.6f, 1e-4f);
    // This place lies on the bubble and also within the button. The bubble stays open, and the
    // count of 1 further down shows that the button got no click from it.
    Tap({-300, 240});
    EXPECT_TRUE(bubble->ActiveSelf());
    Tap({300, -200});
    EXPECT_FALSE(bubble->ActiveSelf());
    Tap({-300, 200});
    EXPECT_EQ(clicks, 1);  // what blocked the others is gone as well
    // Here the bubble is switched off from outside and not by a touch; what blocks the buttons
    // must still be gone a frame later.
    messages->ShowMessageBubble(nullptr, {"Hot!", {300, 120}, true, 0})->SetActive(false);
    run.Frames(1);
    Tap({-300, 200});
    EXPECT_EQ(clicks, 2);

    // The press that asks for it does not close it.
    button->down.Add([&] { messages->ShowWarningBubble(nullptr, {"No!", {100, 100}, false, 0}); });
    Tap({-300, 200});
    EXPECT_TRUE(bubble->ActiveSelf());
    // The warning uses the same bubble object as the messages before, with its text in red.
    EXPECT_EQ(bubble->GetComponentInChildren<Text>()->color, (Color{1, 0, 0, 1}));
}

TEST_F(MessagesTest, BoardsStandBesideTheirTargets) {
    auto* messages = Copy<MessagesManager>("ui/Messages");
    MessagesManager::Notification notice(7);
    notice.target = button->GetObject()->Rect();
    notice.alignment = PointerAlignment::Right;
    notice.message = "Here";
    notice.size = {240, 100};
    MessageWithPointer* board = messages->ShowNotificationBoard(notice);
    // The id identifies a board: showing 7 again returns the same one, while 8 below gets its own.
    EXPECT_EQ(messages->ShowNotificationBoard(notice), board);
    // The board is not shown again after this move; it has to follow its target by itself.
    button->GetObject()->SetLocalPosition({-400, 100});
    run.Frames(3);
    // The half widths of both, and the gap in which the arrow stands.
    EXPECT_NEAR(board->RectMessage()->GetObject()->Position().x, -4 + 1 + 0.3f + 1.2f, 1e-4f);
    EXPECT_NEAR(board->RectMessage()->GetObject()->Position().y, 1, 1e-4f);
    EXPECT_EQ(board->RectPointer()->GetObject()->LocalAngle(), -90);

    MessagesManager::Notification other(8);
    other.target = canvas->Rect();
    EXPECT_NE(messages->ShowNotificationBoard(other), board);
    messages->HideNotificationBoard(8);
    EXPECT_EQ(messages->GetActiveNotification(8), nullptr);
    // One that went with its target is replaced.
    button->GetObject()->Destroy();
    run.Frames(2);
    // Destroying the target ends its notification too, so id 7 no longer finds a board.
    EXPECT_EQ(messages->GetActiveNotification(7), nullptr);
    EXPECT_NE(messages->ShowNotificationBoard(other), nullptr);
}

TEST_F(MessagesTest, NewToastHasItsWholeTime) {
    auto* messages = Copy<MessagesManager>("ui/Messages");
    Object* toast = messages->GetObject()->Find("toast");
    messages->ShowToastMessage("first", 3);
    run.Frames(50);
    messages->ShowToastMessage("second", 3);
    // By now 190 frames have passed since the first toast and 140 since the second. The second
    // must still stand, so the time of the first may not close it; 15 frames later its own 3
    // seconds are over.
    run.Frames(140);
    EXPECT_TRUE(toast->ActiveSelf());
    run.Frames(15);
    EXPECT_FALSE(toast->ActiveSelf());
}

TEST_F(MessagesTest, PanelsSlideInFromTheEdge) {
    auto* root = Add<PanelController>("root", {}, {1920, 1080});
    auto* panel = Add<PanelController>("panel", {}, {800, 600}, root->GetObject());
    panel->GetObject()->SetActive(false);
    root->PushPanelToTop(panel);
    // The offset is the resting place in the middle, where the slide has to end.
    TransitionFX effect(panel, {40, 0});
    RectTransform* rect = panel->GetObject()->Rect();
    effect.TransitLeftToMid(0.2f);
    // Just out of sight is half the root plus half the panel, 960 + 400 = 1360, and the panel is
    // placed there at once.
    EXPECT_EQ(rect->anchoredPosition.x, -1360);
    run.Frames(12);
    EXPECT_EQ(rect->anchoredPosition.x, 40);
    effect.TransitMidToRight(0.2f);
    // The fade runs together with the slide, so neither may stop the other.
    effect.Fade(0.5f, 1, 0.2f);
    EXPECT_EQ(panel->CanvasGroup()->opacity, 0.5f);
    run.Frames(12);
    EXPECT_EQ(rect->anchoredPosition.x, 1360);
    EXPECT_EQ(panel->CanvasGroup()->opacity, 1);
}
