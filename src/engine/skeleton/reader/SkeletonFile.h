#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/Json.h"

// Rigs and characters as they are written; SkeletonReader makes a SkeletonData of them.
namespace engine::skeletonfile {

// ["head", x, y], or [x, y] alone.
struct BonePlace {
    std::string bone;
    Vec2 place;
};

// The numbers of one row: one for each moment, or a single one that is added to a copied row.
struct Numbers {
    static const float kNoKey;  // where the file says null
    std::vector<float> keys;
    float added = 0;
};

// Which variant is shown from each moment on.
struct Shown {
    std::vector<std::string> variants;
};

struct Row {
    std::vector<float> t;
    std::vector<std::string> ease;
    float late = 0;
    std::string like;
    Numbers r, x, y, sx, sy;
    Shown show;
    FIELDS(Row, t, ease, late, like, r, x, y, sx, sy, show)
};

struct Animation {
    bool loop = false;
    float travel = 0;
    std::vector<float> t;
    std::vector<std::string> ease, event;
    std::map<std::string, Row> rows;  // every other member of the file
    FIELDS(Animation, loop, travel, t, ease, event)
};

struct Skeleton {
    std::string rig, art;
    std::map<std::string, BonePlace> bones, reach, points;
    std::map<std::string, Vec2> joints;
    std::map<std::string, std::string> slots;
    std::map<std::string, Vec3> sway;
    std::map<std::string, float> aim;
    std::map<std::string, std::map<std::string, std::string>> skins;
    Json animations = Json::object();
    FIELDS(Skeleton, rig, art, bones, reach, points, joints, slots, sway, aim, skins, animations)
};

}  // namespace engine::skeletonfile

namespace engine {

template <>
struct JsonValue<skeletonfile::BonePlace> {
    static void Read(const Json& json, skeletonfile::BonePlace& value, const JsonPlace& place);
};
template <>
struct JsonValue<skeletonfile::Numbers> {
    static void Read(const Json& json, skeletonfile::Numbers& value, const JsonPlace& place);
};
template <>
struct JsonValue<skeletonfile::Shown> {
    static void Read(const Json& json, skeletonfile::Shown& value, const JsonPlace& place);
};
template <>
struct JsonValue<skeletonfile::Animation> {
    static void Read(const Json& json, skeletonfile::Animation& value, const JsonPlace& place);
};

}  // namespace engine
