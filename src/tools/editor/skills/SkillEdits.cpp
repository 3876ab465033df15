/*
 * Changes levels and emitter turns of a skill that is edited apart from its design. Levels and
 * turns are stored as parallel lists: one index across the value lists is one level, and one index
 * across an emitter's lists is one turn. The first ability decides how many levels there are, the
 * amounts decide how many turns. Lists from a file can differ in length, so adding a level, and
 * adding or deleting a turn, evens them out first.
 */
#include "tools/editor/skills/SkillEdits.h"

#include "engine/data/Resources.h"
#include "framework/debug/Debug.h"
#include "model/design/BattleTables.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "tools/editor/form/Lens.h"

namespace {

struct Ability {
    int type;
    const char* name;
    // Gives the value that a new level list starts from when the table has no such ability yet.
    float (*designed)(const InfoSkillUnit&);
};
using Design = const InfoSkillUnit&;
constexpr Ability kAbilities[] = {
    {TypeManager::TYPE_ABILITY_LU_COUNTDOWN, "Countdown", [](Design skill) { return skill.countDown; }},
    // A skill without levels deals its full damage, which its first level must not take away.
    {TypeManager::TYPE_ABILITY_LU_DMG_BASE, "Percent Dmg",
     [](Design skill) { return skill.percentDmgBase > 0 ? skill.percentDmgBase : 1; }},
    {TypeManager::TYPE_ABILITY_LU_AMOUNT_ITEM_DROP, "Amount",
     [](Design skill) { return float(skill.stack); }},
    {TypeManager::TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_X, "range active x",
     [](Design skill) { return skill.sizeCollActive.x; }},
    {TypeManager::TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_Y, "range active y",
     [](Design skill) { return skill.sizeCollActive.y; }},
};

// Falls back to the default data when the asset doesn't load, so callers get a valid reference
// either way.
Design DesignOf(int idSkill) {
    auto* file =
        engine::Resources::Load<SetInfoSkillAttackAddScriptable>("Datas/DataInfoGuns/InfoSkillAttackAdd");
    return file ? file->infoSkillAttackAdd.GetInfoSkillAdd(idSkill) : InfoSkillUnit::defauntData;
}

// Visits the members of an emitter that aren't plain numbers or flags, and takes each of them for
// a list with one value per turn. A new member of another kind would reach the visitors too and
// fail to compile at their resize.
template <class Visit>
void ForEachTurnList(BoPhatSkillData& emitter, Visit visit) {
    engine::ForEachField<BoPhatSkillData>([&](const char*, auto member) {
        if constexpr (!std::is_arithmetic_v<std::remove_reference_t<decltype(emitter.*member)>>)
            visit(emitter.*member);
    });
}

}  // namespace

// Keeps the id that was asked for, even when the design behind it is only the default.
EditSkillAddData SkillEdits::FromDesign(int idSkill) {
    Design design = DesignOf(idSkill);
    return {idSkill, design.infoLevelSkill, design.boPhatSkillData};
}

// Replaces the whole emitter, turns included. For an unknown id it stays as it was, and the caller
// decides what that means.
bool SkillEdits::TakeEmitter(BoPhatSkillData& emitter, int idEmitter) {
    auto* file = engine::Resources::Load<SetInfoBoPhatScriptable>("Datas/DataInfoGuns/InfoBoPhat");
    const BoPhatSkillData& design =
        file ? file->allInfoBoPhat.GetInfo(idEmitter) : BoPhatSkillData::defauntData;
    if (design.id > 0)
        emitter = design;
    else
        Utilities::Common::Debug::Log("Bo phat nay ko co : " + std::to_string(idEmitter));
    return design.id > 0;
}

// ---- levels

size_t SkillEdits::CountLevels(const InfoLevelSkill& table) {
    return table.infoAbilityLevelSkills.empty() ? 0 : table.infoAbilityLevelSkills.front().values.size();
}

// Shorter lists repeat their last value and longer ones are cut: with {5, 4, 3} first, {1, 1.2}
// becomes {1, 1.2, 1.2}. An empty list is filled with zeros.
void SkillEdits::PadLevels(InfoLevelSkill& table) {
    size_t count = CountLevels(table);
    for (InfoAbilityLevelSkill& ability : table.infoAbilityLevelSkills)
        ability.values.resize(count, ability.values.empty() ? 0 : ability.values.back());
}

void SkillEdits::AddLevel(EditSkillAddData& skill) {
    InfoLevelSkill& table = skill.infoLevelSkill;
    // Without usable levels the table starts over, so each known ability is then added with one
    // value from the design.
    if (table.levelMax == 0 || CountLevels(table) == 0) table = {};
    PadLevels(table);
    size_t count = CountLevels(table) + 1;
    for (InfoAbilityLevelSkill& ability : table.infoAbilityLevelSkills)
        ability.values.push_back(ability.values.empty() ? 0 : ability.values.back());
    // An ability that was missing gets its design value for the old levels as well as the new one.
    // With two levels before, count is 3 and it gets three equal values.
    for (const Ability& ability : kAbilities)
        if (table.GetIndexAbilityLevelSkill(ability.type) < 0)
            table.infoAbilityLevelSkills.push_back(
                {ability.type, std::vector<float>(count, ability.designed(DesignOf(skill.id)))});
    ++table.levelMax;
}

void SkillEdits::DeleteLevel(InfoLevelSkill& table, size_t index) {
    for (InfoAbilityLevelSkill& ability : table.infoAbilityLevelSkills) EraseAt(ability.values, index);
}

const char* SkillEdits::NameOfAbility(int typeAbilityLU) {
    auto found = std::ranges::find(kAbilities, typeAbilityLU, &Ability::type);
    return found != std::end(kAbilities) ? found->name : "unknow";
}

// ---- turns

void SkillEdits::PadTurns(BoPhatSkillData& emitter) {
    size_t count = emitter.amountItem.size();
    // Must come before the general resize, which would fill new places with zero instead of the
    // type NONE. Afterwards that resize finds this list at its full length.
    emitter.typeAngleFire.resize(count, TypeManager::TYPE_ANGLE_BP_FIRE_NONE);
    ForEachTurnList(emitter, [count](auto& list) { list.resize(count); });
}

void SkillEdits::AddTurn(BoPhatSkillData& emitter) {
    // Cuts lists that are longer than the amounts. Otherwise the new turn would pick up a
    // leftover: with two amounts and three speeds, the third speed would become its own. The
    // second call then gives the other lists their fresh value.
    PadTurns(emitter);
    emitter.amountItem.push_back(0);
    PadTurns(emitter);
}

void SkillEdits::DeleteTurn(BoPhatSkillData& emitter, size_t index) {
    // Evens the lists out first, so that the index stands for the same turn in each of them.
    PadTurns(emitter);
    ForEachTurnList(emitter, [index](auto& list) { EraseAt(list, index); });
}
