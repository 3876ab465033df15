/*
 * Fills the three tables of a run from resources and looks up rows in them by id. Init has to come
 * first, since the lookups search only the lists that it fills. A world's row can then draw the
 * reward of a box.
 */
#include "model/design/WorldInfoGameplay.h"

#include "engine/data/Resources.h"
#include "model/design/Rows.h"
#include "model/economy/LogicAPI.h"

namespace Ferrowind {

namespace {

template <class Row>
void Read(std::vector<Row>& rows, const char* path) {
    // A missing resource leaves the list empty instead of keeping old rows, so later lookups find
    // nothing.
    rows = engine::Resources::Copy<std::vector<Row>>(path).value_or(std::vector<Row>());
}

}  // namespace

int WorldInfoGameplayDefinition::GetIndexOfAbilititySkill(int idAbilitySkill) const {
    // Going backwards makes the last duplicate win: for id 4 in {4, 7, 4} the answer is 2. The
    // signed index lets an empty list start at -1 and skip the loop.
    for (int i = int(SkillAbilitiesId.size()) - 1; i >= 0; --i)
        if (SkillAbilitiesId[size_t(i)] == idAbilitySkill) return i;
    return -1;
}

std::optional<RewardInfo> WorldInfoGameplayDefinition::GetRewardOpenBox() const {
    int drawn = LogicAPI::CalcRandomWithChances(randomRatioBox);
    if (drawn < 0) return std::nullopt;
    // One drawn index reads all three lists, so each needs an entry for every weight in
    // randomRatioBox.
    auto row = size_t(drawn);
    return RewardInfo(rewardTypesBox[row], rewardIdsBox[row], rewardValuesBox[row]);
}

void WorldInfoGameplay::Init() {
    Read(listAbilitiesSkillDefinition, "DataInGame/AbilitiesSkill");
    Read(listWorldInfoGameplayDefinition, "DataInGame/WorldInfoGameplay");
    Read(listEquipmentSkillAbilitiesDefinition, "DataInGame/EquipmentSkillAbilities");
}

const WorldInfoGameplayDefinition* WorldInfoGameplay::GetWorldInfoGameplay(int idWorld) const {
    return FindRow(listWorldInfoGameplayDefinition, &WorldInfoGameplayDefinition::id, idWorld);
}
const WorldInfoGameplayDefinition* WorldInfoGameplay::GetRulesOfWorld(int idWorld) const {
    const WorldInfoGameplayDefinition* own = GetWorldInfoGameplay(idWorld);
    // Still null when world 1 has no row either.
    return own ? own : GetWorldInfoGameplay(1);
}
const AbilitiesSkillDefinition* WorldInfoGameplay::GetAbilitySkill(int idAbilitySkill) const {
    return FindRow(listAbilitiesSkillDefinition, &AbilitiesSkillDefinition::id, idAbilitySkill);
}
const EquipmentSkillAbilitiesDefinition* WorldInfoGameplay::GetEquipmentSkillAbilities(
    int idEquipment) const {
    return FindRow(listEquipmentSkillAbilitiesDefinition, &EquipmentSkillAbilitiesDefinition::idEquipment,
                   idEquipment);
}

}  // namespace Ferrowind
