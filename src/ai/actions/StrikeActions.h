#pragma once
#include "ai/actions/ActionAI.h"
#include "engine/base/Math.h"

struct InfoAttackUnit;
struct InfoSkillUnitData;

// Actions that attack or use a skill. They start the animation, whose events deal the blow.

// Holds the unit still and strikes, at once or after the attack's timeCharge. During the charge a warning may
// show; it follows the target until timeStopCheckDirection and then stays, so that one can walk out of it.
class StrikeAction : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;
    void CuongCheEndAction() override;

protected:
    // A time that runs out. It is over in the update after the one that used it up.
    struct Countdown {
        bool isRunning = false;
        float left = 0;

        void StartIfAny(float seconds) { *this = {seconds > 0, seconds}; }
        bool IsOver(float deltaTime);
    };

    void Prepare(const InfoAttackUnit& attack);  // forgets the last run
    void StrikeOrCharge();
    bool IsSteered() const;
    void AimByHand();

    virtual void Strike() = 0;
    virtual void ReleaseCharge() = 0;
    virtual void OnWarningTurns() {}

    const InfoAttackUnit* infoAtk = nullptr;  // of this run; it stands in the unit's or the battle's tables
    engine::Vec3 posTarget;                   // where the warning points
    bool isStopDirectionWhenCharge = false;   // the warning has stopped following

private:
    engine::Vec2 TurnWarning();
    void FollowWithWarning();

    Countdown mCharge, mFollowing, mWarningDelay;
};

class ActionAttackTarget : public StrikeAction {
public:
    using StrikeAction::StrikeAction;
    void UpdateAction(float deltaTime) override;
    void EndAction() override;

private:
    void Start() override;
    void Strike() override;
    void ReleaseCharge() override;
    void SetAttackActive(engine::Vec3 point);

    int idAttackSave = 0;
    Countdown mStop;  // after the blow, for an attack with a timeStopAtk
};

// Uses the unit's current skill, or one that another unit has handed to it, and books that use. A grabbing
// skill puts the unit onto its victim for as long as it runs.
class ActionActiveSkill : public StrikeAction {
public:
    using StrikeAction::StrikeAction;
    void EndAction() override;

private:
    void Start() override;
    void Strike() override;
    void ReleaseCharge() override;
    void OnWarningTurns() override;

    InfoSkillUnitData* SkillInUse() const;
    void Grab();
    void LetGo();

    int mKeyGrabbed = -1;
};

class ActionCharge : public ActionAI {
public:
    using ActionAI::ActionAI;
    void CuongCheEndAction() override { EndAction(); }

private:
    void Start() override;
};
