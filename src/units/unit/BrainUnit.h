#pragma once
#include "engine/scene/Component.h"

class ActionUnit;
class BaseUnit;
class ControlPlanAI;
class ManagerCollision;
class MotionUnit;

// Holds a unit's AI and the speed at which that runs. The battle's systems walk the list of brains and reach
// every other piece of a unit from here.
class BrainUnit : public engine::Component {
public:
    FIELDS(BrainUnit, managerCollision)
    engine::Ref<ManagerCollision> managerCollision;  // the hits that wait for the unit

    float timeScale = 1;  // 0 stops its AI and its legs
    int stateBrain = 0;   // 1 while an action runs
    BaseUnit* baseUnit = nullptr;
    ActionUnit* actionUnit = nullptr;
    MotionUnit* motionUnit = nullptr;
    ControlPlanAI* controlPlanAI = nullptr;

    // Once, when the unit is created: finds its companions and loads its plans.
    void SetupInfo();
    void StartActionActive() { stateBrain = 1; }
    void EndActionActive();
    void SetTimeScale(float value) { timeScale = value; }
    void UpdateBrainUnit(float deltaTime);
    // Drops a target that the unit has walked past (vuot qua).
    void CheckTargetVuotQua();
    void ResetPool();
};
