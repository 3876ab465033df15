#pragma once
#include "engine/draw/Drawable.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/SkeletonPlayer.h"

namespace engine {

// A figure that is seen: its player and how it looks. The same for figures in the world and on screens, so
// that whoever plays animations need not know which one it has; GetComponent<SkeletonFigure>() finds either.
class SkeletonFigure {
public:
    virtual ~SkeletonFigure() = default;

    SkeletonRef skeleton;
    std::string skin = "skin1";  // that it begins with
    std::string animation;       // that it begins with, in a loop; may be empty
    float heightScale;           // units (on a screen, its pixels) for each pixel of the drawing
    Color outline{0.169f, 0.114f, 0.227f, 1};  // around the whole figure; another colour marks it
    Color darkTint{0, 0, 0, 1};                // what black becomes
    float flash = 0;                           // share of white
    float opacity = 1;
    bool unscaledTime = false;   // goes on while the game stands still
    bool advancesItself = true;  // each frame; otherwise somebody calls Advance
    Ref<Object> aimTarget;       // the aiming bones follow it

    // Ready with the authored figure, skin and animation.
    SkeletonPlayer& Player();
    // Begins anew, after `skeleton` has changed.
    void Initialize();
    // Raises events and completions inside the call, and poses the figure even when no time passes.
    void Advance(float seconds);
    // A place that the figure names ("muzzle", "hit", "overhead"), in the world.
    Vec2 WorldPoint(std::string_view name);

protected:
    explicit SkeletonFigure(float heightScale) : heightScale(heightScale) {}
    virtual Object& FigureObject() const = 0;
    void DrawFigure(Painter& painter, const Color& color, Look look);
    void DrawFigureAside(Painter& painter, const Color& color);  // if it fades
    void PrepareFigure(Painter& painter, float pixelsPerUnit, bool flashes) const;
    Rect FigureBounds() const;
    void AdvanceFrame();
    void ForgetPlace() { mHasPlace = false; }

private:
    Affine FromDrawing() const;  // to the world
    void FollowObject();
    void GatherCuts();
    void DrawParts(Painter& painter, const Color& color, Look look, float solidity) const;
    void PrepareSkin(Painter& painter, float pixelsPerUnit, int inSkin, bool flashes) const;

    bool mReady = false, mHasPlace = false;
    Vec2 mPlace;
    SkeletonPlayer mPlayer;
    std::vector<Painter::Cut> mCuts, mOutlinedCuts;  // kept for their room
    std::optional<Painter::Aside> mAside;            // of this frame
};

}  // namespace engine
