#pragma once
#include "engine/scene/Component.h"

// Gets the panels and tutorials of the home scene going.
class HomeScene : public engine::Component {
public:
    FIELDS(HomeScene)

    void OnStart() override;
};
