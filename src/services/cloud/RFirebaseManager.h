#pragma once
#include <memory>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "services/analytics/RFirebaseAnalytics.h"
#include "services/cloud/RemoteConfigGame.h"
#include "services/cloud/backup/RFirebaseStorage.h"

class RFirebaseDatabase;

// The way to the cloud services: the database, analytics, remote values and the file storage. They begin a
// frame after Init; until then events are dropped and the database is not initialised.
class RFirebaseManager : public engine::Component {
public:
    using OnFinished = engine::Delegate<void(bool)>;

    FIELDS(RFirebaseManager, available)
    bool available = true;  // switched off, the game runs as on a device that lacks the services

    RFirebaseManager();
    ~RFirebaseManager() override;
    static RFirebaseManager* Instance();

    // Once. The callback hears only that the services are not available.
    static void Init(OnFinished pOnfinished = {});
    static bool initialized();  // Init was called, whatever became of it

    static RFirebaseAnalytics& analytics() { return Instance()->mAnalytics; }
    static RFirebaseDatabase& database() { return *Instance()->mDatabase; }
    static RemoteConfigGame& remoteConfig() { return Instance()->mRemoteConfig; }
    static RFirebaseStorage& storage() { return Instance()->mStorage; }

    static void SetUser(const std::string& pUserId, const std::string& pUserName);
    static bool isLogged() { return !Instance()->userId.empty(); }
    // Whether it was sent. One that needs a login is dropped while a user is set.
    static bool LogEvent(AnalyticEvent event, bool needLogin = false);

    // Answers only before Init, with false: the file storage, which alone asks, has no connection to check.
    static void CheckConnection(OnFinished pOnConnected);
    static void DownloadFile(const SavedFileDefinition& pStoDef,
                             engine::Delegate<void(const std::string&)> pFoundFile,
                             engine::Delegate<void()> pNotFoundFile, engine::Delegate<void()> pFailed);

private:
    void InitFirebase();

    bool mInitialized = false;
    std::string userId;
    RFirebaseAnalytics mAnalytics;
    std::unique_ptr<RFirebaseDatabase> mDatabase;
    RemoteConfigGame mRemoteConfig;
    RFirebaseStorage mStorage;
};
