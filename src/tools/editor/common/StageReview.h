#pragma once
#include <optional>
#include <string>

#include "model/design/stage/InfoStage.h"

// What an author should hear of a stage before it is played, in one sentence; empty when all is well.
struct StageReview {
    // What keeps it from being tried. A field takes any number, but a battle can't send a billion units.
    static std::string Obstacle(const InfoStage& stage);
    // That, or the first thing that the battle would have to leave out, or would play in vain.
    static std::string FirstFault(InfoStage stage);
    // How far from 0 a number of that name may lie in a try-out. Ids and keys have no limit.
    static std::optional<int> LimitOf(const std::string& member);
};
