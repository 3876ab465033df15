/*
 * Packs pictures into shared pages and gives large ones a texture of their own. ClearPages has to
 * come first, since it makes the page that White() reads and sets the width behind
 * LargestOnPage(). Add tries the pages in order and opens another when none has room. The atlas
 * owns its textures and destroys them by hand; of the large pictures callers get weak pointers,
 * which expire when one is dropped.
 */
#include "engine/draw/pixels/Atlas.h"

#include <SDL.h>

namespace engine {

Atlas::~Atlas() {
    SDL_DestroyTexture(mAside);
    for (auto& page : mPages) SDL_DestroyTexture(page->texture);
    for (auto& large : mLarge) SDL_DestroyTexture(large->texture);
}

SDL_Texture* Atlas::CreateTexture(int width, int height, int access) {
    SDL_Texture* texture = SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, access, width, height);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void Atlas::AddPage(int width, int height, SDL_Texture* used) {
    // A page stays at one address on the heap, because stbrp_context points into itself and into
    // `nodes`.
    auto page = std::make_unique<Page>();
    page->size = {float(width), float(height)};
    page->texture = used ? used : CreateTexture(width, height, SDL_TEXTUREACCESS_STATIC);
    // With a node for each pixel of width, stb_rect_pack need not round widths up.
    page->nodes.resize(size_t(width));
    stbrp_init_target(&page->packer, width, height, page->nodes.data(), width);
    Picture white(4, 4);
    std::fill(white.rgba.begin(), white.rgba.end(), uint8_t(255));
    AddTo(*page, white, page->white);
    Vec2 center = (page->white.min + page->white.max) * 0.5f;
    // Shrunk to its middle, the spot reads only white, even with linear filtering.
    page->white.min = page->white.max = center;
    mPages.push_back(std::move(page));
}

void Atlas::ClearPages(Vec2 window) {
    // At 2340 x 1080 the fullest battle takes five sixths of this. Pictures grow with a window that is higher
    // or wider, and so must their page; in steps, so that it stays the same while a window is dragged.
    constexpr float kWidth = 4096, kHeight = 6656, kStep = 0.25f;
    const float zoom = std::max(window.x / 2340, window.y / 1080);
    // Taking off 0.1 forgives a window slightly over a step: a zoom of 1.02 keeps growth 1, while
    // 1.2 gives 1.25 and a page of 5120 x 8320, if the chip allows it. Smaller windows never go
    // below 1.
    const float growth = std::max(std::ceil(zoom / kStep - 0.1f) * kStep, 1.f);
    const int width = std::min(int(kWidth * growth), mLargestTexture),
              height = std::min(int(kHeight * growth), mLargestTexture);
    // Its texture is used again, since so large a one takes several frames' time to make.
    SDL_Texture* used = width == mWidth && height == mHeight ? mPages[0]->texture : nullptr;
    // A Page does not destroy its texture, so this must precede mPages.clear(). Every TexturePart
    // given out before is void afterwards, even on the texture that is kept, as its room is packed
    // anew.
    for (const auto& page : mPages)
        if (page->texture != used) SDL_DestroyTexture(page->texture);
    mWidth = width, mHeight = height;
    mPages.clear();
    mPixelCount = 0;
    AddPage(width, height, used);
}

bool Atlas::AddTo(Page& page, const Picture& picture, TexturePart& part) {
    stbrp_rect room{0, picture.width, picture.height, 0, 0, 0};
    if (!stbrp_pack_rects(&page.packer, &room, 1)) return false;
    mPixelCount += size_t(picture.width) * picture.height;
    SDL_Rect area{room.x, room.y, picture.width, picture.height};
    SDL_UpdateTexture(page.texture, &area, picture.rgba.data(), picture.width * 4);
    Vec2 perPixel{1 / page.size.x, 1 / page.size.y};
    part = {page.texture, Vec2{float(area.x), float(area.y)} * perPixel,
            Vec2{float(area.x + area.w), float(area.y + area.h)} * perPixel};
    return true;
}

TexturePart Atlas::Add(const Picture& picture) {
    TexturePart part;
    for (auto& page : mPages)
        if (AddTo(*page, picture, part)) return part;
    // One that was ordered for a larger window may be larger than the others.
    const int side = 2 * std::max({LargestOnPage(), picture.width, picture.height});
    // Behind a first page 4096 wide, further ones are 2048 square; a picture 1500 wide would get
    // 3000. Doubling leaves room for the white spot that AddPage puts in first.
    AddPage(std::min(side, mLargestTexture), std::min(side, mLargestTexture));
    AddTo(*mPages.back(), picture, part);
    return part;
}

std::weak_ptr<Atlas::Large> Atlas::AddLarge(const Picture& picture, Coverage coverage, int64_t frame) {
    SDL_Texture* texture = CreateTexture(picture.width, picture.height, SDL_TEXTUREACCESS_STATIC);
    SDL_UpdateTexture(texture, nullptr, picture.rgba.data(), picture.width * 4);
    Vec2 size{float(picture.width), float(picture.height)};
    return mLarge.emplace_back(std::make_shared<Large>(Large{texture, size, std::move(coverage), frame}));
}

void Atlas::DropLargeUnusedSince(int64_t frame) {
    std::erase_if(mLarge, [&](const auto& large) {
        // A picture last drawn in `frame` itself stays, and a held one stays whatever its age.
        bool goes = !large->isHeld && large->lastFrame < frame;
        if (goes) SDL_DestroyTexture(large->texture);
        return goes;
    });
}

void Atlas::ReleaseLarge() {
    for (auto& large : mLarge) large->isHeld = false;
}

SDL_Texture* Atlas::Aside(Vec2 window) {
    // The new size is stored before anything is made, so a failure is remembered too: null comes
    // back without another try until the window changes its size.
    if (std::exchange(mAsideSize, window) == window) return mAside;
    SDL_DestroyTexture(mAside);
    mAside = CreateTexture(int(window.x), int(window.y), SDL_TEXTUREACCESS_TARGET);
    if (SDL_SetTextureBlendMode(mAside, BlendingOfAside()) != 0)
        SDL_DestroyTexture(std::exchange(mAside, nullptr));
    return mAside;
}

SDL_BlendMode Atlas::BlendingOfAside() {
    // The source colour counts in full, because drawing over nothing has already multiplied it by
    // its opacity. Half-opaque white is stored as about 128; multiplied again it would add only
    // 64.
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

TexturePart Atlas::White() { return mPages.front()->white; }

}  // namespace engine
