#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"

namespace engine {

// The drawing of a figure, cut into its parts. Every part is a group of the file that begins and ends at the
// start of a line; skins exchange colours in the text, so that one drawing serves them all. A group that
// carries several endings ("patch.on+@skin2+@skin3") is as many parts, which share their picture.
class SkeletonArt {
public:
    struct Part {
        std::string slot, variant, skin;  // "eyes.shut@skin2"; the last two may be empty
        std::string text;
        int slotIndex = -1, bone = -1;
        bool outlined = false;  // has a thick line around it, and so belongs to the figure's silhouette
    };
    using Colors = std::map<std::string, std::string>;

    // Parts in drawing order, back to front. False when the text holds none.
    bool Read(std::string_view svg);
    // The part as a drawing of its own, in the colours of a skin.
    std::string PartText(size_t part, const Colors& colors) const;

    std::vector<Part> parts;

private:
    std::string mHeader;
};

}  // namespace engine
