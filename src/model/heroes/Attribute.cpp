#include "model/heroes/Attribute.h"

#include "framework/common/Text.h"

using Utilities::Common::Format;

namespace CoreGameBase {

std::string Attribute::GetDisplayName() {
    std::string key = Format("ATT_NAME_{0}", id());
    if (!mLocalizedName) mLocalizedName.emplace(key, key);
    return mLocalizedName->Get();
}

std::string Attribute::GetDisplayBonus(int level) {
    std::string key = Format("ATT_BONUS_{0}", id());
    if (!mLocalizedBonus) mLocalizedBonus.emplace(key);
    std::string text = mLocalizedBonus->Get();
    float value = GetValue(level);
    const char* sign = value >= 0 ? "+" : "";
    if (text.empty()) return Format("{0}{1}{2}", key, sign, value);
    if (text.find("{1}") != std::string::npos) return Format(text, sign, value);
    return Format(text, value);
}

}  // namespace CoreGameBase
