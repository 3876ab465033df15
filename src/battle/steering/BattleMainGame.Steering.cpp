#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/camera/CameraShake.h"
#include "battle/field/GoldDrop.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/steering/JoystickBase.h"
#include "battle/steering/UIControlUnit.h"
#include "engine/input/Input.h"
#include "engine/ui/touch/TouchRouter.h"
#include "units/movement/CheckSelectControlUnitSystem.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr float kMarkerAboveHead = 0.8f;

// None when the unit lacks that skill.
InfoSkillUnitData* SkillOf(const BaseUnit& unit, int idSkill) {
    return unit.controlSkillUnit ? unit.controlSkillUnit->allSkillUnitData.ById(idSkill, false) : nullptr;
}

bool IsDropAt(engine::Vec2 place) {
    return std::ranges::any_of(MainGamePlay::Instance->listGoldDrop,
                               [place](const GoldDrop* drop) { return drop->IsMeantAt(place); });
}

bool IsSkillSignAt(engine::Vec2 place) {
    return std::ranges::any_of(MainGamePlay::Instance->listBrainUnit, [place](const BrainUnit* brain) {
        return brain->baseUnit->btnSkill && brain->baseUnit->btnSkill->Covers(place);
    });
}

bool IsReadyToAttack(const BaseUnit& unit) {
    if (unit.infoUnit.isActiveReloadBullet) return false;  // Each press would begin the reload anew.
    int state = unit.baseUnitData.actionState;
    return state != TypeManager::UNIT_STATE_ACTIVE_SKILL && unit.infoUnit.timeWaitAttack <= 0 &&
           (state != TypeManager::UNIT_STATE_ATTACK || unit.infoUnit.isJustAtiveAttackInAnim);
}

// The skills of all living heroes but the steered one go off by themselves, or wait for the player's tap.
void SetSkillsAutomatic(const BattleMainGame& battle, bool automatic) {
    for (int key : battle.GetListUnit(TypeManager::TAG_INDEX_ALLY)) {
        BaseUnit* unit = battle.GetUnitDic(key);
        if (!unit || unit->IsDead() || key == battle.keyUnitControl) continue;
        automatic ? unit->ChangeSkillAuto() : unit->ChangeSkillUnAuto();
        unit->RefrestUISkillTouch(!automatic);
    }
}

}  // namespace

// ---- choosing a hero

void MainGamePlay::SetupControlUnit() {
    isCanSelectUnitControl = true;
    controlUI->UnActiveUIControlUnit();
    keyUnitControlTrigger = -1;
    isTriggerControlUnit = false;
}

engine::Vec3 BattleMainGame::GetMouseWorldPosition(engine::Vec2 screenPoint) const {
    return cameraShake->cam->ScreenToWorld(screenPoint);
}

void BattleMainGame::UpdateCheckSelectUnitControl() {
    if (!MainGamePlay::IsMission() || !isCanSelectUnitControl) return;
    auto touches = engine::Input::Touches();
    auto touch = std::ranges::find(touches, engine::Touch::Phase::Began, &engine::Touch::phase);
    if (touch == touches.end() || engine::TouchRouter::IsOverWidget(touch->finger)) return;
    engine::Vec2 place = GetMouseWorldPosition(touch->place);
    // Drops and the signs of skills lie over the crowd, and who taps one does not ask for the hero behind it.
    if (IsDropAt(place) || IsSkillSignAt(place)) return;
    int key =
        checkSelectControlUnitSystem->UpdateCheckMoveColl(place, GetListAllUnit(TypeManager::TAG_INDEX_ALLY));
    if (key > 0) SetActiveControlUnit(key);
}

void BattleMainGame::SetActiveControlUnit(int key) {
    keyUnitControlTrigger = key;
    isTriggerControlUnit = true;
}

// ---- taking control and giving it back

void BattleMainGame::TriggerActiveControlUnit() {
    isTriggerControlUnit = false;
    BaseUnit* unit = GetUnitDic(keyUnitControlTrigger);
    if (!unit || unit->IsDead() || unit->isHpZero || Config::stageGamePlay == Config::STAGE_GAMEPLAY_FINISH)
        return;
    SetUnActiveControlUnit();

    if (isActiveAutoSpawnUnit) unit->ChangeSkillUnAuto();
    unit->ActiveModeControlUnit(modeControlUnit);
    unit->baseUnitData.isAutoTarget = false;
    ControlPlanAI& plans = unit->Plans();
    plans.triggerCheckActionAI.ClearTriggerByControlUnit();
    unitFindTargetSystem->SetTarget(*unit, -1);
    keyUnitControl = unit->Key();
    unit->RefrestUISkillTouch(false);
    ActiveUIControl();
    isCanSelectUnitControl = false;
    if (plans.khActive.actionActive && !plans.IsAttackOrSkillRunning()) unit->EndPlan();

    if (!trViewSelectUnit) return;
    trViewSelectUnit->SetParent(unit->GetObject(), false);
    trViewSelectUnit->SetLocalPosition({0, unit->infoUnit.basedata.heightObject + kMarkerAboveHead, 0});
    trViewSelectUnit->SetActive(true);
}

