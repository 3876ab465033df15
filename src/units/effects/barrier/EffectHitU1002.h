#pragma once
#include "engine/scene/Object.h"
#include "units/effects/KeyedTimer.h"

class ActionUnit;
class SpriteBase1002;

// Lets the devils' barrier flash (nhay) and flinch at a hit, and lean in the wind of the truck's fan. It
// stands on the unit's object, and finds the look (SpriteBase1002) below it when the battle starts.
class EffectHitU1002 : public engine::Component {
public:
    FIELDS(EffectHitU1002, colorNhay, timeNhay, timeNhayColor, maxCount, kcCheck)

    engine::Color colorNhay{1, 0.55f, 0.5f, 1};
    float timeNhay = 0.03f;       // between two flashes
    float timeNhayColor = 0.09f;  // of one flash
    int maxCount = 1;             // flashes for a hit
    float kcCheck = 1.5f;         // scenery this near the truck's lane is blown up when it drives off
    bool isActive = false;

    // A flash that runs is left alone, except by the explosions of the barrier's end, whose share is 0.
    void SetActiveNhay(float shareOfHp);
    void ActiveFlagToFan(bool on);

    void OnStart() override;

private:
    engine::Routine SetUp();
    void LeaveScenery(float yVehicle);
    void Fall(float timeDie);
    void SetColorFill();
    void ResetColor();
    void Paint(engine::Color color);
    void SetIsHit(bool isHit);

    engine::Ref<SpriteBase1002> mLook;
    int countNhay = 0;
    KeyedTimer ectNhay, mFalling;
};
