/*
 * Splits a text into its first number and the rest, and joins texts with a separator.
 */
#include "framework/common/MiscHelper.h"

#include <regex>

namespace Utilities::Common {

void MiscHelper::SeparateStringAndNum(const std::string& input, std::string& number, std::string& text) {
    static const std::regex kNumber(R"([-+]?[0-9]*\.?[0-9]+(?:[eE][-+]?[0-9]+)?)");
    std::smatch match;
    number = std::regex_search(input, match, kNumber) ? match.str() : "";
    std::string rest = input;
    // Every occurrence of the number goes, so "a1b1" gives "1" and "ab". An empty number must not
    // enter the loop: it would be found forever.
    for (size_t at = 0; !number.empty() && (at = rest.find(number, at)) != rest.npos;)
        rest.erase(at, number.size());
    text = rest;
}

std::string MiscHelper::JoinString(std::string_view separator, const std::vector<std::string>& texts) {
    std::string joined;
    for (const std::string& text : texts) {
        if (text.empty()) continue;
        if (!joined.empty()) joined += separator;
        joined += text;
    }
    return joined;
}

}  // namespace Utilities::Common
