#pragma once
#include <vector>

#include "engine/draw/components/SpriteRenderer.h"
#include "units/effects/KeyedTimer.h"

// The picture of a puddle of water, ice or thunder, on the SpriteRenderer of its object: one of several
// shapes, and a countdown to its end that may close with a fade. The area decides what the end means.
class SpriteListBasic : public engine::Component {
public:
    FIELDS(SpriteListBasic, arrSprite, timeFade)

    std::vector<engine::SpriteRef> arrSprite;
    float timeFade = 2;
    int indexRd = 0;                        // the shape that is shown; drawn anew for each showing
    engine::Event<> ActionHide;             // the time is up
    engine::Event<float> ActionUpdateHide;  // each step: the seconds that are left, the fade included

    void SetIndexImg(int index);  // a negative one keeps the shape
    // Fades only if the time is longer than timeFade.
    void SetActiveTimeHide(float time, bool withFade);
    void StopCd() { ecd.Stop(); }
    void Hide();

    void OnEnable() override;

private:
    void ActiveFadeOut();
    void UpdateFadeOut(float rest);
    void UpdateWait(float rest);
    void ActiveActionHide();
    engine::SpriteRenderer& Sprite() const { return *GetComponent<engine::SpriteRenderer>(); }

    KeyedTimer ecd;
    float mWaitSeconds = 0, mFadeSeconds = 0;
};
