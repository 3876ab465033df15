#include "engine/skeleton/SkeletonFigure.h"

#include "engine/draw/Preload.h"
#include "engine/time/Time.h"

namespace engine {
namespace {

// No drawing is larger.
constexpr Rect kCanvas{{0, 0}, {640, 540}};
// A longer way within a frame is no movement but another place.
constexpr float kLongestWay = 300;
// Dark parts take the tint's colour; more of it would hide the drawing.
constexpr float kMostCover = 0.6f;

// What is drawn over a part in its own shape, and the part's colour below it, so that together they show
// drawing * (color - dark) + dark, whitened by the flash.
struct Tint {
    Color part, cover;
};
Tint TintOf(const Color& color, const Color& dark, float flash) {
    float darkest = std::max({dark.r, dark.g, dark.b});
    float covered = std::min(darkest, kMostCover), scale = darkest > 0 ? covered / darkest : 0;
    flash = std::clamp(flash, 0.0f, 1.0f);
    float share = 1 - (1 - covered) * (1 - flash);
    Tint tint{color, {0, 0, 0, share}};
    if (share <= 0) return tint;
    for (auto channel : {&Color::r, &Color::g, &Color::b}) {
        float own = dark.*channel * scale;
        if (covered > 0) tint.part.*channel = std::clamp((color.*channel - own) / (1 - covered), 0.0f, 1.0f);
        tint.cover.*channel = (own * (1 - flash) + flash) / share;
    }
    return tint;
}

}  // namespace

SkeletonPlayer& SkeletonFigure::Player() {
    if (!mReady) Initialize();
    return mPlayer;
}

void SkeletonFigure::Initialize() {
    mReady = true;
    mPlayer.SetData(skeleton);
    if (!skeleton) return;
    if (skeleton->FindSkin(skin) >= 0 || skin != "skin1") mPlayer.SetSkin(skin);
    if (!animation.empty()) mPlayer.Set(0, animation, true);
}

void SkeletonFigure::Advance(float seconds) {
    Player().Advance(seconds);
    FollowObject();
    if (skeleton && aimTarget)
        mPlayer.SetAim(mPlayer.AimAt(FromDrawing().Inverse() * Vec2(aimTarget->Position())));
}

void SkeletonFigure::AdvanceFrame() {
    if (advancesItself) Advance(unscaledTime ? Time::UnscaledDelta() : Time::Delta());
}

Affine SkeletonFigure::FromDrawing() const {
    float s = heightScale;
    return FigureObject().Place() * Affine{s, 0, 0, -s, -s * skeleton->ground.x, s * skeleton->ground.y};
}

// Loose parts lag behind it.
void SkeletonFigure::FollowObject() {
    if (!skeleton || skeleton->sways.empty()) return;
    Vec2 place = FigureObject().SeenPosition();
    if (mHasPlace && place == mPlace) return;
    Vec2 way = FromDrawing().Inverse().Direction(place - mPlace);
    if (!mHasPlace || way.Length() > kLongestWay)
        mPlayer.Rest();
    else
        mPlayer.MoveBy(way);
    mPlace = place;
    mHasPlace = true;
}

Vec2 SkeletonFigure::WorldPoint(std::string_view name) {
    if (!skeleton) return FigureObject().Position();
    return FromDrawing() * Player().Point(name);
}

Rect SkeletonFigure::FigureBounds() const { return skeleton ? BoundsOf(FromDrawing(), kCanvas) : Rect{}; }

void SkeletonFigure::DrawFigureAside(Painter& painter, const Color& color) {
    mAside.reset();  // the last one, if no camera has shown it
    if (!skeleton || opacity <= 0 || opacity >= 1) return;
    GatherCuts();
    if (mCuts.empty()) return;
    constexpr Vec2 kOutline{20, 20};
    const Affine toWorld = FromDrawing();
    std::optional<Rect> bounds;
    for (const Painter::Cut& cut : mCuts) {
        const Vec2 corner = cut.sprite->origin;
        const Rect own =
            BoundsOf(toWorld * *cut.place, {corner - kOutline, corner + cut.sprite->size + kOutline});
        bounds = bounds ? bounds->Joined(own) : own;
    }
    mAside = painter.BeginAside(*bounds);
    if (!mAside) return;
    DrawParts(painter, color, Look::Normal, 1);
    painter.EndAside(*mAside);
}

void SkeletonFigure::DrawFigure(Painter& painter, const Color& color, Look look) {
    if (!skeleton || opacity <= 0) return;
    if (const auto aside = std::exchange(mAside, std::nullopt)) return painter.DrawAside(*aside, opacity);
    GatherCuts();
    DrawParts(painter, color, look, opacity);
}

void SkeletonFigure::GatherCuts() {
    FollowObject();  // the step of this frame may have come after its animation
    auto places = Player().BonePlaces();
    mCuts.clear(), mOutlinedCuts.clear();
    for (int index : mPlayer.ShownParts()) {
        const SkeletonArt::Part& part = skeleton->art.parts[size_t(index)];
        const Sprite* sprite = skeleton->PartSprite(index, mPlayer.SkinIndex());
        if (!sprite) continue;
        mCuts.push_back({sprite, &places[size_t(part.bone)]});
        if (part.outlined) mOutlinedCuts.push_back(mCuts.back());
    }
}

void SkeletonFigure::DrawParts(Painter& painter, const Color& color, Look look, float solidity) const {
    Affine toWorld = FromDrawing();
    // Below a figure that fades, its outline goes first.
    Painter::Coat line{outline.WithAlpha(outline.a * color.a * solidity * solidity), Look::Outline};
    if (line.color.a > 0) painter.DrawCuts(toWorld, mOutlinedCuts, {&line, 1});

    Tint tint = TintOf(color, darkTint, flash);
    tint.part.a = color.a * solidity;
    tint.cover.a *= color.a * solidity;
    Painter::Coat coats[] = {{tint.part, look}, {tint.cover, Look::White}};
    if (tint.part.a > 0) painter.DrawCuts(toWorld, mCuts, {coats, tint.cover.a > 0 ? 2u : 1u});
}

// Skins that have a number for a name are drawn by lot, so any of them may be shown.
void SkeletonFigure::PrepareFigure(Painter& painter, float pixelsPerUnit, bool flashes) const {
    if (!skeleton) return;
    // Only units flash, and of all figures in the world only they have outlines.
    flashes &= std::ranges::any_of(skeleton->art.parts, &SkeletonArt::Part::outlined);
    int worn = skeleton->FindSkin(Preload::Skin());
    if (worn < 0) worn = std::max(skeleton->FindSkin(skin), 0);
    for (int index = 0; const std::string& name : skeleton->skins) {
        if (index == worn || name.find_first_not_of("0123456789") == name.npos)
            PrepareSkin(painter, pixelsPerUnit, index, flashes && outline.a > 0);
        ++index;
    }
}

void SkeletonFigure::PrepareSkin(Painter& painter, float pixelsPerUnit, int inSkin, bool flashes) const {
    float scale = pixelsPerUnit * heightScale;
    for (size_t index = 0; index < skeleton->art.parts.size(); ++index) {
        const SkeletonArt::Part& part = skeleton->art.parts[index];
        if (!part.skin.empty() && part.skin != skeleton->skins[size_t(inSkin)]) continue;
        // A part's sprite begins with a sketch on this thread, and a figure has a hundred of them.
        if (Preload::MustPause()) return;
        const Sprite* sprite = skeleton->PartSprite(int(index), inSkin);
        if (!sprite) continue;
        std::vector looks{Look::Normal};
        if (part.outlined && outline.a > 0) looks.push_back(Look::Outline);
        if (flashes) looks.push_back(Look::White);
        painter.Prepare(*sprite, scale, looks);
    }
}

}  // namespace engine
