#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class PowerUpItemData;

// A power-up that the player has brought into the battle.
class PowerUpItem : public engine::Component {
public:
    FIELDS(PowerUpItem, txtSl, icon)
    engine::Ref<engine::Text> txtSl;
    engine::Ref<engine::Image> icon;
    int id = 0;

    // Shows what it does, spends one and starts it.
    void SetInfo(const PowerUpItemData& item);
    // Spends another one, unless a power-up runs.
    void UsePowerUp();

private:
    PowerUpItemData& Item() const;
};

// A running power-up and the time that it has left.
class PWBuffUI : public engine::Component {
public:
    FIELDS(PWBuffUI, icon, txtTime)
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> txtTime;

    void SetInfo(int idPW, float time);
    void SetTime(float time);

private:
    int timeS = -1;  // the whole seconds that are shown
};
