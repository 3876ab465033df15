#pragma once
#include "menus/common/GameBasePanel.h"

class LoadingPanel;

// The first thing that the player sees. New players go on to their first battle, all others home.
class IntroPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(IntroPanel, GameBasePanel, loadingPanel)
    engine::Ref<LoadingPanel> loadingPanel;

    void Init() override;
    void ShowLoadingPanel();  // nothing while a scene is on its way
    void BtnSkip_Pressed() { ShowLoadingPanel(); }

private:
    bool isFirstMission = false;
};
