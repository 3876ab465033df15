#pragma once
#include <string>
#include <vector>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// One ability of an offer: its picture, its name and what it does.
class AbilityCard : public engine::Component {
public:
    FIELDS(AbilityCard, btnPick, icon, txtName, txtDescription)
    engine::Ref<engine::Button> btnPick;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> txtName, txtDescription;

    void SetInfo(int idAbility);
    static engine::SpriteRef IconOf(int idAbility);
};

// In a run through a world the battle stands still until the player has taken one of these.
class PopupPickAbility : public engine::Component {
public:
    FIELDS(PopupPickAbility, cards, btnPause)
    std::vector<engine::Ref<AbilityCard>> cards;
    engine::Ref<engine::Button> btnPause;

    void SetInfo(const std::vector<int>& idsAbility, engine::Delegate<void(int)> onPicked);
    void OnCreate() override;
    void Update() override;

private:
    void Pick(size_t card);

    std::vector<int> mIds;
    engine::Delegate<void(int)> mPicked;
    float mSecondsShown = 0;
};
