/*
 * Translates the game's requests for profiles and the ranking into paths of a Database, and the
 * answers into the two calls of RequestCallBack. Initialize chooses the database; AfterReading and
 * AfterWriting build the functions that log an answer and pass it on. Changes must first pass
 * MayChange. Where a caller waits for a refused request, the refusal goes through AnswerLater, so
 * it arrives in a later frame like any other answer.
 */
#include "services/cloud/database/RFirebaseDatabase.h"

#include <cstring>

#include "engine/storage/Preferences.h"
#include "framework/debug/Debug.h"
#include "framework/net/ServerSetting.h"
#include "services/cloud/UserData.h"
#include "services/cloud/database/HostedDatabase.h"
#include "services/cloud/database/LocalDatabase.h"
#include "services/rivals/LeaderboardData.h"

using Utilities::Common::Debug;

namespace {

using Answer = Database::Answer;
using Outcome = Database::Outcome;

// The parent of all profiles: ProfilePath adds an id to it, and GetOpponents searches its
// children, so both must use the same path.
constexpr const char* kProfiles = "UsersAll/UserProfile";
constexpr const char* kLeaderboard = "TopLeaderboard";

bool IsKey(const std::string& id) {
    // The byte is unsigned because letters beyond ASCII could otherwise be negative and count as
    // control characters. A slash is refused since "a/b" would lead inside the profile of "a".
    auto isForbidden = [](unsigned char c) { return c < ' ' || c == 127 || std::strchr("/.#$[]", c); };
    return !id.empty() && std::ranges::none_of(id, isForbidden);
}

std::string ProfilePath(const std::string& id) { return kProfiles + ("/" + id); }

void LogAsking(const std::string& what, const std::string& id = {}) {
    Debug::Log(what + " ----------- Lost Data" + (id.empty() ? "" : ": " + ShortId(id)));
}

// The returned function keeps only the pointers to the three log texts, so they must outlive the
// request; string literals do.
Database::OnAnswer AfterReading(RequestCallBack callback, const char* heard, const char* fault,
                                const char* complete) {
    return [=](const Answer& answer) {
        bool failed = answer.outcome == Outcome::Failed;
        Debug::Log(heard);
        if (failed) Debug::Log("TASK Faulted:True- TASK C:True");
        Debug::Log(failed ? fault : complete);
        // Done leads to OnSuccess, Missing to OnException(true) and Failed to OnException(false).
        // Callers rely on that difference to tell an absent profile from an unreachable one.
        if (answer.outcome == Outcome::Done)
            callback.OnSuccess(answer.text);
        else
            callback.OnException(!failed);
    };
}

// The answer to a write carries no text, so the JSON that was sent is kept here and given to
// OnSuccess.
Database::OnAnswer AfterWriting(const std::string& what, RequestCallBack callback = {},
                                const std::string& text = {}) {
    return [=](const Answer& answer) {
        bool done = answer.outcome == Outcome::Done;
        Debug::Log(what + " Finished");
        Debug::Log(what + (done ? " Succeed" : " Failed"));
        if (done)
            callback.OnSuccess(text);
        else
            callback.OnException(false);
    };
}

}  // namespace

// A run that keeps nothing may not spoil what lies here either.
static bool MayChange(const std::string& id) { return IsKey(id) && !engine::Preferences::IsStopped(); }

// Shows at most half of the id and at most eight characters: 6 characters show 3, and 38 show 8.
std::string ShortId(const std::string& id) {
    return id.substr(0, std::min(id.size() / 2, size_t(8))) + "...";
}

void RFirebaseDatabase::Initialize() {
    Debug::Log("Init Realtime Database");
    // A second call keeps the database, and with it the requests that are still running.
    if (mDatabase) return;
    auto setting = Utilities::Common::ServerSetting::Get();
    if (setting.databaseAddress.empty())
        mDatabase = std::make_unique<LocalDatabase>();
    else
        mDatabase = std::make_unique<HostedDatabase>(setting.databaseAddress, setting.databaseToken);
}

