#include "units/damage/InfoMySelf.h"

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "units/damage/ManagerCollision.h"

REGISTER_COMPONENT(InfoMySelf)
REGISTER_COMPONENT(ManagerCollision)

InfoMySelf* InfoMySelf::Of(const engine::Hit& hit) { return hit.collider->GetComponent<InfoMySelf>(); }

// A body may be set up while its object has never been active, so either call may be the first.
void InfoMySelf::OnCreate() {
    if (boxColl) return;
    quanLyVaCham = GetComponent<ManagerCollision>();
    boxColl = GetComponent<engine::Collider>();
    if (!boxColl) return;
    widthBase = boxColl->Size().x;
    heightBase = boxColl->Size().y;
    offsetBodyMain = boxColl->Offset();
}

void InfoMySelf::SetInfo(const InfoVatTheData& body) {
    OnCreate();
    basedata = body;
    basedata.defauntBase = body.isBaseNormal;
    mZObjectBase = body.zObject;
    mHeightObjectBase = body.heightObject;
    SetScaleSize(1);
    baseUnitsMeleeLook.clear();
    baseUnitsRangeLook.clear();
    indexMeleeLook = indexRangeLook = 0;
    maxMeleeLook = maxRangeLook = -1;
}

void InfoMySelf::SetScaleSize(float rateScale) {
    basedata.SetChangeSize(widthBase * rateScale, heightBase * rateScale, mZObjectBase * rateScale,
                           mHeightObjectBase * rateScale);
    if (boxColl) boxColl->SetBox(offsetBodyMain * rateScale, {basedata.width, basedata.height});
}

void InfoMySelf::AddDmgIntoVT(const DamageIntoUnit& hit) {
    if (quanLyVaCham) quanLyVaCham->AddDmgIntoMe(hit);
}

bool InfoMySelf::CheckMaxMeleeLook(int baseUnitKey) const {
    return maxMeleeLook >= 0 && indexMeleeLook >= maxMeleeLook && !baseUnitsMeleeLook.contains(baseUnitKey);
}

bool InfoMySelf::CheckMaxRangeLook(int baseUnitKey) const {
    return maxRangeLook >= 0 && indexRangeLook >= maxRangeLook && !baseUnitsRangeLook.contains(baseUnitKey);
}

void InfoMySelf::AddIndexLook(bool isMelee, int baseUnitKey) {
    auto& keys = isMelee ? baseUnitsMeleeLook : baseUnitsRangeLook;
    if (keys.contains(baseUnitKey)) return;
    keys.push_back(baseUnitKey);
    ++(isMelee ? indexMeleeLook : indexRangeLook);
}

void InfoMySelf::RemoveIndexLook(bool isMelee, int baseUnitKey) {
    if ((isMelee ? baseUnitsMeleeLook : baseUnitsRangeLook).EraseLast(baseUnitKey))
        --(isMelee ? indexMeleeLook : indexRangeLook);
}
