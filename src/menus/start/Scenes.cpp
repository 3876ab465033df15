#include "engine/scene/Object.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "menus/start/GameInitializer.h"
#include "menus/start/HomeScene.h"
#include "menus/start/IntroPanel.h"
#include "menus/start/SplashScene.h"
#include "menus/tutorials/TutorialsManager.h"

REGISTER_COMPONENT(SplashScene)
REGISTER_COMPONENT(HomeScene)

// The waits let the splash be drawn before the work begins.
engine::Routine SplashScene::Run() {
    co_await engine::NextFrame();
    GameInitializer::Instance()->Init();
    co_await engine::NextFrame();
    introPanel->Init();
}

void HomeScene::OnStart() {
    GameInitializer::Instance()->Init();  // does nothing unless the game began with this scene
    CoreGameBase::UI::MainPanel::instance()->Init();
    TutorialsManager::Instance()->Init();
    TutorialsManager::Instance()->Ready();
}
