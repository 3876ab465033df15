#pragma once
#include <optional>
#include <string>

#include "framework/common/Attributes.h"
#include "model/texts/Localization.h"

namespace CoreGameBase {

// An attribute of a perk, power-up or vehicle skill that can say in the player's language what it is and what
// it gives.
class Attribute : public Utilities::Common::BaseAttribute {
public:
    using BaseAttribute::BaseAttribute;

    std::string GetDisplayName();
    std::string GetDisplayBonus(int level);  // "+20% damage"

private:
    std::optional<LocalizationGetter> mLocalizedName, mLocalizedBonus;
};

}  // namespace CoreGameBase
