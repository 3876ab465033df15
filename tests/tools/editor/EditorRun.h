#pragma once
#include <gtest/gtest.h>

#include <fstream>
#include <iostream>
#include <random>
#include <set>

#include "engine/TestFolder.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/touch/TouchRouter.h"
#include "model/Config.h"
#include "probe/Probe.h"
#include "tools/editor/common/DragCamera.h"
#include "tools/editor/common/EditorPopup.h"

// An author at one of the editors, with an empty folder of files. Names and paths ("entry1/inputAmount") are
// looked for in the topmost popup first, and only what a pointer can reach can be pressed.
class EditorRun : public testing::Test {
protected:
    ~EditorRun() override { Config::gpTestStage = Config::gpTestWorld = false; }

    void Open(const std::string& scene) {
        ASSERT_TRUE(probe.Do("scene " + scene));
        Frames(2);
    }
    void Frames(int count) { probe.run.Frames(count, 1.f / 60); }
    static EditorPopup* TopPopup() {
        auto* panel = engine::World::FindComponent<EditorPanel>();
        return panel ? panel->TopPopup() : nullptr;
    }
    static std::string TopName() { return TopPopup() ? TopPopup()->GetObject()->Name() : ""; }
    static engine::Object* Find(const std::string& name) {
        engine::Object* found = TopPopup() ? TopPopup()->GetObject()->Find(name) : nullptr;
        if (!found) found = engine::World::FindObject(name);
        return found && found->ActiveInHierarchy() ? found : nullptr;
    }
    static engine::Object& Get(const std::string& name) {
        if (engine::Object* found = Find(name)) return *found;
        throw std::runtime_error("Nothing is shown as " + name + " (popup: " + TopName() + ")");
    }
    static std::string TextOf(const std::string& name) {
        return Get(name).GetComponentInChildren<engine::Text>()->text;
    }

    void Tap(engine::Vec2 pixels) { Stroke(pixels, pixels); }
    void Stroke(engine::Vec2 from, engine::Vec2 to) {
        using Phase = engine::Touch::Phase;
        engine::Input::FeedTouch(0, Phase::Began, from);
        Frames(1);
        if (from != to) {
            engine::Input::FeedTouch(0, Phase::Moved, to);
            Frames(1);
        }
        engine::Input::FeedTouch(0, Phase::Ended, to);
        Frames(2);
    }
    // Scrolls to it first.
    void Press(const std::string& name) {
        engine::Object& object = Get(name);
        if (auto* scroll = object.GetComponentInParent<engine::ScrollView>()) {
            float off = object.Rect()->WorldBounds().Center().y - scroll->viewport->WorldBounds().Center().y;
            scroll->content->anchoredPosition.y -= off * engine::kPixelsPerUnit;
            scroll->SetVerticalPlace(std::clamp(scroll->VerticalPlace(), 0.f, 1.f));
        }
        Tap(probe.PlaceOnScreen(object));
    }
    void PressAll(std::initializer_list<const char*> names) {
        for (const char* name : names) Press(name);
    }
    void RightClick(const std::string& name) {
        engine::Input::FeedRightPress(probe.PlaceOnScreen(Get(name)));
        Frames(2);
    }
    void Key(engine::Key key) {
        engine::Input::FeedKey(key, true);
        engine::Input::FeedKey(key, false);
    }
    // Replaces the text of a field, and stays in it.
    void Fill(const std::string& name, const std::string& text) {
        Press(name);
        Key(engine::Key::End);
        for (size_t i = TextOf(name).size(); i > 0; --i) Key(engine::Key::Backspace);
        if (!text.empty()) engine::Input::FeedText(text);
        Frames(2);
    }
    void Choose(const std::string& dropDown, const std::string& option) {
        Press(dropDown);
        Press("list/" + option);
    }

    static void WriteFile(const std::filesystem::path& file, const std::string& text) {
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    // With SHOTS=folder, for a look at every screen that a test passes.
    void Shot(const std::string& name) {
        if (const char* shots = std::getenv("SHOTS"))
            probe.Picture(std::filesystem::path(shots) / (name + ".png"));
    }

    // Presses, drags, keys and nonsense at random: so many, or ten thousand with LONG_RUN. Widgets of the
    // spared names are not pressed; should the scene be left all the same, it is opened again.
    void ActAtRandom(const std::string& scene, int steps, const std::vector<std::string>& spared = {}) {
        if (std::getenv("LONG_RUN")) steps = 10000;
        std::set<std::string> popups;
        for (int i = 0; i < steps; ++i) {
            if (!engine::World::IsSceneLoaded(scene)) Open(scene);
            ActOnce(spared);
            if (TopPopup()) popups.insert(TopName());
        }
        if (!std::getenv("LONG_RUN")) return;
        for (const std::string& popup : popups) std::cout << "passed through " << popup << "\n";
    }

    TestFolder folder;
    Probe probe{folder.path};

private:
    size_t Draw(size_t count) { return mRandom() % count; }
    engine::Vec2 AnyPlace() {
        return engine::Screen::Size() * engine::Vec2{float(Draw(1000)), float(Draw(1000))} / 1000;
    }
    template <class T>
    engine::Vec2 PlaceOfAny(engine::Object* below = nullptr) {
        std::vector<T*> all;
        if (below) all = below->GetComponentsInChildren<T>();
        for (const auto& root : engine::World::ActiveScene()->Roots())
            if (!below) std::ranges::copy(root->GetComponentsInChildren<T>(), std::back_inserter(all));
        if (all.empty()) return AnyPlace();
        return probe.PlaceOnScreen(*dynamic_cast<engine::Component*>(all[Draw(all.size())])->GetObject());
    }
    void ActOnce(const std::vector<std::string>& spared) {
        static const char* const kTexts[] = {"1",    "2",  "7",     "101", "-3",         "0.5",
                                             "\t",   "\v", "1e39",  "nan", "2147483647", "-2147483648",
                                             "3e38", "ồ",  "<b>\"", " ",   "99999999999"};
        size_t kind = Draw(100);
        if (kind < 62) {
            bool inPopup = TopPopup() && !Find("list");
            engine::Vec2 place =
                kind < 6 ? AnyPlace()
                         : PlaceOfAny<engine::PressListener>(inPopup ? TopPopup()->GetObject() : nullptr);
            engine::Graphic* under = engine::TouchRouter::Topmost(place);
            if (!under || !std::ranges::count(spared, under->GetObject()->Name())) Tap(place);
        } else if (kind < 76) {
            engine::Input::FeedText(kTexts[Draw(std::size(kTexts))]);
        } else if (kind < 84) {
            Key(engine::Key(1 + Draw(size_t(engine::Key::Count) - 1)));
        } else if (kind < 90) {
            engine::Vec2 from = Draw(2) ? AnyPlace() : PlaceOfAny<ItemDrag>();
            Stroke(from, Lerp(from, AnyPlace(), 0.2f));
        } else if (kind < 96) {
            engine::Input::FeedRightPress(PlaceOfAny<ItemDrag>());
        } else {
            engine::Input::FeedMouse(AnyPlace());
            engine::Input::FeedWheel(float(Draw(13)) - 6);
        }
        Frames(1);
    }

    std::mt19937 mRandom{14};
};
