/*
 * Starts the services once and keeps a cloud backup of the save for the signed-in account.
 * OnLoggedGPGS stores the account and starts a download; the result lands in mDownloadedData,
 * against which IsBackupDue compares the current save, and a finished upload replaces it.
 * StorageFile is the gate for both directions: without cloud, storage or a usable id it gives
 * none, and the callers get false. The flags mDownloading and mBackingUp allow one transfer of
 * each kind at a time.
 */
#include "menus/start/GameInitializer.h"

#include <algorithm>

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "framework/debug/Debug.h"
#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/settings/GameConfigGroup.h"
#include "services/Services.h"
#include "services/cloud/RFirebaseManager.h"
#include "services/cloud/backup/GameServices.h"
#include "services/server/ServerManager.h"

using Utilities::Common::Debug;

REGISTER_COMPONENT(GameInitializer)

static engine::Ref<GameInitializer> sInstance;

// Text that doesn't parse to a JSON object, such as the empty text for a missing file, gives a
// backup with default values.
static StorageGameData ReadBackup(const std::string& content) {
    StorageGameData backup;
    engine::Json json = engine::TryParseJson(content);
    if (json.is_object()) engine::ReadJson(json, backup, engine::JsonPlace{"backup"});
    return backup;
}

GameInitializer* GameInitializer::Instance() {
    if (!sInstance) sInstance = engine::World::FindComponent<GameInitializer>();
    return sInstance;
}

void GameInitializer::OnCreate() {
    // The first one found stays for the whole run. Another one, for instance from a scene loaded
    // again, removes its own object.
    if (Instance() != this)
        GetObject()->Destroy();
    else
        engine::World::KeepAcrossScenes(GetObject());
}

void GameInitializer::Init() {
    // Tests and sets the flag in one step, so a second call can't overwrite the start time below.
    if (std::exchange(mInitialized, true)) return;
    mLoadingTime = float(engine::Time::SinceStart());
    AssetsCollection::Init();
    InitGameServices();
}

void GameInitializer::InitGameServices() { Services::Instance().Start(); }

void GameInitializer::SendLoadingTime() {
    // Until now mLoadingTime held the moment of Init; here it becomes a duration. With Init at 2 s
    // and this call at 5.5 s it is 3.5. A second subtraction would spoil it, hence the flag.
    if (!std::exchange(mSentLoadingTime, true))
        mLoadingTime = float(engine::Time::SinceStart()) - mLoadingTime;
}

std::optional<SavedFileDefinition> GameInitializer::StorageFile() const {
    if (!ENABLE_CLOUD || !RFirebaseManager::storage().Initialized()) return std::nullopt;
    return BuildStorageFilePath(mLoggedUserId, mLoggedUserName);
}

std::optional<SavedFileDefinition> GameInitializer::BuildStorageFilePath(const std::string& userId,
                                                                         const std::string& userName) {
    // The parameter is unsigned because std::isalnum is undefined for negative values, which a
    // plain char can have. "a-1_b" passes and becomes "a-1_b.json", while "../b" fails at the
    // first dot. The user name isn't checked, as it goes only into the metadata.
    auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    if (userId.empty() || !std::ranges::all_of(userId, isPlain)) return std::nullopt;
    return SavedFileDefinition("android_users", userId + ".json",
                               {{"userId", userId}, {"userName", userName}});
}

void GameInitializer::DownloadCloudGameData(OnFinished onFinished) {
    auto file = StorageFile();
    if (!file) return onFinished(false);
    // Set only after the file is known, so a call without one leaves no download marked as
    // running.
    if (std::exchange(mDownloading, true)) return;
    // Shared by both outcomes that count as an answer of the storage. The flag is cleared before
    // the callbacks, so these may start another download.
    auto take = [=, this](const std::string& content) {
        mDownloading = false;
        mDownloadedData = ReadBackup(content);
        onFinished(true);
        onDownloadedData();
    };
    RFirebaseManager::CheckConnection(
        {this, [=, this](bool connected) {
             if (!connected) {
                 mDownloading = false;
                 return;
             }
             RFirebaseManager::DownloadFile(
                 *file,
                 {this,
                  [=](const std::string& content) {
                      take(content);
                      Debug::Log("Found file in cloud");
                  }},
                 {this,
                  [=] {
                      // A missing file counts as success with a default backup, not as a failure.
                      take("");
                      Debug::Log("File is not existed in cloud, that means this is new user");
                  }},
                 {this, [=, this] {
                      mDownloading = false;
                      onFinished(false);
                      Debug::LogError("The cloud storage cannot be reached");
                  }});
         }});
}

bool GameInitializer::IsBackupDue() const {
    const std::string& owner = GameData::Instance()->GameConfigGroup()->StorageUserId();
    // A save that belongs to another account isn't backed up; one without an owner may be, and
    // BackupGameData then binds it to this account. The pointer is null as long as nothing was
    // downloaded or uploaded.
    return StorageFile() && (owner.empty() || owner == mLoggedUserId) &&
           StorageGameData{.comparisonData = GameData::Instance()->BuildComparisonData()}.IsNewerThan(
               mDownloadedData ? &*mDownloadedData : nullptr);
}

void GameInitializer::BackupGameData(OnFinished onFinished) {
    if (!IsBackupDue()) return onFinished(false);
    if (std::exchange(mBackingUp, true)) return;
    // This copy is what gets uploaded and, on success, remembered. Progress made during the upload
    // is therefore still newer than mDownloadedData and makes the next backup due.
    StorageGameData backup = GameData::Instance()->BuildStorageData();
    RFirebaseManager::storage().UploadBytes(
        engine::WriteJsonText(engine::WriteJson(backup)),
        {this,
         [=, this](bool done) {
             mBackingUp = false;
             if (done) {
                 mDownloadedData = backup;
                 GameData::Instance()->GameConfigGroup()->SetStorageAccount(mLoggedUserId, mLoggedUserName);
             }
             onFinished(done);
         }},
        *StorageFile());
}

void GameInitializer::OnLoggedGPGS() {
    // The account must be stored before the download, since StorageFile builds the path from it.
    // The event and the server login don't wait for the download and also happen without a user.
    if (auto user = GameServices::LocalUser()) {
        mLoggedUserId = user->id;
        mLoggedUserName = user->userName;
    }
    if (!mLoggedUserId.empty()) DownloadCloudGameData();
    onSignedIn();
    ServerManager::Login(mLoggedUserId, "", mLoggedUserName);
}
