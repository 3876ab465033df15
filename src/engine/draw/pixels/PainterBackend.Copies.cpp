// Which pixels of which sprite lie on the graphics chip.
#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/draw/pixels/PainterBackend.h"
#include "engine/jobs/Jobs.h"

namespace engine {
namespace {

// Pixels in a frame that are drawn anew only to be sharper.
constexpr size_t kMostRedrawn = 1 << 17;
// Round each picture lie transparent pixels of its edge's colour: turned edges fade out over them.
constexpr int kBorder = 2;
// In pixels of the screen; each costs as much time as its square.
constexpr float kWidestOutline = 64;

Picture WithBorder(const Picture& picture) {
    Picture framed(picture.width + 2 * kBorder, picture.height + 2 * kBorder);
    for (int y = 0; y < framed.height; ++y) {
        int fromY = std::clamp(y - kBorder, 0, picture.height - 1);
        for (int x = 0; x < framed.width; ++x) {
            int fromX = std::clamp(x - kBorder, 0, picture.width - 1);
            const uint8_t* from = picture.At(fromX, fromY);
            uint8_t* to = framed.At(x, y);
            std::copy(from, from + 4, to);
            if (fromX != x - kBorder || fromY != y - kBorder) to[3] = 0;
        }
    }
    return framed;
}

// One empty line stays on each side, over which its edge fades out.
void DropEmptyMargins(Sprite::Pixels::Drawing& drawing, bool keepsWidth) {
    Rect kept = drawing.picture.VisiblePart();
    kept = {{std::max(kept.min.x - 1, 0.f), std::max(kept.min.y - 1, 0.f)}, kept.max + Vec2{1, 1}};
    if (keepsWidth) kept.min.x = 0, kept.max.x = float(drawing.picture.width);
    drawing.picture = drawing.picture.Part(kept);
    drawing.corner += kept.min;
}

// Whether a copy that does not fit can be shown until another thread has drawn one that does. One that is
// too fine looks well enough, and so does a coarse one of a part that swells in a move.
bool MakesDo(const Sprite::Pixels& pixels, const Sprite::Pixels::Copy& copy, float scale) {
    constexpr float kMostBlur = 2.5f;
    return pixels.isForAnyThread && !copy.isLarge && copy.scale * (pixels.isCut ? kMostBlur : 1) > scale;
}

}  // namespace

Sprite::Pixels::Ready Sprite::Pixels::As(Look look, Drawing drawing, int largestOnPage) const {
    Picture& picture = drawing.picture;
    if (!picture) picture = Picture(1, 1);
    if (isBand || isCut) DropEmptyMargins(drawing, isBand);
    if (look == Look::White) picture.MakeWhite();
    if (look == Look::Grey) picture.MakeGrey();
    std::vector<Vec2> covered;
    if (look == Look::Outline) {
        float radius = std::clamp(growth * drawing.scale, 0.f, kWidestOutline);
        int margin = int(std::ceil(radius)) + 1;
        covered = Hull::OpaqueCore(picture);
        for (Vec2& point : covered) point += Vec2{1, 1} * float(margin + kBorder);
        picture = picture.Grown(radius, margin);
        drawing.corner = drawing.corner - Vec2{float(margin), float(margin)};
    }
    if (std::max(picture.width, picture.height) > largestOnPage - 2 * kBorder) {
        Coverage coverage(picture);
        return {look, std::move(drawing), true, {}, std::move(coverage)};
    }
    picture = WithBorder(picture);
    drawing.corner = drawing.corner - Vec2{kBorder, kBorder};
    Hull hull = Hull::Of(picture, isCut);
    hull.CutHole(covered);
    return {look, std::move(drawing), false, hull};
}

void Painter::Backend::RenewAtlas() {
    atlas->ReleaseLarge();
    atlas->DropLargeUnusedSince(frame + 1);
    ClearPages();
}

void Painter::Backend::ClearPages() {
    // Numbers of atlases never come twice, so that sprites notice when theirs is gone.
    static int sAtlases = 0;
    texture = nullptr;
    atlas->ClearPages(size);
    atlasNumber = ++sAtlases;
    lastCleared = frame;
}

void Painter::Backend::MakeRoom(float nextCanvasScale) {
    // The next scene should find room on the same page, or its frames would take many calls.
    constexpr float kFullEnough = 0.15f;
    isScaleNew = false;  // the scene that is being left gets no new pictures
    if (std::exchange(stepScale, nextCanvasScale) != nextCanvasScale || atlas->PagesFilled() > kFullEnough)
        ClearPages();
    atlas->ReleaseLarge();
    for (Ordered& order : ordered) order.looks.clear();
}

std::vector<Painter::Backend::Copy>& Painter::Backend::CopiesOf(const Sprite& sprite, Look look) {
    Sprite::Pixels& pixels = *sprite.pixels;
    if (pixels.atlas != atlasNumber) {
        for (auto& copies : pixels.copies) std::erase_if(copies, std::not_fn(&Copy::isLarge));
        pixels.atlas = atlasNumber;
    }
    auto& copies = pixels.copies[size_t(look)];
    std::erase_if(copies, [](const Copy& copy) { return copy.isLarge && copy.large.expired(); });
    return copies;
}

float Painter::Backend::ScaleToDraw(const Sprite& sprite, float scale) const {
    // With coarser steps the copies of a late battle, each a little too large, no longer fit on one page.
    constexpr float kStepsToDouble = 4, kLeast = 1.f / 64, kMost = 8;
    float steps = std::ceil(kStepsToDouble * std::log2(scale / kStretched / stepScale));
    float wanted = stepScale * std::clamp(std::exp2(steps / kStepsToDouble), kLeast, kMost);
    // Backgrounds are soft: close by, they need no more pixels than the window can show of them.
    float longest = std::min(float(largestTexture - 64), 1.5f * std::max(size.x, size.y));
    return std::min(wanted, longest / std::max(sprite.size.x, sprite.size.y));
}

const Painter::Backend::Copy& Painter::Backend::Search(const Sprite& sprite, Look look, float scale) {
    const Sprite::Pixels& pixels = *sprite.pixels;
    auto& copies = CopiesOf(sprite, look);
    auto fits = [&](const Copy& copy) { return Fits(copy.scale, scale); };
    const bool makesDo = !copies.empty() && MakesDo(pixels, copies[0], scale);
    if (pixels.orders > 0 && !makesDo && std::ranges::none_of(copies, fits))
        if (auto place = FindOrdered(sprite, look, scale)) KeepOrdered(*place);

    auto found = std::ranges::find_if(copies, fits);
    float wanted = found == copies.end() ? ScaleToDraw(sprite, scale) : 0;
    if (found == copies.end()) found = std::ranges::find(copies, wanted, &Copy::scale);
    if (found == copies.end() && makesDo) Order(sprite, {&look, 1}, scale);
    // A fast zoom too shows what is there already, rather than wait.
    if (found == copies.end() && (makesDo || redrawn > kMostRedrawn)) found = copies.begin();
    if (found != copies.end()) {
        std::iter_swap(found, copies.begin());
        if (auto large = copies[0].large.lock()) large->lastFrame = frame;
        return copies[0];
    }

    ++drawnLate;
    auto drawing = pixels.Draw(wanted);
    if (!copies.empty()) redrawn += drawing.picture.rgba.size() / 4;
    // What has an outline is about to be drawn itself as well.
    if (look == Look::Outline && CopiesOf(sprite, Look::Normal).empty())
        Keep(sprite, pixels.As(Look::Normal, drawing, atlas->LargestOnPage()), wanted);
    return Keep(sprite, pixels.As(look, std::move(drawing), atlas->LargestOnPage()), wanted);
}

const Painter::Backend::Copy& Painter::Backend::Keep(const Sprite& sprite, Sprite::Pixels::Ready ready,
                                                     float scale) {
    const auto& [picture, drawnScale, corner] = ready.drawing;
    Copy copy{.scale = scale, .isLarge = ready.isLarge};
    TexturePart part{nullptr, {0, 0}, {1, 1}};
    if (ready.isLarge) {
        copy.large = atlas->AddLarge(picture, std::move(ready.coverage), frame);
        part.texture = copy.large.lock()->texture;
    } else {
        part = atlas->Add(picture);
    }
    copy.texture = part.texture;

    Vec2 room{float(picture.width), float(picture.height)};
    Vec2 uvPerPixel = (part.max - part.min) * Vec2{1 / room.x, 1 / room.y};
    Vec2 whole = sprite.size * drawnScale;  // the sprite in the picture's pixels
    Vec2 sharePerPixel{1 / whole.x, 1 / whole.y},
        unseen = ready.isLarge ? Vec2{} : Vec2{kBorder, kBorder} * 0.5f;
    copy.uv = part.min - corner * uvPerPixel;
    copy.uvPerShare = whole * uvPerPixel;
    copy.min = (corner + unseen) * sharePerPixel;
    copy.max = (corner + room - unseen) * sharePerPixel;
    copy.hull = ready.hull;
    for (Vec2& point : copy.hull.corners) point = (corner + point) * sharePerPixel;
    if (sprite.pixels->isPlain) {
        copy.uv = (part.min + part.max) * 0.5f;
        copy.uvPerShare = copy.min = {}, copy.max = {1, 1};
    }
    if (sprite.pixels->isPlain || ready.isLarge)
        copy.hull = {{copy.min, Vec2{copy.max.x, copy.min.y}, copy.max, Vec2{copy.min.x, copy.max.y}}, 4};
    std::ranges::transform(copy.hull.corners, copy.hullUv.begin(),
                           [&](Vec2 share) { return InTexture(copy.uv + copy.uvPerShare * share); });

    auto& copies = CopiesOf(sprite, ready.look);
    return *copies.insert(copies.begin(), std::move(copy));
}

// ---- on other threads

std::optional<size_t> Painter::Backend::FindOrdered(const Sprite& sprite, Look look, float scale) const {
    for (size_t i = 0; sprite.pixels->orders > 0 && i < ordered.size(); ++i)
        if (const Ordered& order = ordered[i];
            order.sprite.pixels == sprite.pixels && std::ranges::count(order.looks, look) &&
            (Fits(order.scale, scale) || order.scale == ScaleToDraw(sprite, scale)))
            return i;
    return std::nullopt;
}

void Painter::Backend::Order(const Sprite& sprite, std::span<const Look> looks, float scale) {
    if (!(scale > 0)) return;
    float wanted = ScaleToDraw(sprite, scale);
    std::vector<Look> missing;
    for (Look look : looks) {
        auto& copies = CopiesOf(sprite, look);
        auto found = std::ranges::find_if(
            copies, [&](const Copy& copy) { return Fits(copy.scale, scale) || copy.scale == wanted; });
        if (found == copies.end()) {
            if (!FindOrdered(sprite, look, scale)) missing.push_back(look);
        } else if (auto large = found->large.lock()) {
            large->isHeld = true;
        }
    }
    if (missing.empty()) return;
    ++sprite.pixels->orders;
    auto draw = [pixels = sprite.pixels, missing, wanted, largest = atlas->LargestOnPage()] {
        auto drawing = pixels->Draw(wanted);
        std::vector<Sprite::Pixels::Ready> drawings;
        for (Look look : missing)
            drawings.push_back(
                pixels->As(look, look == missing.back() ? std::move(drawing) : drawing, largest));
        return drawings;
    };
    ordered.push_back({sprite, wanted, missing, Jobs::InBackground(std::move(draw))});
}

void Painter::Backend::KeepOrdered(size_t place) {
    Ordered order = std::move(ordered[place]);
    ordered.erase(ordered.begin() + long(place));
    --order.sprite.pixels->orders;
    auto drawings = Jobs::Get(order.drawings);
    if (order.looks.empty()) return;
    for (auto& ready : drawings)
        if (auto large = Keep(order.sprite, std::move(ready), order.scale).large.lock()) large->isHeld = true;
}

bool Painter::Backend::KeepOneOrdered() {
    auto ready = std::ranges::find_if(ordered, [](const Ordered& order) {
        return order.drawings.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    if (ready == ordered.end()) return false;
    KeepOrdered(size_t(ready - ordered.begin()));
    return true;
}

}  // namespace engine
