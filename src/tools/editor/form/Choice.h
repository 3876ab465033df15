#pragma once
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/skeleton/SkeletonData.h"

// One of the kinds that an author picks from, as it is shown.
struct Choice {
    int id = 0;
    std::string name;
    engine::SpriteRef icon;
    engine::SkeletonRef figure;  // in place of an icon, where kinds differ only by their skin
    std::string skin;
    std::vector<engine::SpriteRef> layers;  // or pictures of one size, from back to front
    FIELDS(Choice, id, name, icon, figure, skin)

    std::string WithId() const { return name + " (id " + std::to_string(id) + ")"; }
};

// A line of a drop-down list, and the number that it stands for.
struct Option {
    std::string text;
    int value = 0;
};
using Options = std::vector<Option>;
