#pragma once
#include <string>
#include <vector>

#include "framework/common/Attributes.h"

// The rows of the tables from which the player's units are made. They never change while the game runs.

struct UnitDefinition {
    int id = 0;     // as the player's progress knows it
    int oldId = 0;  // as the battle knows it
    std::string name;
    int rageRequired = 0;  // what it costs to call the unit in a battle
    int foodRequired = 0;
    int unlockCondition = 0;  // UNLOCK_BY_MISSION or UNLOCK_BY_PAYING of IDs
    int conditionValue = 0;   // the mission
    FIELDS(UnitDefinition, id, oldId, name, rageRequired, foodRequired, unlockCondition, conditionValue)
};

// A hero, or an enemy that the bestiary shows ("Data/Units"). The game goes without startingSpeed, atkRange
// and the columns about ranks.
struct CharacterDefinition : UnitDefinition {
    int rarity = 0;            // of an enemy: its difficulty
    std::string skin;          // in the bestiary; empty for the figure's own
    bool recruitable = false;  // a hero
    float hp = 0, meleeAtk = 0, rangeAtk = 0;
    int mainAttackType = 0;  // MELEE or RANGE of IDs
    float luck = 0, speed = 0;
    float meleeAtkSpeed = 0, rangerAtkSpeed = 0;  // seconds between two attacks
    float cooldown = 0;                           // between two calls in a battle
    float startingSpeed = 0;
    float prepare = 0;  // before the first one
    float atkRange = 0;
    int clipSize = 0;
    int recruitCost = 0;
    float rageGain = 0;
    float rankUpHpValue = 0, rankUpMeleeDmgValue = 0, rankRangedDmgValue = 0, rankUpLuckValue = 0;
    std::vector<int> ranksFragment;
    int levelToUnlock = 0;  // missions won before chests can hold the hero
    FIELDS_WITH_BASE(CharacterDefinition, UnitDefinition, rarity, skin, recruitable, hp, meleeAtk, rangeAtk,
                     mainAttackType, luck, speed, meleeAtkSpeed, rangerAtkSpeed, cooldown, startingSpeed,
                     prepare, atkRange, clipSize, recruitCost, rageGain, rankUpHpValue, rankUpMeleeDmgValue,
                     rankRangedDmgValue, rankUpLuckValue, ranksFragment, levelToUnlock)
};

// Something that the food truck throws ("Data/VehicleSkills").
struct VehicleSkillDefinition : UnitDefinition {
    int recruitCost = 0;
    std::string iconName, bigIconName, skeletonName;
    std::vector<Utilities::Common::AttributeParse> Attributes;
    bool visible = false;  // players can get it
    FIELDS_WITH_BASE(VehicleSkillDefinition, UnitDefinition, recruitCost, iconName, bigIconName, skeletonName,
                     Attributes, visible)
};

// What makes a hero special ("Data/UnitPerks").
struct UnitPerkDefinition : Utilities::Common::AttributesCollection {
    int id = 0;
    int unitId = 0;
    int order = 0;
    std::string name, description, iconName;
    int requiredLevel = 0;  // from which its attributes count
    int requiredRank = 0;   // below which the hero's screen shows it grey
    FIELDS_WITH_BASE(UnitPerkDefinition, AttributesCollection, id, unitId, order, name, description, iconName,
                     requiredLevel, requiredRank)
};
