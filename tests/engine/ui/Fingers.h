#pragma once
#include "engine/TestRun.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Image.h"

// A canvas of 1920 x 1080 and fingers on it. Places count from its centre, as those of its widgets do.
struct Fingers {
    TestRun run;
    engine::Object* canvas = engine::Object::Create("canvas");

    Fingers() { canvas->AddComponent<engine::Canvas>(); }

    template <class T = engine::Image>
    T* Add(const char* name, engine::Vec2 place, engine::Vec2 size, engine::Object* parent = nullptr) {
        engine::Object* object = engine::Object::Create(name, parent ? parent : canvas);
        auto* rect = object->AddComponent<engine::RectTransform>();
        rect->anchoredPosition = place;
        rect->sizeDelta = size;
        return object->AddComponent<T>();
    }

    void Touch(engine::Touch::Phase phase, engine::Vec2 place, int finger = 0) {
        engine::Input::FeedTouch(finger, phase, place + engine::Vec2{960, 540});
        run.Frames(1);
    }
    void Press(engine::Vec2 place, int finger = 0) { Touch(engine::Touch::Phase::Began, place, finger); }
    void Move(engine::Vec2 place, int finger = 0) { Touch(engine::Touch::Phase::Moved, place, finger); }
    void Release(engine::Vec2 place, int finger = 0) { Touch(engine::Touch::Phase::Ended, place, finger); }
    void Tap(engine::Vec2 place) {
        Press(place);
        Release(place);
    }
};
