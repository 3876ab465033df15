#include "menus/start/IntroPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/start/LoadingPanel.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/sound/SoundManager.h"

REGISTER_COMPONENT(IntroPanel)

void IntroPanel::Init() {
    isFirstMission = GameData::Instance()->MissionsGroup()->IsFirstMission();
    ShowLoadingPanel();
}

void IntroPanel::ShowLoadingPanel() {
    if (loadingPanel->IsLoading()) return;
    if (SoundManager* sound = SoundManager::Instance()) sound->StopMusic(true);
    LoadingPanel* loading = PushPanelToTop(loadingPanel);
    if (!isFirstMission) return loading->LoadHomeScene();
    Config::LogEvent("play_first_open_game");
    loading->LoadGamePlayScreen();
}
