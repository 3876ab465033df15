#pragma once

// A rage skill that a unit offers to the player.
struct InfoBtnSkillUnit {
    int keySkillInList = 0;
    int indexSkill = 0;
    bool isDataOutMy = false;  // one of the added skills
    int rageCost = 0;
};
