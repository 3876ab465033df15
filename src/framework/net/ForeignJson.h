#pragma once
#include <string_view>

#include "engine/data/JsonFwd.h"

namespace Utilities::Common {

// Reads JSON that came over the network. The result is discarded (is_discarded) when the text is no JSON, or
// is nested so deeply or has so many members that working with it could end or stall the game.
engine::Json ParseForeignJson(std::string_view text);

}  // namespace Utilities::Common
