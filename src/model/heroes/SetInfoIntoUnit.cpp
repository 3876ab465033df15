#include "model/heroes/SetInfoIntoUnit.h"

#include <algorithm>

#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoUnitData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/truck/VehicleData.h"

using Attributes = Utilities::Common::AttributesContainer<>;

static UnitsGroup& Units() { return *GameData::Instance()->UnitsGroup(); }

// Skills that are left to chance come for sure when the player's first hero is to show them, and in fights
// against other players and by bosses, where they also come sooner.
static void AdjustSkills(InfoUnitData& unit, int characterId, bool isArmyPlayer) {
    bool isFirstShow = isArmyPlayer && characterId == Constants::DEFAULT_CHARACTER_ID &&
                       GameData::Instance()->MissionsGroup()->CountMissionWin() == 0;
    float sooner = 1;
    if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP) sooner = 0.8f;
    if (Config::typeModeInGame == Config::TYPE_MODE_BOSS && !isArmyPlayer) sooner = 0.5f;
    if (!isFirstShow && sooner == 1) return;
    for (InfoSkillUnit& skill : unit.basedata.arrInfoSkillUnit)
        for (ListConditionAction& group : skill.listDkUseSkill) {
            skill.countDown *= sooner;
            for (ConditionAction& condition : group.dkActions)
                if (condition.typeDk == TypeManager::DKACTION_XAC_SUAT) condition.indexAction = 100;
        }
}

static void ApplyAttributes(InfoUnitData& unit, const Attributes& attributes) {
    InfoUnit& design = unit.basedata;
    for (const auto& attribute : attributes.attributes) {
        float exact = attributes.GetAttValue(attribute->id(), unit.level, 0);
        int value = int(exact);
        switch (attribute->id()) {
            case IDs::ATT_BUFF_RESISTANCE_FIRE:
                design.fireResist = float(value);
                break;
            case IDs::ATT_BUFF_RESISTANCE_POISON:
                design.poisonResist = float(value);
                break;
            case IDs::ATT_BUFF_RESISTANCE_STUN:
                design.isNotBeStun = value == 100;
                break;
            case IDs::ATT_BUFF_RESISTANCE_BULLET:
                design.rangeResist = float(value);
                break;
            case IDs::ATT_BUFF_RESISTANCE_MELEE:
                design.meleeResist = float(value);
                break;
            case IDs::ATT_BUFF_RESISTANCE_LIGHTNING:
                design.thunderResist = float(value);
                break;
            case IDs::ATT_BUFF_RESISTANCE_EXPLOSION:
                design.explosionResist = value;
                break;
            case IDs::ATT_BUFF_RESISTANCE_FEAR:
                design.fearResist = value;
                break;
            case IDs::ATT_BUFF_RESISTANCE_KNOCKBACK:
                design.knockBackResist = value;
                break;
            case IDs::ATT_BUFF_ATK_SAME_UNITS:
                if (unit.dataIsUnit) unit.rateTeamDmg = exact / 100;
                break;
            case IDs::ATT_BUFF_ARMOUR:
                design.armor = value;
                break;
            case IDs::ATT_HP:
                design.hp = value;
                break;
        }
    }
}

static void SetCharacter(InfoUnitData& unit, const CharacterData& character, bool isArmyPlayer) {
    AdjustSkills(unit, character.Id(), isArmyPlayer);
    const CharacterDefinition& row = character.baseData();
    unit.dataIsUnit = true;
    unit.idDataUnit = character.Id();
    unit.level = character.Level();
    unit.rankUnit = character.Rank();

    InfoUnit& design = unit.basedata;
    design.id = row.oldId;
    design.name = row.name;
    design.rank = character.Rank();
    design.hp = int(character.GetHP(isArmyPlayer));
    design.luck = int(character.GetLuck());
    design.speedMin = design.speedMax = row.speed;
    design.timePrepare = row.prepare;
    design.courageCost = row.foodRequired;
    design.countDownSpawm = row.cooldown;
    design.speedAttack = character.GetAtkSpeed(true, isArmyPlayer);
    design.speedAttackRange = character.GetAtkSpeed(false, isArmyPlayer);
    design.rageGain = int(row.rageGain);
    design.rageCost = row.rageRequired;
    design.atkMeleeBase = int(character.GetAtk(true, isArmyPlayer));
    design.atkRangeBase = int(character.GetAtk(false, isArmyPlayer));
    unit.SetAtkBase(design.atkMeleeBase, design.atkRangeBase);
    if (design.guns.size() >= 2) design.guns[0].clipSize = row.clipSize;

    for (const UnitPerkData* perk : character.GetPerks())
        if (perk->IsUnlocked()) ApplyAttributes(unit, perk->attsContainer());
}

static void SetVehicleSkill(InfoUnitData& unit, const VehicleSkillData& skill) {
    unit.dataIsUnit = false;
    unit.idDataUnit = skill.Id();
    unit.level = skill.Level();
    unit.basedata.id = skill.baseData().oldId;
    ApplyAttributes(unit, skill.attsContainer());
}

void SetInfoIntoUnit::SetInfoUnitFromDataUnit(InfoUnitData& unit, int oldId, bool isArmyPlayer) {
    if (!GameData::Instance()) return;
    if (UnitData* character = Units().GetUnitDataByOldId(false, oldId)) {
        SetCharacter(unit, static_cast<CharacterData&>(*character), isArmyPlayer);
    } else if (UnitData* skill = Units().GetUnitDataByOldId(true, oldId)) {
        SetVehicleSkill(unit, static_cast<VehicleSkillData&>(*skill));
    } else if (oldId == Config::ID_CB_BASE_ALLY) {
        const VehicleData& vehicle = *GameData::Instance()->VehicleData();
        unit.basedata.hp = int(vehicle.GetHp());
        unit.SetAtkBase(int(vehicle.GetAtk()), int(vehicle.GetAtk()));
    }
}

bool SetInfoIntoUnit::CheckUnlockUnit(int oldId) {
    UnitData* character = Units().GetUnitDataByOldId(false, oldId);
    return character && character->Unlocked();
}

int SetInfoIntoUnit::GetIndexInfoAttack(const InfoUnitData& unit, int order) {
    const auto& attacks = unit.basedata.arrInfoAttackUnit;
    auto found = std::ranges::find(attacks, order, &InfoAttackUnit::orderPerk);
    return found == attacks.end() ? -1 : int(found - attacks.begin());
}

void SetInfoIntoUnit::SetAllInfoAttack(InfoUnitData& unit, int order, int damAttack) {
    for (InfoAttackUnit& attack : unit.basedata.arrInfoAttackUnit)
        if (attack.orderPerk == order) attack.damAttack = float(damAttack);
}

void SetInfoIntoUnit::SetAllInfoTimeDPSAttack(InfoUnitData& unit, int order, float timeActiveDPS) {
    for (InfoAttackUnit& attack : unit.basedata.arrInfoAttackUnit)
        if (attack.orderPerk == order) attack.timeActiveDPS = timeActiveDPS;
}
