#include "menus/common/GameBasePanel.h"

#include "engine/scene/RegisterComponent.h"
#include "model/IDs.h"
#include "model/sound/SoundManager.h"

REGISTER_COMPONENT(GameBasePanel)

void GameBasePanel::BeforeShowing() {
    PanelController::BeforeShowing();
    Play(IDs::SOUND_UI_POPUP_OPEN);
}

void GameBasePanel::BeforeHiding() {
    PanelController::BeforeHiding();
    Play(IDs::SOUND_UI_POPUP_CLOSE);
}

void GameBasePanel::Play(int sound) const {
    if (SoundManager* sounds = SoundManager::Instance(); sounds && playSound) sounds->PlaySFX(sound);
}
