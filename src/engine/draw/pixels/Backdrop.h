#pragma once
#include <SDL.h>

#include "engine/draw/Painter.h"
#include "engine/draw/pixels/Atlas.h"

namespace engine {

// What a frame begins with: a plain colour and the large upright pictures over it, such as the layers of a
// land. Drawn one over the other they would fill the window five times. So they are gathered first, and in
// each small cell of the window only those are drawn that show there, the hindmost of them without blending.
class Backdrop {
public:
    struct Layer {
        const Atlas::Large* picture;
        Vec2 from, to;  // where its upper left and lower right corners lie, in pixels of the window
        SDL_Color color;
    };

    void Begin(SDL_Color ground);
    bool IsGathering() const { return mIsGathering; }
    void Add(const Layer& layer) { mLayers.push_back(layer); }
    void Draw(Painter::Backend& backend);  // ends the gathering

private:
    struct Patch {
        const Layer* layer;  // none for the plain colour
        Rect area;
    };
    void Sort(const Layer& layer);
    void AddRuns(int row, const Layer* layer, const Rect& bounds);
    void DrawPatches(Painter::Backend& backend, const std::vector<Patch>& patches, SDL_BlendMode mode) const;

    bool mIsGathering = false;
    SDL_Color mGround{};
    std::vector<Layer> mLayers;  // back to front

    // Kept for their room.
    int mColumns = 0, mRows = 0;
    std::vector<bool> mCovered;
    std::vector<Coverage::Span> mSpans;
    std::vector<Coverage::Kind> mKinds;  // of one row of cells
    std::vector<Patch> mOpaque, mBlended;
};

}  // namespace engine
