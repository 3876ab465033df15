/*
 * Sums up a picture's opacity once, in tiles of 8 x 4 pixels, so that a rectangle of whatever size
 * is judged from four entries. Columns and Rows turn pixels into tiles, and Of compares the counts
 * within them.
 */
#include "engine/draw/pixels/Coverage.h"

#include <algorithm>

namespace engine {

// The sums have one row and column more than the tiles; these stay 0 and spare the edges a special
// case. mSums relies on mColumns and mRows being declared before it.
Coverage::Coverage(const Picture& picture)
    : mColumns((picture.width + kTileWidth - 1) / kTileWidth),
      mRows((picture.height + kTileHeight - 1) / kTileHeight),
      mSums(Place(0, mRows + 1)) {
    constexpr int kSolid = 253;  // where shapes overlap, rounding leaves a little less than full
    for (int row = 0; row < mRows; ++row) {
        Sums inRow;
        for (int column = 0; column < mColumns; ++column) {
            int least = 255, most = 0;
            for (int y = row * kTileHeight; y < std::min((row + 1) * kTileHeight, picture.height); ++y)
                for (int x = column * kTileWidth; x < std::min((column + 1) * kTileWidth, picture.width);
                     ++x) {
                    int opacity = picture.At(x, y)[3];
                    least = std::min(least, opacity), most = std::max(most, opacity);
                }
            // One faint pixel makes a tile shown, and one below kSolid makes it open.
            inRow.shown += most > 0, inRow.open += least < kSolid;
            Sums above = mSums[Place(column + 1, row)];
            mSums[Place(column + 1, row + 1)] = {above.shown + inRow.shown, above.open + inRow.open};
        }
    }
}

// Smooth stretching reads one pixel further on each side.
Coverage::Span Coverage::Tiles(float from, float to, int size, int count) {
    auto tile = [&](float pixel) { return std::clamp(int(pixel) / size, 0, count - 1); };
    // The end is exclusive: pixels 8 to 16 widen to 7 and 17, which gives tiles 0 to 3 in a
    // picture with that many.
    return {tile(std::min(from, to) - 1), tile(std::max(from, to) + 1) + 1};
}

Coverage::Kind Coverage::Of(Span columns, Span rows) const {
    auto count = [&](int Sums::*what) {
        // The part above and to the left is subtracted twice, so it is added back once.
        return mSums[Place(columns.end, rows.end)].*what - mSums[Place(columns.begin, rows.end)].*what -
               mSums[Place(columns.end, rows.begin)].*what + mSums[Place(columns.begin, rows.begin)].*what;
    };
    return count(&Sums::shown) == 0 ? kEmpty : count(&Sums::open) == 0 ? kOpaque : kMixed;
}

}  // namespace engine
