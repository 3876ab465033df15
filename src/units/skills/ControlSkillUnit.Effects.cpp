/*
 * Carries out what a skill does once its moment in the unit's action has come. ActiveSkill only
 * raises a request; ActiveSkillTrigger finds the skill in use and branches by its idSkill into
 * healing, blasts, attacks or summoning. Attack skills go through ActiveSkillAttack, which hands
 * them to linked units, starts an emitter, or lets otherHelp strike or throw items. Most kinds end
 * by raising mCountEventSkill, which numbers the events of a skill, and by reporting the event to
 * the battle.
 */
#include <algorithm>

#include "ai/paths/PathfindingGridSetup.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/base/Random.h"
#include "model/ConfigMethod.h"
#include "model/design/Rows.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/records/LinkedSkill.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

void ControlSkillUnit::ActiveSkill(int /*countEvent*/) {
    // Nothing goes off here, since others may still be reading the unit. The event number passed
    // in is not used; mCountEventSkill counts instead.
    baseUnit->triggerMethodBaseUnitData.activeSkill = true;
}

void ControlSkillUnit::ActiveSkillTrigger() {
    OtherHelpUnit& executor = *baseUnit->otherHelp;
    // A skill put into the unit from elsewhere goes before its own and is not in its list, so it
    // has no key to look up. If the unit's own key finds nothing, nothing happens.
    InfoSkillUnitData* skill = executor.triggerSkillInto
                                   ? &executor.infoSkillIntoTrigger
                                   : allSkillUnitData.ByKey(baseUnit->baseUnitData.keySkillUse);
    if (skill) ActiveSkillTrigger(*skill);
}

void ControlSkillUnit::ActiveSkillTrigger(InfoSkillUnitData& skill) {
    OtherHelpUnit& executor = *baseUnit->otherHelp;
    const InfoSkillUnit& design = skill.basedata;
    // A case that breaks is counted and reported below the switch; one that returns is not.
    switch (design.idSkill) {
        case TypeManager::IDSKILL_TOUCH_REGEN_HP:
            baseUnit->RegenhpMyself(design.value);
            baseUnit->ShowStatus(TypeManager::TYPE_EFFECT_REGEN_HP, 2);
            ++skill.countUseSkill;
            break;
        case TypeManager::IDSKILL_DIE_EXPLOSION:
            executor.ActiveAllExplosion(skill.Attack(), true);
            baseUnit->actionUnit->DieBienMatLuon();
            ++skill.countUseSkill;
            executor.ShowEffect(skill.Attack());
            break;
        case TypeManager::IDSKILL_TAUNT:
            executor.SkillTauntActive();
            break;
        case TypeManager::IDSKILL_ATTACK:
        case TypeManager::IDSKILL_ACTIVE_ATTACK_TU_TAT:
            // idAttack counts from 1 and the index from 0, so attack 1 of the design is passed as
            // 0.
            executor.ActiveAttackBySkill(mCountEventSkill, design.idAttack - 1, design.isDataOutMy,
                                         design.percentDmgBase);
            break;
        case TypeManager::IDSKILL_SUMMON_NEAR:
            TriggerSkillSummon(design);
            break;
        // Has no effect of its own here, but is still counted and reported as an event.
        case TypeManager::IDSKILL_DROP_BOX:
            break;
        case TypeManager::IDSKILL_WIND_ALL_ENEMY:
            executor.ActiveFanAttack(skill.Attack());
            break;
        case TypeManager::IDSKILL_MULTI_ARROW_TARGET:
        // Only the use is counted here, which matters to conditions that limit the number of uses.
        case TypeManager::IDSKILL_ACTIVE_DROP_ITEM:
            ++skill.countUseSkill;
            break;
        case TypeManager::IDSKILL_ATTACK_SKILL_TU_TAT:
            ActiveSkillAttack(design, mCountEventSkill);
            break;
        case TypeManager::IDSKILL_ACTIVE_NOW:
            skill.ActiveSkill();
            // Leaves at once, so these skills neither move the event counter nor report an attack.
            return ActiveSkillTypeActiveNow(design);
        default:
            return;
    }
    // Raised between effect and report: with the counter at 0 the attack above gets event 0 and
    // the battle hears of event 1.
    ++mCountEventSkill;
    MainGamePlay::Instance->ActiveAttackUnit(baseUnit, false, baseUnit->baseUnitData.keySkillUse - 1,
                                             mCountEventSkill);
}

void ControlSkillUnit::ActiveSkillTypeActiveNow(const InfoSkillUnit& skill) {
    // Here the skill's own id decides, not idSkill, and an id that is not listed does nothing. The
    // event number is 0, as these skills have a single event.
    switch (skill.id) {
        case TypeManager::ID_SKILL_ADD_AIR_STRIKE:
        case TypeManager::ID_SKILL_ADD_EXPLOSION_RELOAD:
        case TypeManager::ID_SKILL_ADD_ROCKET_LAUNCHER:
        case TypeManager::ID_SKILL_ADD_BULLET_ONE:
        case TypeManager::ID_SKILL_25_SYMMETRIC_5:
        case TypeManager::ID_SKILL_RND_BURST_1:
        case TypeManager::ID_SKILL_SPRAY:
        case TypeManager::ID_SKILL_AOE_DURATION:
            return ActiveSkillAttack(skill, 0);
        case TypeManager::ID_SKILL_ADD_SHOKE_WAVE:
            ActiveSkillAttack(skill, 0);
            return MainGamePlay::Instance->ClearBullet(TypeManager::TAG_INDEX_ALLY, true);
    }
}

