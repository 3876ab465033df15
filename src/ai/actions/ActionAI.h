#pragma once
#include <memory>

#include "engine/base/Blocks.h"

#include "model/design/plans/PlanAction.h"

class BaseUnit;
class MotionUnit;
struct BaseUnitData;
struct TriggerCheckActionAI;

// What a unit does during one step of a plan. An action moves and animates nothing itself: it gives orders to
// the unit's MotionUnit. A unit has one object for each kind, which every plan with that kind starts anew.
//
// The tick updates the running action, ends it when its end conditions hold, and updates it once more in that
// tick. All times are on the AI's clock (BattleClock). A new kind is a class in the file of its family and a
// row in the table of ActionKinds.cpp.
class ActionAI : public engine::InBlocks {
public:
    // A kind without a class of its own does nothing until its conditions end it.
    static std::unique_ptr<ActionAI> Create(int typeAction, BaseUnit& unit);

    ActionAI(int typeAction, BaseUnit& unit) : typeAction(typeAction), unit(unit) {}
    virtual ~ActionAI() = default;

    void StartAction(InfoActionAI& record);
    virtual void UpdateAction(float /*deltaTime*/) {}
    virtual void EndAction();            // marks it as over and carries out its typeActionEnd
    virtual void CuongCheEndAction() {}  // its plan is broken off (cuong che: forced)

    const int typeAction;
    const InfoActionAI* infoActionAI = nullptr;  // of this run
    bool isEndAction = false;
    float countTimeActive = 0;  // what its end conditions count

protected:
    virtual void Start() {}

    BaseUnitData& Own() const;
    MotionUnit& Motion() const;
    TriggerCheckActionAI& Triggers() const;
    int TypeKH() const;  // of the running plan
    BaseUnit* Target() const;
    BaseUnit* TargetAtStart() const;  // none when that one has left the battle
    void AimAt(const BaseUnit& target) const;
    void FaceAndLookAt(const BaseUnit& target) const;
    void HoldStill(bool hold) const;

    float DrawDuration() const;  // between the record's minIndex and maxIndex
    // Counts towards the duration, and says when that has passed. The count then begins anew.
    bool HasRunFor(float duration, float deltaTime);

    BaseUnit& unit;

private:
    void RunEndCode(int code);

    int mKeyTargetAtStart = -1;
    float countTimeReAction = 0;
};
