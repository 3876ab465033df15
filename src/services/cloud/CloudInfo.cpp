#include "services/cloud/CloudInfo.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Preferences.h"
#include "framework/debug/Debug.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/Services.h"
#include "services/cloud/RFirebaseManager.h"
#include "services/cloud/SyncMark.h"
#include "services/cloud/backup/StorageGameData.h"
#include "services/cloud/database/RFirebaseDatabase.h"
#include "services/cloud/social/SocialNetwork.h"
#include "services/device/LastingId.h"

using Utilities::Common::Debug;

REGISTER_COMPONENT(CloudInfo)
REGISTER_COMPONENT(CloudScreens)

CloudInfo* CloudInfo::Instance() { return Services::Get<CloudInfo>(); }

GameConfigGroup& CloudInfo::Account() { return *GameData::Instance()->GameConfigGroup(); }
RFirebaseDatabase& CloudInfo::Cloud() { return RFirebaseManager::database(); }
int CloudInfo::MyMedals() { return GameData::Instance()->CurrenciesGroup()->GetMedal(); }

bool CloudInfo::HasAccount() { return SocialNetwork::IsAccount(Account().FacebookId()); }
std::string CloudInfo::GetUniqueIdNotFacebook() { return LastingId("device_id"); }
std::string CloudInfo::GetUniqueID() {
    return HasAccount() ? Account().FacebookId() : GetUniqueIdNotFacebook();
}

bool CloudInfo::HasEnoughHeroes() {
    return GameData::Instance()->UnitsGroup()->GetCountUnitUnlock() >= GlobalConfig::MAX_PVP_SLOT;
}

std::vector<CharacterInfoCloud> CloudInfo::MyHeroes() {
    std::vector<CharacterInfoCloud> heroes;
    for (const UnitData* unit : GameData::Instance()->UnitsGroup()->GetUnitsUnlocked())
        heroes.push_back({unit->Id(), unit->Unlocked(), unit->Level(), unit->Rank()});
    return heroes;
}

int CloudInfo::MyPower() { return ConfigGP::CalculatePower(MyHeroes(), Account().PVPSlotChoosing()); }

void CloudInfo::CountProgress() {
    SyncMark::Set(SyncMark::Get(Account().SaveCount()));  // where there is none yet
    Account().AddSaveCount();
    GameData::Instance()->SaveGame();
}

UserData CloudInfo::GetMyLocalUserData() {
    CountProgress();
    return MyProfile();
}

UserData CloudInfo::MyProfile() {
    UserData record;
    GameData::Instance()->GetDataMyLocal(record);
    return record;
}

RequestCallBack CloudInfo::Reply(RequestID request, std::function<void(const std::string&)> onSuccess,
                                 std::function<void(bool)> onException) {
    struct Lines {
        const char *name, *success, *failure;
    };
    static constexpr Lines kLines[] = {{"RQ_GETUSER", "Get User Success", "Get User Fail"},
                                       {"RQ_CREATEUSER", "Create User Success", "Create User Fail"},
                                       {"RQ_LEADERBOARD", "RQ_LEADERBOARD Success"},
                                       {"RQ_WHORTHY_OPPONENT", "RQ_WHORTHY_OPPONENT OnSuccess"},
                                       {"RQ_GETUSER_AFTER_LOGIN"}};
    const Lines lines = kLines[size_t(request)];
    auto succeed = [=](const std::string& text) {
        if (lines.success) Debug::Log(lines.success);
        onSuccess(text);
    };
    auto fail = [=](bool missing) {
        // A new player has no profile yet, which is no fault.
        if (!missing) Debug::Log(std::string("OnException :") + lines.name);
        if (!missing && lines.failure) Debug::Log(lines.failure);
        onException(missing);
    };
    return {{this, succeed}, {this, fail}};
}

void CloudInfo::OnStart() { StartRoutine(CoGetCloudUser()); }

engine::Routine CloudInfo::CoGetCloudUser() {
    co_await engine::WaitUntil([] { return Cloud().Initialized() && GameData::Instance(); });
    GetCloudUser();
}

void CloudInfo::GetCloudUser() {
    const std::string id = GetUniqueID();
    if (mReadingId == id || mStored) return;
    mReadingId = id;
    const bool afterLogin = IsChoiceOpen();
    auto hear = [=, this](std::optional<UserData> cloud, bool missing) {
        if (mReadingId != id) return;  // the player has logged in or out meanwhile
        mReadingId.clear();
        if (afterLogin)
            OnGetCloudUserAfterLogin(std::move(cloud), missing);
        else
            OnGetCloudUser(std::move(cloud), missing);
    };
    Cloud().GetUserData(id, Reply(
                                afterLogin ? RequestID::RQ_GETUSER_AFTER_LOGIN : RequestID::RQ_GETUSER,
                                [=](const std::string& text) { hear(ReadProfile(text, id), false); },
                                [=](bool missing) { hear(std::nullopt, missing); }));
}