void ControlSkillUnit::ActiveSkillAttack(const InfoSkillUnit& skill, int countEvent) {
    // The ways exclude each other, and the first that fits wins: linked units, then an emitter,
    // then an attack or items. A skill with both a link and items throws nothing itself.
    if (skill.isUseUnitLink) return HandToLinkedUnits(skill);
    if (skill.boPhatSkillData.id >= 1)
        return baseUnit->AddBoPhatIntoUnit(skill.boPhatSkillData, skill.infoItemDrops, skill.isDataOutMy);
    OtherHelpUnit& executor = *baseUnit->otherHelp;
    // The attacks that another's skill names are not this unit's.
    int indexAttack = executor.triggerSkillInto ? -1 : skill.idAttack - 1;
    // Without items the attack goes off once. With three items this is passed over and the loop
    // below makes three throws.
    if (skill.infoItemDrops.empty())
        executor.ActiveAttackBySkill(countEvent, indexAttack, skill.isDataOutMy, skill.percentDmgBase);
    for (const InfoSkillItemDrop& item : skill.infoItemDrops)
        executor.ActiveSkillDropItem(item, skill.isDataOutMy, countEvent, indexAttack, true,
                                     skill.percentDmgBase);
}

// The followers throw the first item of the linked skill with this unit's strength.
void ControlSkillUnit::HandToLinkedUnits(const InfoSkillUnit& skill) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const InfoUnitData& infoUnit = baseUnit->infoUnit;
    // The linked skill may come from another set of data than this one, so its own flag goes with
    // both lookups.
    int index = battle.GetIndexInfoSkillUnit(infoUnit, skill.idSkillLink, skill.isDataOutMySkillLink);
    InfoSkillUnitData linked(battle.GetInfoSkillUnit(infoUnit, index, skill.isDataOutMySkillLink));
    int idAtkItem = RowAt(linked.basedata.infoItemDrops, 0, "item of a linked skill").idAtkItem;
    // Attack ids count from 1, so a lower one means that the item carries no attack, and the
    // followers get no order.
    if (idAtkItem < 1) return;
    // Damage and target are worked out now, before the delay, from this unit and not from the
    // followers.
    OtherHelpUnit::ItemDamage item =
        baseUnit->otherHelp->GetInfoDMG(idAtkItem, linked.basedata.isDataOutMy, true, skill.percentDmgBase);
    // The order holds its parts by value, so it does not depend on the local skill, which is gone
    // when this method returns.
    battle.ActiveSkillUnitLink(infoUnit.keyLinkIntoUnit,
                               {.skill = linked,
                                .damage = item.damage,
                                .attack = item.attack,
                                .posTarget = item.posTarget,
                                .keyTarget = baseUnit->baseUnitData.keyDicMainTarget},
                               skill.delaySkillLink);
}

void ControlSkillUnit::TriggerSkillSummon(const InfoSkillUnit& skill) {
    const BaseUnitData& data = baseUnit->baseUnitData;
    const InfoUnitData& infoUnit = baseUnit->infoUnit;
    InfoEnemyWave entry;
    // A group of -1 puts the newcomers on the summoner's own side.
    entry.typeTag = skill.typeGroup == -1 ? data.indexTag : skill.typeGroup;
    entry.level = infoUnit.level;
    entry.hpAdd = infoUnit.hpAdd;
    entry.atkAdd = infoUnit.damAddAttack;
    entry.speedAdd = infoUnit.speedAdd;
    entry.atkSpeedAdd = infoUnit.atkSpeedAdd;
    // minPos and maxPos are offsets from the summoner, so the area moves along with it.
    engine::Vec2 least = engine::Vec2(data.position) + skill.minPos;
    engine::Vec2 most = engine::Vec2(data.position) + skill.maxPos;
    // A random point may lie on closed ground, so it is moved to the nearest open place, which can
    // be outside the area. The ground grid is used whatever way the summoned unit moves.
    auto onLand = [](engine::Vec2 place) {
        return MainGamePlay::Instance->pathfindingGridSetup->NearestOpenPlace(
            place, TypeManager::TYPE_UNIT_MOVE_GROUND);
    };
    const engine::Vec3 start{onLand(data.position), data.position.z};
    // The value loses its fraction and counts as at least 1: 0 summons one unit, 2.7 summons two.
    for (int left = std::max(int(skill.value), 1); left > 0; --left) {
        engine::Vec2 place = onLand(ConfigMethod::GetRandomInBattle(least.x, most.x, least.y, most.y));
        // Drawn anew for each unit, so one use can bring a mixture. An id that is listed twice
        // comes up twice as often.
        entry.id = RowAt(skill.idUnit, engine::Random::Range(0, int(skill.idUnit.size())), "unit to summon");
        // Drawing an id of 0 ends the whole summoning, not just this unit; the orders already
        // placed stand.
        if (entry.id == 0) return;
        // Places an order with the battle. Its countClone is one above the summoner's, so a unit
        // with 0 summons units with 1, and those in turn summon units with 2.
        MainGamePlay::Instance->AddElementInfoSpawnUnit(
            SummonOrder{.infoUnit = entry,
                        .posStart = start,
                        .posFinal = {place, 500},
                        .idUnit = entry.id,
                        .typeAppearSummon = skill.typeAppearSummon,
                        .typeSkillSummonUnit = skill.typeSkillSummonUnit,
                        .countClone = data.countClone + 1,
                        .addStatCloneHp = skill.addStatCloneHp,
                        .addStatCloneAtk = skill.addStatCloneAtk,
                        .addStatCloneSpeed = skill.addStatCloneSpeed,
                        .addStatCloneAtkSpeed = skill.addStatCloneAtkSpeed,
                        .addStatCloneSize = skill.addStatCloneSize,
                        .sizeUnitMainSummon = infoUnit.scaleSize});
    }
}
