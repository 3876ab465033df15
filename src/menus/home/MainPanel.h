#pragma once
#include "engine/scene/Component.h"

namespace CoreGameBase::UI {

// All panels of the home scene.
class MainPanel : public engine::Component {
public:
    FIELDS(MainPanel)

    static MainPanel* instance();  // none outside the home scene

    void Init() {}
    void ShowShopPanel() {}
};

}  // namespace CoreGameBase::UI
