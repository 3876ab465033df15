#pragma once

struct InfoUnitData;

// Makes a unit of a battle out of its design and what the player has reached: a hero gets the numbers of its
// level, rank and perks, a vehicle skill those of its level, the player's base those of the food truck.
// Enemies take the plain numbers of "Data/Units". Units are named by the battle's ids.
class SetInfoIntoUnit {
public:
    // The record is the caller's own: nothing of it may be shared with the design.
    static void SetInfoUnitFromDataUnit(InfoUnitData& unit, int oldId, bool isArmyPlayer);
    static bool CheckUnlockUnit(int oldId);  // a hero that the player has

    // The unit's attacks that belong to a perk, by the perk's order.
    static int GetIndexInfoAttack(const InfoUnitData& unit, int order);  // the first; -1 for none
    static void SetAllInfoAttack(InfoUnitData& unit, int order, int damAttack);
    static void SetAllInfoTimeDPSAttack(InfoUnitData& unit, int order, float timeActiveDPS);

    // What a run through a world pays beside its stages: nothing.
    static int GetTotalGoldInWorld(int /*world*/) { return 0; }
    static float GetTotalPartInWorld(int /*world*/) { return 0; }
    static float GetTotalEquipCommonInWorld(int /*world*/) { return 0; }
    static int GetGoldAfterBonus(int /*totalGold*/) { return 0; }
    static int GetGoldStartBonus() { return 0; }
};
