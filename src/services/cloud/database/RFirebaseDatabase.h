#pragma once
#include <memory>
#include <string>

#include "services/cloud/database/Database.h"

struct LeaderboardData;
struct UserData;

// Who hears how a request ended: exactly one of the two is called, on the main thread.
struct RequestCallBack {
    engine::Delegate<void(const std::string& text)> OnSuccess;
    // `missing`: the database answered that there is nothing. Otherwise nobody knows what is there.
    engine::Delegate<void(bool missing)> OnException;
};

// Knows where profiles and the ranking lie in the database, which is the hosted one when the settings name an
// address, and else the local one. Nothing may be asked before Initialize.
class RFirebaseDatabase {
public:
    static constexpr int kMedalsAboveOfWorthy = 12;

    void Initialize();
    bool Initialized() const { return mDatabase != nullptr; }
    Database& Client() { return *mDatabase; }

    // A request fails for an id that can't be a key: an empty one, or one with / . # $ [ ] or a control
    // character.
    void GetUserData(const std::string& id, RequestCallBack callback);
    void RegisterNewUser(const UserData& userData, const std::string& uniqueID,
                         RequestCallBack callback = {});
    void SaveUserDataToCloud(const UserData& userData, const std::string& uniqueID,
                             RequestCallBack callback = {});
    void DeleteUserData(const std::string& uid, engine::Delegate<void(bool)> callback = {});

    void GetLeaderboardData(RequestCallBack callback);
    void SubmitScoreToLeaderboard(const LeaderboardData& data);

    // The profiles with the most medals up to a few more than these, or up to these; by id, the asker's too.
    void GetWorthyOpponent(RequestCallBack callback, int yourMedal, int limit);
    void GetsLowerOpponent(RequestCallBack callback, int yourMedal, int limit);

private:
    void WriteProfile(const std::string& id, const std::string& json, Database::OnAnswer onAnswer);
    void GetOpponents(RequestCallBack callback, int64_t mostMedals, int limit);

    std::unique_ptr<Database> mDatabase;
};

// For the log. A whole id is all it takes to overwrite a profile.
std::string ShortId(const std::string& id);
