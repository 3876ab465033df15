#pragma once
#include "engine/draw/components/SpriteRenderer.h"

struct UnitHpData;

// The bar over a unit's head (assets/effects/HpBar.json). It shows for a moment when the health changes, and
// throws the number. The component stands on the fill; the parent of that is the bar as a whole.
class HpBarUnit : public engine::Component {
public:
    FIELDS(HpBarUnit, sHp, withBar, spriteBarAlly, spriteBarEnemy, timeHide)

    engine::Ref<engine::SpriteRenderer> sHp;
    float withBar = 0.74f;  // the width of a full fill
    engine::SpriteRef spriteBarAlly, spriteBarEnemy;
    float timeHide = 2;

    void ActiveFirstSetInfoUnit(int indexTag);
    void UpdateMe(float deltaTime) { UpdateHideBar(deltaTime); }
    void UpdateHideBar(float deltaTime);
    void ChangeBarHp(UnitHpData& info, int indexDam, bool isRight, bool isCrit, int raceAttack, int tagUnit);
    void SetValueBarHP(UnitHpData& info);  // corrects a maxHp that is not above 0
    void ResetBar(UnitHpData& info);
    void StayShown(UnitHpData& info);
    void Hide();  // but not one that stays, as a fighter's does in the arena
    engine::Object& MainOb() const { return *GetObject()->Parent(); }

private:
    size_t countLostHp = 0;
    float countTime = 0;
    bool mStays = false;
    bool mIsShown = true;  // spares every unit a look at two objects in every step
};
