#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/time/Routine.h"
#include "engine/ui/graphics/Image.h"

namespace Utilities::Components {

// Shows the player the one thing to press next: a dark cover over the screen with a hole on that thing, and a
// hand that points at it. Touches reach only what lies in the hole.
//
// The cover is made of four images round the hole, which are laid out anew in every frame. The hole keeps its
// place and takes the size of its target, so that it follows a button that pulses.
class HoledLayerMask : public engine::Component {
public:
    FIELDS(HoledLayerMask, rectContainer, imgHole, imgLeft, imgRight, imgTop, imgBot, hand, handFlip)
    engine::Ref<engine::RectTransform> rectContainer;  // what is covered
    engine::Ref<engine::Image> imgHole, imgLeft, imgRight, imgTop, imgBot;
    engine::Ref<engine::Object> hand, handFlip;

    void Active(bool pValue);

    // With pPostChecking the hole is placed again in the next frames, until the layout has settled.
    void FocusToTargetImmediately(engine::RectTransform* pTarget, bool pHandFlip = false,
                                  bool pPostChecking = true);
    // The hole closes in on the target, and nothing can be touched meanwhile.
    void FocusToTarget(engine::RectTransform* pTarget, float pTime);

    // Things of the world as the camera (the main one if none is given) shows them on the canvas. The offset
    // makes the hole larger.
    void FocusToTargetImmediately(const engine::SpriteRenderer* pTarget,
                                  const engine::RectTransform* pMainCanvas, const engine::Camera* pCamera,
                                  engine::Vec2 pOFfset);
    void FocusToTargetImmediately(const engine::Object* pTarget, engine::Vec2 pSize,
                                  const engine::RectTransform* pMainCanvas, const engine::Camera* pCamera,
                                  engine::Vec2 = {});
    void FocusToTargetImmediately(const engine::SpriteRenderer* pTarget, engine::Vec3 pWorldPosition,
                                  const engine::RectTransform* pMainCanvas, const engine::Camera* pCamera,
                                  engine::Vec2 pOFfset);
    void FocusToTargetImmediately(const engine::RectTransform* pTarget,
                                  const engine::RectTransform* pMainCanvas, const engine::Camera* pCamera,
                                  engine::Vec2 pOFfset) {
        FocusToTargetImmediately(nullptr, pTarget->GetObject()->Position(), pMainCanvas, pCamera, pOFfset);
    }
    static engine::Vec2 WorldToCanvas(const engine::RectTransform* pMainCanvas, engine::Vec3 pWorldPosition,
                                      const engine::Camera* pCamera = nullptr);

    engine::RectTransform* GetHoleTransform() const { return imgHole->GetRect(); }
    void SetColor(engine::Color pColor);
    // Covers what the picture leaves free of the hole.
    void CreateHoleFromSprite(const engine::SpriteRef& pSprite);
    void ClearSpriteMask();

    void LateUpdate() override;

private:
    void Place(engine::RectTransform* target);
    void PlaceInWorld(const engine::Rect& area);
    void ShowHand(bool flipped);
    void CoverAround();
    engine::Routine IE_PostValidating(engine::Ref<engine::RectTransform> target, bool handFlip);

    engine::Ref<engine::RectTransform> mCurrentTarget;
    engine::RoutineHandle mPostValidating;
    int mTween = 0;
};

}  // namespace Utilities::Components
