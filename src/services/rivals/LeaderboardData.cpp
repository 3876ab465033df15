/*
 * Reads the shared ranking from text, puts a player in it and turns it back into text. Parse
 * limits what came from outside to the size of a board; Join then updates, sorts and cuts it.
 * RankOf counts places as they stand, so it needs a board that Join or Sort has put in order.
 */
#include "services/rivals/LeaderboardData.h"

#include "framework/net/ForeignJson.h"
#include "services/ForeignRecord.h"
#include "services/cloud/UserData.h"
#include "services/rivals/ExchangeSort.h"

std::optional<LeaderboardData> LeaderboardData::Parse(std::string_view text) {
    engine::Json json = Utilities::Common::ParseForeignJson(text);
    auto rows = json.contains("infos") ? foreign::ElementsOf(json["infos"]) : std::nullopt;
    if (!rows) return std::nullopt;
    LeaderboardData board;
    for (const engine::Json* row : *rows) {
        LeaderboardInfo info;
        if (!foreign::Read(*row, info)) continue;
        info.userName = foreign::Name(info.userName);
        info.power = std::max(info.power, 0);
        board.infos.push_back(std::move(info));
    }
    if (board.infos.size() > GlobalConfig::MAX_LEADERBOARD) {
        // Sorted before the cut so that the fewest medals fall off. A board within the limit keeps
        // the order it came in.
        std::ranges::stable_sort(board.infos, std::greater(), &LeaderboardInfo::medal);
        board.infos.resize(GlobalConfig::MAX_LEADERBOARD);
    }
    return board;
}

std::string LeaderboardData::ToJsonString() const { return engine::WriteJsonText(engine::WriteJson(*this)); }

void LeaderboardData::AddOrUpdate(const LeaderboardInfo& info) {
    auto known = std::ranges::find(infos, info.facebookId, &LeaderboardInfo::facebookId);
    (known == infos.end() ? infos.emplace_back() : *known) = info;
}

void LeaderboardData::Sort() {
    ExchangeSort(infos, [](const LeaderboardInfo& a, const LeaderboardInfo& b) { return a.medal > b.medal; });
}

// If the lowest on a full board has 12 medals, a newcomer with 12 stays out and one with 13
// replaces him. It sorts either way, because RankOf relies on the order.
bool LeaderboardData::Join(const LeaderboardInfo& info) {
    bool joins =
        infos.size() < GlobalConfig::MAX_LEADERBOARD ||
        std::ranges::any_of(infos, [&](const LeaderboardInfo& other) { return other.medal < info.medal; });
    if (joins) AddOrUpdate(info);
    Sort();
    if (infos.size() > GlobalConfig::MAX_LEADERBOARD) infos.resize(GlobalConfig::MAX_LEADERBOARD);
    return joins;
}

int LeaderboardData::RankOf(const std::string& facebookId) const {
    auto found = std::ranges::find(infos, facebookId, &LeaderboardInfo::facebookId);
    return 1 + (found == infos.end() ? GlobalConfig::MAX_LEADERBOARD : int(found - infos.begin()));
}
