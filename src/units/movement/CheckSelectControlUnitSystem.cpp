#include "units/movement/CheckSelectControlUnitSystem.h"

#include "battle/loop/MainGamePlay.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"

namespace {
bool IsUnderFinger(const BaseUnit& unit, engine::Vec2 touch) {
    // Somewhat wider than the body, for a finger is no needle.
    constexpr float kWidths = 0.7f;
    const InfoVatTheData& body = unit.infoMyself->basedata;
    engine::Vec2 off = touch - unit.trMySelf->SeenPosition();
    return std::abs(off.x) <= kWidths * body.width &&
           std::abs(off.y - body.heightObjectHalf) <= body.heightObjectHalf;
}

float SeenDepth(const BaseUnit& unit) { return unit.trMySelf->SeenPosition().z; }
}  // namespace

int CheckSelectControlUnitSystem::UpdateCheckMoveColl(engine::Vec2 posTouch,
                                                      const std::vector<int>& listKeyDicUnitCheck) const {
    const BaseUnit* foremost = nullptr;
    for (int key : listKeyDicUnitCheck) {
        const BaseUnit* unit = MainGamePlay::Instance->GetUnitDic(key);
        if (!unit || unit->IsDead() || !unit->infoUnit.isCanControl || !IsUnderFinger(*unit, posTouch))
            continue;
        if (!foremost || SeenDepth(*unit) < SeenDepth(*foremost)) foremost = unit;
    }
    return foremost ? foremost->Key() : -1;
}
