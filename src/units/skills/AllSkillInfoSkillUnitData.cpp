/*
 * Keeps one unit's skills in a list and files their keys by kind, so that an event finds its
 * candidates by kind. PhanLoaiSkill has to come first, because it sets the unit that most of the
 * rest reads. Append gives a skill its key, phanLoaiSkillKhiAdd files that key, and NoteChange
 * closes a change by dropping the remembered hit effects and telling the unit's controlSkillUnit.
 * The list and the filed keys must agree: GetSkill and GetEffectsHitOnDmg look up filed keys and
 * use what they find without a test for null.
 */
#include "units/skills/AllSkillInfoSkillUnitData.h"

#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "model/design/Rows.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

// ---- Filing

void AllSkillInfoSkillUnitData::PhanLoaiSkill(BaseUnit& unit, const std::vector<InfoSkillUnit>& designs) {
    // The reset also empties the returned keys and sets the counter to 0, so the designs get the
    // keys 1, 2, 3 in their order. The unit must be set before Append, which reads it.
    ResetPool();
    baseUnit = &unit;
    for (const InfoSkillUnit& design : designs) Append(design);
    RefreshPhanLoaiSkill();
}

void AllSkillInfoSkillUnitData::ResetPool() {
    arrInfoSkillUnitData.clear();
    for (std::vector<int>& keys : mKeysOfKinds) keys.clear();
    keyDic = 0;
    mListSaveKey.clear();
    ForgetEffectsHitOnDmg();
}

void AllSkillInfoSkillUnitData::RefreshPhanLoaiSkill() {
    // Filing starts from empty lists, so no key can stand in two of them. It goes by
    // typeSkillCurr, so a switch to automatic play outlasts it.
    for (std::vector<int>& keys : mKeysOfKinds) keys.clear();
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData)
        if (!skill.basedata.disnable && skill.CheckActive(baseUnit->baseUnitData)) phanLoaiSkillKhiAdd(skill);
    NoteChange();
}

void AllSkillInfoSkillUnitData::AddSkill(const InfoSkillUnit& design) {
    // The reference points into the vector and holds only until the next skill is added or
    // removed.
    InfoSkillUnitData& skill = Append(design);
    // The unit's own edits replace the level and emitter data of the design; if several name the
    // same id, the last one wins.
    for (const EditSkillAddData& edit : baseUnit->infoUnit.basedata.arrEditSkillAddData) {
        if (edit.id != design.id) continue;
        skill.basedata.infoLevelSkill = edit.infoLevelSkill;
        skill.basedata.boPhatSkillData = edit.boPhatSkillData;
    }
    skill.SetUpdateActiveSkill();
    if (skill.CheckActive(baseUnit->baseUnitData)) phanLoaiSkillKhiAdd(skill);
    NoteChange();
}

void AllSkillInfoSkillUnitData::RemoveSkill(int keySkill) {
    auto isIt = [keySkill](const InfoSkillUnitData& skill) { return skill.keySkillInList == keySkill; };
    // An unknown key ends here. Otherwise it would land among the returned keys and could be given
    // out while another skill still bears it.
    if (!std::erase_if(arrInfoSkillUnitData, isIt)) return;
    for (std::vector<int>& keys : mKeysOfKinds) std::erase(keys, keySkill);
    mListSaveKey.push_back(keySkill);
    NoteChange();
}

InfoSkillUnitData& AllSkillInfoSkillUnitData::Append(const InfoSkillUnit& design) {
    // Growing the vector may move its skills, so pointers from ByKey, ById or GetSkill must not be
    // kept across this call.
    InfoSkillUnitData& skill = arrInfoSkillUnitData.emplace_back(design);
    skill.SetIndexSkillInList(GetKeySet());
    skill.SetInfo(*baseUnit);
    skill.SetupFirstCd();
    return skill;
}

// Returned keys go out again first, the oldest before the others. With keys 1 to 3 given out and 2
// removed, the next skill gets 2 and the one after it 4.
int AllSkillInfoSkillUnitData::GetKeySet() {
    if (mListSaveKey.empty()) return ++keyDic;
    int key = mListSaveKey.front();
    mListSaveKey.erase(mListSaveKey.begin());
    return key;
}

// A kind that there is not shares the list of kind 0, which nobody asks for.
std::vector<int>& AllSkillInfoSkillUnitData::KeysOf(int typeSkill) {
    // A negative kind turns into a huge number in the cast, so this one comparison catches it as
    // well.
    return mKeysOfKinds[size_t(typeSkill) < mKeysOfKinds.size() ? size_t(typeSkill) : 0];
}

bool AllSkillInfoSkillUnitData::CanBeTapped() const {
    return baseUnit->baseUnitData.indexTag == TypeManager::TAG_INDEX_ALLY && MainGamePlay::IsMission();
}

