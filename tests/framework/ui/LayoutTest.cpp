/*
 * Tests the layout widgets: a scroll list that reuses its row objects, a row aligner, a content
 * fitter, a canvas fixer and a grid scaler. Each test builds widgets on the fixture's canvas, sets
 * their public fields, calls the layout method and compares the resulting places or sizes. The
 * list tests rest on a line pitch of 100, which is a row of 90 plus the gap of 10.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/draw/Screen.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/graphics/RectMask.h"
#include "framework/ui/layout/ContentRectSizeFilter.h"
#include "framework/ui/layout/HorizontalAlignment.h"
#include "framework/ui/layout/OptimizedVerticalScrollView.h"
#include "framework/ui/screen/CanvasComponents.h"

using namespace engine;
using namespace Utilities::Components;

namespace {

struct LayoutTest : testing::Test, Fingers {
    // A list 400 wide and as high as given, of rows 392 x 90 with a gap of 10.
    OptimizedVerticalScrollView* List(float height) {
        Object* object = Add("list", {}, {400, height})->GetObject();
        Object* viewport = Add("viewport", {}, {0, 0}, object)->GetObject();
        // Anchors from corner to corner stretch the viewport over the list, so it needs no size of
        // its own.
        viewport->Rect()->anchorMin = {0, 0};
        viewport->Rect()->anchorMax = {1, 1};
        auto* scroll = object->AddComponent<ScrollView>();
        auto* list = object->AddComponent<OptimizedVerticalScrollView>();
        list->scrollView = scroll;
        list->container = scroll->content = Add("rows", {}, {10, 10}, viewport)->GetRect();
        list->mask = scroll->viewport = viewport->Rect();
        list->rowTemplate = Add<OptimizedScrollItem>("row", {}, {392, 90}, viewport);
        list->spacing = 10;
        return list;
    }
    // Writes the places of the active children in child order, each as "x,y " with fractions cut
    // off, so one string compares a whole row.
    std::string Places(const Object* row) const {
        std::string places;
        for (const auto& child : row->Children()) {
            Vec2 place = child->LocalPosition();
            if (child->ActiveSelf())
                places += std::to_string(int(place.x)) + "," + std::to_string(int(place.y)) + " ";
        }
        return places;
    }
};

}  // namespace

// Whatever the way, whole lines must lie wherever the player can look.
TEST_F(LayoutTest, ListsCoverTheViewportAtEveryPlace) {
    for (int columns : {1, 3, 4})
        for (int total : {1, 7, 50, 121, 200})
            for (float height : {450.f, 500.f, 333.f}) {
                OptimizedVerticalScrollView* list = List(height);
                list->totalCellOnRow = columns;
                run.Frames(1);
                list->Init(total, false);
                // The number of row objects depends on the height and not on the total. With 3
                // columns and a height of 500 the limit is 3 x (5 + 3) = 24, even for 200 cells.
                ASSERT_LE(int(list->GetListItem().size()), columns * (int(height / 100) + 3));
                for (int step = 0; step <= 200; ++step) {
                    // Place 1 is the top and 0 the bottom, so the steps walk down the whole list
                    // in 200 equal parts.
                    list->scrollView->SetVerticalPlace(1 - float(step) / 200);
                    std::map<int, Rect> shown;
                    // Bounds are taken in the space of the mask, whose centre is 0, so they
                    // compare directly with plus and minus half the height.
                    for (OptimizedScrollItem* row : list->GetListItem())
                        if (row->GetObject()->ActiveSelf())
                            shown[row->Index()] = BoundsOf(
                                list->mask->GetObject()->Place().Inverse() * row->GetObject()->Place(),
                                row->GetObject()->Rect()->Bounds());
                    // Where the lines must stand, from the place of one of them.
                    Rect any = shown.begin()->second;
                    float top = any.max.y + 100 * float(shown.begin()->first / columns);
                    for (int index = 0; index < total; ++index) {
                        float upper = top - 100 * float(index / columns);
                        // A line counts as visible when it overlaps the viewport by more than 0.1.
                        // At a height of 500, a line from 340 down to 250 only touches the upper
                        // edge and may be left out.
                        bool visible = upper - 90 < height / 2 - 0.1f && upper > -height / 2 + 0.1f;
                        ASSERT_TRUE(!visible || shown.contains(index))
                            << columns << " columns, " << total << " cells, step " << step << ", cell "
                            << index;
                    }
                }
                // The next case builds another list on the same canvas, so this one has to go
                // first.
                list->GetObject()->Destroy();
                run.Frames(1);
            }
}

TEST_F(LayoutTest, ListKeepsItsRowObjects) {
    OptimizedVerticalScrollView* list = List(500);
    run.Frames(1);
    list->Init(100, false);
    EXPECT_EQ(list->GetListItem().size(), 7u);
    list->MoveToTargetIndex(99, false);
    std::set<int> indexes;
    for (int i = 0; i < 7; ++i) {
        indexes.insert(list->GetListItem()[size_t(i)]->Index());
        // An object keeps to the cells whose index leaves the same remainder by 7. At the end of
        // the list object 2 shows cell 93 and object 1 shows cell 99, so scrolling changes few
        // objects.
        EXPECT_EQ(list->GetListItem()[size_t(i)]->Index() % 7, i);
    }
    // Seven different remainders with 93 as the lowest and 99 as the last cell mean exactly the
    // cells 93 to 99.
    EXPECT_EQ(*indexes.begin(), 93);
    // The second argument decides whether the list jumps back to the top: false keeps the place at
    // the bottom, true resets it to 1.
    list->Init(100, false);
    EXPECT_LT(list->scrollView->VerticalPlace(), 0.01f);
    list->Init(100, true);
    EXPECT_EQ(list->scrollView->VerticalPlace(), 1);
    EXPECT_EQ(list->GetListItem()[0]->Index(), 0);
    list->MoveToTargetIndex(40, true);
    run.Frames(25);
    // Half of 100 lines down, half of the viewport up and 40 lines of 100 up give -750.
    EXPECT_NEAR(list->content()->GetObject()->LocalPosition().y, -5000 + 250 + 4000, 1);

    list->autoMatchHeight = true;
    list->maxViewHeight = 300;
    // Two cells need 220, which is below the limit of 300, so the list fits them; twenty cells are
    // held at the limit.
    list->Init(2, false);
    EXPECT_EQ(list->scrollHeight(), 220);
    list->Init(20, false);
    EXPECT_EQ(list->scrollHeight(), 300);
}

TEST_F(LayoutTest, RowsLineUp) {
    auto* row = Add("row", {}, {800, 100})->GetObject()->AddComponent<HorizontalAlignmentUI>();
    Object* children[5];
    for (auto& child : children) child = Add("cell", {}, {50, 50}, row->GetObject())->GetObject();
    row->cellDistance = 200;
    row->maxContainerWidth = 600;
    row->Align();
    // Five cells at 200 would take 1000, more than the 600 allowed, so the distance falls to 600 /
    // 5 = 120.
    EXPECT_EQ(Places(row->GetObject()), "0,0 120,0 240,0 360,0 480,0 ");
    // A long row squeezes no later one.
    children[1]->SetActive(false);
    children[3]->SetActive(false);
    // Only active children count: 3 x 200 = 600 just fits, so the full distance is back.
    row->Align();
    EXPECT_EQ(Places(row->GetObject()), "0,0 200,0 400,0 ");
    row->alignmentType = HorizontalAlignmentUI::Alignment::Right;
    // Aligned to the right, the last active child stands at 0 and the others go left from it.
    row->Align();
    EXPECT_EQ(Places(row->GetObject()), "-400,0 -200,0 0,0 ");

    row->alignmentType = HorizontalAlignmentUI::Alignment::Center;
    row->cellDistance = 100;
    row->yOffset = 10;
    bool finished = false;
    row->AlignByTweener([&] { finished = true; });
    run.Frames(5);
    // The first child has to go from -400 to -100, and after 5 frames it has covered less than 50
    // of that. The callback waits for the end of the movement.
    EXPECT_LT(children[0]->LocalPosition().x, -350);
    EXPECT_FALSE(finished);
    run.Frames(10);
    EXPECT_EQ(Places(row->GetObject()), "-100,10 0,20 100,30 ");
    EXPECT_TRUE(finished);
}

TEST_F(LayoutTest, ContentFitsItsChildren) {
    auto* filter = Add("filter", {}, {10, 10})->GetObject()->AddComponent<ContentRectSizeFilter>();
    filter->m_Content = Add("content", {}, {10, 10}, filter->GetObject())->GetRect();
    Add("a", {100, 50}, {100, 100}, filter->m_Content->GetObject());
    Object* last = Add("b", {300, 50}, {100, 100}, filter->m_Content->GetObject())->GetObject();
    filter->RepositionChildren();
    // The children reach from 50 to 150 and from 250 to 350, a span of 300, and both are 100 high.
    EXPECT_EQ(filter->m_Content->Size(), (Vec2{300, 100}));
    EXPECT_EQ(last->LocalPosition().x, 125);
    // Valid indexes are 0 and 1 here; the one past the end is reported as an error.
    filter->MoveContentToChild(2, false);
    EXPECT_EQ(run.errors.back(), "Index is invalid");
    filter->MoveContentToChild(1, false);
    // The content moves by the opposite of the child's place, so a child at 125 gives -125.
    EXPECT_EQ(filter->m_Content->anchoredPosition.x, -125);
}

TEST_F(LayoutTest, CanvasIsAsWideOnEveryLandscapeScreen) {
    canvas->GetComponent<Canvas>()->match = 0.5f;
    canvas->AddComponent<ResolutionFixer>();
    // Landscape windows keep a width of 1920, so 2340 x 1080 gives 1080 x 1920 / 2340 = 886.15 in
    // height. The portrait window keeps a height of 1080 instead.
    for (auto [window, size] : std::vector<std::pair<Vec2, Vec2>>{{{2340, 1080}, {1920, 886.15f}},
                                                                  {{2048, 1536}, {1920, 1440}},
                                                                  {{1080, 2340}, {498.46f, 1080}}}) {
        Screen::Resize(window);
        canvas->GetComponent<ResolutionFixer>()->Fix();
        EXPECT_NEAR(canvas->Rect()->Size().x, size.x, 0.01f);
        EXPECT_NEAR(canvas->Rect()->Size().y, size.y, 0.01f);
    }
    auto* grid = Add("grid", {}, {1000, 400})->GetObject()->AddComponent<LayoutGrid>();
    grid->cellSize = {300, 100};
    auto* scaler = grid->GetObject()->AddComponent<UIGridScaler>();
    scaler->autoScaleWidth = true;
    scaler->cellMinWidth = 20;
    scaler->cellMaxWidth = 25;
    // The limits work as percentages of the grid's width. A cell of 300 in 1000 is 30 percent,
    // above the limit of 25, so it becomes 250.
    scaler->Validate();
    EXPECT_EQ(grid->cellSize, (Vec2{250, 100}));
}
