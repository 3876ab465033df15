#include "engine/draw/Screen.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Preload.h"
#include "engine/draw/components/Cover.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

struct WorldDrawable {
    int order;
    float depth;
    int treeOrder;
    int layer;
    Drawable* drawable;
    Vec2 shift;

    bool operator<(const WorldDrawable& other) const {
        if (order != other.order) return order < other.order;
        if (depth != other.depth) return depth > other.depth;
        return treeOrder < other.treeOrder;
    }
};

struct State {
    Vec2 whole{1920, 1080}, size = whole;  // with the bars and without them
    float narrowest = 0;
    bool visible = false, tried = false;
    std::string title;
    SDL_Window* window = nullptr;
    SDL_Surface* surface = nullptr;  // where not even a hidden window is to be had
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Painter> painter;
    std::vector<WorldDrawable> world;  // kept for its room
};
State& Get() {
    static State state;
    return state;
}

void SetSize(State& state, Vec2 whole) {
    state.whole = state.size = whole;
    if (state.narrowest > 0) state.size.y = std::min(whole.y, std::floor(whole.x / state.narrowest));
}

float BarHeight(const State& state) { return std::floor((state.whole.y - state.size.y) / 2); }

// A dynamic_cast, at a cost that can be paid for every component in every frame.
template <class T>
T* As(Component& component) {
    return component.Type().role == ComponentType::RoleOf<T>() ? static_cast<T*>(&component) : nullptr;
}

void Draw(Drawable& drawable, Painter& painter) {
    try {
        drawable.Draw(painter);
    } catch (const std::exception& error) {
        Log::Exception(drawable.GetObject()->Name() + ": " + drawable.Type().name +
                       "::Draw: " + error.what());
    }
}

void GatherWorld(const Object& object, float depth, Vec2 shift, std::vector<WorldDrawable>& found) {
    if (!object.ActiveSelf()) return;
    depth += object.LocalPosition().z;
    const Vec3 aside = object.OwnAside();
    shift += aside;
    depth += aside.z;
    if (std::isnan(depth)) depth = 0;  // has no place in an order
    size_t before = found.size();
    for (const auto& component : object.Components()) {
        if (!component->IsRunning()) continue;
        if (Drawable* drawable = As<Drawable>(*component))
            found.push_back({drawable->order, depth, int(found.size()), object.layer, drawable, shift});
        else if (component->Type().role == ComponentType::Role::Canvas)
            return found.resize(before);
    }
    for (const auto& child : object.Children()) GatherWorld(*child, depth, shift, found);
}

// Nothing is drawn until the cover has been met, which is none from then on.
void DrawWidgets(const Object& object, Painter& painter, const Object*& cover) {
    if (!object.ActiveSelf()) return;
    if (&object == cover) cover = nullptr;
    auto forEachScope = [&](void (DrawScope::*step)(Painter&)) {
        for (const auto& component : object.Components())
            if (component->IsRunning())
                if (auto* scope = As<DrawScope>(*component)) (scope->*step)(painter);
    };
    forEachScope(&DrawScope::BeginDraw);
    for (const auto& component : object.Components())
        if (!cover && component->IsRunning())
            if (auto* drawable = As<Drawable>(*component)) Draw(*drawable, painter);
    for (const auto& child : object.Children()) DrawWidgets(*child, painter, cover);
    forEachScope(&DrawScope::EndDraw);
}

bool OpenHidden(State& state) {
    // Shells often name the desktop's driver for all games. It would win over a plain hint and open windows.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        state.window = SDL_CreateWindow("", 0, 0, int(state.whole.x), int(state.whole.y), SDL_WINDOW_OPENGL);
        if (state.window) state.renderer = SDL_CreateRenderer(state.window, -1, SDL_RENDERER_ACCELERATED);
    }
    if (!state.renderer) {
        state.surface = SDL_CreateRGBSurfaceWithFormat(0, int(state.whole.x), int(state.whole.y), 32,
                                                       SDL_PIXELFORMAT_RGBA32);
        if (state.surface) state.renderer = SDL_CreateSoftwareRenderer(state.surface);
    }
    return state.renderer != nullptr;
}

bool OpenWindow(State& state) {
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    // Where no screen answers, the library would go on unseen.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver == "offscreen" || driver == "dummy") return SDL_SetError("no screen answers") == 0;
    Vec2 size = state.whole;
    // The title bar needs room too.
    if (SDL_Rect desktop; SDL_GetDisplayUsableBounds(0, &desktop) == 0 &&
                          (size.x > float(desktop.w) || size.y > float(desktop.h) * 0.95f))
        size = size * (0.9f * std::min(float(desktop.w) / size.x, float(desktop.h) / size.y));
    state.window =
        SDL_CreateWindow(state.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x),
                         int(size.y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!state.window) return false;
    state.renderer = SDL_CreateRenderer(state.window, -1, SDL_RENDERER_PRESENTVSYNC);
    return state.renderer != nullptr;
}

void FitCanvases() {
    for (const auto& canvas : Canvas::Running()) canvas->FitWindow();
}

// The user may have changed the window.
void NoticeSize(State& state) {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(state.renderer, &width, &height);
    Vec2 whole{float(width), float(height)};
    if (whole == state.whole || width <= 0 || height <= 0) return;
    SetSize(state, whole);
    FitCanvases();
}

// Everything that is drawn and read counts from the corner of the picture between the bars.
void SetViewport(const State& state) {
    SDL_Rect picture{0, int(BarHeight(state)), int(state.size.x), int(state.size.y)};
    SDL_RenderSetViewport(state.renderer, state.size == state.whole ? nullptr : &picture);
}

