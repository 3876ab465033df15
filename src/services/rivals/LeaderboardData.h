#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Fields.h"

// A player on the board.
struct LeaderboardInfo {
    int medal = 0;
    std::string userName;
    std::string facebookId;  // who it is
    int power = 0;
    FIELDS(LeaderboardInfo, medal, userName, facebookId, power)
};

// The ranking: one record for all players, which each of them reads, joins and writes back as a whole.
struct LeaderboardData {
    std::vector<LeaderboardInfo> infos;
    FIELDS(LeaderboardData, infos)

    // Of a text that other devices wrote. None when it is no board; rows that are none are left out.
    static std::optional<LeaderboardData> Parse(std::string_view text);
    std::string ToJsonString() const;

    void AddOrUpdate(const LeaderboardInfo& info);
    void Sort();  // the most medals first
    // Puts the player in order, unless the board is full of players who have as many medals or more.
    bool Join(const LeaderboardInfo& info);
    int RankOf(const std::string& facebookId) const;  // from 1; one past a full board for who is not on it
};
