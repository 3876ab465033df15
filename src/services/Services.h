#pragma once
#include "engine/scene/Object.h"

// The one object that holds all services and lives through every scene. A scene takes it with
//
//     {"name": "Services", "from": "services/Services"}
//
// The first one stays, and later ones destroy themselves before any of their services has begun. Where no
// scene has brought one, the first request for a service makes it, so an Instance() is never none. The
// services need the save (GameData).
class Services : public engine::Component {
public:
    FIELDS(Services, holder)
    engine::Ref<engine::Object> holder;  // inactive in the template; each service is one of its components

    static Services& Instance();
    static bool Exists();
    // A dialog of a local service lies above the game, and the back key is meant for it.
    static bool IsShowingDialog() { return Exists() && !Instance().holder->Children().empty(); }
    template <class Service>
    static Service* Get() {
        return Instance().holder->GetComponent<Service>();
    }

    // Starts the game server's client, the store, the login and the cloud, once; nobody waits for them.
    // It comes by itself in the first frame.
    void Start();

    void OnCreate() override;
    void OnStart() override { Instance().Start(); }  // a later copy lives to the end of its frame

private:
    bool mStarted = false;
};
