#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "model/design/unit/InfoUnitData.h"

// The units of a battle as they are when they come in, one record for each kind and side. Loaded when the
// battle is set up, so that a spawn only copies.
class ManagerInfoUnit : public engine::Component {
public:
    FIELDS(ManagerInfoUnit)
    static inline engine::Ref<ManagerInfoUnit> Instance;  // the newest one; an older one is destroyed
    static constexpr const char* strSrc = "Datas/DataInfoUnit/InfoUnit";

    // A kind that is there already keeps its record.
    void SetInfoList(const std::vector<int>& listIdUnit, bool isArmyPlayer);
    // For a unit to copy. One whose kind was not loaded before is as its design says.
    const InfoUnitData& GetInfoUnit(int id, bool isArmyPlayer);
    // With what is seen and heard of it. Asked for at every step and hit, so it is kept by id.
    const SetInfoUnitScriptable& GetDesign(int id);

    void OnCreate() override;

private:
    using InfoUnitMap = std::map<int, InfoUnitData>;
    InfoUnitMap& MapOf(bool isArmyPlayer) { return isArmyPlayer ? hasInfoUnitArmyPlayer : hasInfoUnitMap; }

    InfoUnitMap hasInfoUnitMap;         // of the stage
    InfoUnitMap hasInfoUnitArmyPlayer;  // of the player
    std::map<int, const SetInfoUnitScriptable*> mDesigns;
};
