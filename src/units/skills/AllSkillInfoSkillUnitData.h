#pragma once
#include <array>
#include <vector>

#include "units/records/DamageIntoUnit.h"
#include "units/records/InfoSkillUnitData.h"

// All skills of one unit, filed by the moment that sets them off. A skill has a place in
// arrInfoSkillUnitData, which the lists hold, and a key that stays when others are removed. One that is
// switched off, or whose conditions the unit does not meet, is in no list and never goes off.
class AllSkillInfoSkillUnitData {
public:
    std::vector<InfoSkillUnitData> arrInfoSkillUnitData;
    std::vector<int> listPassAttack, listPassBeAttack, listActiveAttack, listTouchSkill, listDieSkill;
    std::vector<int> listInRangeSkill, listTimeActiveSkill, listTriggerSkill, listAddDMGAtk;
    std::vector<int> listCountAttackSkill;
    std::vector<int> listSkillControlUnit;  // those of them that the player has buttons for

    // Begins anew with the skills of a design (phan loai: sort).
    void PhanLoaiSkill(BaseUnit& unit, const std::vector<InfoSkillUnit>& designs);
    void RefreshPhanLoaiSkill();  // asks the conditions again
    void AddSkill(const InfoSkillUnit& design);
    void RemoveSkill(int keySkill);
    // In automatic play the skills for the player's tap go off between attacks.
    void ChangeSkillAuto();
    void ChangeSkillUnAuto();
    void ResetPool();

    // Each gives a place, or -1. Among several skills of the kind that may go off now, chance picks one.
    int GetSkillIndex(const BaseUnitData& unitData, int typeSkill);
    int GetSkillIndex(const std::vector<int>& listSkill, const BaseUnitData& unitData);
    int GetIndexSkillByKey(int keySkill) const;
    int GetIndexSkillById(int id, bool isDataOutMy) const;
    InfoSkillUnitData* At(int index);  // none for a place that there is not
    InfoSkillUnitData* ByKey(int keySkill) { return At(GetIndexSkillByKey(keySkill)); }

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
    std::array<std::vector<int>*, 11> Lists();
    bool CanBeTapped() const;
    std::vector<int>* ListOf(int typeSkill);
    void phanLoaiSkillKhiAdd(int index);
    void RefileTouchSkills(int typeSkill);
    void NoteChange();

    BaseUnit* baseUnit = nullptr;
    int keyDic = 0;                            // the last key given out
    std::vector<int> mListSaveKey;             // keys that came back
    static inline std::vector<int> listCheck;  // within one call; one list keeps the room for all
    EffectsHitOnDmg mEffects;
    bool mEffectsKnown = false;
};
