#pragma once
#include <string>
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/ProgressBars.h"

// What the game shows where another would show an advert: a few seconds of one of its own numbers. Whoever
// closes it early gets no reward. LocalAdNetwork makes it, and destroys it.
class VideoBreak : public engine::Component {
public:
    struct Number {
        engine::SkeletonRef hero, devil;
        std::string slogan;
        FIELDS(Number, hero, devil, slogan)
    };

    FIELDS(VideoBreak, seconds, numbers, hero, devil, txtSlogan, txtCountdown, bar, btnClose)
    float seconds = 4;
    std::vector<Number> numbers;
    engine::Ref<engine::SkeletonGraphic> hero, devil;
    engine::Ref<engine::Text> txtSlogan, txtCountdown;
    engine::Ref<Utilities::Components::ProgressBar> bar;
    engine::Ref<engine::Button> btnClose;

    void OnCreate() override;
    void Update() override;

private:
    void ShowTime();

    float mWatched = 0;  // seconds
};
