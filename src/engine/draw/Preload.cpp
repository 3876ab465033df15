#include "engine/draw/Preload.h"

#include <chrono>
#include <deque>

#include "engine/app/Memory.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

struct Wish {
    Ref<Drawable> drawable;
    float pixelsPerUnit;
    std::string skin;
    bool wasTemplate;  // its scene may have begun by the time its turn comes
};
std::deque<Wish>& Wishes() {
    static std::deque<Wish> wishes;
    return wishes;
}

std::optional<int64_t> sLastContinued;  // in this frame
std::optional<int64_t> sLeftInFrame;    // of the painter; the large pictures of before then are about to go
bool sHasWished = false;                // since all was last done

// Of the wish that is being taken up.
struct Turn {
    std::chrono::steady_clock::time_point end;
    size_t orderedBefore = 0;
    std::string skin;
    bool isPaused = false;
} sTurn;

float ScaleOf(const Object& object) { return Painter::Backend::ScaleOf(object.Place(), {1, 1}); }

}  // namespace

bool Preload::IsWanted() { return Screen::IsOpen(); }

void Preload::MakeRoom(float pixelsPerCanvas) {
    Wishes().clear();  // of the scene that is being left
    if (!IsWanted()) return;
    Screen::GetPainter().GetBackend().MakeRoom(pixelsPerCanvas);
    sLeftInFrame = Screen::GetPainter().GetBackend().frame;
}

void Preload::Pictures(Object* object, float pixelsPerUnit, const std::string& skin) {
    if (!object || !IsWanted()) return;
    sHasWished = true;
    for (Drawable* drawable : object->GetComponentsInChildren<Drawable>(true))
        Wishes().push_back({drawable, pixelsPerUnit, skin, object->IsTemplate()});
}

bool Preload::IsDone() {
    return Wishes().empty() && (!IsWanted() || Screen::GetPainter().GetBackend().ordered.empty());
}

bool Preload::IsUnderWay() { return !IsDone() && sLastContinued >= Time::FrameCount() - 1; }

bool Preload::MustPause() {
    // Each turn orders something, so that the slowest machine comes to an end too.
    bool hasOrdered = Screen::GetPainter().GetBackend().ordered.size() > sTurn.orderedBefore;
    return sTurn.isPaused = hasOrdered && std::chrono::steady_clock::now() >= sTurn.end;
}

const std::string& Preload::Skin() { return sTurn.skin; }

void Preload::Continue() {
    sLastContinued = Time::FrameCount();
    if (!IsDone()) TakeTurn();
    // Not sooner: the first wishes are for a land, and often for the one that is there.
    if (auto frame = std::exchange(sLeftInFrame, std::nullopt))
        Screen::GetPainter().GetBackend().atlas->DropLargeUnusedSince(*frame);
    if (IsDone() && std::exchange(sHasWished, false)) Memory::ReturnUnused();
}

void Preload::TakeTurn() {
    // By the real clock, since it is the real frame that must not wait.
    auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(6);
    Painter& painter = Screen::GetPainter();
    // What is drawn leaves main memory before more is asked for.
    while (std::chrono::steady_clock::now() < end && painter.GetBackend().KeepOneOrdered()) {
    }
    constexpr size_t kMostOrdered = 128;
    auto hasRoom = [&] {
        return painter.GetBackend().ordered.size() < kMostOrdered && std::chrono::steady_clock::now() < end;
    };
    for (auto& wishes = Wishes(); !wishes.empty() && hasRoom(); wishes.pop_front()) {
        const auto& [drawable, pixelsPerUnit, skin, wasTemplate] = wishes.front();
        if (!drawable) continue;
        const Object& object = *drawable->GetObject();
        // A canvas that has not run yet has not taken its size in the world.
        const Canvas* canvas = object.GetComponentInParent<Canvas>();
        float pixels = canvas && wasTemplate ? painter.GetBackend().stepScale / ScaleOf(*canvas->GetObject())
                                             : pixelsPerUnit;
        sTurn = {end, painter.GetBackend().ordered.size(), skin};
        drawable->Prepare(painter, pixels * ScaleOf(object));
        if (sTurn.isPaused) break;
    }
}

void Preload::Clear() {
    Wishes().clear();
    sLastContinued.reset();
    sLeftInFrame.reset();
}

}  // namespace engine
