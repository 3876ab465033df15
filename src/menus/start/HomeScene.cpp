/*
 * Sets up the home screen: the services, the land of the current mission, the main panel and the
 * tutorials.
 */
#include "menus/start/HomeScene.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "menus/start/GameInitializer.h"
#include "menus/tutorials/TutorialsManager.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"

using CoreGameBase::UI::MainPanel;
using engine::Object;

REGISTER_COMPONENT(HomeScene)

Object* HomeScene::Land() const {
    // Areas count from 1 and the lands repeat: with 4 lands, area 1 gives index 0 and area 5 gives
    // 0 again. The list must not be empty.
    auto area = size_t(GameData::Instance()->MissionsGroup()->GetCurrentMission().area - 1);
    return engine::Template::Get(lands.at(area % lands.size()));
}

void HomeScene::OnStart() {
    Config::gpTestStage = Config::gpTestWorld = false;  // battles from here on are the game's own
    GameInitializer::Instance()->Init();                // does nothing unless the game began with this scene
    Land()->Copy(nullptr, "land");
    MainPanel::instance()->Init();
    TutorialsManager::Instance()->Init();
    TutorialsManager::Instance()->Ready();
    // Comes last, since it fills panels of the main panel that was initialized above.
    PreloadPanels();
}
