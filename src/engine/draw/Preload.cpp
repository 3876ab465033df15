#include "engine/draw/Preload.h"

#include <chrono>
#include <deque>

#include "engine/draw/Drawable.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"

namespace engine {
namespace {

struct Wish {
    Ref<Drawable> drawable;
    float pixelsPerUnit;
};
std::deque<Wish>& Wishes() {
    static std::deque<Wish> wishes;
    return wishes;
}

}  // namespace

bool Preload::IsWanted() { return Screen::IsOpen(); }

void Preload::MakeRoom() {
    if (IsWanted()) Screen::GetPainter().GetBackend().MakeRoom();
}

void Preload::Pictures(Object* object, float pixelsPerUnit) {
    if (!object || !IsWanted()) return;
    for (Drawable* drawable : object->GetComponentsInChildren<Drawable>(true))
        Wishes().push_back({drawable, pixelsPerUnit});
}

bool Preload::IsDone() {
    return Wishes().empty() && (!IsWanted() || Screen::GetPainter().GetBackend().ordered.empty());
}

void Preload::Continue() {
    // By the real clock, since it is the real frame that must not wait.
    auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(6);
    Painter& painter = Screen::GetPainter();
    for (auto& wishes = Wishes(); !wishes.empty() && std::chrono::steady_clock::now() < end;
         wishes.pop_front()) {
        const auto& [drawable, pixelsPerUnit] = wishes.front();
        if (!drawable) continue;
        Affine place = drawable->GetObject()->Place();
        drawable->Prepare(painter, pixelsPerUnit * Painter::Backend::ScaleOf(place, {1, 1}));
    }
    while (std::chrono::steady_clock::now() < end && painter.GetBackend().KeepOneOrdered()) {
    }
}

void Preload::Clear() { Wishes().clear(); }

}  // namespace engine
