#include <algorithm>

#include "content/Content.h"
#include "framework/common/Text.h"
#include "model/IDs.h"
#include "model/gifts/ChestData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/HeroRarityRatioDefinition.h"
#include "model/heroes/UnitDefinitions.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionDefinitions.h"
#include "model/texts/Localization.h"

namespace {

Ids Heroes() {
    Ids heroes;
    for (const Row& unit : File("Data/Units").Rows())
        if (unit["recruitable"]) heroes.insert(unit["id"]);
    return heroes;
}

Ids VisibleIn(const char* table) {
    Ids visible;
    for (const Row& item : File(table).Rows())
        if (item["visible"]) visible.insert(item["id"]);
    return visible;
}

void IsReward(const Row& row, const char* field, int type, int id, int value) {
    Ids ids;
    switch (type) {
        case IDs::REWARD_TYPE_CURRENCY:
            ids = FromTo(1, 3);
            break;
        case IDs::REWARD_TYPE_UNLOCK_CHARACTER:
            ids = Heroes();
            break;
        case IDs::REWARD_TYPE_UNLOCK_SKILL:
            ids = VisibleIn("Data/VehicleSkills");
            break;
        case IDs::REWARD_TYPE_POWER_UP:
            ids = VisibleIn("Data/PowerUpItems");
            break;
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            ids = FromTo(1, 100);
            break;
        case IDs::REWARD_TYPE_PRE_UNIT:
            ids = Heroes();
            break;
        default:
            return row.Expect(false, field, "no reward has the type " + std::to_string(type));
    }
    bool canBeDrawn = type != IDs::REWARD_TYPE_CURRENCY && type != IDs::REWARD_TYPE_GOLD_FACTOR;
    row.Expect(ids.contains(id) || (canBeDrawn && id < 0), field, "there is no " + std::to_string(id));
    row.Expect(value > 0, field, "gives nothing");
}

void HasRewardLists(const Row& row) {
    row.HaveOneLength({"rewardTypes", "rewardIds", "rewardValues"});
    auto types = row.Numbers("rewardTypes"), ids = row.Numbers("rewardIds"),
         values = row.Numbers("rewardValues");
    for (size_t i = 0; i < std::min({types.size(), ids.size(), values.size()}); ++i)
        IsReward(row, "rewardIds", types[i], ids[i], values[i]);
}

// A table from which gifts are drawn.
template <class Record>
void HasRewardRows(const File& table, int count) {
    table.HasRows(size_t(count), "so many are shown");
    for (const Row& row : table.Rows()) {
        row.IsA<Record>();
        row.IsAbove("ratio", 0);
        IsReward(row, "rewardId", row["rewardType"], row["rewardId"], row["rewardValue"]);
    }
}

}  // namespace

TEST_F(Content, Units) {
    File units("Data/Units");
    HaveTheirOwn("oldId", units.Rows());
    int id = 0;
    for (const Row& unit : units.Rows()) {
        unit.IsA<CharacterDefinition>();
        unit.Is("id", ++id);
        if (std::string key = "UNIT_NAME_" + std::to_string(id); Localization::Has(key))
            unit.Is("name", Localization::Get(key));
        unit.IsOneOf("rarity", FromTo(1, 4));
        unit.IsOneOf("mainAttackType", {IDs::MELEE, IDs::RANGE});
        unit.IsAbove("hp", 0);
        unit.IsAbove(unit["mainAttackType"] == IDs::MELEE ? "meleeAtk" : "rangeAtk", 0);
        unit.IsAbove(unit["mainAttackType"] == IDs::MELEE ? "meleeAtkSpeed" : "rangerAtkSpeed", 0);
        if (unit["recruitable"]) unit.IsAbove("foodRequired", 0);
    }
    for (const Row& unit : units.Rows())
        unit.Expect(unit["id"] != 1 || unit["foodRequired"] <= 20, "foodRequired",
                    "the first battle has energy for 20");
}

TEST_F(Content, UnitPerks) {
    // These attributes count at every rank.
    const Ids always{13, 14, 15, 16, 17, 27, 28, 29, 30, 32, 33, 106};
    File perks("Data/UnitPerks");
    HaveTheirOwn("id", perks.Rows());
    for (const Row& perk : perks.Rows()) {
        perk.IsA<UnitPerkDefinition>();
        perk.IsOneOf("unitId", Heroes());
        perk.IsAbove("requiredLevel", 0);
        perk.IsAbove("requiredRank", 0);
        perk.Expect(perk.Count("Attributes") <= 8, "Attributes", "are more than 8");
        std::vector<std::string> values;
        for (const Row& attribute : perk.Rows("Attributes")) {
            values.push_back(Utilities::Common::ToText(float(attribute.Number("value"))));
            if (always.contains(attribute["id"])) perk.Is("requiredRank", 1);
        }
        values.resize(8, "(nothing)");
        perk.Is("name", Localization::Get(Utilities::Common::Format("PERK_NAME_{0}", perk["id"])));
        std::string text = Localization::Get(Utilities::Common::Format("PERK_DESCRIPTION_{0}", perk["id"]));
        perk.Is("description", Utilities::Common::Format(text, values[0], values[1], values[2], values[3],
                                                         values[4], values[5], values[6], values[7]));
    }
}

