#pragma once
#include "engine/draw/components/TextRenderer.h"
#include "units/effects/KeyedTimer.h"

// A pooled text over a unit. While it drifts it pops up, then shrinks and fades; at the end of the drift it
// goes back to its pool. It runs on the battle's timers and so stands still in a pause.
class FloatingText : public engine::Component {
public:
    FIELDS(FloatingText, txt, timeMove, defauntScale, scaleOutAdd, timeScaleOut, scaleIn, timeScaleIn)

    engine::Ref<engine::TextRenderer> txt;
    float timeMove = 0.63f;
    float defauntScale = 0.15f;
    float scaleOutAdd = 0.25f, timeScaleOut = 0.3f;  // the pop
    float scaleIn = 0.35f, timeScaleIn = 0.3f;       // the way back

    void StartMove();
    void LateUpdate() override;  // shows how far its timers have come

protected:
    void Begin();  // from where it stands, opaque and in its first size
    virtual engine::Vec2 Drift(float progress) const = 0;

private:
    void CompleteMove();
    void ScaleOutComp();
    void SetScale(float scale);

    bool mHasPopped = false;
    engine::Vec3 posStart;
    KeyedTimer ectMove, ectScale;
};
