#pragma once
#include <string>

#include "engine/data/JsonFwd.h"

// Unit designs, plan sets and added skills are written by hand, so their files may be short and use words
// (docs/units.md):
//
//     {"from": "Parts#blow", "raceAttack": "STUN"}    begins as a copy; objects merge, all else is replaced
//     "+arrPlanTrigger": [...]                        adds to the list that was copied
//     "dkKh": [["TARGET_NULL", {"typeDk": "COUNT_TIME", "timeEnd": 3}]]       one group of two conditions
//
// A record that derives from this is read so by Resources::Load. What is wrong is logged with its place.
struct DesignFile {
    // The resource with everything spelled out, and numbers for names; null when it can't be read.
    static engine::Json ReadFile(const std::string& path);
    // The same for what would stand in a file of that path.
    static engine::Json Expand(const engine::Json& written, const std::string& path);
};