void DrawBars(const State& state) {
    if (state.size == state.whole) return;
    SDL_RenderSetViewport(state.renderer, nullptr);
    SDL_SetRenderDrawColor(state.renderer, 0, 0, 0, 255);
    float bar = BarHeight(state), below = bar + state.size.y;
    for (SDL_FRect rect :
         {SDL_FRect{0, 0, state.whole.x, bar}, {0, below, state.whole.x, state.whole.y - below}})
        SDL_RenderFillRectF(state.renderer, &rect);
    SetViewport(state);
}

}  // namespace

void Screen::SetUp(Vec2 pixels, bool visible, std::string title, float narrowest) {
    Close();
    Get().narrowest = narrowest;
    SetSize(Get(), {std::max(1.f, pixels.x), std::max(1.f, pixels.y)});
    Get().visible = visible;
    Get().title = std::move(title);
}

bool Screen::Open() {
    State& state = Get();
    if (state.painter) return true;
    if (state.tried) return false;
    state.tried = true;
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    if (!(state.visible ? OpenWindow(state) : OpenHidden(state))) {
        Log::Error(std::string("There is no display to draw on: ") + SDL_GetError());
        return false;
    }
    NoticeSize(state);
    state.painter = std::make_unique<Painter>();
    state.painter->mBackend = std::make_unique<Painter::Backend>(state.renderer, state.size);
    state.painter->SetView({});
    return true;
}

bool Screen::IsOpen() { return Get().painter != nullptr; }

void Screen::SetIcon(const std::string& sprite) {
    SpriteRef icon = Sprite::Load(sprite);
    Picture picture = icon->pixels->Draw(128 / icon->size.x).picture;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        picture.rgba.data(), picture.width, picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32);
    if (surface && Get().window) SDL_SetWindowIcon(Get().window, surface);
    SDL_FreeSurface(surface);
}

Painter& Screen::GetPainter() {
    Open();
    return *Get().painter;
}

Vec2 Screen::Size() { return Get().size; }

void Screen::Resize(Vec2 pixels) {
    State& state = Get();
    if (state.window && state.visible) {
        SDL_SetWindowSize(state.window, int(pixels.x), int(pixels.y));
        return NoticeSize(state);
    }
    SetUp(pixels, state.visible, state.title, state.narrowest);
    FitCanvases();
}

Vec2 Screen::ToPixels(Vec2 place) {
    State& state = Get();
    int width = int(state.whole.x), height = int(state.whole.y);
    if (state.window) SDL_GetWindowSize(state.window, &width, &height);
    return ShareToPixels({place.x / float(width), place.y / float(height)});
}

Vec2 Screen::ShareToPixels(Vec2 share) {
    const State& state = Get();
    return {share.x * state.whole.x, state.size.y + BarHeight(state) - share.y * state.whole.y};
}

void Screen::DrawFrame() {
    if (!Open()) return;
    if (Get().window && SDL_GetWindowFlags(Get().window) & SDL_WINDOW_MINIMIZED) return;  // nobody sees it
    Paint();
    SDL_RenderPresent(Get().renderer);
}

void Screen::PaintToRead() {
    if (Get().visible) Paint();
}

void Screen::Paint() {
    State& state = Get();
    Painter& painter = *state.painter;
    Painter::Backend& backend = *painter.mBackend;
    NoticeSize(state);
    SetViewport(state);
    const Camera* first = Camera::Main();
    backend.BeginFrame(state.size, Canvas::Running().empty() ? backend.canvasScale
                                                             : Canvas::Running().front()->PixelsPerCanvas());
    Preload::Continue();

    const Object* cover = Cover::Current();
    state.world.clear();
    if (!cover)
        for (const auto& scene : World::Scenes())
            for (const auto& root : scene->Roots()) GatherWorld(*root, 0, {}, state.world);
    std::sort(state.world.begin(), state.world.end());
    if (first) {
        // Before the window is touched: a phone pays dearly for each change to another picture and back.
        const Affine toPixels = first->WorldToPixels();
        for (const WorldDrawable& item : state.world) {
            painter.SetView(toPixels * Affine{1, 0, 0, 1, item.shift.x, item.shift.y});
            item.drawable->DrawAside(painter);
        }
    }
    backend.BeginWindow(first ? first->background : Color{0, 0, 0, 1});
    for (const auto& camera : Camera::Running()) {
        const Affine toPixels = camera->WorldToPixels();
        painter.SetView(toPixels);
        Rect view = camera->View();
        if (camera.Get() != first && camera->background.a > 0) painter.DrawRect({}, view, camera->background);
        for (const WorldDrawable& item : state.world) {
            Rect seen{view.min - item.shift, view.max - item.shift};
            if (!(camera->mask >> item.layer & 1) || !seen.Overlaps(item.drawable->WorldBounds())) continue;
            painter.SetView(toPixels * Affine{1, 0, 0, 1, item.shift.x, item.shift.y});
            Draw(*item.drawable, painter);
        }
    }
    for (const auto& canvas : Canvas::Running()) {
        if (!canvas->IsRoot()) continue;
        painter.SetView(canvas->WorldToPixels());
        DrawWidgets(*canvas->GetObject(), painter, cover);
    }
    backend.Flush();
    DrawBars(state);
}

void Screen::Close() {
    State& state = Get();
    Preload::Clear();
    state.painter = nullptr;
    if (state.renderer) SDL_DestroyRenderer(state.renderer);
    if (state.window) SDL_DestroyWindow(state.window);
    SDL_FlushEvent(SDL_WINDOWEVENT);  // nobody is to hear later that it lost the focus
    SDL_FreeSurface(state.surface);
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    state.renderer = nullptr, state.window = nullptr, state.surface = nullptr;
    state.tried = false;
}

}  // namespace engine