TEST_F(Content, VehicleSkills) {
    File skills("Data/VehicleSkills");
    skills.HasAll("id", FromTo(1, 12));
    skills.HasAll("oldId", FromTo(10001, 10012));
    for (const Row& skill : skills.Rows()) {
        skill.IsA<VehicleSkillDefinition>();
        skill.Is("visible", skill["oldId"] <= 10008);
    }
}

TEST_F(Content, PowerUpItems) {
    int id = 0;
    File items("Data/PowerUpItems");
    items.HasRows(9, "the game knows what so many do");
    for (const Row& item : items.Rows()) {
        item.IsA<PowerUpDefinition>();
        item.Is("id", ++id);
        item.Is("name", Localization::Get(Utilities::Common::Format("POWERUP_NAME_{0}", id)));
        item.Expect(item.Count("Attributes") > 0, "Attributes", "the battle has nothing to show");
    }
}

TEST_F(Content, Missions) {
    File missions("Data/Missions"), areas("Data/Areas"), bosses("Data/BossMissions");
    missions.HasRows(82, "the economy counts on them, so a new mission takes the place of one");
    std::map<int, int> missionsOf;
    int id = 0;
    for (const Row& mission : missions.Rows()) {
        mission.IsA<MissionDefinition>();
        mission.Is("id", ++id);
        mission.Is("battleJsonFile", "stage" + std::to_string(100 + id));
        mission.IsOneOf("area", areas.All("id"));
        if (mission["bossMissionId"]) mission.IsOneOf("bossMissionId", bosses.All("id"));
        mission.Expect(id < 74 || !mission["bossMissionId"], "bossMissionId",
                       "the last area repeats for ever");
        mission.Expect(mission["hasBoss"] || !mission["bigBoss"], "bigBoss", "is no boss at all");
        HasRewardLists(mission);
        ++missionsOf[mission["area"]];
    }
    areas.HasAll("id", FromTo(1, 9));
    for (const Row& area : areas.Rows()) {
        area.IsA<AreaDefinition>();
        HasRewardLists(area);
        area.Expect(missionsOf[area["id"]] >= 2, "id", "needs two missions at least");
    }
    bosses.HasAll("id", FromTo(1, 3));
    for (const Row& boss : bosses.Rows()) {
        boss.IsA<MissionDefinition>();
        boss.Is("battleJsonFile", "stage5600" + std::to_string(boss["id"]));
        HasRewardLists(boss);
    }
}

TEST_F(Content, Gifts) {
    File wheel("Data/WheelRewards"), normal("Data/NormalChest"), premium("Data/PremiumChest");
    HasRewardRows<WinStreakRewardDefinition>(File("Data/WinStreak"), 6);
    HasRewardRows<WheelRewardDefinition>(wheel, 6);
    HasRewardRows<NormalChestDefinition>(normal, 6);
    HasRewardRows<PremiumChestDefinition>(premium, 6);
    for (const File* table : {&wheel, &normal, &premium})
        Expect(table->All("rewardType").contains(IDs::REWARD_TYPE_UNLOCK_CHARACTER),
               table->path + ": no row has the rewardType " +
                   std::to_string(IDs::REWARD_TYPE_UNLOCK_CHARACTER) + ", a hero");
}

TEST_F(Content, DrawsOfHeroes) {
    for (const Row& row : File("Data/RatioHeroRollBasic").Rows()) {
        row.IsA<RatioHeroRollBasicDefinition>();
        row.IsOneOf("idHero", Heroes());
        row.Expect(row["idHero"] != 3 && row["idHero"] != 10, "idHero", "joins by itself after some wins");
        row.IsAbove("ratio", 0);
    }
    for (const char* table :
         {"RatioUnlockCharacters", "NormalRatioUnlockCharacters", "PremiumRatioUnlockCharacters"}) {
        File rarities("Data/" + std::string(table));
        rarities.HasAll("heroRarity", FromTo(1, 4));
        for (const Row& row : rarities.Rows()) {
            row.IsA<HeroRarityRatioDefinition>();
            row.IsAbove("ratio", 0);
        }
    }
    int order = 1;
    for (const Row& row : File("Data/NormalOrderUnlockCharacter").Rows()) {
        row.Is("order", ++order);
        row.IsOneOf("id", Heroes());
    }
}
