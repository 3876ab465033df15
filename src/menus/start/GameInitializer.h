#pragma once
#include <optional>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "services/cloud/backup/SavedFileDefinition.h"
#include "services/cloud/backup/StorageGameData.h"

// Starts the services of the game once in a run; nobody waits for them. Also keeps the backup of the save in
// the cloud storage, which is switched off until there is a storage.
class GameInitializer : public engine::Component {
public:
    FIELDS(GameInitializer)
    using OnFinished = engine::Delegate<void(bool)>;

    static inline bool ENABLE_CLOUD = false;
    static inline engine::Event<> onDownloadedData, onSignedIn;

    static GameInitializer* Instance();

    void Init();
    // The first call ends the loading time, which began with Init.
    void SendLoadingTime();
    float LoadingTime() const { return mLoadingTime; }

    // A call while the same is under way is dropped with its callback.
    void DownloadCloudGameData(OnFinished onFinished = {});
    void BackupGameData(OnFinished onFinished = {});
    bool CanBackup() const { return !mBackingUp && IsBackupDue(); }
    bool CanRestore() const { return mDownloadedData.has_value(); }
    bool Downloading() const { return mDownloading; }
    const std::optional<StorageGameData>& DownloadedData() const { return mDownloadedData; }
    const std::string& LoggedUserId() const { return mLoggedUserId; }
    const std::string& LoggedUserName() const { return mLoggedUserName; }
    // None for an id that is no plain name: it comes from outside and becomes part of a path.
    static std::optional<SavedFileDefinition> BuildStorageFilePath(const std::string& userId,
                                                                   const std::string& userName);
    void OnLoggedGPGS();  // the player has signed in to the platform

    void OnCreate() override;

private:
    void InitGameServices();
    // Of the account; none while nothing can be stored.
    std::optional<SavedFileDefinition> StorageFile() const;
    bool IsBackupDue() const;

    bool mInitialized = false;
    bool mDownloading = false, mBackingUp = false;
    std::optional<StorageGameData> mDownloadedData;  // the last backup that was downloaded or uploaded
    std::string mLoggedUserId, mLoggedUserName;
    float mLoadingTime = 0;  // seconds
    bool mSentLoadingTime = false;
};
