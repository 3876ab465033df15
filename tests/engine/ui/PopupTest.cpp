#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"

using namespace engine;

namespace {

// With PICTURES=FOLDER set, what a player would see is kept there.
void Draw(TestRun& run, const char* name) {
    run.engine.Draw();
    if (const char* folder = std::getenv("PICTURES"))
        Screen::GetPainter().SavePicture(std::filesystem::path(folder) / (std::string(name) + ".png"));
}

}  // namespace

// A whole popup from its file, used as a player would.
TEST(Popup, WorksAsItsFileSays) {
    Fingers fingers;
    TestRun& run = fingers.run;
    JsonPlace place{"Settings"};
    auto file = Resources::ReadFile("tests/engine/ui/Settings.json");
    Object* popup = Template::Read(ParseJson(*file, place), place)->Copy(fingers.canvas, "popup");
    run.Frames(2);

    auto tap = [&](const char* name) { fingers.Tap(Vec2(popup->Find(name)->Position()) * 100); };
    EXPECT_TRUE(popup->Find("on")->ActiveSelf());
    tap("switch");
    EXPECT_FALSE(popup->Find("switch")->GetComponent<Toggle>()->IsOn());
    EXPECT_FALSE(popup->Find("on")->ActiveSelf());
    tap("field");
    Input::FeedText("Anne <b>Bonny ");
    run.Frames(1);
    EXPECT_EQ(popup->Find("field")->GetComponent<InputField>()->GetText(), "Anne <b>Bonny ");
    Draw(run, "typing");
    tap("choice");
    EXPECT_TRUE(popup->Find("choice")->GetComponent<DropDown>()->IsOpen());
    Draw(run, "choosing");
    tap("choice");
    popup->Find("scroll")->GetComponent<ScrollView>()->SetVerticalPlace(0);
    run.Frames(1);
    Draw(run, "scrolled");
    EXPECT_TRUE(run.errors.empty());
}

TEST(Popup, FillsCutThePictureWithoutSqueezingIt) {
    Fingers fingers;
    const uint32_t red = 0xFF0000FF, green = 0xFF00FF00, blue = 0xFFFF0000, white = 0xFFFFFFFF;
    const uint32_t pixels[]{red,  red,  green, green, red,  red,  green, green,  //
                            blue, blue, white, white, blue, blue, white, white};
    struct Case {
        Image::Fill fill;
        float amount;
        const char* shown;  // upper left, upper right, lower left, lower right
    };
    for (const Case& each : std::vector<Case>{{Image::Fill::None, 0.1f, "rgbw"},
                                              {Image::Fill::FromBottom, 0.5f, "..bw"},
                                              {Image::Fill::FromTop, 0.5f, "rg.."},
                                              {Image::Fill::FromLeft, 0.5f, "r.b."},
                                              {Image::Fill::Clockwise, 0.25f, ".g.."},
                                              {Image::Fill::Clockwise, 0.75f, ".gbw"},
                                              {Image::Fill::CounterClockwise, 0.5f, "r.b."}}) {
        Image* image = fingers.Add("image", {0, 0}, {400, 400});
        image->sprite = Sprite::FromPixels(4, 4, pixels);
        image->fill = each.fill;
        image->amount = each.amount;
        fingers.run.engine.Draw();
        std::string shown;
        for (Vec2 place : {Vec2{-60, 60}, Vec2{60, 60}, Vec2{-60, -60}, Vec2{60, -60}}) {
            Color color = Screen::GetPainter().PixelAt(place + Vec2{960, 540});
            shown += color.r + color.g + color.b > 2 ? 'w'
                     : color.r > 0.9f                ? 'r'
                     : color.g > 0.9f                ? 'g'
                     : color.b > 0.9f                ? 'b'
                                                     : '.';
        }
        EXPECT_EQ(shown, each.shown) << "fill " << int(each.fill);
        image->GetObject()->Destroy();
        fingers.run.Frames(1);
    }
}
