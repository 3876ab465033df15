#include "services/cloud/SyncMark.h"

#include <algorithm>

#include "engine/storage/Preferences.h"
#include "services/cloud/UserData.h"

namespace SyncMark {

using engine::Preferences;

constexpr const char* kCountKey = "cloud_synced_count";
constexpr const char* kSentKey = "cloud_last_sent";

int Get(int saveCount) { return std::min(Preferences::GetInt(kCountKey, saveCount), saveCount); }
void Set(int count) { Preferences::SetInt(kCountKey, count); }

void NoteSent(const UserData& profile) { Preferences::SetText(kSentKey, profile.ToJsonString()); }

bool WasSentLast(const UserData& stored) {
    // Read as the stored one was, which mends and orders it.
    std::optional<UserData> sent = UserData::Parse(Preferences::GetText(kSentKey));
    return sent && sent->ToJsonString() == stored.ToJsonString();
}

}  // namespace SyncMark
