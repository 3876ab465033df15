#pragma once
#include <stb_rect_pack.h>

#include <memory>
#include <vector>

#include "engine/draw/pixels/Picture.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// Where a picture lies on the graphics chip, in shares of its texture.
struct TexturePart {
    SDL_Texture* texture = nullptr;
    Vec2 min, max;
};

// Many small pictures in a few large textures, so that neighbours on the screen go to the chip together.
class Atlas {
public:
    static constexpr int kPageSize = 2048;
    static constexpr int kLargest = 1024;  // what is larger gets a texture of its own

    explicit Atlas(SDL_Renderer* renderer) : mRenderer(renderer) {}
    ~Atlas();
    TexturePart Add(const Picture& picture);
    // A spot of plain white on the page that is being filled, for areas without a picture.
    TexturePart White();
    size_t PixelCount() const { return mPixelCount; }

private:
    struct Page {
        SDL_Texture* texture;
        stbrp_context packer;
        std::vector<stbrp_node> nodes;
        TexturePart white;
    };
    SDL_Texture* CreateTexture(int width, int height);
    bool AddTo(Page& page, const Picture& picture, TexturePart& part);
    void AddPage();

    SDL_Renderer* mRenderer;
    std::vector<std::unique_ptr<Page>> mPages;
    std::vector<SDL_Texture*> mLarge;
    size_t mPixelCount = 0;
};

}  // namespace engine
