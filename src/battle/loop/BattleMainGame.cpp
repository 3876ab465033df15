/*
 * Builds the systems of a battle, loads its design tables and answers lookups in them. OnCreate
 * makes the systems and Init sets the table pointers, which the lookups use without a check, so
 * Init must come before any lookup. Attacks and skills are found in two moves, from id to index
 * and from index to record, and both must get the same isDataOutMy, because an index is only good
 * for the list it came from.
 */
#include "battle/loop/BattleMainGame.h"

#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "ai/plans/CoreMainGameHelper.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/CountTimeFinish.h"
#include "battle/spawning/ControlGroupArmy.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "battle/stage/InfoDoorData.h"
#include "model/design/BattleTables.h"
#include "model/design/InfoSurfaceAreaData.h"
#include "model/design/Rows.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "units/damage/CheckBeHitSystem.h"
#include "units/ground/UnitAreaJoinSystem.h"
#include "units/movement/AwarenessUnitSystem.h"
#include "units/movement/CheckMoveCollSystem.h"
#include "units/movement/CheckSelectControlUnitSystem.h"
#include "units/movement/MotionUpdateSystem.h"
#include "units/movement/SystemKoTrungUnit.h"
#include "units/overhead/UnitTalkSystem.h"
#include "units/projectiles/BulletMoveSystem.h"
#include "units/skills/BoPhatSkillUpdateSystem.h"
#include "units/skills/SkillUpdateUnitSystem.h"
#include "units/unit/BaseUnit.h"

namespace {

// Makes one object for each pointer, in the order of the arguments, taking the type from the
// pointer. A new system must be added to the call in OnCreate, or its pointer stays null.
template <class... Systems>
void MakeEach(std::unique_ptr<Systems>&... systems) {
    ((systems = std::make_unique<Systems>()), ...);
}

// The table in that file, or an empty one.
template <class File, class Table>
const Table* LoadBattleTable(const std::string& path, Table File::*table) {
    // Lives until the program ends, so a pointer to it stays valid. There is one for each pair of
    // File and Table.
    static const Table empty{};
    const File* file = engine::Resources::Load<File>(path);
    // Points into the loaded file without copying, so the file must stay loaded for as long as the
    // battle uses the table.
    return file ? &(file->*table) : &empty;
}

}  // namespace

// Defined here because the header only declares the owned types, and a unique_ptr needs the
// complete type to delete its object.
BattleMainGame::BattleMainGame() = default;
BattleMainGame::~BattleMainGame() = default;

// Every battle has systems of its own, so none of them can remember the battle before.
void BattleMainGame::OnCreate() {
    MakeEach(countTimeFinishSystem, controlGroupArmy, coreMainGameHelper, unitFindTargetSystem,
             awarenessUnitSystem, motionUpdateSystem, checkMoveCollSystem, systemKoTrung, checkBeHitSystem,
             bulletMoveSystem, skillUpdateUnitSystem, boPhatSkillUpdateSystem, unitAreaJoinSystem,
             unitTalkSystem, checkSelectControlUnitSystem, pathfinding);
    // Possible only now that MakeEach has filled the pointer. OnDisable calls the matching
    // Destroy.
    countTimeFinishSystem->Init();
}

// Ends the work of the timer, but the object itself stays until the battle is destroyed.
void BattleMainGame::OnDisable() { countTimeFinishSystem->Destroy(); }

void BattleMainGame::Init() {
    // This table is built from JSON and owned by the battle, while those below are borrowed.
    allInfoSurfaceAreaData = std::make_unique<AllInfoSurfaceAreaData>(
        AllInfoSurfaceArea::CreateFromJSON("Datas/SurfaceArea/infoSurfaceArea"));
    allInfoGuns = LoadBattleTable("Datas/DataInfoGuns/InfoGuns", &SetInfoGunScriptable::allInfoGun);
    allInfoItemDie = LoadBattleTable("Datas/ItemDieInfo/itemDie", &InfoItemDieScriptable::allInfoItemDie);
    // The same kind of table as allInfoItemDie, from another file, so one lookup method serves
    // both.
    allInfoPartDieExplosion =
        LoadBattleTable("Datas/ItemDieInfo/PartDieExplosion", &InfoItemDieScriptable::allInfoItemDie);
    infoSkillAttackAdd = LoadBattleTable("Datas/DataInfoGuns/InfoSkillAttackAdd",
                                         &SetInfoSkillAttackAddScriptable::infoSkillAttackAdd);
    managerInfoUnit = GetComponent<ManagerInfoUnit>();
}

const InfoItemDieData* BattleMainGame::GetInfoItemDieData(int idUnit) const {
    return allInfoItemDie->GetInfoItemDie(idUnit);
}

const InfoItemDieData* BattleMainGame::GetInfoItemDieExplosionData(int idUnit) const {
    return allInfoPartDieExplosion->GetInfoItemDie(idUnit);
}

int BattleMainGame::GetIndexInfoAttackUnit(const InfoUnitData& infoUnit, int idAttack,
                                           bool isDataOutMy) const {
    // Attack ids count from 1 while the lists are asked from 0, so attack 1 asks for 0. Skill ids
    // are passed on unchanged in GetIndexInfoSkillUnit.
    return isDataOutMy ? infoSkillAttackAdd->GetIndexInfoAttackUnit(idAttack - 1)
                       : infoUnit.GetIndexInfoAttackUnit(idAttack - 1);
}

const InfoAttackUnit& BattleMainGame::GetInfoAttackUnit(const InfoUnitData& infoUnit, int index,
                                                        bool isDataOutMy) const {
    // The text tells in the log which list lacked the index.
    if (isDataOutMy) return RowAt(infoSkillAttackAdd->arrInfoAttackUnit, index, "added attack");
    return RowAt(infoUnit.basedata.arrInfoAttackUnit, index, "attack");
}

int BattleMainGame::GetIndexInfoSkillUnit(const InfoUnitData& infoUnit, int idSkill, bool isDataOutMy) const {
    return isDataOutMy ? infoSkillAttackAdd->GetIndexInfoSkillUnit(idSkill)
                       : infoUnit.GetIndexInfoSkillUnit(idSkill);
}

const InfoSkillUnit& BattleMainGame::GetInfoSkillUnit(const InfoUnitData& infoUnit, int index,
                                                      bool isDataOutMy) const {
    if (isDataOutMy) return RowAt(infoSkillAttackAdd->arrInfoSkillUnit, index, "added skill");
    return RowAt(infoUnit.basedata.arrInfoSkillUnit, index, "skill");
}

// Charges one footstep. Units that do not use stamina, whose regeneration cannot be stopped, or
// whose step costs nothing are left alone. With a cost of 5, AddStamina gets -5, and only then is
// regeneration checked, so that it sees the lowered value.
void BattleMainGame::ActiveStepUnitMove(BaseUnit* unit) {
    InfoStaminaUnit& stamina = unit->infoUnit.infoStaminaUnit;
    if (!stamina.isUseStamina || !stamina.canStopRegen || stamina.staminaUseRun == 0) return;
    stamina.AddStamina(-stamina.staminaUseRun);
    unit->CheckActiveRegenStamina();
}
