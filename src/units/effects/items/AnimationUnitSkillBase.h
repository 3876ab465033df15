#pragma once
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"

class ActionUnit;

// The picture of a skill item: a grenade, a wave, a rain of arrows. It rides on a carrier unit, tells that
// unit's hub when the damage falls (ActiveDmgUnitSkill), and ends the carrier when it is over itself
// (DieBienMatLuon: vanish at once). However the carrier vanishes, the picture goes back to its pool and takes
// its listeners along.
class AnimationUnitSkillBase : public engine::Component {
public:
    FIELDS(AnimationUnitSkillBase, animActive)

    std::string animActive;
    float timeScale = 1;
    int CountEventAttack = 0;  // moments of damage so far
    bool isDie = false;        // the carrier has died

    // With isCountTimeDestroy it lives for timeActive seconds, otherwise until its animation ends. Besides
    // the animation's own moments, damage falls every timeActiveDMG seconds if that is above 0, and once more
    // at the end with isActiveDmgOnEnd. raceUnit is the side that it fights for.
    void SetAnimationActive(ActionUnit* actionUnit, bool isCountTimeDestroy, float timeActive,
                            bool isActiveDmgOnEnd, float timeActiveDMG, int raceUnit);
    virtual void UpdateMe(float /*deltaTime*/) {}
    void SetTimeScale(float value) { timeScale = value; }  // its timers go on all the same
    void ResetPool();
    void ActiveDmgUnitSkillActive();
    void ActiveDestroy();

    void OnCreate() override;

protected:
    virtual void Play(bool loop, int raceUnit) = 0;

private:
    void SetupActiveDie(float /*timeDie*/) { isDie = true; }
    void ActiveCheckCollDMG();
    void SkillDelete();
    void LeaveCarrier();
    void GoBack();

    engine::Ref<ActionUnit> actionUnit;
    // Guards its listeners on the carrier's hub, which all end with it. To take one out in the middle of its
    // own event would copy the list.
    std::optional<engine::Referable> mRide;
    bool isActiveDmgOnEnd = false;
    KeyedTimer eCd, eCdTimeDPS;
};
