#pragma once
#include "menus/common/GameBasePanel.h"

struct UserData;

// The choice between the save on this device and the one in the cloud.
class UICloudOrLocal : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UICloudOrLocal, GameBasePanel)
    void Setup(const UserData& /*record*/) {}
};
