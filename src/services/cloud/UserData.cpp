/*
 * Turns JSON from outside into a record the game can work with, and a record back into text. Parse
 * reads the text and From puts the result within the game's limits, the heroes before the
 * formation, because a slot may only name a hero that is left. FillFormation and Power then work
 * on these two lists.
 */
#include "services/cloud/UserData.h"

#include "framework/net/ForeignJson.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "services/ForeignRecord.h"

namespace {

bool Lists(const std::vector<CharacterInfoCloud>& heroes, int id) {
    return std::ranges::count(heroes, id, &CharacterInfoCloud::m_Id) > 0;
}

// Drops heroes that are unknown, not recruitable or locked. Of a hero listed twice the first entry
// counts, even if the second is stronger.
std::vector<CharacterInfoCloud> UsableHeroes(const std::vector<CharacterInfoCloud>& listed) {
    std::vector<CharacterInfoCloud> heroes;
    for (CharacterInfoCloud hero : listed) {
        const CharacterData* known = GameData::Instance()->UnitsGroup()->GetCharacterData(hero.m_Id);
        if (!known || !known->baseData().recruitable || hero.m_Unlocked != 1 || Lists(heroes, hero.m_Id))
            continue;
        // The rank is limited first, since the highest level depends on it.
        hero.m_Rank = std::clamp(hero.m_Rank, 1, LogicAPI::GetHeroRankMax());
        hero.m_Level = std::clamp(hero.m_Level, 1, LogicAPI::GetHeroLevelMax(hero.m_Rank));
        heroes.push_back(hero);
    }
    return heroes;
}

// With room left for what the game adds to them.
void LimitNumbers(UserData& record) {
    // The largest int is 2,147,483,647, so a count at this limit can still grow by about 147
    // million before it overflows.
    constexpr int kMostCount = 2'000'000'000, kMostMissions = 100'000;
    auto limit = [](int& number, int least, int most) { number = std::clamp(number, least, most); };
    for (int* count : {&record.m_Money, &record.m_Diamond, &record.m_PVPMedal, &record.m_SaveCount})
        limit(*count, 0, kMostCount);
    limit(record.m_PlayingLevel, 0, kMostMissions);
    limit(record.m_PlayingBoss, 1, kMostMissions);
    limit(record.m_VehicleLevel, 1, LogicAPI::VEHICLE_LEVEL_MAX);
    limit(record.m_ChefLevel, 1, LogicAPI::FOOD_LEVEL_MAX);
}

}  // namespace

std::optional<UserData> UserData::From(const engine::Json& json) {
    UserData record;
    if (!foreign::Read(json, record)) return std::nullopt;
    LimitNumbers(record);
    record.m_UserName = foreign::Name(record.m_UserName);
    record.m_CharacterInfos = UsableHeroes(record.m_CharacterInfos);
    std::vector<int>& slots = record.m_PVPSlotChoosing;
    // Fills up a short list with free slots and cuts off a long one.
    slots.resize(GlobalConfig::MAX_PVP_SLOT, -1);
    // Only the slots before this one are searched, so the first mention of a hero stays. With
    // heroes 4 and 9, the slots 4, 4, 9 become 4, -1, 9.
    for (auto slot = slots.begin(); slot != slots.end(); ++slot)
        if (!Lists(record.m_CharacterInfos, *slot) || std::count(slots.begin(), slot, *slot)) *slot = -1;
    return record;
}

std::optional<UserData> UserData::Parse(std::string_view text) {
    return From(Utilities::Common::ParseForeignJson(text));
}

std::string UserData::ToJsonString() const {
    engine::Json profile = engine::WriteJson(*this);
    if (m_Uploads.empty()) profile.erase("m_Uploads");
    return engine::WriteJsonText(profile);
}

void UserData::FillFormation() {
    m_PVPSlotChoosing.resize(GlobalConfig::MAX_PVP_SLOT, -1);
    // A full formation is kept. A single free slot replaces all of it by the first heroes of the
    // list: 4, -1, 9, 2, 7 with heroes 9, 4 becomes 9, 4, -1, -1, -1.
    if (std::ranges::min(m_PVPSlotChoosing) >= 0) return;
    for (size_t slot = 0; slot < m_PVPSlotChoosing.size(); ++slot)
        m_PVPSlotChoosing[slot] = slot < m_CharacterInfos.size() ? m_CharacterInfos[slot].m_Id : -1;
}

int UserData::Power() const { return ConfigGP::CalculatePower(m_CharacterInfos, m_PVPSlotChoosing); }
