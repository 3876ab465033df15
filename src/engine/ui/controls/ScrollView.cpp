#include "engine/ui/controls/ScrollView.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {
namespace {

constexpr float kSpeedLeftAfterSecond = 0.05f;  // of what goes on by itself
constexpr float kSpringSeconds = 0.08f;         // after which a third of an overshoot is left
constexpr float kWheelStep = 1200;              // canvas pixels for a wheel value of 1

// The further beyond its end the content is pulled, the less it follows.
float Resist(float overshoot, float room) {
    if (room <= 0) return 0;
    float share = std::abs(overshoot) / room;
    return std::copysign((1 - 1 / (share * 0.55f + 1)) * room, overshoot);
}

// The content's rectangle in the viewport's plane.
Rect ContentBounds(const RectTransform& content) {
    Vec2 place = content.GetObject()->LocalPosition(), scale = content.GetObject()->LocalScale();
    Rect own = content.Bounds();
    return {place + own.min * scale, place + own.max * scale};
}

}  // namespace

void ScrollView::OnCreate() {
    if (!viewport && content && content->GetObject()->Parent())
        viewport = content->GetObject()->Parent()->Rect();
}

void ScrollView::OnStart() { mReported = Place(); }

void ScrollView::OnDisable() {
    mDragged = false;
    mVelocity = {};
}

// How far the content, moved by that much, would leave the viewport uncovered; it lies at the upper left
// when it is smaller.
Vec2 ScrollView::Overshoot(Vec2 move) const {
    Rect inner = ContentBounds(*content), outer = viewport->Bounds();
    inner.min += move;
    inner.max += move;
    Vec2 over;
    if (inner.min.x > outer.min.x || inner.Size().x <= outer.Size().x)
        over.x = inner.min.x - outer.min.x;
    else if (inner.max.x < outer.max.x)
        over.x = inner.max.x - outer.max.x;
    if (inner.max.y < outer.max.y || inner.Size().y <= outer.Size().y)
        over.y = inner.max.y - outer.max.y;
    else if (inner.min.y > outer.min.y)
        over.y = inner.min.y - outer.min.y;
    return {horizontal ? over.x : 0, vertical ? over.y : 0};
}

Vec2 ScrollView::Place() const {
    if (!content || !viewport) return {0, 1};
    Rect inner = ContentBounds(*content), outer = viewport->Bounds();
    Vec2 range = inner.Size() - outer.Size();
    return {range.x > 0 ? (outer.min.x - inner.min.x) / range.x : 0,
            range.y > 0 ? (outer.min.y - inner.min.y) / range.y : 1};
}

void ScrollView::SetPlace(Vec2 place) {
    if (!content || !viewport) return;
    Rect inner = ContentBounds(*content), outer = viewport->Bounds();
    Vec2 range = inner.Size() - outer.Size();
    Vec2 target = outer.min - Vec2{std::max(range.x, 0.f), range.y} * place;
    if (range.y <= 0) target.y = outer.max.y - inner.Size().y;
    Vec2 move = target - inner.min;
    content->anchoredPosition += {horizontal ? move.x : 0, vertical ? move.y : 0};
    Report();
}

void ScrollView::Report() {
    Vec2 place = Place();
    if (bar) {
        Vec2 inner = ContentBounds(*content).Size(), outer = viewport->Bounds().Size();
        float shown = inner.y > 0 ? std::min(outer.y / inner.y, 1.f) : 1;
        float low = std::clamp(place.y, 0.f, 1.f) * (1 - shown);
        bar->anchorMin.y = low;
        bar->anchorMax.y = low + shown;
    }
    if (std::abs(place.x - mReported.x) < 1e-5f && std::abs(place.y - mReported.y) < 1e-5f) return;
    mReported = place;
    moved(place);
}

void ScrollView::OnHold(const WidgetTouch&) { mVelocity = {}; }

void ScrollView::OnBeginDrag(const WidgetTouch& touch) {
    if (!content || !viewport) return;
    mDragged = true;
    mGrip = viewport->GetObject()->Place().Inverse() * touch.place;
    mGripContent = content->anchoredPosition;
}

void ScrollView::OnDrag(const WidgetTouch& touch) {
    if (!mDragged || !content || !viewport) return;
    Vec2 pulled = viewport->GetObject()->Place().Inverse() * touch.place - mGrip;
    Vec2 move =
        mGripContent + Vec2{horizontal ? pulled.x : 0, vertical ? pulled.y : 0} - content->anchoredPosition;
    Vec2 over = Overshoot(move), room = viewport->Size();
    move = move - over;
    if (elastic) move += {Resist(over.x, room.x), Resist(over.y, room.y)};
    content->anchoredPosition += move;
}

void ScrollView::OnEndDrag(const WidgetTouch&) { mDragged = false; }

// Unscaled, since lists are also scrolled while the game is stopped.
void ScrollView::LateUpdate() {
    if (!content || !viewport) return;
    float seconds = Time::UnscaledDelta();
    if (float wheel = Input::Wheel(); wheel != 0) {
        Graphic* under = TouchRouter::Topmost(Input::MousePlace());
        if (under && under->GetObject()->GetComponentInParent<ScrollView>() == this) {
            Vec2 move = vertical ? Vec2{0, -wheel * kWheelStep} : Vec2{wheel * kWheelStep, 0};
            content->anchoredPosition += move - Overshoot(move);
            mVelocity = {};
        }
    }
    if (mDragged) {
        // Smoothed, so that the last, often still, moment before the finger leaves does not decide alone.
        if (seconds > 0)
            mVelocity =
                Lerp(mVelocity, (content->anchoredPosition - mLast) / seconds, std::min(seconds * 10, 1.f));
    } else {
        Vec2 over = Overshoot({});
        float kept = elastic ? std::exp(-seconds / kSpringSeconds) : 0;
        if (over.SquaredLength() > 0) {
            if (over.SquaredLength() * kept * kept < 0.25f) kept = 0;
            content->anchoredPosition += over * (kept - 1);
            if (over.x != 0) mVelocity.x = 0;
            if (over.y != 0) mVelocity.y = 0;
        }
        mVelocity *= inertia ? std::pow(kSpeedLeftAfterSecond, seconds) : 0;
        if (mVelocity.SquaredLength() < 1) mVelocity = {};
        Vec2 move = mVelocity * seconds;
        content->anchoredPosition += elastic ? move : move - Overshoot(move);
    }
    mLast = content->anchoredPosition;
    Report();
}

REGISTER_COMPONENT(ScrollView)

}  // namespace engine
