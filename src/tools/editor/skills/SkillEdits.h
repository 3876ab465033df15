#pragma once
#include "model/design/unit/InfoSkillUnit.h"

// What an author can do to a skill that is edited for one entry of a stage. The design tables are only copied
// from.
struct SkillEdits {
    static EditSkillAddData FromDesign(int idSkill);  // without levels and emitter for an unknown one
    // False, and logged, for an unknown one.
    static bool TakeEmitter(BoPhatSkillData& emitter, int idEmitter);

    static size_t CountLevels(const InfoLevelSkill& table);
    // A copy of the last one. Numbers that the table lacks begin as the skill's design has them.
    static void AddLevel(EditSkillAddData& skill);
    static void DeleteLevel(InfoLevelSkill& table, size_t index);
    // A file may have fewer values of one number than of the first.
    static void PadLevels(InfoLevelSkill& table);
    static const char* NameOfAbility(int typeAbilityLU);

    static void AddTurn(BoPhatSkillData& emitter);
    static void DeleteTurn(BoPhatSkillData& emitter, size_t index);
    static void PadTurns(BoPhatSkillData& emitter);  // makes all lists as long as that of the amounts
};
