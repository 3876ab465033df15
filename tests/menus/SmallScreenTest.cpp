#include <gtest/gtest.h>

#include <fstream>
#include <regex>
#include <set>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/components/TextRenderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/touch/TouchListener.h"
#include "engine/ui/touch/TouchRouter.h"
#include "menus/HomeTest.h"
#include "probe/Probe.h"

using namespace engine;

// A phone of 5 to 6 inches, one pixel for each of its points. The scripts that take pictures open every
// screen; here each of their pictures is measured in place of being taken.
class SmallScreen : public testing::TestWithParam<std::string> {
protected:
    SmallScreen() { ForgetEarlierVisits(); }

    static constexpr float kSmallPrint = 10, kThumb = 40;
    // Android takes what is swiped from here: back from the sides, home from below.
    static constexpr float kSide = 24, kBottom = 32;

    static std::string PathOf(const Object* object) {
        std::string path = object->Name();
        for (int i = 0; i < 3 && (object = object->Parent()); ++i) path = object->Name() + "/" + path;
        return path;
    }

    void Measure(const std::string& picture) {
        for (const auto& scene : World::Scenes())
            for (const auto& root : scene->Roots()) Measure(picture, *root);
    }

    void Measure(const std::string& picture, const Object& object) {
        if (!object.ActiveSelf()) return;
        auto* group = object.GetComponent<CanvasGroup>();
        if (group && group->opacity < 0.1f) return;
        for (const auto& component : object.Components()) {
            if (!component->IsRunning()) continue;
            if (auto* text = dynamic_cast<Text*>(component.get())) {
                float need = text->PreferredSize().x, room = text->GetRect()->Size().x;
                MeasureText(picture, object, text->text, text->color.a * text->style.color.a,
                            text->style.size * (text->shrinks && need > room ? room / need : 1));
            } else if (auto* written = dynamic_cast<TextRenderer*>(component.get())) {
                MeasureText(picture, object, written->text, written->color.a, written->style.size / 100);
            } else if (dynamic_cast<PressListener*>(component.get())) {
                MeasureButton(picture, object);
            }
        }
        for (const auto& child : object.Children()) Measure(picture, *child);
    }

    void MeasureText(const std::string& picture, const Object& object, const std::string& text, float opacity,
                     float size) {
        Vec2 middle = probe.PlaceOnScreen(object);
        if (text.empty() || opacity < 0.1f || !Rect{{}, Screen::Size()}.Contains(middle)) return;
        auto* canvas = object.GetComponentInParent<Canvas>();
        if (!canvas && !Camera::Main()) return;
        Affine plane = (canvas ? canvas->WorldToPixels() : Camera::Main()->WorldToPixels()) * object.Place();
        size *= plane.Direction({0, 1}).Length();
        if (std::smatch mark; std::regex_search(text, mark, std::regex("<size=(\\d+)%>")))
            size *= std::min(1.f, std::stof(mark[1]) / 100);
        if (text.starts_with("<sprite"))
            size /= 0.7f;  // its digits fill the line, of which letters take so much
        if (size < kSmallPrint) Report(picture, object, "its text \"" + text + "\" is", size);
    }

    static bool Presses(Vec2 place, const Object& button) {
        const Graphic* met = TouchRouter::Topmost(place);
        const Object* pressed = met ? met->GetObject() : nullptr;
        while (pressed && !pressed->GetComponent<PressListener>()) pressed = pressed->Parent();
        return pressed == &button;
    }

    // What a popup or the end of a list covers in part is not measured.
    static bool IsFree(const Object& button, const Affine& toPixels) {
        for (const Graphic* part : button.GetComponentsInChildren<Graphic>()) {
            if (!part->IsRunning() || !part->catchesTouches) continue;
            Vec2 middle = part->GetRect()->Bounds().Center(), half = part->GetRect()->Size() * 0.45f;
            for (Vec2 edge : {Vec2{half.x, 0}, Vec2{-half.x, 0}, Vec2{0, half.y}, Vec2{0, -half.y}})
                if (!Presses(toPixels * (part->GetObject()->Place() * (middle + edge)), button)) return false;
        }
        return true;
    }

    // How far a finger still presses it from its middle, where its neighbours count too.
    void MeasureButton(const std::string& picture, const Object& object) {
        auto* canvas = object.GetComponentInParent<Canvas>();
        if (!canvas || !IsFree(object, canvas->WorldToPixels())) return;
        Vec2 middle = probe.PlaceOnScreen(object), screen = Screen::Size();
        if (!Presses(middle, object)) return;
        Rect free{{kSide, kBottom}, {screen.x - kSide, screen.y}};
        auto room = [&](Vec2 way) {
            int length = 0;
            for (float side : {-1.f, 1.f})
                for (float step = 0.5f; step < kThumb; ++step) {
                    Vec2 place = middle + way * (side * step);
                    if (!Presses(place, object)) break;
                    length += free.Contains(place);
                }
            return float(length);
        };
        if (float width = room({1, 0}); width < kThumb) Report(picture, object, "its width is", width);
        if (float height = room({0, 1}); height < kThumb) Report(picture, object, "its height is", height);
    }

    void Report(const std::string& picture, const Object& object, const std::string& what, float points) {
        if (!mReported.insert(PathOf(&object) + what.substr(0, 7)).second) return;
        ADD_FAILURE() << picture << ": " << PathOf(&object) << ": " << what << " " << points;
    }

    Probe probe;

private:
    std::set<std::string> mReported;
};

TEST_P(SmallScreen, HasTextsToReadAndButtonsForAThumb) {
    std::ifstream script(GetParam());
    ASSERT_TRUE(probe.Do("size 915x412"));
    for (std::string line; std::getline(script, line);) {
        if (line.starts_with("picture "))
            Measure(line.substr(8));
        else
            EXPECT_TRUE(probe.Do(line)) << line;
    }
}

static std::vector<std::string> Scripts() {
    std::vector<std::string> scripts;
    std::error_code none;
    for (const char* folder : {"tests/menus/pictures", "tests/battle/pictures"})
        for (const auto& file : std::filesystem::directory_iterator(folder, none))
            if (file.path().extension() == ".probe") scripts.push_back(file.path().string());
    std::ranges::sort(scripts);
    return scripts;
}

INSTANTIATE_TEST_SUITE_P(Pictures, SmallScreen, testing::ValuesIn(Scripts()));
