/*
 * Tests how buttons shrink, click and behave when disabled, and how the effects of SimpleLeanFX
 * start, replace one another and end. Each test builds its widgets on a canvas, plays touches at
 * canvas places and steps frames by hand, then reads scales, colours and counters. The fixture
 * creates one effects component for all of this.
 */
#include <gtest/gtest.h>

#include "engine/time/Tween.h"
#include "engine/ui/Fingers.h"
#include "framework/ui/controls/TextButtons.h"
#include "framework/ui/effects/SimpleLeanFX.h"

using namespace engine;
using namespace Utilities::Components;

namespace {
struct ButtonsTest : testing::Test, Fingers {
    SimpleLeanFX* fx = Object::Create("fx")->AddComponent<SimpleLeanFX>();
};
}  // namespace

TEST_F(ButtonsTest, ShrinksAroundItsPivotWhilePressed) {
    auto* button = Add("button", {100, 0}, {200, 100})->GetObject()->AddComponent<JustButton>();
    Image* icon = Add("icon", {0, 0}, {50, 50});
    // Related objects shrink together with the button and must return with it.
    button->mRelatedObjects = {icon->GetRect()};
    int clicks = 0;
    button->click.Add([&] { ++clicks; });
    run.Frames(1);
    Rect place = button->rectTransform()->WorldBounds();
    button->mPivotForFX = JustButton::PivotForScale::BotLeft;
    Press({100, 0});
    Rect pressed = button->rectTransform()->WorldBounds();
    EXPECT_NEAR(pressed.min.x, place.min.x, 1e-4f);
    EXPECT_NEAR(pressed.min.y, place.min.y, 1e-4f);
    // World units are canvas units divided by 100, so the pressed width is 200 x 0.95 / 100 = 1.9.
    EXPECT_NEAR(pressed.Size().x, 1.9f, 1e-4f);
    EXPECT_EQ(icon->GetObject()->LocalScale(), (Vec2{0.95f, 0.95f}));
    Release({100, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_NEAR(button->rectTransform()->WorldBounds().max.x, place.max.x, 1e-4f);

    Press({100, 0});
    // No release follows here, so switching the object off has to undo the shrink by itself.
    button->GetObject()->SetActive(false);
    EXPECT_EQ(icon->GetObject()->LocalScale(), (Vec2{1, 1}));
    EXPECT_EQ(button->GetObject()->LocalScale(), (Vec2{1, 1}));
}

TEST_F(ButtonsTest, InactiveOneTellsWhy) {
    Object* object = Add("button", {0, 0}, {200, 100})->GetObject();
    Add<Text>("label", {0, 0}, {200, 100}, object)->text = "Feed";
    auto* button = object->AddComponent<SimpleTMPButton>();
    button->mFontColorSwap = true;
    button->mFontColorInactive = {0.5f, 0.5f, 0.5f, 1};
    EXPECT_EQ(button->labelTMP()->text, "Feed");
    int clicks = 0, reasons = 0;
    button->click.Add([&] { ++clicks; });

    button->SetEnable(false);
    Tap({0, 0});
    EXPECT_EQ(button->img()->look, Look::Grey);
    EXPECT_EQ(button->labelTMP()->color, button->mFontColorInactive);
    EXPECT_FALSE(button->Enabled());

    button->SetInactiveStateAction([&] { ++reasons; });
    // With an action set, a disabled button still shrinks, and its release runs the action in
    // place of click.
    Press({0, 0});
    EXPECT_EQ(object->LocalScale(), (Vec2{0.95f, 0.95f}));
    Release({0, 0});
    EXPECT_EQ(reasons, 1);
    EXPECT_EQ(clicks, 0);

    button->SetEnable(true);
    Tap({0, 0});
    EXPECT_EQ(reasons, 1);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button->img()->look, Look::Normal);
}

TEST_F(ButtonsTest, ReplacedEffectsReturnToRest) {
    Object* icon = Add("icon", {300, 200}, {50, 50})->GetObject();
    icon->SetLocalScale({2, 2});
    run.Frames(1);
    Time::SetScale(0);  // they also play in a paused game
    int ends = 0;
    int id = fx->Bubble(icon, 0.4f, [&] { ++ends; });
    // A second call during the effect returns the running id, and three calls in all give one end
    // callback. The rest scale is 2, so the effect must return there and not to 1.
    EXPECT_EQ(fx->Bubble(icon, 0.4f, [&] { ++ends; }), id);
    run.Frames(5);
    EXPECT_GT(icon->LocalScale().x, 2);
    fx->Bubble(icon, 0.4f, [&] { ++ends; });
    run.Frames(30);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(icon->LocalScale(), (Vec2{2, 2}));

    fx->Shake(icon, 0.4f, 0.2f);
    run.Frames(3);
    EXPECT_NE(icon->LocalAngle(), 0);
    // This callback must stay silent: the Bubble below replaces the shake, and ends remains 1
    // while place and angle return to rest.
    fx->Shake(icon, 0.4f, 0.2f, [&] { ++ends; });
    run.Frames(3);
    fx->Bubble(icon, 0.1f);
    run.Frames(30);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(icon->LocalPosition().x, 300, 0.01f);
    EXPECT_NEAR(icon->LocalPosition().y, 200, 0.01f);
    EXPECT_NEAR(icon->LocalAngle(), 0, 0.01f);
    // The time scale is not a member of the fixture, so it is put back by hand.
    Time::SetScale(1);
}

TEST_F(ButtonsTest, OneServesAScene) {
    run.Frames(1);
    // The Ref turns false once its object is gone, which shows that the surplus instance was
    // removed.
    Ref<SimpleLeanFX> second = Object::Create("second")->AddComponent<SimpleLeanFX>();
    run.Frames(2);
    EXPECT_EQ(SimpleLeanFX::instance(), fx);
    EXPECT_FALSE(second);
    Image* image = Add("image", {0, 0}, {50, 50});
    fx->FadeOut(image, 0.2f);
    EXPECT_EQ(image->color.a, 1);
    run.Frames(12);
    EXPECT_EQ(image->color.a, 0);
}
