#pragma once
#include <vector>

#include "engine/draw/pixels/Picture.h"

namespace engine {

// Tells at once of any rectangle of a large picture whether it shows nothing, hides all behind it, or
// neither.
class Coverage {
public:
    enum Kind : unsigned char { kEmpty, kMixed, kOpaque };

    Coverage() = default;
    explicit Coverage(const Picture& picture);

    // Pixels from `from` to `to`, in either order, as the tiles that they touch.
    struct Span {
        int begin, end;
    };
    Span Columns(float from, float to) const { return Tiles(from, to, kTileWidth, mColumns); }
    Span Rows(float from, float to) const { return Tiles(from, to, kTileHeight, mRows); }
    Kind Of(Span columns, Span rows) const;

private:
    static constexpr int kTileWidth = 8, kTileHeight = 4;
    static Span Tiles(float from, float to, int size, int count);

    // How many tiles above and to the left of each corner show something, and how many let something through.
    struct Sums {
        int shown = 0, open = 0;
    };
    size_t Place(int column, int row) const { return size_t(row) * size_t(mColumns + 1) + size_t(column); }

    int mColumns = 0, mRows = 0;
    std::vector<Sums> mSums;
};

}  // namespace engine
