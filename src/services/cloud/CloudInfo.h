#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "services/cloud/CloudScreens.h"
#include "services/cloud/UserData.h"
#include "services/rivals/LeaderboardData.h"

class GameConfigGroup;
class RFirebaseDatabase;
struct RequestCallBack;

// The player among the other players: the profile in the cloud, the login, the ranking and the rivals. Nobody
// waits for it; it tells CloudScreens when something has come.
//
//     CloudInfo::Instance()->SaveUserDataToCloud();  // after progress that should not be lost
//
// Every upload reads the stored profile first. Of the save and that profile, the one that has gone on since
// they were last the same (SyncMark) is the newer; when both have, the player chooses. A stored one is taken
// at the home screen only. Nothing is written with fewer than five heroes.
class CloudInfo : public engine::Component {
public:
    using Opponent = std::shared_ptr<UserData>;
    static constexpr int kOpponentsPerSearch = 10;
    static constexpr int kOpponentsShown = 3;
    static constexpr int kReplacedSavesKept = 3;

    FIELDS(CloudInfo, screens, m_LocalOpponent, m_PlayerNames)
    engine::Ref<CloudScreens> screens;
    std::vector<std::string> m_LocalOpponent;  // the paths of the rivals of a player without medals
    std::vector<std::string> m_PlayerNames;    // for GenerateFakeUser

    static CloudInfo* Instance();

    // CloudInfo.cpp: the profile.
    void SaveUserDataToCloud();  // and then the ranking is brought up to date
    // A new record of the save, which counts as newer than all before.
    static UserData GetMyLocalUserData();
    static std::string GetUniqueID();  // the account's id, or without one the device's
    static std::string GetUniqueIdNotFacebook();
    static bool HasAccount();
    static int MyMedals();
    static std::vector<CharacterInfoCloud> MyHeroes();
    static int MyPower();   // of the formation
    void SaveEditorTest();  // for developers: uploads whatever the rules say
    void OnStart() override;
    void Update() override;

    // CloudInfo.Login.cpp
    void LoginFacebook();  // logs out whoever is logged in
    void LogoutFacebook();
    bool IsFacebookLogedIn() const;
    // The stored profile is another game than the save, and the player has chosen which goes on.
    void OnChooseCurrent();
    void OnChooServer(const UserData& cloud);

    // rivals/CloudInfo.Leaderboard.cpp
    bool GetLeaderboard();  // whether an answer is on its way
    const LeaderboardData& Leaderboard() const { return m_Leaderboard; }
    int MyRank() const;  // 101 until it is known

    // rivals/CloudInfo.Opponents.cpp
    // Of the next battle between players; none before the first attack and after a win. Its formation has
    // five entries, each -1 or one of its m_CharacterInfos, which are all heroes of this game.
    Opponent m_BattleWithId;
    void BattleWith(int index);
    void RemoveCurrentOpponent();  // who was just beaten
    int OpponentCount() const { return int(m_PVPUserDataOpponents.size()); }
    Opponent GetOpponentData(int index) const;  // none beyond the last
    bool NeedsOpponents() const { return OpponentCount() < kOpponentsShown; }
    bool IsSearching() const { return m_IsGettingOpponent || mLocalSearch.IsRunning(); }
    void GetWorthyOpponent(int medal, int limit = kOpponentsPerSearch);
    void GetLowerOpponent(int medal, int limit = kOpponentsPerSearch);
    void OnRefreshOpponent();  // others in place of the first three
    // For developers: stores the player's heroes under the next test name; writes a rival into the data
    // folder.
    void GenerateFakeUser();
    static bool SaveToJson(const UserData& record);

private:
    enum class RequestID {
        RQ_GETUSER,
        RQ_CREATEUSER,
        RQ_LEADERBOARD,
        RQ_WHORTHY_OPPONENT,
        RQ_GETUSER_AFTER_LOGIN
    };
    struct HeldOpponent {
        std::string key;  // the id, or the name of a local one
        Opponent record;
    };

    using Search = void (RFirebaseDatabase::*)(RequestCallBack, int medal, int limit);

    static GameConfigGroup& Account();
    static RFirebaseDatabase& Cloud();
    static bool HasEnoughHeroes();
    RequestCallBack Reply(RequestID request, std::function<void(const std::string&)> onSuccess,
                          std::function<void(bool missing)> onException);
    engine::Routine CoGetCloudUser();
    void GetCloudUser();
    void OnGetCloudUser(std::optional<UserData> cloud, bool missing);
    void SyncData(const UserData& cloud);
    static std::optional<UserData> ReadProfile(const std::string& text, const std::string& id);
    static void KeepReplacedSave();
    void TakeProfile(const UserData& cloud);
    void RegisterNewCloudUser();
    static void CountProgress();
    static UserData MyProfile();
    // The game as it is now, and the counter of the stored profile that it goes on from. While the text stays
    // the same, nobody has played on, here or on another device.
    static std::string GameThatGoesOnFrom(int storedCount);
    UserData ProfileToSend(const std::vector<int>& uploadsBefore = {});
    engine::Delegate<void(const std::string& text)> AfterSending();

    static bool IsChoiceOpen();
    void FBLoginCallback(const std::string& error);
    void GetMyInfo();
    void OnGetCloudUserAfterLogin(std::optional<UserData> cloud, bool missing);
    void CloseChoice();
    engine::Routine CoHideLoadingIfTooLong();
    void EndLoading();

    void OnGetLeaderboard(std::optional<LeaderboardData> board);
    void SubmitMyRank();

    engine::Routine CoGetOpponents(Search search, int medal, int limit);
    engine::Routine CoGetLocalOpponents();
    void OnGetOpponents(const std::string& text);
    bool HoldsOpponent(const std::string& key) const;
    void HoldOpponent(const std::string& key, UserData record);
    void TakeDismissedBack();
    void SortOpponents();

    std::string mReadingId;           // whose profile is being read
    bool mIsStarted = false;          // a read of this run was answered
    bool mUploadWaits = false;        // is counted already, and is sent after a read
    std::optional<UserData> mStored;  // a later profile, until it is taken or the player has chosen
    bool mChoiceShown = false;
    engine::RoutineHandle mLoadingGuard;

    LeaderboardData m_Leaderboard;
    bool m_IsGettingLeaderboard = false;

    std::vector<HeldOpponent> m_PVPUserDataOpponents;  // in the order of the lobby
    std::vector<HeldOpponent> mDismissedOpponents;     // by videos, the first one first
    bool m_IsGettingOpponent = false;
    bool m_SortMinNextTime = false;  // the next answer is sorted by power instead of shuffled
    engine::RoutineHandle mLocalSearch;
    size_t fakeCount = 18;
};
