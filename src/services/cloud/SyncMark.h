#pragma once
#include <vector>

struct UserData;

// The save counter at which the save and the stored profile were last the same game. Two counters alone can't
// tell a device that is behind from one that has gone on by itself; measured from this mark they can. It
// stands in the preferences and reaches the disk with the save.
namespace SyncMark {

// Without a mark, the save counts as unchanged.
int Get(int saveCount);
void Set(int count);
void Forget();  // the save is about to become another game, whatever its counter says

// A profile may arrive while its answer is lost, and another device may go on from it before this one asks
// again. So a profile carries a random number for the last upload of each device that had a part in it.
void Sign(UserData& profile, std::vector<int> uploadsBefore);
void NoteArrival(const UserData& stored, int saveCount);

}  // namespace SyncMark
