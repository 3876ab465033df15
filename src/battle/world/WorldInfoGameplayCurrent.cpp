#include "battle/world/WorldInfoGameplayCurrent.h"

#include <map>

#include "engine/base/Log.h"
#include "model/economy/LogicAPI.h"

using Ferrowind::AbilityOffer;

namespace {

// A column may be shorter than the list of ids; what it lacks is 0.
template <class T>
T Cell(const std::vector<T>& column, size_t row) {
    return row < column.size() ? column[row] : T();
}

std::vector<int> Cells(const std::vector<int>& column, const std::vector<size_t>& rows) {
    std::vector<int> cells;
    for (size_t row : rows) cells.push_back(Cell(column, row));
    return cells;
}

}  // namespace

void WorldInfoGameplayCurrent::AddSkillAbilities(const AbilityOffer& more) {
    for (size_t row = 0; row < more.SkillAbilitiesId.size(); ++row) {
        if (GetIndexOfAbilititySkill(more.SkillAbilitiesId[row]) >= 0) continue;
        size_t end = SkillAbilitiesId.size();
        engine::ForEachField<AbilityOffer>([&](const char*, auto column) {
            (this->*column).resize(end);
            (this->*column).push_back(Cell(more.*column, row));
        });
    }
}

void WorldInfoGameplayCurrent::AddMaxLevelAbility(int idAbility, int levels) {
    int row = GetIndexOfAbilititySkill(idAbility);
    if (row < 0)
        return engine::Log::Error("ERRORRRR add fail : " + std::to_string(idAbility) + "   " +
                                  std::to_string(levels));
    SkillAbilitiesMaxAmount.resize(SkillAbilitiesId.size());
    SkillAbilitiesMaxAmount[size_t(row)] += levels;
}

// An ability is limited by how often it and the others of its group were taken, or else by how far all taken
// ones have raised its first attribute.
std::vector<bool> WorldInfoGameplayCurrent::MaxedRows(const std::vector<int>& taken,
                                                      const Ferrowind::WorldInfoGameplay& tables) const {
    size_t rows = SkillAbilitiesId.size();
    std::vector<int> counts(rows);
    std::map<int, float> raised;  // by attribute
    for (int idTaken : taken) {
        int found = GetIndexOfAbilititySkill(idTaken);
        if (found < 0) {
            engine::Log::Error("Ko the index == -1 dc , loi~ chua co data abilities data");
            continue;
        }
        size_t row = size_t(found);
        bool isCounted = Cell(SkillAbilitiesMaxAmount, row) > 0;
        int group = isCounted ? Cell(indexGroupAbilities, row) : 0;
        for (size_t other = 0; other < rows; ++other)
            counts[other] += other == row || (group > 0 && Cell(indexGroupAbilities, other) == group);
        const auto* ability = tables.GetAbilitySkill(idTaken);
        if (!isCounted && Cell(SkillAbilitiesMaxValue, row) > 0 && ability)
            for (const auto& attribute : ability->Attributes) raised[attribute.id] += attribute.value;
    }

    std::vector<bool> maxed(rows);
    for (size_t row = 0; row < rows; ++row) {
        if (counts[row] == 0) continue;
        const auto* ability = tables.GetAbilitySkill(SkillAbilitiesId[row]);
        if (int most = Cell(SkillAbilitiesMaxAmount, row); most > 0)
            maxed[row] = counts[row] >= most;
        else if (float cap = Cell(SkillAbilitiesMaxValue, row);
                 cap > 0 && ability && !ability->Attributes.empty())
            maxed[row] = raised[ability->Attributes.front().id] >= cap;
    }
    return maxed;
}

void WorldInfoGameplayCurrent::KeepOneOfEachGroup(std::vector<size_t>& rows) const {
    std::map<int, std::vector<size_t>> groups;
    for (size_t row : rows)
        if (int group = Cell(indexGroupAbilities, row); group > 0) groups[group].push_back(row);
    for (const auto& [group, members] : groups) {
        if (members.size() < 2) continue;
        int drawn = LogicAPI::CalcRandomWithChances(Cells(randomRatioGroup, members));
        for (size_t i = 0; i < members.size(); ++i)
            if (int(i) != std::max(drawn, 0)) std::erase(rows, members[i]);
    }
}

std::vector<int> WorldInfoGameplayCurrent::RandomAbilitySkillWorld(
    int amount, Weights weights, const std::vector<int>& taken,
    const Ferrowind::WorldInfoGameplay& tables) const {
    std::vector<bool> maxed = MaxedRows(taken, tables);
    std::vector<size_t> rows;
    for (size_t row = 0; row < maxed.size(); ++row)
        if (!maxed[row] && Cell(this->*weights, row) > 0) rows.push_back(row);
    KeepOneOfEachGroup(rows);
    std::vector<int> offer;
    for (int drawn : LogicAPI::CalcRandomWithChancesNotDuplicate(Cells(this->*weights, rows), amount))
        offer.push_back(SkillAbilitiesId[rows[size_t(drawn)]]);
    return offer;
}
