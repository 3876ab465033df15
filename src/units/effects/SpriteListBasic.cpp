/*
 * Shows one shape of a puddle and runs its countdown in one or two stages on a single timer.
 * SetActiveTimeHide starts the wait, which leads either straight to ActionHide or first through a
 * fade. In both stages ActionUpdateHide hears the seconds left in total.
 */
#include "units/effects/SpriteListBasic.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/Rows.h"

void SpriteListBasic::OnEnable() {
    SetIndexImg(engine::LooksRandom::Range(0, int(arrSprite.size())));
    // An earlier showing may have ended faded out.
    Sprite().color.a = 1;
    ecd.Stop();
}

void SpriteListBasic::SetIndexImg(int index) {
    if (index < 0) return;
    indexRd = index;
    Sprite().sprite = RowAt(arrSprite, index, "puddle shape");
}

void SpriteListBasic::SetActiveTimeHide(float time, bool withFade) {
    // With timeFade 2, a time of 5 waits 3 s and fades for 2; a time of exactly 2 does not fade at
    // all.
    bool fades = withFade && timeFade < time;
    mFadeSeconds = fades ? timeFade : 0;
    mWaitSeconds = time - mFadeSeconds;
    ecd.Start(mWaitSeconds,
              {this, fades ? &SpriteListBasic::ActiveFadeOut : &SpriteListBasic::ActiveActionHide},
              {this, &SpriteListBasic::UpdateWait});
}

// Halfway through a wait of 3 s before a fade of 2 s it reports 2 + 3 * 0.5 = 3.5 s.
void SpriteListBasic::UpdateWait(float rest) { ActionUpdateHide(mFadeSeconds + mWaitSeconds * rest); }

void SpriteListBasic::ActiveFadeOut() {
    ecd.Start(timeFade, {this, &SpriteListBasic::ActiveActionHide}, {this, &SpriteListBasic::UpdateFadeOut});
}

void SpriteListBasic::UpdateFadeOut(float rest) {
    Sprite().color.a = rest;
    ActionUpdateHide(timeFade * rest);
}

void SpriteListBasic::ActiveActionHide() { ActionHide(); }

void SpriteListBasic::Hide() {
    ecd.Stop();
    GetObject()->SetActive(false);
}

REGISTER_COMPONENT(SpriteListBasic)
