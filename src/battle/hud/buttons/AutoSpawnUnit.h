#pragma once
#include <vector>

#include "engine/base/Ref.h"

class InfoBtnSpawm;

// Plays the cards in the player's place. It scores those that are ready by level, rank and rarity and by what
// the army on the field lacks, saves energy while the army is large enough, and presses the best one.
class AutoSpawnUnit {
public:
    using Buttons = std::vector<engine::Ref<InfoBtnSpawm>>;
    explicit AutoSpawnUnit(const Buttons& buttons) : listInfoBtnSpawn(buttons) {}

    // One decision; presses at most one button.
    void ActiveCheckThingking();

private:
    struct PointAutoBtnUnit {
        InfoBtnSpawm* button;
        int point;
    };
    struct Army {
        int melee = 0, ranged = 0, middle = 0;
    };

    void ScoreReadyButtons();
    Army CountArmy();
    bool Prefer(int rangeType);
    void ThinkingSpawn();

    const Buttons& listInfoBtnSpawn;  // the HUD's own, as it changes
    std::vector<PointAutoBtnUnit> listPoinBtn;
};
