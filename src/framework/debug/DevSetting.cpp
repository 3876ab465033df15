#include "framework/debug/DevSetting.h"

#include "engine/data/Resources.h"

DevSetting& DevSetting::Instance() {
    // A copy, so that switches outlive the cache of resources.
    static DevSetting instance;
    static bool loaded = false;
    if (!loaded)
        if (auto* record = engine::Resources::Load<DevSetting>("DevSetting")) {
            instance.profile = record->profile;
            loaded = true;
        }
    return instance;
}
