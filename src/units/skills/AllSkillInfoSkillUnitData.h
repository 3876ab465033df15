#pragma once
#include <array>
#include <vector>

#include "model/design/TypeManager.h"
#include "units/records/DamageIntoUnit.h"
#include "units/records/InfoSkillUnitData.h"

// All skills of one unit. Whoever remembers one holds its key: its number in the unit's design, from 1, or
// one of the next for a skill that was added. Keys are filed by the moment that sets their skills off. One
// that is switched off, or whose conditions the unit does not meet, is not filed and never goes off.
class AllSkillInfoSkillUnitData {
public:
    std::vector<InfoSkillUnitData> arrInfoSkillUnitData;
    std::vector<int>& KeysOf(int typeSkill);  // of the skills filed under a SKILL_TYPE_ of TypeManager

    // Begins anew with the skills of a design (phan loai: sort).
    void PhanLoaiSkill(BaseUnit& unit, const std::vector<InfoSkillUnit>& designs);
    void RefreshPhanLoaiSkill();  // asks the conditions again
    void AddSkill(const InfoSkillUnit& design);
    void RemoveSkill(int keySkill);
    // In automatic play the skills for the player's tap go off between attacks.
    void ChangeSkillAuto();
    void ChangeSkillUnAuto();
    void ResetPool();

    // Each gives none when there is no such skill. Among several of a kind that may go off now, chance picks.
    InfoSkillUnitData* ByKey(int keySkill);
    InfoSkillUnitData* ById(int id, bool isDataOutMy);
    InfoSkillUnitData* GetSkill(int typeSkill);

    // The least (x) and most (y) reach of the ready skill that reaches farthest; zeros without one.
    void GetRangeSkillActiveMax(engine::Vec2& rangeX, engine::Vec2& rangeY) const;
    const EffectsHitOnDmg& GetEffectsHitOnDmg();
    void ForgetEffectsHitOnDmg() { mEffectsKnown = false; }

    void UpdateInfoForSkill(int typeAttack, int raceAttack);
    void UpdateSkillUnit(float deltaTime);
    void SetAllSkillUpdateActive();
    void UnSetAllSkillUpdateActive();
    // Tunes the first condition of that kind on which the skill depends: its chance, or its number of uses.
    static bool SetValueDkActiveSkill(InfoSkillUnitData& skill, int typeDk, float value);

private:
    int GetKeySet();
    InfoSkillUnitData& Append(const InfoSkillUnit& design);
    bool CanBeTapped() const;
    void phanLoaiSkillKhiAdd(InfoSkillUnitData& skill);
    void RefileTouchSkills(int typeSkill);
    void NoteChange();

    BaseUnit* baseUnit = nullptr;
    std::array<std::vector<int>, TypeManager::SKILL_TYPE_LINK_BUTTON + 1> mKeysOfKinds;
    int keyDic = 0;                                           // the last key given out
    std::vector<int> mListSaveKey;                            // keys that came back
    static inline std::vector<InfoSkillUnitData*> listCheck;  // within one call; it keeps the room for all
    EffectsHitOnDmg mEffects;
    bool mEffectsKnown = false;
};
