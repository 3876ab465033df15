#include "ai/conditions/ConditionCheck.h"

#include <cmath>
#include <limits>

#include "ai/conditions/ConditionKinds.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "units/damage/InfoMySelf.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

void TargetChange::Apply() const {
    if (const int old = unit->baseUnitData.keyDicMainTarget; old != keyTarget)
        unit->Plans().NoteLeftTarget(old);
    MainGamePlay::Instance->unitFindTargetSystem->SetTarget(*unit, keyTarget);
    if (offActiveAIFire) unit->OffActiveAIFire();
}

std::span<const ListConditionAction> ConditionCheck::BeforeEmptyGroup(
    std::span<const ListConditionAction> groups) {
    size_t count = 0;
    while (count < groups.size() && !groups[count].dkActions.empty()) ++count;
    return groups.first(count);
}

bool ConditionCheck::AnyGroupHolds(std::span<const ListConditionAction> groups) const {
    if (groups.empty()) return false;
    const BaseUnit* target = UnitFindTargetSystem::TargetOf(unit);
    bool anyHolds = false;
    for (const ListConditionAction& group : groups) {
        bool decides = !anyHolds && !group.dkActions.empty();  // so far, all of it holds and no other did
        for (const ConditionAction& condition : group.dkActions) {
            const ConditionKind* kind = ConditionKind::Of(condition.typeDk);
            if (!kind || (kind->needsTarget && !target))
                decides = false;
            else if (decides || kind->searches)
                decides &= kind->holds({*this, condition, unit, unit.baseUnitData, target});
        }
        anyHolds |= decides;
    }
    return anyHolds;
}

engine::Vec2 Question::Way() const { return target->baseUnitData.positionOld - own.positionOld; }

float Question::EdgeX() const { return std::abs(std::abs(Way().x) - target->infoMyself->basedata.widthHalf); }

bool Question::ReachesX(const Reach& reach) const {
    const float gap = std::abs(SignedGap(Way().x, target->infoMyself->basedata.widthHalf));
    return gap >= reach.minX && gap <= reach.maxX;
}

bool Question::ReachesY(const Reach& reach) const {
    const float gap = SignedGap(Way().y, target->infoMyself->basedata.zObjectHalf);
    return gap >= reach.minY && gap <= reach.maxY;
}

bool Question::IsTargetBase() const { return target->IsBase(); }

Question::Reach Question::AttackReach() const {
    const int index = asked.idAttack >= 1 ? asked.idAttack - 1 : check.indexAttack;
    if (index < 0) return {};
    const InfoAttackUnit& attack =
        MainGamePlay::Instance->GetInfoAttackUnit(unit.infoUnit, index, check.isDataOutMy);
    return {attack.minRangeAttackX, attack.maxRangeAttackX, attack.minRangeAttackY, attack.maxRangeAttackY};
}

Question::Reach Question::AttackOrSkillReach() const {
    if (asked.idAttack >= 1 || check.indexAttack >= 0 || own.keySkillUse < 0) return AttackReach();
    return {own.minRangeSkillX, own.maxRangeSkillX, own.minRangeSkillY, own.maxRangeSkillY};
}

Question::Reach Question::SkillReach() const {
    constexpr float kFar = std::numeric_limits<float>::infinity();
    auto bound = [](float written, float without) { return written == -1 ? without : written; };
    return {bound(own.minRangeSkillX, -kFar), bound(own.maxRangeSkillX, kFar),
            bound(own.minRangeSkillY, -kFar), bound(own.maxRangeSkillY, kFar)};
}

int Question::IndexSkill() const {
    if (check.indexSkillCheck != 0 || !unit.controlSkillUnit) return check.indexSkillCheck;
    return std::max(own.keySkillUse, 0);
}

int Question::SkillUses() const {
    if (!unit.controlSkillUnit) return 0;
    const InfoSkillUnitData* skill = unit.controlSkillUnit->allSkillUnitData.ByKey(
        asked.indexSkill > 0 ? asked.indexSkill : check.keySkill);
    return skill ? skill->countUseSkill : 0;
}

float Question::HealthShare() const { return float(unit.unitHpData.hp) / float(unit.unitHpData.maxHp); }

int Question::Find(FindWindow window) const {
    return MainGamePlay::Instance->unitFindTargetSystem->FindForCondition(unit, window);
}

// A unit that was taunted stays with whoever did it.
bool Question::TurnTo(int key, bool offActiveAIFire) const {
    if (target ? key == target->Key() || own.isLockTarget : key < 1) return false;
    check.targetChanges.push_back({&unit, key, offActiveAIFire});
    return true;
}

bool Question::SeesNobody(FindWindow window) const { return Find(window) < 1; }

bool Question::TurnsToAnybody(FindWindow window) const {
    const int key = Find(window);
    if (key >= 1) TurnTo(key, false);
    return key >= 1;
}

bool Question::TurnsToAnother(FindWindow window, bool offActiveAIFire) const {
    const int key = Find(window);
    if (key < 1 || (target && unit.Plans().HasJustLeft(key))) return false;
    return TurnTo(key, offActiveAIFire);
}

bool Question::LosesEverybody(FindWindow window) const {
    const int key = Find(window);
    TurnTo(key, false);
    return key < 0;
}
