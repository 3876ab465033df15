#include "services/cloud/CloudInfo.h"
#include "framework/debug/Debug.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/database/RFirebaseDatabase.h"

using Utilities::Common::Debug;

bool CloudInfo::GetLeaderboard() {
    if (!Cloud().Initialized() || !HasEnoughHeroes() || !HasAccount()) return false;
    if (std::exchange(m_IsGettingLeaderboard, true)) return true;
    // Where none is stored, the first player to ask makes it.
    auto onException = [this](bool missing) {
        OnGetLeaderboard(missing ? std::optional(m_Leaderboard) : std::nullopt);
    };
    Cloud().GetLeaderboardData(Reply(
        RequestID::RQ_LEADERBOARD,
        [this](const std::string& text) { OnGetLeaderboard(LeaderboardData::Parse(text)); }, onException));
    return true;
}

// Only a board that was just read is written back: an older one would drop what others have done since.
void CloudInfo::OnGetLeaderboard(std::optional<LeaderboardData> board) {
    m_IsGettingLeaderboard = false;
    Debug::Log(board ? "Leaderboard:" + std::to_string(board->infos.size()) : "Leaderboard: null");
    if (board) {
        m_Leaderboard = std::move(*board);
        SubmitMyRank();
    }
    screens->OnLeaderboardFetched(board.has_value());
}

void CloudInfo::SubmitMyRank() {
    if (!HasAccount() || IsChoiceOpen() || mStored) return m_Leaderboard.Sort();
    if (m_Leaderboard.Join({MyMedals(), Account().UserName(), Account().FacebookId(), MyPower()}))
        Cloud().SubmitScoreToLeaderboard(m_Leaderboard);
}

int CloudInfo::MyRank() const {
    return HasAccount() ? m_Leaderboard.RankOf(Account().FacebookId()) : GlobalConfig::MAX_LEADERBOARD + 1;
}
