#pragma once
#include <optional>
#include <string>
#include <string_view>

// The constants of TypeManager by the words that design files use for them: the name without the beginning
// that all kinds of one field share, so "STUN" in "raceAttack" is ATTACK_RACE_STUN.
struct KindNames {
    static bool HoldsKinds(std::string_view field);
    static std::optional<int> Find(std::string_view field, std::string_view word);
    static std::string WordOf(std::string_view field, int number);  // the number itself, if there is none
    // The whole name of the constant; empty when the field has no kind of that number.
    static std::string_view ConstantOf(std::string_view field, int number);
};
