#include "engine/ui/graphics/Text.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

const TextLayout& Text::Layout() const {
    return mCache.Get(text, style, GetRect() ? GetRect()->Size() : Vec2{});
}

Vec2 Text::PreferredSize() const { return Layout().Size(); }

void Text::Draw(Painter& painter) {
    if (!GetRect() || text.empty()) return;
    Color shown = color;
    if (look == Look::Grey) shown.r = shown.g = shown.b = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
    Affine center = Affine::Place(GetRect()->Bounds().Center(), 0, {1, 1});
    if (float room = GetRect()->Size().x, need = Layout().Size().x; shrinks && need > room) {
        // The side to which it is aligned stays where it is.
        float share = room / need, side = (float(style.align) - 1) * room / 2;
        center = center * Affine::Place({side * (1 - share), 0}, 0, {share, share});
    }
    Layout().Draw(painter, GetObject()->Place() * center, shown);
}

// With the digits, since most texts that change are numbers.
void Text::Prepare(Painter& painter, float pixelsPerUnit) {
    TextLayout(text + "0123456789", style, {}).Prepare(painter, pixelsPerUnit);
    Layout();
}

REGISTER_COMPONENT(Text)

}  // namespace engine
