#include "services/Services.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "services/cloud/RFirebaseManager.h"
#include "services/server/ServerManager.h"
#include "services/store/PaymentHelper.h"

REGISTER_COMPONENT(Services)

static engine::Ref<Services> sInstance;

Services& Services::Instance() {
    if (!sInstance)
        if (engine::Object* services = engine::Template::Get("services/Services"))
            services->Copy(nullptr, "Services");
    return *sInstance;
}

bool Services::Exists() { return bool(sInstance); }

void Services::OnCreate() {
    if (sInstance) {
        GetObject()->Destroy();
        return;
    }
    sInstance = this;
    engine::World::KeepAcrossScenes(GetObject());
    holder->SetActive(true);
}

void Services::Start() {
    if (std::exchange(mStarted, true)) return;
    ServerManager::Init();
    PaymentHelper::InitProducts({Products::kAll.begin(), Products::kAll.end()});
    RFirebaseManager::Init();
}
