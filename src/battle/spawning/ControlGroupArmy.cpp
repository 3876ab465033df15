/*
 * Records which unit keys belong to which side and which sides are allied, and builds target lists
 * from that. A unit's key is entered in three lists of its side, and its removal has to name the
 * same ones. Alliances are stored from both ends, so either side can be asked. A side comes into
 * being when it is first needed, except that removing a unit from an unknown side only logs an
 * error.
 */
#include "battle/spawning/ControlGroupArmy.h"

#include <algorithm>
#include <string>

#include "engine/base/Log.h"
#include "model/design/TypeManager.h"

namespace {

void TakeOutOf(std::vector<int>& list, const char* name, int entry) {
    auto found = std::ranges::find(list, entry);
    // Takes out one entry and keeps the order of the rest; a missing entry is logged and changes
    // nothing.
    if (found != list.end())
        list.erase(found);
    else
        engine::Log::Error(std::string("Error ") + name + " ko co ma remove : " + std::to_string(entry));
}

}  // namespace

bool InfoGroupArmy::CheckAlly(int idGroupOther) const {
    return std::ranges::find(listGroupAlly, idGroupOther) != listGroupAlly.end();
}

InfoGroupArmy* ControlGroupArmy::Find(int idGroup) {
    auto found = std::ranges::find(dicListUnit, idGroup, &InfoGroupArmy::idGroup);
    return found != dicListUnit.end() ? &*found : nullptr;
}

InfoGroupArmy& ControlGroupArmy::GetInfoGroupArmy(int idGroup) {
    if (InfoGroupArmy* group = Find(idGroup)) return *group;
    // Adding at the end of a deque leaves references to its other elements valid, so a side
    // already handed out can still be used.
    dicListUnit.push_back({.idGroup = idGroup});
    return dicListUnit.back();
}

void ControlGroupArmy::AddUnitIntoBattle(int idGroup, int key, bool isFly, bool isBase) {
    InfoGroupArmy& group = GetInfoGroupArmy(idGroup);
    // A flying unit that is no base, for example, goes into listAll, listUnit and listUnitFly.
    group.listAll.push_back(key);
    (isBase ? group.listBase : group.listUnit).push_back(key);
    (isFly ? group.listUnitFly : group.listUnitGround).push_back(key);
}

void ControlGroupArmy::RemoveUnitIntoBattle(int idGroup, int key, bool isFly, bool isBase) {
    InfoGroupArmy* group = Find(idGroup);
    if (!group) return engine::Log::Error("ERORR Group nay chua duoc khoi tao : " + std::to_string(idGroup));
    TakeOutOf(group->listAll, "listAll", key);
    // The flags must be those the unit was added with. A unit added on the ground but removed as
    // flying would leave its key in listUnitGround.
    TakeOutOf(isBase ? group->listBase : group->listUnit, isBase ? "ListBase" : "ListUnit", key);
    TakeOutOf(isFly ? group->listUnitFly : group->listUnitGround, isFly ? "ListUnitFly" : "ListUnitGround",
              key);
}

void ControlGroupArmy::AddGroupAlly(int idGroupA, int idGroupB) {
    for (auto pair : {std::pair(idGroupA, idGroupB), std::pair(idGroupB, idGroupA)}) {
        InfoGroupArmy& group = GetInfoGroupArmy(pair.first);
        // Keeps each alliance single, which matters because RemoveGroupAlly takes only one entry
        // out of listGroupAlly.
        if (group.CheckAlly(pair.second)) continue;
        group.listGroupAlly.push_back(pair.second);
        listAllAlly.push_back(pair);
    }
}

void ControlGroupArmy::RemoveGroupAlly(int idGroupA, int idGroupB) {
    for (auto pair : {std::pair(idGroupA, idGroupB), std::pair(idGroupB, idGroupA)}) {
        std::erase(listAllAlly, pair);
        // Ending an alliance that does not exist logs an error for each direction, while the erase
        // above passes over it silently.
        TakeOutOf(GetInfoGroupArmy(pair.first).listGroupAlly, "listGroupAlly", pair.second);
    }
}

void ControlGroupArmy::GetListFindTargetUnit(std::vector<int>& listResult, int idGroupCheck,
                                             float rangFindTargetFly) {
    for (const InfoGroupArmy& group : dicListUnit) {
        if (group.idGroup == idGroupCheck || group.idGroup == TypeManager::TAG_INDEX_SOUL ||
            group.CheckAlly(idGroupCheck))
            continue;
        // listUnit holds flyers and walkers but no bases; listUnitGround holds grounded bases too.
        // So it is with a range of 0 or less that such a base is added here and again from
        // listBase.
        const std::vector<int>& units = rangFindTargetFly > 0 ? group.listUnit : group.listUnitGround;
        listResult.insert(listResult.end(), units.begin(), units.end());
        listResult.insert(listResult.end(), group.listBase.begin(), group.listBase.end());
    }
}
