/*
 * Keeps the sync mark in the preferences, beside the random number and the save counter of this
 * device's last upload. Sign records those two, and NoteArrival raises the mark once a stored
 * profile shows that the upload did arrive.
 */
#include "services/cloud/SyncMark.h"

#include <algorithm>
#include <random>

#include "engine/storage/Preferences.h"
#include "services/cloud/UserData.h"

namespace SyncMark {

using engine::Preferences;

constexpr const char* kCountKey = "cloud_synced_count";
constexpr const char* kSentKey = "cloud_last_sent";
constexpr const char* kSentCountKey = "cloud_last_sent_count";

// The mark never exceeds the counter: a mark of 40 with a counter of 35 gives 35.
int Get(int saveCount) { return std::min(Preferences::GetInt(kCountKey, saveCount), saveCount); }
void Set(int count) { Preferences::SetInt(kCountKey, count); }

void Forget() {
    Set(-1);
    // Otherwise an upload of the former game could still raise the mark of the new one.
    Preferences::Delete(kSentKey);
}

void Sign(UserData& profile, std::vector<int> uploadsBefore) {
    constexpr size_t kMostDevices = 8;
    std::vector<int>& uploads = profile.m_Uploads = std::move(uploadsBefore);
    // Replaces this device's earlier number, so that it takes up one entry only.
    std::erase(uploads, Preferences::GetInt(kSentKey));
    // Leaves the last seven, so the new one makes eight; of nine entries the two oldest go.
    if (uploads.size() >= kMostDevices) uploads.erase(uploads.begin(), uploads.end() - (kMostDevices - 1));
    // The shift drops one bit, so the number fits an int and is not negative.
    uploads.push_back(int(std::random_device()() >> 1));
    Preferences::SetInt(kSentKey, uploads.back());
    Preferences::SetInt(kSentCountKey, profile.m_SaveCount);
}

void NoteArrival(const UserData& stored, int saveCount) {
    // The mark only moves forward here: with a mark of 25, an upload sent at 20 leaves it at 25.
    if (Preferences::Has(kSentKey) && std::ranges::count(stored.m_Uploads, Preferences::GetInt(kSentKey)))
        Set(std::max(Get(saveCount), Preferences::GetInt(kSentCountKey)));
}

}  // namespace SyncMark