// The player gets the map and the cards back even when the unit is gone already.
void BattleMainGame::SetUnActiveControlUnit() {
    if (keyUnitControl < 1) return;
    if (BaseUnit* unit = GetUnitDic(keyUnitControl)) {
        unit->RemoveActiveJoyStickOnMount();
        unit->baseUnitData.isAutoTarget = true;
        unitFindTargetSystem->SetTarget(*unit, -1);
        unit->EndPlan();
        for (int idSkill : unit->infoUnit.basedata.listIdSkillControl)
            if (InfoSkillUnitData* skill = SkillOf(*unit, idSkill)) skill->isDangControl = false;
        // Automatic play may have been switched either way meanwhile.
        isActiveAutoSpawnUnit ? unit->ChangeSkillAuto() : unit->ChangeSkillUnAuto();
        unit->RefrestUISkillTouch(!isActiveAutoSpawnUnit);
    }
    JoystickBase::ResetInput();
    keyUnitControl = -1;
    UnActiveUIControl();
    isCanSelectUnitControl = true;
    if (!trViewSelectUnit) return;
    trViewSelectUnit->SetActive(false);
    trViewSelectUnit->SetParent(nullptr, false);
}

// ---- the hero's buttons

void BattleMainGame::SetInfoBtnSkillControlUnitUI(
    BtnAttackControlUnitUI* btnAttack, const std::vector<engine::Ref<BtnSkillControlUnitUI>>& listBtnSkill) {
    BaseUnit* unit = GetUnitDic(keyUnitControl);
    if (!unit) return;
    btnAttack->SetInfo(*unit);
    const std::vector<int>& ids = unit->infoUnit.basedata.listIdSkillControl;
    for (size_t i = 0; i < listBtnSkill.size(); ++i) {
        InfoSkillUnitData* skill = i < ids.size() ? SkillOf(*unit, ids[i]) : nullptr;
        bool isUnlocked = skill && skill->CheckActive(unit->baseUnitData);
        // Nobody rises in rank within a world, so what is locked there stays so.
        if (!skill || (!isUnlocked && Config::IsWorldMode(Config::typeModeInGame))) {
            listBtnSkill[i]->Hide();
            continue;
        }
        listBtnSkill[i]->SetInfo(int(i) + 1, skill->keySkillInList, *unit, isUnlocked);
        skill->isDangControl = true;
    }
}

void BattleMainGame::ActiveBtnA() { isTriggerBtnA = true; }

void BattleMainGame::ActiveBtnSkill(int keySkill) {
    keySkillActiveControl = keySkill;
    isTriggerBtnSkill = true;
}

void BattleMainGame::CheckActiveBtnControlDongBo() {
    bool attacks = std::exchange(isTriggerBtnA, false), usesSkill = std::exchange(isTriggerBtnSkill, false);
    BaseUnit* unit = attacks || usesSkill ? GetUnitDic(keyUnitControl) : nullptr;
    if (!unit) return;

    const std::vector<int>& idAttacks = unit->infoUnit.basedata.listIdAttackControl;
    if (attacks && !idAttacks.empty() && IsReadyToAttack(*unit)) {
        unit->EndPlan();
        unit->Triggers().touchAttack = true;
        if (countAtkControl >= int(idAttacks.size())) countAtkControl = 0;
        unit->baseUnitData.SetTouchAttack(idAttacks[size_t(countAtkControl++)]);
    }
    if (usesSkill && unit->controlSkillUnit &&
        unit->baseUnitData.actionState != TypeManager::UNIT_STATE_ACTIVE_SKILL)
        unit->controlSkillUnit->CheckSkillControlUnitActive(keySkillActiveControl);
}

// ---- automatic play

void BattleMainGame::ActiveAutoSpawnUnit() {
    isActiveAutoSpawnUnit = true;
    SetSkillsAutomatic(*this, true);
}

void BattleMainGame::UnActiveAutoSpawnUnit() {
    isActiveAutoSpawnUnit = false;
    SetSkillsAutomatic(*this, false);
}
