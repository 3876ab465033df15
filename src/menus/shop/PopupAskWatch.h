#pragma once
#include "engine/scene/Object.h"
#include "engine/ui/controls/Button.h"

// Asks whether the player wants gems for a video. No screen shows it at present.
class PopupAskWatch : public engine::Component {
public:
    FIELDS(PopupAskWatch, btnYes, btnNo)
    engine::Ref<engine::Button> btnYes, btnNo;

    void SetInfo() { GetObject()->SetActive(true); }
    void OnStart() override;

private:
    void Hide() { GetObject()->SetActive(false); }
};