void RFirebaseDatabase::GetUserData(const std::string& id, RequestCallBack callback) {
    LogAsking("Get User Data", id);
    auto onAnswer =
        AfterReading(callback, "Get User Data Callback", "Get Data Fault", "Get Data Complete - Exist");
    // Reading needs only a valid key; it stays allowed while the preferences are stopped, unlike a
    // change.
    if (!IsKey(id)) return Database::AnswerLater(onAnswer, {Outcome::Failed});
    mDatabase->Read(ProfilePath(id), onAnswer);
}

void RFirebaseDatabase::WriteProfile(const std::string& id, const std::string& json,
                                     Database::OnAnswer onAnswer) {
    if (!MayChange(id)) return Database::AnswerLater(onAnswer, {Outcome::Failed});
    mDatabase->Write(ProfilePath(id), json, onAnswer);
}

// Makes the same write as SaveUserDataToCloud apart from the log text: it doesn't look for an
// existing profile, and replaces the whole value.
void RFirebaseDatabase::RegisterNewUser(const UserData& userData, const std::string& uniqueID,
                                        RequestCallBack callback) {
    LogAsking("Register New Cloud User");
    std::string json = userData.ToJsonString();
    WriteProfile(uniqueID, json, AfterWriting("Register New Cloud User", callback, json));
}

void RFirebaseDatabase::SaveUserDataToCloud(const UserData& userData, const std::string& uniqueID,
                                            RequestCallBack callback) {
    LogAsking("Save Data To Cloud");
    std::string json = userData.ToJsonString();
    WriteProfile(uniqueID, json, AfterWriting("Save Data To Cloud", callback, json));
}

void RFirebaseDatabase::DeleteUserData(const std::string& uid, engine::Delegate<void(bool)> callback) {
    LogAsking("Delete user data ");
    Database::OnAnswer onAnswer = [callback](const Answer& answer) {
        // The callback hears true only when the database confirms the removal; a refused id gives
        // false.
        bool removed = answer.outcome == Outcome::Done;
        Debug::Log(removed ? "DELETE OKKKKKKKKKKKKKKKKKKK" : "Get Data Fault");
        callback(removed);
    };
    if (!MayChange(uid)) return Database::AnswerLater(onAnswer, {Outcome::Failed});
    mDatabase->Remove(ProfilePath(uid), onAnswer);
}

void RFirebaseDatabase::GetLeaderboardData(RequestCallBack callback) {
    LogAsking("Get Leaderboar User Data");
    mDatabase->Read(kLeaderboard,
                    AfterReading(callback, "Get User Data Callback", "Get Leaderboar Data Fault",
                                 "Get Leaderboar Data Complete - Exist"));
}

void RFirebaseDatabase::SubmitScoreToLeaderboard(const LeaderboardData& data) {
    LogAsking("Save Leaderboar Data To Cloud");
    // The fixed path is a valid key, so only stopped preferences can refuse here. Nobody waits for
    // the result, so the refusal is silent.
    if (!MayChange(kLeaderboard)) return;
    // Replaces the entire ranking, not one entry, so the data must hold all the places that are to
    // remain.
    mDatabase->Write(kLeaderboard, data.ToJsonString(), AfterWriting("Save Leaderboar Data To Cloud"));
}

void RFirebaseDatabase::GetWorthyOpponent(RequestCallBack callback, int yourMedal, int limit) {
    // Widened before the addition, so a medal count near the limit of int can't overflow. With 100
    // medals, rivals with up to 112 are found.
    GetOpponents(callback, int64_t(yourMedal) + kMedalsAboveOfWorthy, limit);
}

void RFirebaseDatabase::GetsLowerOpponent(RequestCallBack callback, int yourMedal, int limit) {
    GetOpponents(callback, yourMedal, limit);
}

void RFirebaseDatabase::GetOpponents(RequestCallBack callback, int64_t mostMedals, int limit) {
    LogAsking("Get WorthyOpponent User Data");
    // The name must equal the field in the JSON of UserData, or no profile is found by it.
    mDatabase->ReadLast(kProfiles, {"m_PVPMedal", mostMedals, limit},
                        AfterReading(callback, "Get WorthyOpponent Callback", "Get Leaderboar Data Fault",
                                     "Get WorthyOpponent Data Complete - Exist"));
}
