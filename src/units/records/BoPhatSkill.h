#pragma once
#include <vector>

#include "engine/base/Math.h"

struct BoPhatSkillData;
struct InfoSkillItemDrop;

// A running emitter (bo phat): a skill that fires its shots in turns, each turn after a delay of its own. It
// takes what it needs from the design, so it may outlive the skill. BoPhatSkillUpdateSystem moves it on.
//
//     listBoPhatSkill.emplace_back(skill.boPhatSkillData, skill.infoItemDrops,
//     skill.isDataOutMy).ActiveFire();
struct BoPhatSkill {
    struct Turn {
        float delayTimeFire = 0;
        float delayFireItemInTurn = 0;  // between two shots; 0: all at once
        int amountItem = 0;
        int typeAngleFire = 0;  // a TYPE_ANGLE_BP_FIRE_ of TypeManager
        float minAngle = 0, maxAngle = 0;
        float mainAngleNow = 0;          // by which the whole turn is turned
        float angleRdFireAmountNow = 0;  // from one shot to the next
        float speedItem = 0;
        engine::Vec2 offsetFire;
    };

    // Draws the angles of all turns.
    BoPhatSkill(const BoPhatSkillData& basedata, const std::vector<InfoSkillItemDrop>& infoItemDrops,
                bool isDataOutMy);

    void ActiveFire();           // starts the delay before the turn
    void ActiveDelayFireItem();  // starts the delay before the turn's next shot
    void AddCountIndexFire();    // on to the next turn
    void AddCountIndexAmountFire() { ++countIndexAmountFire; }
    bool IsSpent() const { return countIndexFire >= int(turns.size()); }

    std::vector<Turn> turns;
    bool isFocusTarget = false;
    int typeItem = 0, idAtkItem = 0;  // what every shot is
    bool isDataOutMy = false;         // its attack stands in the table of added attacks

    bool isActiveCountFire = false, isActiveCountFireItem = false;
    float countDelayTimeFire = 0, countDelayFireItemInTurn = 0;
    int countIndexFire = 0;        // the turn
    int countIndexAmountFire = 0;  // shots of it that are gone
};