// No game writes a profile with fewer heroes than a formation has, and no text can make this player another.
std::optional<UserData> CloudInfo::ReadProfile(const std::string& text, const std::string& id) {
    std::optional<UserData> profile = UserData::Parse(text);
    if (!profile || profile->m_CharacterInfos.size() < GlobalConfig::MAX_PVP_SLOT) return std::nullopt;
    profile->m_FacebookId = id == GetUniqueIdNotFacebook() ? "none" : id;
    return profile;
}

// After a failure, and after an answer that is no profile, nobody knows what is stored: all stays as it is,
// and the next upload asks again.
void CloudInfo::OnGetCloudUser(std::optional<UserData> cloud, bool missing) {
    if (cloud) {
        SyncData(*cloud);
    } else if (missing) {
        Debug::Log("RegisterNewCloudUser");
        RegisterNewCloudUser();
    }
    if (mIsStarted) return;
    mIsStarted = cloud || missing;
    GetLeaderboard();
    if (!cloud) return;
    if (NeedsOpponents() && HasEnoughHeroes() && MyMedals() > 0) GetWorthyOpponent(MyMedals());
    if (IsFacebookLogedIn()) GetMyInfo();
}

void CloudInfo::SyncData(const UserData& cloud) {
    UserData logged = cloud;
    logged.m_FacebookId = ShortId(logged.m_FacebookId);
    Debug::Log("Sync Data : " + logged.ToJsonString());
    SyncMark::NoteArrival(cloud, Account().SaveCount());
    if (cloud.m_SaveCount > SyncMark::Get(Account().SaveCount())) {
        mStored = cloud;
    } else if (Account().SaveCount() == cloud.m_SaveCount) {
        Debug::Log("Same Level. Using Local Data");
        Account().SetFacebookName(cloud.m_UserName);
        Account().SetFacebookID(cloud.m_FacebookId);
    } else {
        Debug::Log("Using Local Data");
        if (HasEnoughHeroes())
            Cloud().SaveUserDataToCloud(ProfileToSend(cloud.m_Uploads), GetUniqueID(), {AfterSending()});
    }
}

// Whatever made the stored profile the newer one, the player can get the other game back.
void CloudInfo::KeepReplacedSave() {
    using engine::Preferences;
    auto key = [](int age) { return "replaced_save_" + std::to_string(age); };
    for (int age = kReplacedSavesKept; age > 1; --age)
        if (Preferences::Has(key(age - 1)))
            Preferences::SetText(key(age), Preferences::GetText(key(age - 1)));
    Preferences::SetText(key(1), GameData::Instance()->BuildStorageData().gameData);
}

void CloudInfo::TakeProfile(const UserData& cloud) {
    KeepReplacedSave();
    GameData::Instance()->LoadDataFromFirebaseOnServer(cloud);
    SyncMark::Set(cloud.m_SaveCount);
    screens->ReloadHome();
}

void CloudInfo::RegisterNewCloudUser() {
    SyncMark::Set(0);
    if (!HasEnoughHeroes()) return;
    const UserData profile = ProfileToSend();
    auto onSuccess = [afterSending = AfterSending()](const std::string& text) {
        Debug::Log("OnRegisterNewCloudUserSuccess : Using Local Data");
        afterSending(text);
    };
    Cloud().RegisterNewUser(profile, GetUniqueID(), Reply(RequestID::RQ_CREATEUSER, onSuccess, [](bool) {}));
}

UserData CloudInfo::ProfileToSend(const std::vector<int>& uploadsBefore) {
    UserData profile = std::exchange(mUploadWaits, false) ? MyProfile() : GetMyLocalUserData();
    SyncMark::Sign(profile, uploadsBefore);
    // A device that loses its power now must know the profile as its own when it comes back.
    GameData::Instance()->Save(true);
    return profile;
}

engine::Delegate<void(const std::string&)> CloudInfo::AfterSending() {
    return {this, [id = GetUniqueID()](const std::string& text) {
                std::optional<UserData> sent = UserData::Parse(text);
                if (!sent || id != GetUniqueID()) return;
                SyncMark::Set(sent->m_SaveCount);
                GameData::Instance()->SaveGame();
            }};
}

void CloudInfo::SaveUserDataToCloud() {
    if (!Cloud().Initialized()) return;
    Debug::Log("Save User Data to Cloud");
    // Counted whether or not it gets through, or a stored game could take its place unasked.
    CountProgress();
    if (HasEnoughHeroes()) {
        // The profile is made when the read is answered, so it has all that the caller is still about to
        // grant.
        mUploadWaits = true;
        GetCloudUser();
    }
    GetLeaderboard();
}

void CloudInfo::SaveEditorTest() {
    if (Cloud().Initialized()) Cloud().SaveUserDataToCloud(ProfileToSend(), GetUniqueID(), {AfterSending()});
}
