/*
 * Tests a row of tabs with a shared highlight, a two-state switch, a progress bar and a picture
 * that sizes itself. The tests build their objects in code, set the public fields by hand and
 * compare positions, sizes and colours. The tabs need frames to pass between a tap and its result,
 * while the switch, the bar and the picture are checked right after the call or the tap.
 */
#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Fingers.h"
#include "framework/ui/controls/CustomToggles.h"
#include "framework/ui/controls/ProgressBars.h"
#include "framework/ui/messages/ImageWithText.h"

using namespace engine;
using namespace Utilities::Components;

namespace {
struct TogglesTest : testing::Test, Fingers {};
}  // namespace

TEST_F(TogglesTest, HighlightGlidesToTheTab) {
    Object* row = Add("row", {}, {600, 100})->GetObject();
    auto* group = row->AddComponent<CustomToggleGroup>();
    RectTransform* highlight = Add("highlight", {-400, 0}, {10, 10}, row)->GetRect();
    group->dynamicBackground = highlight;
    CustomToggleTab* tabs[2];
    for (int i = 0; i < 2; ++i) {
        Object* tab = Add("tab", {-100 + 200.f * float(i), 0}, {180, 80}, row)->GetObject();
        // The tab stays inactive while its fields are filled, so that its group and label are in
        // place when it becomes active.
        tab->SetActive(false);
        tabs[i] = tab->AddComponent<CustomToggleTab>();
        tabs[i]->group = group;
        tabs[i]->txtLabel = Add<Text>("label", {}, {180, 80}, tab);
        tabs[i]->onColor = {0, 0, 0, 1};
        tab->SetActive(true);
    }
    tabs[0]->SetOn(true);
    run.Frames(20);
    EXPECT_EQ(highlight->anchoredPosition, (Vec2{-100, 0}));
    EXPECT_EQ(highlight->Size(), (Vec2{180, 80}));

    Tap({100, 0});
    // Three frames are too few to arrive, so the highlight must be caught on its way from -100 to
    // 100.
    run.Frames(3);
    EXPECT_GT(highlight->anchoredPosition.x, -50);
    EXPECT_LT(highlight->anchoredPosition.x, 100);
    // The target moves during the glide. Ending at 150 and not at 100 shows that the highlight
    // follows the tab itself, not the place it had when tapped.
    tabs[1]->GetObject()->SetLocalPosition({150, 0});
    run.Frames(10);
    EXPECT_NEAR(highlight->anchoredPosition.x, 150, 0.01f);
    EXPECT_EQ(tabs[1]->txtLabel->color, (Color{0, 0, 0, 1}));
    EXPECT_EQ(tabs[0]->txtLabel->color, Color());
    // With a time of 0 the highlight must have jumped when the call returns, as no frame runs
    // before the check.
    group->SetTarget(tabs[0]->GetObject()->Rect(), 0);
    EXPECT_NEAR(highlight->anchoredPosition.x, -100, 0.01f);
}

TEST_F(TogglesTest, SwitchShowsItsState) {
    auto* toggle = Add("switch", {}, {144, 96})->GetObject()->AddComponent<CustomToggleSlider>();
    toggle->toggleTransform = Add("knob", {}, {80, 80}, toggle->GetObject())->GetRect();
    toggle->onPosition = {32, 0};
    toggle->offPosition = {-32, 0};
    toggle->enableOnOffContent = toggle->enableOnOffColor = true;
    toggle->onObject = Add("on", {}, {144, 80}, toggle->GetObject())->GetObject();
    toggle->offColor = {1, 0, 0, 1};
    toggle->Refresh();
    EXPECT_EQ(toggle->toggleTransform->anchoredPosition.x, -32);
    EXPECT_EQ(toggle->toggleTransform->GetComponent<Image>()->color, toggle->offColor);
    Tap({0, 0});
    EXPECT_EQ(toggle->toggleTransform->anchoredPosition.x, 32);
    EXPECT_TRUE(toggle->onObject->ActiveSelf());
    EXPECT_EQ(toggle->toggleTransform->GetComponent<Image>()->color, toggle->onColor);
}

TEST_F(TogglesTest, BarsAndPicturesFit) {
    Object* bar = Object::Create("bar");
    CustomProgressBar progress;
    progress.sprProgressBar = bar->AddComponent<SpriteRenderer>();
    Object* value = Object::Create("value", bar);
    value->AddComponent<SpriteRenderer>();
    value->SetLocalScale({1, 3});
    progress.SetFillAmount(-0.2f);
    EXPECT_EQ(progress.fillAmount(), 0);
    progress.SetFillAmount(1.5f);
    // The fill of 1.5 is cut to 1 and goes into the x scale alone; the height of 3 has to survive.
    EXPECT_EQ(value->LocalScale(), (Vec2{1, 3}));

    Object* reward = Add("reward", {}, {80, 80})->GetObject();
    auto* view = reward->AddComponent<ImageWithText>();
    ReadFields(Json::parse(R"({"mAutoReize": true, "mAutoReizeType": "fixedHeight"})"), *view,
               JsonPlace{"view"});
    const uint32_t pixels[8]{};
    view->SetSprite(Sprite::FromPixels(4, 2, pixels));
    // The sprite is 4 by 2, so a fixed height of 80 gives a width of 80 * 4 / 2 = 160.
    EXPECT_EQ(reward->Rect()->Size(), (Vec2{160, 80}));
    view->SetSprite(nullptr);
    EXPECT_EQ(reward->Rect()->Size(), (Vec2{160, 80}));
}
