#include "engine/scene/Object.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/IntroPanel.h"
#include "menus/MainPanel.h"
#include "menus/TutorialsManager.h"
#include "model/start/GameInitializer.h"
#include "model/start/HomeScene.h"
#include "model/start/SplashScene.h"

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
    CoreGameBase::UI::MainPanel::instance()->Init();
    TutorialsManager::instance()->Init();
    TutorialsManager::instance()->Ready();
}
