#pragma once

// A skill that a unit offers to the player for rage. The HUD hands it back when the offer is taken.
struct InfoCallBackUnitSkillBtn {
    int keySkillUse = 0;
    bool isDataOutMy = false;
    int rageCost = 0;
};
