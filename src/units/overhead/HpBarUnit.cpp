#include "units/overhead/HpBarUnit.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/records/UnitHpData.h"

void HpBarUnit::ActiveFirstSetInfoUnit(int indexTag) {
    // Two armies of heroes are told apart by their bars alone. What a skill throws belongs to neither.
    mStays = Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP &&
             indexTag != TypeManager::TAG_INDEX_SOUL;
    sHp->sprite = indexTag == TypeManager::TAG_INDEX_ALLY ? spriteBarAlly : spriteBarEnemy;
}

void HpBarUnit::UpdateHideBar(float deltaTime) {
    if (!mIsShown) return;
    countTime += deltaTime;
    if (countTime >= timeHide) Hide();
}

void HpBarUnit::SetValueBarHP(UnitHpData& info) {
    if (info.maxHp <= 0) info.SetMax(1);
    float width = info.Share() * withBar;
    sHp->size.x = width;
    countTime = 0;
    mIsShown = width > 0;
    MainOb().SetActive(mIsShown);

    // The fill keeps to the left end on the screen, whichever way its unit faces.
    float left = MainOb().Place().Determinant() > 0 ? -1.f : 1.f;
    engine::Vec3 place = GetObject()->LocalPosition();
    GetObject()->SetLocalPosition({left * (withBar - width) / 2, place.y, place.z});
}

void HpBarUnit::ChangeBarHp(UnitHpData& info, int indexDam, bool isRight, bool isCrit, int raceAttack,
                            int tagUnit) {
    // Numbers that follow each other stand side by side.
    static constexpr std::array posXLostHpBar{0.4f, 0.f, -0.4f, 0.2f, -0.2f};
    SetValueBarHP(info);
    engine::Vec3 place = MainOb().SeenPosition() + engine::Vec3{posXLostHpBar[countLostHp], 0};
    countLostHp = (countLostHp + 1) % posXLostHpBar.size();
    MainGamePlay::Instance->controlPoolsGP->ShowTxtLostHP(indexDam, tagUnit, place, isRight, isCrit,
                                                          raceAttack);
}

void HpBarUnit::ResetBar(UnitHpData& info) {
    SetValueBarHP(info);
    countLostHp = 0;
    Hide();
}

void HpBarUnit::StayShown(UnitHpData& info) {
    mStays = true;
    SetValueBarHP(info);
}

void HpBarUnit::Hide() {
    mIsShown = mStays;
    MainOb().SetActive(mIsShown);
    countTime = 0;
}

REGISTER_COMPONENT(HpBarUnit)
