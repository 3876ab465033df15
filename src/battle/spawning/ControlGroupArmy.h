#pragma once
#include <deque>
#include <utility>
#include <vector>

// The keys of one side's units, each list in the order in which they came.
struct InfoGroupArmy {
    int idGroup = 0;  // a TAG_INDEX_ of TypeManager
    std::vector<int> listAll;
    std::vector<int> listBase, listUnit;           // each key is in one of these two,
    std::vector<int> listUnitGround, listUnitFly;  // and in one of these
    std::vector<int> listGroupAlly;

    bool CheckAlly(int idGroupOther) const;
};

// Who is on which side, and which sides are allied.
class ControlGroupArmy {
public:
    InfoGroupArmy& GetInfoGroupArmy(int idGroup);  // made when first asked for; stays where it is

    void AddUnitIntoBattle(int idGroup, int key, bool isFly, bool isBase);
    void RemoveUnitIntoBattle(int idGroup, int key, bool isFly, bool isBase);
    void AddGroupAlly(int idGroupA, int idGroupB);
    void RemoveGroupAlly(int idGroupA, int idGroupB);
    // Appends all whom a unit of that group may attack. A base on the ground may stand there twice.
    void GetListFindTargetUnit(std::vector<int>& listResult, int idGroupCheck, float rangFindTargetFly);

    std::vector<std::pair<int, int>> listAllAlly;  // each alliance in both directions

private:
    InfoGroupArmy* Find(int idGroup);

    std::deque<InfoGroupArmy> dicListUnit;
};
