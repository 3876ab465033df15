#pragma once
#include "engine/physics/Collider.h"
#include "model/design/unit/InfoUnitData.h"

// What the truck's bombs share: each is as strong as the design of its item says, and hurts friend, foe and
// ground alike. Nobody is credited with those who fall.
class TruckBomb : public engine::Component {
public:
    engine::Vec2 sizeBlast;  // none: the box of the design's attack
    FIELDS(TruckBomb, sizeBlast)

    void SetInfoData(int id);  // the battle unit id of the item

protected:
    void ActiceFirstAttack();

    InfoUnitData infoUnit;
};

// A bomb that falls from the sky and bursts where it lands. It lists itself with the battle, which calls
// UpdateMe in each step.
class SkillBoomItem : public TruckBomb {
public:
    float timeDrop = 0.5f;
    FIELDS_WITH_BASE(SkillBoomItem, TruckBomb, timeDrop)

    void SetInfo(float yStart, float yEnd);  // lets it fall; after SetInfoData
    void UpdateMe(float deltaTime);
    void Hide();

    void OnCreate() override;

private:
    void SetActiveNow();

    bool isDrop = false;
    float countTimeDrop = 0;
    float yStart = 0, kcNeed = 0;  // from where it falls, and how far
};
