/*
 * Starts the cloud services once and hands users, events and downloads on to them. Init raises its
 * flag at once but leaves the start itself to a job posted to the main thread. The calls below ask
 * that flag first, and before Init they drop their work or report failure.
 */
#include "services/cloud/RFirebaseManager.h"

#include "engine/jobs/MainThread.h"
#include "engine/scene/RegisterComponent.h"
#include "services/Services.h"
#include "services/cloud/database/RFirebaseDatabase.h"

REGISTER_COMPONENT(RFirebaseManager)

RFirebaseManager::RFirebaseManager() : mDatabase(std::make_unique<RFirebaseDatabase>()) {}
// Stands here because the header only declares RFirebaseDatabase, and unique_ptr needs the
// complete type to delete it.
RFirebaseManager::~RFirebaseManager() = default;

RFirebaseManager* RFirebaseManager::Instance() { return Services::Get<RFirebaseManager>(); }

// Services::Exists is asked first, so that Instance is not reached when there are no services.
bool RFirebaseManager::initialized() { return Services::Exists() && Instance()->mInitialized; }

void RFirebaseManager::Init(OnFinished pOnfinished) {
    RFirebaseManager* self = Instance();
    // Tests and sets the flag in one step. A second Init returns here, and its callback is never
    // called.
    if (std::exchange(self->mInitialized, true)) return;
    engine::MainThread::Post(engine::Delegate<void()>(self, [self, pOnfinished] {
        if (self->available)
            self->InitFirebase();
        else
            pOnfinished(false);
    }));
}

void RFirebaseManager::InitFirebase() {
    mAnalytics.Initialize();
    mDatabase->Initialize();
}

// A user set before Init is dropped, not kept for later. The id stored here is what isLogged looks
// at, so an empty one counts as logged out.
void RFirebaseManager::SetUser(const std::string& pUserId, const std::string& pUserName) {
    if (!initialized()) return;
    Instance()->userId = pUserId;
    analytics().SetUserId(pUserId);
    analytics().SetUserProperty("username", pUserName);
}

bool RFirebaseManager::LogEvent(AnalyticEvent event, bool needLogin) {
    if (!initialized() || !analytics().initialized() || (needLogin && isLogged())) return false;
    analytics().LogEvent(std::move(event));
    return true;
}

void RFirebaseManager::CheckConnection(OnFinished pOnConnected) {
    if (!initialized()) pOnConnected(false);
}

void RFirebaseManager::DownloadFile(const SavedFileDefinition& pStoDef,
                                    engine::Delegate<void(const std::string&)> pFoundFile,
                                    engine::Delegate<void()> pNotFoundFile,
                                    engine::Delegate<void()> pFailed) {
    if (!initialized()) return pFailed();
    storage().DownloadBytes(
        [=](RFirebaseStorage::Outcome outcome, const std::string& text) {
            // A missing file is told apart from a failure, so the caller can distinguish having no
            // backup from not reaching it. Whatever is neither Found nor Missing counts as failed.
            if (outcome == RFirebaseStorage::Outcome::Found) return pFoundFile(text);
            (outcome == RFirebaseStorage::Outcome::Missing ? pNotFoundFile : pFailed)();
        },
        pStoDef);
}
