#pragma once

struct UserData;

// The save counter at which the save and the stored profile were last the same game. Two counters alone can't
// tell a device that is behind from one that has gone on by itself; measured from this mark they can. It
// stands in the preferences and reaches the disk with the save.
namespace SyncMark {

// Without a mark, the save counts as unchanged.
int Get(int saveCount);
void Set(int count);

// A profile may arrive while its answer is lost. It must not be taken for another device's then.
void NoteSent(const UserData& profile);
bool WasSentLast(const UserData& stored);

}  // namespace SyncMark
