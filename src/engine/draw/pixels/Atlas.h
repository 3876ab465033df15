#pragma once
#include <SDL.h>
#include <stb/stb_rect_pack.h>

#include <memory>
#include <vector>

#include "engine/draw/pixels/Coverage.h"

namespace engine {

// Where a picture lies on the graphics chip, in shares of its texture.
struct TexturePart {
    SDL_Texture* texture = nullptr;
    Vec2 min, max;
};

// Many small pictures in a few large textures, so that neighbours on the screen go to the chip together.
class Atlas {
public:
    struct Large {
        SDL_Texture* texture;
        Vec2 size;
        Coverage coverage;
        int64_t lastFrame;    // in which it was drawn
        bool isHeld = false;  // however long it is not drawn
    };

    Atlas(SDL_Renderer* renderer, int largestTexture)
        : mRenderer(renderer), mLargestTexture(largestTexture) {}
    ~Atlas();
    TexturePart Add(const Picture& picture);
    int LargestOnPage() const { return mWidth / 4; }  // what is larger gets a texture of its own
    // Leaves one empty page; the large pictures stay. It holds all figures and effects of a battle in a
    // window so large, so that they are drawn in one call. Further pages are small, and take what it has no
    // room for.
    void ClearPages(Vec2 window);
    std::weak_ptr<Large> AddLarge(const Picture& picture, Coverage coverage, int64_t frame);
    void DropLargeUnusedSince(int64_t frame);
    void ReleaseLarge();  // none is held any longer
    // For pictures that are put together anew in each frame; as large as the window. None where SDL can't
    // show it, since what is drawn over nothing has its colours dimmed by its opacity.
    SDL_Texture* Aside(Vec2 window);
    static SDL_BlendMode BlendingOfAside();
    // A spot of plain white on the first page, for areas without a picture.
    TexturePart White();
    float PagesFilled() const { return float(mPixelCount) / float(mWidth * mHeight); }

private:
    struct Page {
        SDL_Texture* texture;
        Vec2 size;
        stbrp_context packer;
        std::vector<stbrp_node> nodes;
        TexturePart white;
    };
    SDL_Texture* CreateTexture(int width, int height, int access);
    bool AddTo(Page& page, const Picture& picture, TexturePart& part);
    void AddPage(int width, int height, SDL_Texture* used = nullptr);

    SDL_Renderer* mRenderer;
    int mLargestTexture;
    int mWidth = 0, mHeight = 0;  // of the first page
    SDL_Texture* mAside = nullptr;
    Vec2 mAsideSize;
    std::vector<std::unique_ptr<Page>> mPages;
    std::vector<std::shared_ptr<Large>> mLarge;
    size_t mPixelCount = 0;  // of the pictures on the pages
};

}  // namespace engine
