/*
 * Paints the back of a frame with little overdraw. After Begin and the calls of Add, Draw takes
 * the layers front to back; Sort marks the cells that an opaque layer fills, and layers behind
 * skip them. AddRuns joins cells into patches, which are drawn opaque first and then blended.
 * Patches point into mLayers, so that list must not change before they are drawn, and the pictures
 * must live as long.
 */
#include "engine/draw/pixels/Backdrop.h"

#include <algorithm>

#include "engine/draw/pixels/PainterBackend.h"

namespace engine {
namespace {

constexpr float kCellWidth = 32, kCellHeight = 12;

// Cells are clamped to the bounds, so a row that misses a layer shrinks to no height, which Sort
// uses to skip it.
Rect CellsArea(int firstColumn, int endColumn, int row, const Rect& bounds) {
    auto inside = [&](float x, float y) {
        return Vec2{std::clamp(x, bounds.min.x, bounds.max.x), std::clamp(y, bounds.min.y, bounds.max.y)};
    };
    return {inside(float(firstColumn) * kCellWidth, float(row) * kCellHeight),
            inside(float(endColumn) * kCellWidth, float(row + 1) * kCellHeight)};
}

// Holds for mirrored layers too: with from.x 100 and to.x 0, pixel 25 gives 0.75.
Vec2 ShareOf(const Backdrop::Layer& layer, Vec2 pixel) {
    return {(pixel.x - layer.from.x) / (layer.to.x - layer.from.x),
            (pixel.y - layer.from.y) / (layer.to.y - layer.from.y)};
}

}  // namespace

void Backdrop::Begin(SDL_Color ground) {
    mIsGathering = true;
    mGround = ground;
    mLayers.clear();
}

void Backdrop::Draw(Painter::Backend& backend) {
    mIsGathering = false;
    if (mLayers.empty()) {
        SDL_SetRenderDrawColor(backend.renderer, mGround.r, mGround.g, mGround.b, 255);
        SDL_RenderClear(backend.renderer);
        return;
    }
    // Rounded up, so that a part cell at the edge counts: 2340 pixels make 74 columns.
    mColumns = int(std::ceil(backend.size.x / kCellWidth)),
    mRows = int(std::ceil(backend.size.y / kCellHeight));
    mCovered.assign(size_t(mColumns * mRows), false);
    mKinds.resize(size_t(mColumns));
    mSpans.resize(size_t(mColumns));
    mOpaque.clear(), mBlended.clear();
    for (size_t i = mLayers.size(); i-- > 0;) Sort(mLayers[i]);
    for (int row = 0; row < mRows; ++row) {
        // What no layer has covered gets the plain colour as its opaque patch; covered cells need
        // none.
        for (int column = 0; column < mColumns; ++column)
            mKinds[size_t(column)] =
                mCovered[size_t(row * mColumns + column)] ? Coverage::kEmpty : Coverage::kOpaque;
        AddRuns(row, nullptr, {{}, backend.size});
    }
    // A cell has one opaque patch, and that lies behind all its others.
    DrawPatches(backend, mOpaque, SDL_BLENDMODE_NONE);
    // Patches were gathered front to back, but blending needs the hindmost first.
    std::ranges::reverse(mBlended);
    DrawPatches(backend, mBlended, SDL_BLENDMODE_BLEND);
}

// Finds what shows of a layer, all layers before it being known.
void Backdrop::Sort(const Layer& layer) {
    const Coverage& coverage = layer.picture->coverage;
    Vec2 size = layer.picture->size;
    Rect bounds = Rect{layer.from, layer.from}.Joined({layer.to, layer.to});
    for (int column = 0; column < mColumns; ++column) {
        Rect cell = CellsArea(column, column + 1, 0, bounds);
        // Tile columns are the same in each row, so they are looked up once for the whole layer.
        mSpans[size_t(column)] =
            coverage.Columns(ShareOf(layer, cell.min).x * size.x, ShareOf(layer, cell.max).x * size.x);
    }
    for (int row = 0; row < mRows; ++row) {
        Rect band = CellsArea(0, mColumns, row, bounds);
        if (band.Size().y <= 0) continue;
        Coverage::Span rows =
            coverage.Rows(ShareOf(layer, band.min).y * size.y, ShareOf(layer, band.max).y * size.y);
        for (int column = 0; column < mColumns; ++column) {
            size_t cell = size_t(row * mColumns + column);
            float left = float(column) * kCellWidth, right = left + kCellWidth;
            bool isOutside = right <= bounds.min.x || left >= bounds.max.x;
            auto kind =
                isOutside || mCovered[cell] ? Coverage::kEmpty : coverage.Of(mSpans[size_t(column)], rows);
            bool fillsCell = left >= bounds.min.x && right <= bounds.max.x && band.Size().y == kCellHeight;
            // Where the layer is translucent or ends inside the cell, what lies behind must still
            // be drawn. A layer starting at y = 6 fills only half of row 0, so there even its
            // solid pixels are blended.
            if (kind == Coverage::kOpaque && (!fillsCell || layer.color.a < 255)) kind = Coverage::kMixed;
            // Set only for cells hidden completely; each layer further back then finds them empty.
            if (kind == Coverage::kOpaque) mCovered[cell] = true;
            mKinds[size_t(column)] = kind;
        }
        AddRuns(row, &layer, bounds);
    }
}

// Neighbouring cells of one kind become one patch.
void Backdrop::AddRuns(int row, const Layer* layer, const Rect& bounds) {
    // Kinds empty, opaque, opaque, mixed give two patches: columns 1 to 3 and 3 to 4, the end not
    // included.
    for (int first = 0, end = 0; first < mColumns; first = end) {
        Coverage::Kind kind = mKinds[size_t(first)];
        while (end < mColumns && mKinds[size_t(end)] == kind) ++end;
        if (kind != Coverage::kEmpty)
            (kind == Coverage::kOpaque ? mOpaque : mBlended)
                .push_back({layer, CellsArea(first, end, row, bounds)});
    }
}

void Backdrop::DrawPatches(Painter::Backend& backend, const std::vector<Patch>& patches,
                           SDL_BlendMode mode) const {
    backend.SetBlending(mode);
    for (const auto& [layer, area] : patches) {
        backend.Use(layer ? layer->picture->texture : nullptr);
        if (layer)
            backend.AddQuad({}, area.min, area.max, ShareOf(*layer, area.min), ShareOf(*layer, area.max),
                            layer->color);
        else
            backend.AddQuad({}, area.min, area.max, {}, {}, mGround);
    }
    backend.SetBlending(SDL_BLENDMODE_BLEND);
}

}  // namespace engine
