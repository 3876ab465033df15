#pragma once
#include <vector>

#include "model/design/stage/InfoStage.h"

// A door in a stage of a world that does something when the steered hero walks in, once for each entry.
class InfoDoorData {
public:
    explicit InfoDoorData(InfoDoor door) : basedata(std::move(door)) {}

    bool CheckJoinDoor(int keyUnit, engine::Vec3 position);  // whether the unit is in the open door

    InfoDoor basedata;
    std::vector<int> listKeyUnitJoined;

private:
    void ActiveDoor() const;
};
