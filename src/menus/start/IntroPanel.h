#pragma once
#include "engine/scene/Component.h"

class LoadingPanel;

// The first thing that the player sees. New players go on to their first battle, all others home.
class IntroPanel : public engine::Component {
public:
    FIELDS(IntroPanel, loadingPanel)
    engine::Ref<LoadingPanel> loadingPanel;

    void Init();
};
