#pragma once
#include "framework/common/EventDispatcher.h"

namespace Utilities::Pattern::Data {

// The values are about to go to disk, also at a pause and at the end. Whoever has taken a price and still
// owes the goods hands them over now, so that no save holds the one without the other.
class WillSaveEvent : public Common::BaseEvent {};

}  // namespace Utilities::Pattern::Data
