#include <gtest/gtest.h>

#include "engine/ui/Fingers.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/LayoutGrid.h"
#include "engine/ui/layout/LayoutRow.h"

using namespace engine;

namespace {
struct ControlsTest : testing::Test, Fingers {};
}  // namespace

TEST_F(ControlsTest, ToggleGroupKeepsOneOn) {
    auto* group = canvas->AddComponent<ToggleGroup>();
    std::string heard;
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        Object* object = Add("toggle", {float(i) * 100, 0}, {80, 80})->GetObject();
        object->SetActive(false);
        toggles[i] = object->AddComponent<Toggle>();
        toggles[i]->group = group;
        toggles[i]->changed.Add([&heard, i](bool on) { heard += std::to_string(i) + (on ? "+" : "-"); });
        object->SetActive(true);
    }
    run.Frames(1);
    EXPECT_EQ(std::exchange(heard, ""), "0+");
    Tap({100, 0});
    EXPECT_EQ(std::exchange(heard, ""), "0-1+");
    Tap({100, 0});
    toggles[1]->SetOn(true);
    toggles[1]->SetOn(false);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(group->Active(), toggles[1]);
    toggles[2]->SetOnSilently(true);
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(toggles[1]->IsOn());
    group->allowsNone = true;
    Tap({200, 0});
    EXPECT_EQ(std::exchange(heard, ""), "2-");
    EXPECT_EQ(group->Active(), nullptr);
}

TEST_F(ControlsTest, InputFieldWritesWhatIsTyped) {
    auto* field = Add("field", {0, 0}, {300, 60})->GetObject()->AddComponent<InputField>();
    field->label = Add<Text>("label", {0, 0}, {280, 60}, field->GetObject());
    field->label->style.align = TextStyle::Align::Left;
    field->placeholder = Add<Text>("placeholder", {0, 0}, {280, 60}, field->GetObject());
    std::vector<std::string> heard;
    field->changed.Add([&](const std::string& text) { heard.push_back(text); });

    Input::FeedText("not selected");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "");
    Tap({0, 0});
    Input::FeedText("Phở\n");
    run.Frames(1);
    EXPECT_FALSE(field->placeholder->GetObject()->ActiveSelf());
    for (Key key : {Key::Backspace, Key::Left, Key::Delete, Key::End}) Input::FeedKey(key, true);
    Input::FeedText("ở");
    run.Frames(1);
    EXPECT_EQ(field->label->text, "Pở");
    EXPECT_EQ(heard, (std::vector<std::string>{"Phở", "Ph", "P", "Pở"}));

    heard.clear();
    field->SetText("Pở");
    field->SetTextSilently("12");
    EXPECT_TRUE(heard.empty());
    field->accepts = InputField::Accepts::Numbers;
    field->maxLength = 6;
    Input::FeedText("a.5-.75");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "12.575");

    Tap({0, 300});  // elsewhere
    Input::FeedText("9");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "12.575");

    field->marksAll = true;
    Tap({130, 0});
    Input::FeedText("8");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "8");
    Tap({0, 300});
    Tap({130, 0});
    Tap({130, 0});  // the second one sets the caret
    Input::FeedText("1");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "81");

    field->SetEnabled(false);
    Tap({130, 0});  // too early
    field->SetEnabled(true);
    Input::FeedText("2");
    run.Frames(1);
    EXPECT_EQ(field->GetText(), "2");
}

TEST_F(ControlsTest, DropDownTellsOnlyOfChanges) {
    auto* dropDown = Add("choice", {0, 0}, {200, 60})->GetObject()->AddComponent<DropDown>();
    dropDown->label = Add<Text>("label", {0, 0}, {200, 60}, dropDown->GetObject());
    dropDown->list = Add("list", {0, -130}, {200, 200}, dropDown->GetObject())->GetObject();
    dropDown->list->AddComponent<LayoutRow>()->vertical = true;
    dropDown->row = Add("row", {0, 0}, {200, 50}, dropDown->list)->GetObject()->AddComponent<Button>();
    dropDown->list->SetActive(false);
    std::string heard;
    dropDown->changed.Add([&](int value) { heard += std::to_string(value); });
    dropDown->SetOptions({"SINGLE", "RANDOM", "CUSTOM"});
    EXPECT_EQ(dropDown->label->text, "SINGLE");
    dropDown->SetValue(0);
    EXPECT_EQ(heard, "");

    Add("above", {0, -130}, {300, 200});
    Tap({0, 0});
    Tap({0, -80});  // the second row, above all else
    EXPECT_EQ(heard, "1");
    EXPECT_EQ(dropDown->label->text, "RANDOM");
    EXPECT_FALSE(dropDown->IsOpen());
    Tap({0, 0});
    Tap({0, -80});
    EXPECT_EQ(heard, "1");
    Tap({0, 0});
    EXPECT_TRUE(dropDown->IsOpen());
    Tap({500, 300});
    EXPECT_FALSE(dropDown->IsOpen());

    // At the edge the list moves into the screen.
    dropDown->GetObject()->Rect()->anchoredPosition = {0, -500};
    Tap({0, -500});
    Tap({0, -365});
    EXPECT_EQ(std::exchange(heard, ""), "10");
    dropDown->SetValueSilently(1);
    dropDown->SetOptions({"SINGLE"});
    EXPECT_EQ(dropDown->Value(), 0);
    EXPECT_EQ(heard, "");
}

