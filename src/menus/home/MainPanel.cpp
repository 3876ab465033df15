#include "menus/home/MainPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

namespace CoreGameBase::UI {

REGISTER_COMPONENT(MainPanel)

MainPanel* MainPanel::instance() {
    static engine::Ref<MainPanel> instance;
    if (!instance) instance = engine::World::FindComponent<MainPanel>();
    return instance;
}

}  // namespace CoreGameBase::UI
