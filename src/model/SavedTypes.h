#pragma once
#include "framework/data/DataGroup.h"

// The kinds of saved values, by the short names that the groups of the player's progress use.
using Utilities::Pattern::Data::BoolData;
using Utilities::Pattern::Data::DataGroup;
using Utilities::Pattern::Data::FloatData;
using Utilities::Pattern::Data::IntegerData;
using Utilities::Pattern::Data::ListData;
using Utilities::Pattern::Data::StringData;