TEST_F(ControlsTest, ScrollViewGoesOnAndComesBack) {
    auto* scroll = Add("list", {0, 0}, {400, 400})->GetObject()->AddComponent<ScrollView>();
    RectTransform* content = Add("content", {0, 0}, {400, 2000}, scroll->GetObject())->GetRect();
    content->pivot = content->anchorMin = content->anchorMax = {0.5f, 1};
    scroll->content = content;
    scroll->viewport = scroll->GetObject()->Rect();
    int reports = 0;
    scroll->moved.Add([&](Vec2) { ++reports; });
    run.Frames(2);
    EXPECT_EQ(reports, 0);
    EXPECT_FLOAT_EQ(scroll->VerticalPlace(), 1);

    Press({0, -100});
    Move({30, -70});
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 0);  // begins without a jump
    for (int i = 1; i <= 5; ++i) Move({30, -70 + 20.f * float(i)});
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 100);
    EXPECT_FLOAT_EQ(content->anchoredPosition.x, 0);
    Release({30, 30});
    run.Frames(100);
    float rest = content->anchoredPosition.y;
    EXPECT_GT(rest, 150);
    run.Frames(100);
    EXPECT_NEAR(content->anchoredPosition.y, rest, 2);

    // Beyond its end it follows less and less, and comes back.
    scroll->SetVerticalPlace(0);
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 1600);
    Press({0, -100});
    Move({0, 0});
    Move({0, 180});
    EXPECT_GT(content->anchoredPosition.y, 1620);
    EXPECT_LT(content->anchoredPosition.y, 1740);
    Release({0, 180});
    run.Frames(100);
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 1600);

    reports = 0;
    scroll->SetVerticalPlace(0.5f);
    scroll->SetVerticalPlace(0.5f);
    EXPECT_EQ(reports, 1);
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 800);

    // Content that is shorter than the window stays at its top.
    content->SetSize({400, 100});
    run.Frames(100);
    EXPECT_NEAR(content->anchoredPosition.y, 0, 0.01f);
    EXPECT_FLOAT_EQ(scroll->VerticalPlace(), 1);

    Input::FeedMouse({960, 540});
    content->SetSize({400, 2000});
    Input::FeedWheel(-1);
    run.Frames(1);
    EXPECT_FLOAT_EQ(content->anchoredPosition.y, 120);
}

TEST_F(ControlsTest, LayoutsPlaceTheirChildren) {
    Object* list = Add("list", {0, 0}, {500, 100})->GetObject();
    auto* column = list->AddComponent<LayoutRow>();
    column->vertical = column->fitsContent = true;
    column->spacing = 10;
    column->padding = {20, 20, 30, 40};

    Object* row = Add("row", {0, 0}, {100, 80}, list)->GetObject();
    row->AddComponent<LayoutRow>()->fitsContent = true;
    Object* first = Add("first", {7, 7}, {60, 80}, row)->GetObject();
    Add("hidden", {0, 0}, {60, 80}, row)->GetObject()->SetActive(false);
    Object* second = Add("second", {7, 7}, {60, 60}, row)->GetObject();
    second->AddComponent<LayoutElement>()->preferred = {90, -1};

    Object* grid = Add("grid", {0, 0}, {330, 10}, list)->GetObject();
    auto* cells = grid->AddComponent<LayoutGrid>();
    cells->cellSize = {100, 50};
    cells->spacing = {10, 10};
    cells->fitsContent = true;
    for (int i = 0; i < 4; ++i) Add("cell", {0, 0}, {1, 1}, grid);
    run.Frames(1);

    EXPECT_EQ(row->Rect()->Size(), (Vec2{150, 80}));
    EXPECT_EQ(Vec2(first->LocalPosition()), (Vec2{-45, 0}));
    EXPECT_EQ(Vec2(second->LocalPosition()), (Vec2{30, 10}));
    EXPECT_EQ(grid->Rect()->Size(), (Vec2{330, 110}));
    EXPECT_EQ(Vec2(grid->Children()[2]->LocalPosition()), (Vec2{105, 30}));
    EXPECT_EQ(Vec2(grid->Children()[3]->LocalPosition()), (Vec2{-115, -30}));
    EXPECT_EQ(list->Rect()->Size(), (Vec2{500, 270}));
    EXPECT_EQ(Vec2(row->LocalPosition()), (Vec2{-155, 65}));
}
