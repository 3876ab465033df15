#pragma once
#include <variant>

#include "model/design/TypeManager.h"
#include "model/design/stage/InfoEnemyWave.h"
#include "units/records/DamageIntoUnit.h"
#include "units/records/ShotEnds.h"

class BaseArea;

// A unit of a wave, or one that another summons.
struct SummonOrder {
    InfoEnemyWave infoUnit;
    int indexInAmount = -1;  // picks its fixed key, if the entry has any
    engine::Vec3 posStart, posFinal;
    int idUnit = 0;
    int typeAppearSummon = TypeManager::TYPE_APPEAR_SUMMON_UNIT_STAND;
    int typeSkillSummonUnit = TypeManager::TYPE_SKILL_SUMMON_UNIT_NEW;
    int countClone = 0;
    float addStatCloneHp = 0, addStatCloneAtk = 0, addStatCloneSpeed = 0, addStatCloneAtkSpeed = 0;
    float addStatCloneSize = 0, sizeUnitMainSummon = 0;
};

// A unit as the player's army knows it.
struct UnitOrder {
    int idUnit = 0;
    engine::Vec3 posStart;
    int idGroup = 0;
};

// What a skill throws, on a carrier unit.
struct SoulSkillOrder {
    bool isUpdateZ = true;
    int idGroupAtk = 0;
    bool isRight = false;
    int idItemDrop = 0;
    engine::Vec3 posStart, posFinal;
    int typeItemMove = 0;  // a TYPE_ITEM_MOVE_ of TypeManager
    float timeMoveItem = 0;
    int typeItemUnitMove = TypeManager::TYPE_UNIT_MOVE_GROUND;
    float speedMoveItem = 0;
    DamageIntoUnit infoDamage;
    InfoBlow infoAttackUnit;
    float kcXCompareStart = 0, kcYCompareStart = 0;  // how far ahead and aside it appears
    float timeActiveDMG = 0;
    ShotEnds ends;
};

// A ground area.
struct SurfaceOrder {
    int idSurface = 0;
    engine::Vec3 posSurface;
    bool isNowSurface = true;  // else it falls first, if it is of a kind that does
    int levelSurface = 1;
    int idSwichFrom = TypeManager::ID_AREA_SURFACE_GROUND;  // the kind that it was before
    float timeHideAdd = 0;
    int indexImg = -1;
    float countTimeBeforeAreaSave = -1, countTimeSwichAreaSave = -1;
    BaseArea* firstSwichArea = nullptr;
};

// Something that is to come onto the field. The battle queues it and carries it out at the end of the step in
// which its delay is over, so that no list grows while a system walks it. An order can't be taken back.
class ElementInfoSpawnUnit {
public:
    using Order = std::variant<std::monostate, SummonOrder, UnitOrder, SoulSkillOrder, SurfaceOrder>;

    void SetInfo(Order order, float delay);
    void ActiveSpawnUnit() const;
    void ResetPool() { mOrder = {}; }
    bool BringsEnemy() const;

    bool isActiveSpawn = false;  // due

private:
    void ActiveSpawnDelayDone(int /*key*/) { isActiveSpawn = true; }

    Order mOrder;
};
