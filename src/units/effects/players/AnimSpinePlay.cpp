/*
 * Plays an effect for each showing and runs its life in one of two ways. Without a fade, the timer
 * mLife hides or destroys the object. With one, UpdateMe counts countTimeFace up through the wait,
 * then down through the fade or end animation, and calls actionHide. OnDisable cancels both, so a
 * life does not run on into the next showing.
 */
#include "units/effects/players/AnimSpinePlay.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/Pooled.h"

void AnimSpinePlay::OnCreate() {
    mFigures.Collect(*GetObject());
    skeletonAnimation = &mFigures.Lead();
    skeletonAnimation->Player().keyEvent.Add({this, &AnimSpinePlay::HandEventExplotion});
    Pooled::Join(&MainGamePlay::listAnimSpinePlay, this);
}

void AnimSpinePlay::OnEnable() {
    if (!skins.empty())
        skeletonAnimation->Player().SetSkin(skins[size_t(engine::LooksRandom::Range(0, int(skins.size())))]);
    mFigures.Play(anim, false);
    // An earlier fade may have left the skeletons invisible.
    mFigures.SetOpacity(1);
    if (isActive) SetTimeDestroy(timeDestroy, false);
}

void AnimSpinePlay::OnDisable() {
    isWaitFace = isFaceDie = false;
    mLife.Stop();
}

void AnimSpinePlay::SetTimeDestroy(float time, bool endsByAnim) {
    isEndByAnim = endsByAnim;
    if (isFaceDontDestroy) {
        // The ending is part of the given time: 8 seconds with a fade of 0.75 wait for 7.25. If
        // the ending is longer than the time, the wait is negative and the ending starts at the
        // next step.
        timeWaitFace = time - (isEndByAnim ? timeAnimEnd : timeFace);
        ActiveWaitFace();
    } else if (time > 0 && isDestroy) {
        mLife.Start(time, {this, [this] { GetObject()->Destroy(); }});
    } else if (time > 0) {
        mLife.Start(time, {this, &AnimSpinePlay::Hide});
    }
}

void AnimSpinePlay::OnDestroy() {
    // The battle may already be gone when the object is destroyed.
    if (MainGamePlay* battle = Pooled::Battle()) std::erase(battle->listAnimSpinePlay, this);
}

void AnimSpinePlay::SetEvent(const std::string& name) { eventActive1 = name; }

void AnimSpinePlay::HandEventExplotion(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    if (event.name == eventActive1) eventAction();
}

void AnimSpinePlay::UpdateMe(float deltaTime) {
    // The wait is handled before the fade, so the step that starts the fade also counts towards
    // it.
    UpdateWaitFaceDie(deltaTime);
    UpdateFaceDie(deltaTime);
    mFigures.Advance(deltaTime);
}

void AnimSpinePlay::ActiveWaitFace() {
    isWaitFace = true;
    isFaceDie = false;
    countTimeFace = 0;
}

void AnimSpinePlay::UpdateWaitFaceDie(float deltaTime) {
    if (!isWaitFace) return;
    if (countTimeFace < timeWaitFace)
        countTimeFace += deltaTime;
    else
        ActiveFaceDie();
}

void AnimSpinePlay::ActiveFaceDie() {
    isWaitFace = false;
    isFaceDie = true;
    countTimeFace = isEndByAnim ? timeAnimEnd : timeFace;
    if (isEndByAnim) mFigures.Play(animEnd, false);
}

void AnimSpinePlay::UpdateFaceDie(float deltaTime) {
    if (!isFaceDie) return;
    if (countTimeFace > 0) {
        countTimeFace = std::max(0.f, countTimeFace - deltaTime);
        // With 0.3 of 0.75 seconds left the opacity is 0.4. An end animation keeps its full
        // opacity until it is over.
        if (!isEndByAnim) mFigures.SetOpacity(countTimeFace / timeFace);
        return;
    }
    mFigures.SetOpacity(0);
    // Lowered before the listeners run, so that nothing they start is undone afterwards.
    isFaceDie = false;
    actionHide();
}

void AnimSpinePlay::Hide() {
    if (isPoolTransform)
        Pooled::GiveBack(*this);
    else
        GetObject()->SetActive(false);
}

REGISTER_COMPONENT(AnimSpinePlay)
