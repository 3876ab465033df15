#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"
#include "units/effects/players/EffectFigures.h"

namespace engine {
struct SkeletonEvent;
struct TrackEntry;
}  // namespace engine

// Plays `anim` on the skeletons of its object each time that the object is shown, in the battle's steps: for
// explosions, ground areas and the water bomb. After its life it hides; with isFaceDontDestroy (face: fade)
// it fades or plays animEnd instead, and leaves the hiding to whoever listens to actionHide.
//
//     anim->eventAction.Add({this, &AreaOil::SetActiveAreaOil});
//     anim->SetEvent("land");
//     anim->SetTimeDestroy(8, false);
class AnimSpinePlay : public engine::Component {
public:
    FIELDS(AnimSpinePlay, anim, timeDestroy, isFaceDontDestroy, isDestroy, skins, isActive, animEnd,
           timeAnimEnd, isPoolTransform, timeFace)

    std::string anim;
    float timeDestroy = 0;  // 0 is for ever, unless it fades
    bool isFaceDontDestroy = false;
    bool isDestroy = false;          // destroys its object instead of hiding it
    std::vector<std::string> skins;  // one is drawn for each showing
    bool isActive = false;           // the life begins as soon as it is shown
    std::string animEnd;
    float timeAnimEnd = 0;
    bool isPoolTransform = false;  // hiding gives it back to the pools
    float timeFace = 0.75f;

    engine::SkeletonRenderer* skeletonAnimation = nullptr;  // the one that leads
    engine::Event<> actionHide;                             // the fade or the end animation is over
    engine::Event<> eventAction;                            // the animation has reached the watched event

    // Begins the life. The fade or the end animation is over exactly after that time.
    void SetTimeDestroy(float time, bool isEndByAnim);
    void SetEvent(const std::string& eventActive1);  // which one is watched
    void UpdateMe(float deltaTime);
    void ActiveWaitFace();
    void UpdateWaitFaceDie(float deltaTime);
    void ActiveFaceDie();
    void Hide();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void UpdateFaceDie(float deltaTime);
    void HandEventExplotion(engine::TrackEntry& entry, const engine::SkeletonEvent& event);

    std::string eventActive1;
    bool isEndByAnim = false, isWaitFace = false, isFaceDie = false;
    float timeWaitFace = 1, countTimeFace = 0;
    EffectFigures mFigures;
    KeyedTimer mLife;
};
