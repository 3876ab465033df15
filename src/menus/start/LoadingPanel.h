#pragma once
#include "engine/scene/Component.h"

// Carries the player from scene to scene.
class LoadingPanel : public engine::Component {
public:
    FIELDS(LoadingPanel)

    void LoadHomeScene();
    void LoadGamePlayScreen();  // a battle; takes two seconds at least
};
