#pragma once
#include "engine/base/Math.h"
#include "engine/base/RecycledList.h"
#include "engine/scene/Component.h"
#include "model/design/TypeManager.h"
#include "units/records/InfoVatTheData.h"

namespace engine {
class Collider;
struct Hit;
}  // namespace engine
class ManagerCollision;
struct DamageIntoUnit;

// The body of whatever can be hit: a unit, a base, a ground area. It knows its size, its kind and its side,
// takes hits into its queue, and counts the attackers who have picked it. Its object has a Collider and, if
// it is to take hits, a ManagerCollision.
class InfoMySelf final : public engine::Component {
public:
    FIELDS(InfoMySelf)

    InfoVatTheData basedata;
    engine::Collider* boxColl = nullptr;
    ManagerCollision* quanLyVaCham = nullptr;  // quan ly va cham: manager of hits
    float widthBase = 0, heightBase = 0;       // as the template has them
    engine::Vec2 offsetBodyMain;

    // The attackers who have picked it, and how many it can draw; negative: any number.
    int indexMeleeLook = 0, indexRangeLook = 0;
    int maxMeleeLook = -1, maxRangeLook = -1;

    // The body that a query found; none when that was something else.
    static InfoMySelf* Of(const engine::Hit& hit);
    bool IsUnit() const { return basedata.typeVatThe == TypeManager::VATTHE_UNIT; }
    bool IsBase() const { return basedata.isBaseNormal; }
    bool IsArea() const { return basedata.typeVatThe == TypeManager::VATTHE_AREA_SURFACE; }

    // Begins a use of the body: as wide and high as the template, and picked by nobody.
    void SetInfo(const InfoVatTheData& body);
    // In relation to the size that SetInfo gave it.
    void SetScaleSize(float rateScale);
    void AddDmgIntoVT(const DamageIntoUnit& hit);

    // Whether it has no room for this attacker.
    bool CheckMaxMeleeLook(int baseUnitKey) const;
    bool CheckMaxRangeLook(int baseUnitKey) const;
    void AddIndexLook(bool isMelee, int baseUnitKey);
    void RemoveIndexLook(bool isMelee, int baseUnitKey);

    void OnCreate() override;

private:
    engine::RecycledList<int> baseUnitsMeleeLook, baseUnitsRangeLook;
    float mZObjectBase = 0, mHeightObjectBase = 0;
};
