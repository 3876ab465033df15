#include "units/skills/AllSkillInfoSkillUnitData.h"

#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "model/design/Rows.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

// ---- Filing

void AllSkillInfoSkillUnitData::PhanLoaiSkill(BaseUnit& unit, const std::vector<InfoSkillUnit>& designs) {
    ResetPool();
    baseUnit = &unit;
    for (const InfoSkillUnit& design : designs) Append(design);
    RefreshPhanLoaiSkill();
}

void AllSkillInfoSkillUnitData::ResetPool() {
    arrInfoSkillUnitData.clear();
    for (std::vector<int>* list : Lists()) list->clear();
    keyDic = 0;
    mListSaveKey.clear();
    ForgetEffectsHitOnDmg();
}

void AllSkillInfoSkillUnitData::RefreshPhanLoaiSkill() {
    for (std::vector<int>* list : Lists()) list->clear();
    const std::vector<int>& withButtons = baseUnit->infoUnit.basedata.listIdSkillControl;
    for (int index = 0; const InfoSkillUnitData* skill = At(index); ++index) {
        if (skill->basedata.disnable || !skill->CheckActive(baseUnit->baseUnitData)) continue;
        phanLoaiSkillKhiAdd(index);
        if (std::ranges::count(withButtons, skill->basedata.id)) listSkillControlUnit.push_back(index);
    }
    NoteChange();
}

void AllSkillInfoSkillUnitData::AddSkill(const InfoSkillUnit& design) {
    InfoSkillUnitData& skill = Append(design);
    for (const EditSkillAddData& edit : baseUnit->infoUnit.basedata.arrEditSkillAddData) {
        if (edit.id != design.id) continue;
        skill.basedata.infoLevelSkill = edit.infoLevelSkill;
        skill.basedata.boPhatSkillData = edit.boPhatSkillData;
    }
    skill.SetUpdateActiveSkill();
    if (skill.CheckActive(baseUnit->baseUnitData)) phanLoaiSkillKhiAdd(int(arrInfoSkillUnitData.size()) - 1);
    NoteChange();
}

void AllSkillInfoSkillUnitData::RemoveSkill(int keySkill) {
    int removed = GetIndexSkillByKey(keySkill);
    if (removed < 0) return;
    arrInfoSkillUnitData.erase(arrInfoSkillUnitData.begin() + removed);
    for (std::vector<int>* list : Lists()) {
        std::erase(*list, removed);
        for (int& index : *list) index -= index > removed;
    }
    mListSaveKey.push_back(keySkill);
    NoteChange();
}

InfoSkillUnitData& AllSkillInfoSkillUnitData::Append(const InfoSkillUnit& design) {
    InfoSkillUnitData& skill = arrInfoSkillUnitData.emplace_back(design);
    skill.SetIndexSkillInList(GetKeySet());
    skill.SetInfo(*baseUnit);
    skill.SetupFirstCd();
    return skill;
}

int AllSkillInfoSkillUnitData::GetKeySet() {
    if (mListSaveKey.empty()) return ++keyDic;
    int key = mListSaveKey.front();
    mListSaveKey.erase(mListSaveKey.begin());
    return key;
}

std::array<std::vector<int>*, 11> AllSkillInfoSkillUnitData::Lists() {
    return {&listPassAttack, &listPassBeAttack,     &listActiveAttack,    &listTouchSkill,
            &listDieSkill,   &listInRangeSkill,     &listTimeActiveSkill, &listTriggerSkill,
            &listAddDMGAtk,  &listCountAttackSkill, &listSkillControlUnit};
}

// The first nine lists stand in the order of their kinds. Linked skills and those of a button have none.
std::vector<int>* AllSkillInfoSkillUnitData::ListOf(int typeSkill) {
    if (typeSkill == TypeManager::SKILL_TYPE_COUNT_ATTACK) return &listCountAttackSkill;
    if (typeSkill < TypeManager::SKILL_TYPE_PASS_ATTACK || typeSkill > TypeManager::SKILL_TYPE_ADD_DMG_ATK)
        return nullptr;
    return Lists()[size_t(typeSkill - TypeManager::SKILL_TYPE_PASS_ATTACK)];
}

bool AllSkillInfoSkillUnitData::CanBeTapped() const {
    return baseUnit->baseUnitData.indexTag == TypeManager::TAG_INDEX_ALLY && MainGamePlay::IsMission();
}

void AllSkillInfoSkillUnitData::phanLoaiSkillKhiAdd(int index) {
    int& kind = At(index)->typeSkillCurr;
    if (kind == TypeManager::SKILL_TYPE_TOUCH_SKILL && !CanBeTapped())
        kind = TypeManager::SKILL_TYPE_PASS_ATTACK;
    if (std::vector<int>* list = ListOf(kind)) list->push_back(index);
}

void AllSkillInfoSkillUnitData::NoteChange() {
    ForgetEffectsHitOnDmg();
    baseUnit->controlSkillUnit->RefreshCheckSkill();
}

void AllSkillInfoSkillUnitData::ChangeSkillAuto() { RefileTouchSkills(TypeManager::SKILL_TYPE_PASS_ATTACK); }