void AllSkillInfoSkillUnitData::phanLoaiSkillKhiAdd(InfoSkillUnitData& skill) {
    // A reference, so the change below stays in the skill. basedata.typeSkill keeps the designed
    // kind, by which RefileTouchSkills still recognises it.
    int& kind = skill.typeSkillCurr;
    if (kind == TypeManager::SKILL_TYPE_TOUCH_SKILL && !CanBeTapped())
        kind = TypeManager::SKILL_TYPE_PASS_ATTACK;
    KeysOf(kind).push_back(skill.keySkillInList);
}

void AllSkillInfoSkillUnitData::NoteChange() {
    ForgetEffectsHitOnDmg();
    baseUnit->controlSkillUnit->RefreshCheckSkill();
}

void AllSkillInfoSkillUnitData::ChangeSkillAuto() { RefileTouchSkills(TypeManager::SKILL_TYPE_PASS_ATTACK); }

void AllSkillInfoSkillUnitData::ChangeSkillUnAuto() {
    // CanBeTapped reads the unit, so the test for null has to stand before it.
    if (baseUnit && CanBeTapped()) RefileTouchSkills(TypeManager::SKILL_TYPE_TOUCH_SKILL);
}

// One that the unit has not earned yet is in neither list, and stays so.
void AllSkillInfoSkillUnitData::RefileTouchSkills(int typeSkill) {
    if (!baseUnit) return;
    for (InfoSkillUnitData& skill : arrInfoSkillUnitData) {
        if (skill.basedata.typeSkill != TypeManager::SKILL_TYPE_TOUCH_SKILL) continue;
        // The current kind changes even for a skill that is not filed, so that a later
        // RefreshPhanLoaiSkill puts it in the right list.
        const int before = std::exchange(skill.typeSkillCurr, typeSkill);
        // Erasing nothing means that the key was not filed, and then it must not be added below. A
        // skill already of the wanted kind keeps its place.
        if (before == typeSkill || !std::erase(KeysOf(before), skill.keySkillInList)) continue;
        KeysOf(typeSkill).push_back(skill.keySkillInList);
        // Its icon has not followed the cool-down meanwhile.
        skill.SetValueCanActive(skill.isCdDone);
    }
    NoteChange();
}

// ---- Finding

InfoSkillUnitData* AllSkillInfoSkillUnitData::ByKey(int keySkill) {
    auto found = std::ranges::find(arrInfoSkillUnitData, keySkill, &InfoSkillUnitData::keySkillInList);
    return found == arrInfoSkillUnitData.end() ? nullptr : &*found;
}

InfoSkillUnitData* AllSkillInfoSkillUnitData::ById(int id, bool isDataOutMy) {
    auto found = std::ranges::find_if(arrInfoSkillUnitData, [&](const InfoSkillUnitData& skill) {
        return skill.basedata.id == id && skill.basedata.isDataOutMy == isDataOutMy;
    });
    return found == arrInfoSkillUnitData.end() ? nullptr : &*found;
}

InfoSkillUnitData* AllSkillInfoSkillUnitData::GetSkill(int typeSkill) {
    // The buffer is shared by all units and holds bare pointers, so nothing in it counts after the
    // call.
    listCheck.clear();
    for (int key : KeysOf(typeSkill))
        if (InfoSkillUnitData* skill = ByKey(key); skill->CheckUse(baseUnit->baseUnitData))
            listCheck.push_back(skill);
    if (listCheck.empty()) return nullptr;
    // A single candidate is taken without drawing a random number.
    return listCheck[listCheck.size() == 1 ? 0 : size_t(engine::Random::Range(0, int(listCheck.size())))];
}

void AllSkillInfoSkillUnitData::GetRangeSkillActiveMax(engine::Vec2& rangeX, engine::Vec2& rangeY) const {
    rangeX = rangeY = {};
    for (const InfoSkillUnitData& skill : arrInfoSkillUnitData) {
        if (!skill.basedata.isChangeRangeGoalTarget || !skill.isCdDone || !skill.isActive) continue;
        const InfoAttackUnit& attack = skill.Attack();
        // rangeX.y holds the farthest reach so far, starting at 0. Of the reaches 3, 5 and 5 the
        // first 5 wins, and a reach of 0 never counts.
        if (skill.indexAnimLink < 0 || attack.maxRangeAttackX <= rangeX.y) continue;
        rangeX = {attack.minRangeAttackX, attack.maxRangeAttackX};
        rangeY = {attack.minRangeAttackY, attack.maxRangeAttackY};
    }
}

const EffectsHitOnDmg& AllSkillInfoSkillUnitData::GetEffectsHitOnDmg() {
    // The flag goes up while its old value is tested, so the list is built once and then reused,
    // even when it is empty, until ForgetEffectsHitOnDmg lowers it.
    if (std::exchange(mEffectsKnown, true)) return mEffects;
    std::vector<EffectHitOnDmg> effects;
    for (int key : KeysOf(TypeManager::SKILL_TYPE_ADD_DMG_ATK)) {
        const InfoSkillUnitData& skill = *ByKey(key);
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

// Changes this unit's copy of the skill. The value loses its fraction, so 2.9 is stored as 2; a
// count of uses goes to indexMax and a chance to indexAction. False means that no condition of
// that kind was found.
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
