#pragma once
#include <string>

#include "framework/ui/panels/PanelController.h"

// The base of every panel and popup of the game: it opens and closes with a sound.
//
// A panel of the home scene is a template in assets/panels, made from panels/parts/Popup, and a child of
// panels/MainPanel. MainPanel calls its Init once, and for each opening pushes it and then calls the
// operation that fills it. BossPopup is a short one to learn from.
class GameBasePanel : public Utilities::Components::PanelController {
public:
    FIELDS_WITH_BASE(GameBasePanel, PanelController, playSound)
    bool playSound = true;

    bool IsActiveOrEnable() const { return !GetObject()->IsTemplate() && IsActiveAndEnabled(); }

protected:
    // Back closes whatever panel is on top, so one that closes itself asks first.
    bool IsOnTop() const { return mParentPanel && mParentPanel->TopPanel() == this; }
    void BeforeShowing() override;
    void BeforeHiding() override;

private:
    void Play(int sound) const;
};
