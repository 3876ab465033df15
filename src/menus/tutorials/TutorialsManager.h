#pragma once
#include "engine/scene/Component.h"

// Leads new players through the menus.
class TutorialsManager : public engine::Component {
public:
    FIELDS(TutorialsManager)

    static TutorialsManager* instance();  // none outside the home scene

    void Init() {}
    void Ready() {}
};
