#pragma once
#include "services/cloud/UserData.h"

// The player's profile as the cloud keeps it.
class CloudInfo {
public:
    // A new record of the save, which counts as newer than all before.
    static UserData GetMyLocalUserData();
};
