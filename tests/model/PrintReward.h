#pragma once
#include <ostream>

#include "model/economy/RewardInfo.h"

// For GoogleTest, which prints bytes wherever a comparison of rewards does not see this.
inline void PrintTo(const RewardInfo& reward, std::ostream* out) {
    *out << "(" << reward.Type() << ", " << reward.Id() << ", " << reward.Value() << ")";
}
