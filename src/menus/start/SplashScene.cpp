#include "menus/start/SplashScene.h"

#include "engine/scene/Object.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/start/GameInitializer.h"
#include "menus/start/IntroPanel.h"

REGISTER_COMPONENT(SplashScene)

// The waits let the splash be drawn before the work begins.
engine::Routine SplashScene::Run() {
    co_await engine::NextFrame();
    GameInitializer::Instance()->Init();
    co_await engine::NextFrame();
    introPanel->Init();
}
