#include "framework/ui/screen/HoledLayerMask.h"

#include "engine/base/Log.h"
#include "engine/draw/Cutout.h"
#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "framework/ui/layout/Placement.h"

using engine::Camera;
using engine::Image;
using engine::Rect;
using engine::RectTransform;
using engine::Ref;
using engine::SpriteRenderer;
using engine::Tween;
using engine::Vec2;

namespace Utilities::Components {

void HoledLayerMask::Active(bool pValue) {
    SetEnabled(pValue);
    GetObject()->SetActive(pValue);
}

// ---- the cover

void HoledLayerMask::LateUpdate() {
    if (mCurrentTarget && !Tween::IsRunning(mTween)) {
        RectTransform* hole = GetHoleTransform();
        hole->SetSize(AreaIn(hole->GetObject()->Parent(), mCurrentTarget).Size());
    }
    CoverAround();
}

void HoledLayerMask::CoverAround() {
    const engine::Object* plane = imgHole->GetObject()->Parent();
    Rect all = AreaIn(plane, rectContainer), hole = AreaIn(plane, GetHoleTransform());
    // A hole that reaches beyond the screen leaves nothing to cover there.
    auto inside = [&](Vec2 place) {
        return Vec2{std::clamp(place.x, all.min.x, all.max.x), std::clamp(place.y, all.min.y, all.max.y)};
    };
    hole = {inside(hole.min), inside(hole.max)};
    Cover(imgLeft->GetRect(), {{all.min.x, hole.min.y}, {hole.min.x, hole.max.y}});
    Cover(imgRight->GetRect(), {{hole.max.x, hole.min.y}, {all.max.x, hole.max.y}});
    Cover(imgTop->GetRect(), {{all.min.x, hole.max.y}, all.max});
    Cover(imgBot->GetRect(), {all.min, {all.max.x, hole.min.y}});
}

void HoledLayerMask::SetColor(engine::Color pColor) {
    for (Image* border : {imgLeft.Get(), imgRight.Get(), imgTop.Get(), imgBot.Get()}) border->color = pColor;
}

void HoledLayerMask::ShowHand(bool flipped) {
    if (hand) hand->SetActive(!flipped);
    if (handFlip) handFlip->SetActive(flipped);
}

// ---- widgets

void HoledLayerMask::Place(RectTransform* target) {
    Active(true);
    Tween::Cancel(mTween);
    mCurrentTarget = target;
    imgHole->catchesTouches = false;
    Cover(GetHoleTransform(), AreaIn(imgHole->GetObject()->Parent(), target));
    CoverAround();
}

void HoledLayerMask::FocusToTargetImmediately(RectTransform* pTarget, bool pHandFlip, bool pPostChecking) {
    if (!pTarget) return;
    mPostValidating.Stop();
    Place(pTarget);
    ShowHand(pHandFlip);
    if (pPostChecking) mPostValidating = StartRoutine(IE_PostValidating(pTarget, pHandFlip));
}

engine::Routine HoledLayerMask::IE_PostValidating(Ref<RectTransform> target, bool handFlip) {
    for (int i = 0; i < 5; ++i) {
        co_await engine::NextFrame();
        if (!target) co_return;
        Place(target);
        ShowHand(handFlip);
    }
}

void HoledLayerMask::FocusToTarget(RectTransform* pTarget, float pTime) {
    if (!pTarget) return;
    mPostValidating.Stop();
    Place(pTarget);
    if (pTime <= 0) return;
    constexpr float kStart = 10;  // times the target's size
    imgHole->catchesTouches = true;
    auto close = [this, end = GetHoleTransform()->Size()](float way) {
        GetHoleTransform()->SetSize(end * engine::Lerp(kStart, 1, way));
    };
    close(0);
    CoverAround();
    mTween = Tween::Start({.seconds = pTime,
                           .unscaled = true,
                           .update = close,
                           .complete = [this] { imgHole->catchesTouches = false; },
                           .owner = this});
}

// ---- things of the world

Vec2 HoledLayerMask::WorldToCanvas(const RectTransform* pMainCanvas, engine::Vec3 pWorldPosition,
                                   const Camera* pCamera) {
    if (!pCamera) pCamera = Camera::Main();
    if (!pCamera) return {};
    Vec2 pixels = pCamera->WorldToScreen(pWorldPosition), window = engine::Screen::Size();
    return (Vec2{pixels.x / window.x, pixels.y / window.y} - Vec2{0.5f, 0.5f}) * pMainCanvas->Size();
}

void HoledLayerMask::PlaceInWorld(const Rect& area) {
    mPostValidating.Stop();
    Tween::Cancel(mTween);
    Active(true);
    mCurrentTarget = nullptr;
    imgHole->catchesTouches = false;
    Cover(GetHoleTransform(), area);
    CoverAround();
}

void HoledLayerMask::FocusToTargetImmediately(const SpriteRenderer* pTarget, const RectTransform* pMainCanvas,
                                              const Camera* pCamera, Vec2 pOFfset) {
    FocusToTargetImmediately(pTarget, {}, pMainCanvas, pCamera, pOFfset);
    ShowHand(false);
}

void HoledLayerMask::FocusToTargetImmediately(const engine::Object* pTarget, Vec2 pSize,
                                              const RectTransform* pMainCanvas, const Camera* pCamera, Vec2) {
    PlaceInWorld(Rect::Around(WorldToCanvas(pMainCanvas, pTarget->Position(), pCamera), pSize));
    ShowHand(false);
}

void HoledLayerMask::FocusToTargetImmediately(const SpriteRenderer* pTarget, engine::Vec3 pWorldPosition,
                                              const RectTransform* pMainCanvas, const Camera* pCamera,
                                              Vec2 pOFfset) {
    Rect world = pTarget ? pTarget->WorldBounds() : Rect{pWorldPosition, pWorldPosition};
    Rect seen{WorldToCanvas(pMainCanvas, world.min, pCamera), WorldToCanvas(pMainCanvas, world.max, pCamera)};
    PlaceInWorld(Rect::Around(seen.Center(), seen.Size() + pOFfset));
}

// ---- other shapes

void HoledLayerMask::CreateHoleFromSprite(const engine::SpriteRef& pSprite) {
    engine::SpriteRef rest = pSprite ? engine::CutOut(*pSprite) : nullptr;
    if (!rest) {
        engine::Log::Error("A hole can't take the shape of " + (pSprite ? pSprite->path : "no picture"));
        return ClearSpriteMask();
    }
    imgHole->sprite = rest;
    imgHole->color = imgLeft->color;
}

void HoledLayerMask::ClearSpriteMask() {
    imgHole->sprite = nullptr;
    imgHole->color.a = 0;
}

REGISTER_COMPONENT(HoledLayerMask)

}  // namespace Utilities::Components
