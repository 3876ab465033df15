#pragma once
#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Math.h"

// What is left of the way to a body's centre when it ends at the body's edge, with its sign; 0 from inside.
inline float SignedGap(float way, float half) { return way - std::clamp(way, -half, half); }

// A unit as those who look for a target see it.
struct InfoUnitToFindTarget {
    int keyDicMain = -1;
    int myRace = 0;
    bool isBase = false, isDie = false, isShowInBattle = true;
    int countRangeUnitLook = 0, countMeleeUnitLook = 0;  // who is after it already
    int maxRangeUnitLook = -1;                           // of either kind; below 0: any number
    engine::Vec2 position;
    float zVatTheHalf = 0, widthHalf = 0;  // half of its body's depth and width
};

// The gaps, from the searcher to a body's edge, within which a target counts. Nearer than minXFind it still
// counts, but scores nothing for being near.
struct FindWindow {
    static constexpr float kFar = 999;
    float minXFind = 0, maxXFind = kFar, minYFind = 0, maxYFind = kFar;

    // Designs write 0 for "however far".
    FindWindow ZeroAsFar() const {
        return {minXFind, maxXFind == 0 ? kFar : maxXFind, minYFind, maxYFind == 0 ? kFar : maxYFind};
    }
};

// One unit's question: whom shall I fight?
struct InfoUnitFindTargetData {
    static constexpr int TYPE_FIND_TARGET_NORMAL = 1;     // its own, which is content with the target it has
    static constexpr int TYPE_FIND_TARGET_CONDITION = 2;  // that of a condition
    static constexpr int TYPE_FIND_TARGET_GAN_NHAT = 3;   // gan nhat: nearest. Also for a steered unit.

    int typeFindTarget = TYPE_FIND_TARGET_NORMAL;
    FindWindow window;
    int keyDicMain = -1, keyDicTarget = -1;
    engine::Vec2 position;
    float zVatTheHalf = 0;
    int myRace = 0, indexTag = 0;
    int idGroupAtkChange = -1;  // the group that it fights for, if not its own
    float rangeAttack = 0;      // above 0: it shoots
    bool myFacingRight = true;
    bool isFindAllMap = false;  // it also looks behind itself
    bool isNotFindTarget = false, isLockTarget = false, isDie = false;
    bool triggerFindTarget = false;  // it is to look again although it has a target
    bool checkMaxLook = false;       // it leaves alone whoever has foes enough
    bool isActiveAIFire = false, isTriggerSurfaceFire = false;
};

struct InfoAreaInFindTargetData {
    engine::Rect box;
    int id = 0;  // an ID_AREA_SURFACE_ of TypeManager
    int damAttack = 0;
};

// The search for targets, over plain records: the units of a step are added, sorted once, and then any number
// of threads may ask. The best target is the nearest, with a step in depth weighing more than one along the
// lane; of equals, the one of the lower group that was added first.
class TargetSearch {
public:
    static constexpr int kKeepTarget = -2, kNoTarget = -1;

    // What the battle has to say about where units look.
    struct Rules {
        int typeModeInGame = 0, stageGamePlay = 0;
        int modeControlUnit = 0, keyUnitControl = -1;
        std::vector<std::pair<int, int>> listAllAlly;  // the first group leaves the second in peace
    };
    Rules rules;

    void Clear();
    void Add(const InfoUnitToFindTarget& unit);
    void Sort();

    // A key, kKeepTarget or kNoTarget.
    int Find(const InfoUnitFindTargetData& request) const;

    // The DIRECTION_ of Config in which a unit looks (huong: side; hai ben: both sides).
    int GetTypeHuongFindTarget(const InfoUnitFindTargetData& request, bool isHaiBenCheck) const;
    bool CheckHuongTarget(int side, float x, float xTarget, float widthHalfTarget) const;
    bool CheckAllyGroup(int ownGroup, int group) const;
    // False when a fire keeps a careful hero from that target.
    static bool CheckAllFireAreaBreakTarget(const InfoUnitFindTargetData& request,
                                            const InfoUnitToFindTarget& target,
                                            const std::vector<InfoAreaInFindTargetData>& areas);

private:
    struct Candidate : InfoUnitToFindTarget {
        int order = 0;
    };
    // Bases stand apart, so that their width does not lengthen the walk through the others.
    struct Group {
        std::pair<int, bool> raceAndIsBase;
        float widestHalf = 0;
        std::vector<Candidate> units;  // from left to right
    };
    struct Best {
        float score = -1;
        const Candidate* unit = nullptr;
    };

    bool NeedsSearch(const InfoUnitFindTargetData& request) const;
    static bool KeepsTarget(const InfoUnitFindTargetData& request);
    bool IsSteered(const InfoUnitFindTargetData& request) const;
    void SearchGroup(const Group& group, const InfoUnitFindTargetData& request, int side, Best& best) const;
    float Score(const Candidate& unit, const InfoUnitFindTargetData& request, int side) const;

    std::vector<Group> mGroups;  // by rising race
    int mAdded = 0;
};
