/*
 * An emitter's design holds parallel lists, which the constructor turns into one Turn for each
 * entry of delayTimeFire. Angles are drawn there, so they stay the same for as long as the emitter
 * runs. Afterwards two clocks take turns: ActiveFire and ActiveDelayFireItem each restart their
 * own from zero and switch the other off.
 */
#include "units/records/BoPhatSkill.h"

#include "engine/base/Random.h"
#include "model/design/Rows.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoSkillUnit.h"

namespace {

// Equal bounds give a fixed angle without using up a random number.
float AngleBetween(float least, float most) {
    return least == most ? least : engine::Random::Range(least, most);
}

BoPhatSkill::Turn TurnOf(const BoPhatSkillData& design, int index) {
    auto of = [index](const auto& list) { return RowAt(list, index, "turn of an emitter"); };
    BoPhatSkill::Turn turn{
        .delayTimeFire = of(design.delayTimeFire),
        .delayFireItemInTurn = of(design.delayFireItemInTurn),
        .amountItem = of(design.amountItem),
        .typeAngleFire = of(design.typeAngleFire),
        .minAngle = of(design.minAngle),
        .maxAngle = of(design.maxAngle),
        .mainAngleNow = AngleBetween(of(design.minMainAngleFire), of(design.maxMainAngleFire)),
        .speedItem = of(design.speedItem),
        .offsetFire = of(design.offsetFire),
    };
    // These two kinds keep angleRdFireAmountNow at 0 and leave minAngle and maxAngle for each
    // shot. For the others one draw serves the whole turn: bounds of 10 and 20 may give 14 between
    // all its shots.
    bool drawsEachShot = turn.typeAngleFire == TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_AREA ||
                         turn.typeAngleFire == TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_LEFT_RIGHT;
    if (!drawsEachShot) turn.angleRdFireAmountNow = AngleBetween(turn.minAngle, turn.maxAngle);
    return turn;
}

}  // namespace

BoPhatSkill::BoPhatSkill(const BoPhatSkillData& basedata, const std::vector<InfoSkillItemDrop>& infoItemDrops,
                         bool isDataOutMy)
    : isFocusTarget(basedata.isFocusTarget), isDataOutMy(isDataOutMy) {
    // Only the first item is used, and all turns share it.
    const InfoSkillItemDrop& item = RowAt(infoItemDrops, 0, "item of an emitter");
    typeItem = item.typeItem;
    idAtkItem = item.idAtkItem;
    turns.reserve(basedata.delayTimeFire.size());
    for (int i = 0; i < int(basedata.delayTimeFire.size()); ++i) turns.push_back(TurnOf(basedata, i));
}

void BoPhatSkill::ActiveFire() {
    isActiveCountFire = true;
    isActiveCountFireItem = false;
    countDelayTimeFire = 0;
}

void BoPhatSkill::ActiveDelayFireItem() {
    isActiveCountFire = false;
    isActiveCountFireItem = true;
    countDelayFireItemInTurn = 0;
}

void BoPhatSkill::AddCountIndexFire() {
    // The shot count starts again with the turn, but the clocks are left alone. With 3 turns, the
    // third call makes the index 3 and IsSpent true.
    ++countIndexFire;
    countIndexAmountFire = 0;
}
