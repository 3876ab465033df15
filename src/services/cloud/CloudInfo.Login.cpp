#include "services/cloud/CloudInfo.h"
#include "engine/storage/Preferences.h"
#include "framework/debug/Debug.h"
#include "framework/net/ForeignJson.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ForeignRecord.h"
#include "services/cloud/RFirebaseManager.h"
#include "services/cloud/SyncMark.h"
#include "services/cloud/database/RFirebaseDatabase.h"
#include "services/cloud/social/SocialNetwork.h"

using Utilities::Common::Debug;

// From a login until the player has chosen, this holds the account's id. The save and the account's profile
// may be two different games, whose counters say nothing about each other, so the question must outlast a
// lost connection and a restart.
static constexpr const char* kOpenChoiceKey = "cloud_choice_open";
// The save counter of the game that the player gave up for the account's. Its profile stays under the
// device's id.
static constexpr const char* kGivenUpCountKey = "cloud_given_up_count";
// The game as it was at the last logout.
static constexpr const char* kLeftGameKey = "cloud_left_game";

bool CloudInfo::IsChoiceOpen() { return engine::Preferences::GetText(kOpenChoiceKey) == GetUniqueID(); }

void CloudInfo::CloseChoice() {
    engine::Preferences::Delete(kOpenChoiceKey);
    mStored.reset();
    mChoiceShown = mUploadWaits = false;
    mReadingId.clear();
}

bool CloudInfo::IsFacebookLogedIn() const { return SocialNetwork::Instance()->IsLoggedIn(); }

void CloudInfo::LoginFacebook() {
    if (IsFacebookLogedIn()) return LogoutFacebook();
    SocialNetwork::Instance()->LogIn({"public_profile", "email"}, {this, &CloudInfo::FBLoginCallback});
}

void CloudInfo::FBLoginCallback(const std::string& error) {
    if (!IsFacebookLogedIn()) {
        Debug::Log("FB LOGIN FAILED: " + error);
        RFirebaseManager::LogEvent({"login_fb_fail"});
        return;
    }
    const std::string id = SocialNetwork::Instance()->UserId();
    CloseChoice();  // which was about the profile of the device
    engine::Preferences::SetText(kOpenChoiceKey, id);
    Account().SetFacebookID(id);
    GetMyInfo();
    screens->OnAccountChanged();
    RFirebaseManager::LogEvent({"login_fb_success"});
    if (!Cloud().Initialized()) return;
    GetCloudUser();
    mLoadingGuard = StartRoutine(CoHideLoadingIfTooLong());
}

void CloudInfo::GetMyInfo() {
    auto takeName = [this](const SocialNetwork::Reply& reply) {
        engine::Json me = Utilities::Common::ParseForeignJson(reply.text);
        std::string name;
        if (!HasAccount() || !me.contains("name") || !foreign::Read(me["name"], name)) return;
        Account().SetFacebookName(foreign::Name(name));
        screens->OnAccountChanged();
    };
    SocialNetwork::Instance()->Get(SocialNetwork::kOwnNamePath, {this, takeName});
}

engine::Routine CloudInfo::CoHideLoadingIfTooLong() {
    constexpr float kUnnoticed = 0.3f;  // for a quick answer the panel would only flash
    co_await engine::Seconds(kUnnoticed);
    screens->ShowLoading();
    co_await engine::Seconds(10 - kUnnoticed);
    screens->HideLoading();
}

// Once the guard has struck, a loading panel that is seen is somebody else's.
void CloudInfo::EndLoading() {
    if (!mLoadingGuard.IsRunning()) return;
    mLoadingGuard.Stop();
    screens->HideLoading();
}

void CloudInfo::OnGetCloudUserAfterLogin(std::optional<UserData> cloud, bool missing) {
    EndLoading();
    if (cloud) {
        Debug::Log("SyncDataAfterLogin : " + ShortId(cloud->m_FacebookId));
        mStored = std::move(cloud);
    } else if (missing) {
        Debug::Log("First time login RegisterNewCloudUser");
        CloseChoice();
        RegisterNewCloudUser();
        // A new game has no profile yet, and what this device has stored may be all that is left of an old
        // one.
        if (HasEnoughHeroes()) Cloud().DeleteUserData(GetUniqueIdNotFacebook());
        GetLeaderboard();
    }
}

std::string CloudInfo::GameThatGoesOnFrom(int storedCount) {
    UserData game = MyProfile();
    game.m_SaveCount = storedCount;
    game.m_UserName.clear();  // which comes some time after the login
    return game.ToJsonString();
}

// The stored game waits for the home screen. Anywhere else a battle may be on, whose end would be booked on a
// mission that nobody has played.
void CloudInfo::Update() {
    if (!mStored) return;
    bool wasShown = std::exchange(mChoiceShown, screens->HasMainMenu());
    if (!mChoiceShown || wasShown) return;
    if (!IsChoiceOpen() && Account().SaveCount() == SyncMark::Get(Account().SaveCount())) {
        Debug::Log("Using Cloud Data");
        TakeProfile(*mStored);
        CloseChoice();
        GetLeaderboard();
        return;
    }
    // Whoever logs out and in again has one game, and no two to choose from.
    if (engine::Preferences::GetText(kLeftGameKey) == GameThatGoesOnFrom(mStored->m_SaveCount))
        return OnChooseCurrent();
    Debug::Log("Show popup: use cloud or local");
    screens->ShowCloudOrLocal(*mStored);
}

void CloudInfo::OnChooseCurrent() {
    // With a lower counter, the next device to start would undo the choice.
    if (mStored) {
        Account().SetSaveCount(std::max(Account().SaveCount(), mStored->m_SaveCount));
        SyncMark::Set(mStored->m_SaveCount);
        GameData::Instance()->TakePurchases(*mStored);
    }
    CloseChoice();
    SaveUserDataToCloud();
    if (HasAccount() && Cloud().Initialized()) Cloud().DeleteUserData(GetUniqueIdNotFacebook());
}

void CloudInfo::OnChooServer(const UserData& cloud) {
    if (IsChoiceOpen()) engine::Preferences::SetInt(kGivenUpCountKey, Account().SaveCount());
    TakeProfile(cloud);
    if (IsFacebookLogedIn()) Account().SetFacebookID(SocialNetwork::Instance()->UserId());
    CloseChoice();
    GetLeaderboard();
}

void CloudInfo::LogoutFacebook() {
    if (!IsChoiceOpen())
        engine::Preferences::SetText(kLeftGameKey, GameThatGoesOnFrom(SyncMark::Get(Account().SaveCount())));
    Account().SetFacebookID("none");
    Account().SetFacebookName("Guess");
    SocialNetwork::Instance()->LogOut();
    CloseChoice();
    EndLoading();
    // What still lies under the device's id is an earlier game, which must not win at the next start even if
    // this upload fails.
    Account().SetSaveCount(std::max(Account().SaveCount(), engine::Preferences::GetInt(kGivenUpCountKey)));
    SyncMark::Set(Account().SaveCount());
    SaveUserDataToCloud();
    screens->OnAccountChanged();
}
