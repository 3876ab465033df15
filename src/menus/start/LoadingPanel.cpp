#include "menus/start/LoadingPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/scene/SceneLoader.h"
#include "model/GameEvents.h"

using Utilities::Common::SceneLoader;

REGISTER_COMPONENT(LoadingPanel)

void LoadingPanel::LoadHomeScene() { SceneLoader::LoadScene("Home", false, true); }

void LoadingPanel::LoadGamePlayScreen() {
    SceneLoader::LoadScene(
        "GamePlay", false, true, {}, [] { Utilities::Common::EventDispatcher::Raise(BattleLoadEvent()); }, 2);
}
