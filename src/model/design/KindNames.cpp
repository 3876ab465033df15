/*
 * Translates between the words of design files and the numbers of TypeManager. A field leads to
 * one or more beginnings of constant names. Find joins a beginning with the word and looks up the
 * whole name, while WordOf and ConstantOf search the other way, from number to name. Both tables
 * are constant, so lookups share no changing state.
 */
#include "model/design/KindNames.h"

#include <map>
#include <string>
#include <utility>

#include "model/design/TypeManager.h"

namespace {

// A multimap, since typeItem has two beginnings. Equal keys keep the order written here, so
// ID_ANIM_SKILL_ is tried before ID_ITEM_DROP_.
const std::multimap<std::string_view, std::string_view> kBeginningsOfField = {
    // Units
    {"typeVatThe", "VATTHE_"},
    {"typeMove", "TYPE_UNIT_MOVE_"},
    {"combatType", "TYPE_COMBAT_"},
    {"typeInBattle", "TYPE_UNIT_IN_BATTLE_"},
    {"arrTypeDie", "TYPE_DIE_"},
    {"personalities", "TYPE_PERSONALITY_UNIT_"},
    {"dieCreateSurface", "ID_AREA_SURFACE_"},
    {"typeGun", "ID_GUN_"},
    // Attacks
    {"typeAttack", "ATTACK_TYPE_"},
    {"raceAttack", "ATTACK_RACE_"},
    {"idEffect", "ID_EFFECT_"},
    {"idEffectAtPosTarget", "ID_EFFECT_"},
    {"typeShake", "TYPE_SHAKE_"},
    {"typeHelpActiveAttack", "HELP_ACTIVE_ATTACK_"},
    {"posHelpActiveAttack", "TYPE_POS_HELP_ATTACK_"},
    // Skills
    {"typeSkill", "SKILL_TYPE_"},
    {"idSkill", "IDSKILL_"},
    {"typeItem", "ID_ANIM_SKILL_"},
    {"typeItem", "ID_ITEM_DROP_"},
    {"typeItemMove", "TYPE_ITEM_MOVE_"},
    {"typeItemUnitMove", "TYPE_UNIT_MOVE_"},
    {"typeSkillSummonUnit", "TYPE_SKILL_SUMMON_UNIT_"},
    {"typeAppearSummon", "TYPE_APPEAR_SUMMON_UNIT_"},
    {"typeGroup", "TAG_INDEX_"},
    {"typeAbilityLU", "TYPE_ABILITY_LU_"},
    {"typeAngleFire", "TYPE_ANGLE_BP_FIRE_"},
    // Plans
    {"typeKH", "KEHOACH_"},
    {"typeAction", "ACTION_"},
    {"typeActionEnd", "TYPE_ACTIONEND_"},
    {"typeDk", "DKACTION_"},
};

const std::map<std::string_view, int> kConstants = {
#define KIND(name) {#name, TypeManager::name},
#include "TypeManagerNames.inc"  // listed from the header by CMakeLists.txt
#undef KIND
};

// Its name, and where in that the word begins.
std::pair<std::string_view, size_t> FindConstant(std::string_view field, int number) {
    // The map is in alphabetical order, so where two names share a beginning and a number, the
    // earlier name wins.
    for (auto [entry, end] = kBeginningsOfField.equal_range(field); entry != end; ++entry)
        for (const auto& [name, value] : kConstants)
            if (value == number && name.starts_with(entry->second)) return {name, entry->second.size()};
    return {};
}

}  // namespace

bool KindNames::HoldsKinds(std::string_view field) { return kBeginningsOfField.contains(field); }

std::optional<int> KindNames::Find(std::string_view field, std::string_view word) {
    // Upper and lower case must match, as names are compared whole; the first beginning that gives
    // a constant decides.
    for (auto [entry, end] = kBeginningsOfField.equal_range(field); entry != end; ++entry)
        if (auto found = kConstants.find(std::string(entry->second).append(word)); found != kConstants.end())
            return found->second;
    return std::nullopt;
}

std::string KindNames::WordOf(std::string_view field, int number) {
    const auto [name, wordAt] = FindConstant(field, number);
    return name.empty() ? std::to_string(number) : std::string(name.substr(wordAt));
}

// The view points at a string literal made by KIND, so it stays valid after the call.
std::string_view KindNames::ConstantOf(std::string_view field, int number) {
    return FindConstant(field, number).first;
}
