#pragma once
#include "engine/scene/Component.h"
#include "model/design/unit/InfoUnitData.h"

// What the truck's bombs share: each is as strong and as wide as the design of its item says, and hurts
// friend, foe and ground alike. Nobody is credited with those who fall.
class TruckBomb : public engine::Component {
public:
    void SetInfoData(int id);  // the battle unit id of the item
    void Hide();

protected:
    const InfoBlow& Attack() const;
    void ActiceFirstAttack();

    InfoUnitData infoUnit;
};

// A bomb that falls from the sky and bursts where it lands. It lists itself with the battle, which calls
// UpdateMe in each step.
class SkillBoomItem : public TruckBomb {
public:
    float timeDrop = 0.5f;
    FIELDS(SkillBoomItem, timeDrop)

    void SetInfo(float yStart, float yEnd);  // lets it fall; after SetInfoData
    void UpdateMe(float deltaTime);

    void OnCreate() override;

private:
    void SetActiveNow();

    bool isDrop = false;
    float countTimeDrop = 0;
    float yStart = 0, kcNeed = 0;  // from where it falls, and how far
};
