#include "menus/start/IntroPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/start/LoadingPanel.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/sound/SoundManager.h"

REGISTER_COMPONENT(IntroPanel)

void IntroPanel::Init() {
    if (SoundManager* sound = SoundManager::Instance()) sound->StopMusic(true);
    if (GameData::Instance()->MissionsGroup()->IsFirstMission()) {
        Config::LogEvent("play_first_open_game");
        loadingPanel->LoadGamePlayScreen();
    } else {
        loadingPanel->LoadHomeScene();
    }
}