void AllSkillInfoSkillUnitData::ChangeSkillUnAuto() {
    if (baseUnit && CanBeTapped()) RefileTouchSkills(TypeManager::SKILL_TYPE_TOUCH_SKILL);
}

// One that the unit has not earned yet is in neither list, and stays so.
void AllSkillInfoSkillUnitData::RefileTouchSkills(int typeSkill) {
    if (!baseUnit) return;
    for (int index = 0; InfoSkillUnitData* skill = At(index); ++index) {
        if (skill->basedata.typeSkill != TypeManager::SKILL_TYPE_TOUCH_SKILL) continue;
        int before = std::exchange(skill->typeSkillCurr, typeSkill);
        if (before == typeSkill || !std::erase(*ListOf(before), index)) continue;
        ListOf(typeSkill)->push_back(index);
        // Its icon has not followed the cool-down meanwhile.
        skill->SetValueCanActive(skill->isCdDone);
    }
    NoteChange();
}

// ---- Finding

InfoSkillUnitData* AllSkillInfoSkillUnitData::At(int index) {
    return size_t(index) < arrInfoSkillUnitData.size() ? &arrInfoSkillUnitData[size_t(index)] : nullptr;
}

int AllSkillInfoSkillUnitData::GetSkillIndex(const BaseUnitData& unitData, int typeSkill) {
    const std::vector<int>* list = ListOf(typeSkill);
    return list && list != &listAddDMGAtk ? GetSkillIndex(*list, unitData) : -1;
}

int AllSkillInfoSkillUnitData::GetSkillIndex(const std::vector<int>& listSkill,
                                             const BaseUnitData& unitData) {
    listCheck.clear();
    for (int index : listSkill)
        if (At(index)->CheckUse(unitData)) listCheck.push_back(index);
    if (listCheck.empty()) return -1;
    return listCheck[listCheck.size() == 1 ? 0 : size_t(engine::Random::Range(0, int(listCheck.size())))];
}

int AllSkillInfoSkillUnitData::GetIndexSkillByKey(int keySkill) const {
    return IndexOfRow(arrInfoSkillUnitData, &InfoSkillUnitData::keySkillInList, keySkill);
}

int AllSkillInfoSkillUnitData::GetIndexSkillById(int id, bool isDataOutMy) const {
    auto found = std::ranges::find_if(arrInfoSkillUnitData, [&](const InfoSkillUnitData& skill) {
        return skill.basedata.id == id && skill.basedata.isDataOutMy == isDataOutMy;
    });
    return found == arrInfoSkillUnitData.end() ? -1 : int(found - arrInfoSkillUnitData.begin());
}

void AllSkillInfoSkillUnitData::GetRangeSkillActiveMax(engine::Vec2& rangeX, engine::Vec2& rangeY) const {
    rangeX = rangeY = {};
    for (const InfoSkillUnitData& skill : arrInfoSkillUnitData) {
        if (!skill.basedata.isChangeRangeGoalTarget || !skill.isCdDone || !skill.isActive) continue;
        const InfoAttackUnit& attack = skill.Attack();
        if (skill.indexAnimLink < 0 || attack.maxRangeAttackX <= rangeX.y) continue;
        rangeX = {attack.minRangeAttackX, attack.maxRangeAttackX};
        rangeY = {attack.minRangeAttackY, attack.maxRangeAttackY};
    }
}

const EffectsHitOnDmg& AllSkillInfoSkillUnitData::GetEffectsHitOnDmg() {
    if (std::exchange(mEffectsKnown, true)) return mEffects;
    std::vector<EffectHitOnDmg> effects;
    for (int index : listAddDMGAtk) {
        const InfoSkillUnitData& skill = *At(index);
        effects.push_back({skill.basedata.id, baseUnit->baseUnitData.myRace, skill.Attack(), skill.basedata});
    }
    mEffects = effects.empty() ? EffectsHitOnDmg() : EffectsHitOnDmg(std::move(effects));
    return mEffects;
}

// ---- For all of them

void AllSkillInfoSkillUnitData::UpdateInfoForSkill(int typeAttack, int raceAttack) {
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData) {
        skill.typeAttack = typeAttack;
        skill.raceAttack = raceAttack;
    }
}

void AllSkillInfoSkillUnitData::UpdateSkillUnit(float deltaTime) {
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData) skill.UpdateCountdown(deltaTime);
}

void AllSkillInfoSkillUnitData::SetAllSkillUpdateActive() {
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData) skill.SetUpdateActiveSkill();
}

void AllSkillInfoSkillUnitData::UnSetAllSkillUpdateActive() {
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData) skill.UnSetUpdateActiveSkill();
}

bool AllSkillInfoSkillUnitData::SetValueDkActiveSkill(InfoSkillUnitData& skill, int typeDk, float value) {
    for (ListConditionAction& group : skill.basedata.listDkActive)
        for (ConditionAction& condition : group.dkActions) {
            if (condition.typeDk != typeDk) continue;
            if (typeDk == TypeManager::DKACTION_COUNT_USE_SKILL) condition.indexMax = int(value);
            if (typeDk == TypeManager::DKACTION_XAC_SUAT) condition.indexAction = int(value);
            return true;
        }
    return false;
}
