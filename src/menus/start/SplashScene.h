#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

class IntroPanel;

// The first scene: starts the services behind the splash and hands over to the intro.
class SplashScene : public engine::Component {
public:
    FIELDS(SplashScene, introPanel)
    engine::Ref<IntroPanel> introPanel;

    void OnStart() override { StartRoutine(Run()); }

private:
    engine::Routine Run();
};
