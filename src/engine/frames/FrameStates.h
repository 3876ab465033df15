#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Object.h"

// The file of a FrameAnimator:
//
//     { "states": {
//         "idle": {"loop": true, "keys": {
//             "body": {"t": [0, 0.4, 0.8], "position": [[0, 0], [0, 0.1], [0, 0]]}}},
//         "hit": {"length": 0.2, "next": "idle", "calls": [{"t": 0.1, "name": "ActiveAttack"}], "keys": {
//             "body": {"t": [0, 0.1], "sprite": ["units/pig_hurt", "units/pig"]}}} },
//       "changes": [
//         {"to": "hit", "trigger": "fxHit"},
//         {"from": "idle", "to": "open", "when": {"isTouch": 1}} ] }
namespace engine {

// Keyed fields of one object, each with a value for every moment or none at all. Places, turns, scales and
// colours flow from one to the next; pictures and activity jump.
struct FrameKeys {
    std::vector<float> t{0};
    std::vector<Vec2> position, scale;
    std::vector<float> angle;
    std::vector<Color> color;
    std::vector<SpriteRef> sprite;
    std::vector<int> active;
    FIELDS(FrameKeys, t, position, scale, angle, color, sprite, active)

    void Apply(float time, Object& object) const;
    // The same fields as the object has them now.
    FrameKeys Read(const Object& object) const;
};

struct FrameCall {
    float t = 0;
    std::string name;
    int value = 0;
    FIELDS(FrameCall, t, name, value)
};

struct FrameState {
    int layer = 0;
    bool loop = false;
    float length = 0;                       // that of its longest row by default
    std::string next;                       // begins when this one is over
    std::map<std::string, FrameKeys> keys;  // by path below the animator's object; "" is that object
    std::vector<FrameCall> calls;
    FIELDS(FrameState, layer, loop, length, next, keys, calls)

    float Length() const;
};

// Begins the state `to` when all that it names is true: the state that is shown, a trigger, and values.
struct FrameChange {
    std::string from, to, trigger;
    std::map<std::string, int> when;
    FIELDS(FrameChange, from, to, trigger, when)
};

struct FrameStates {
    std::string start;  // none shows the objects as they are
    std::map<std::string, FrameState> states;
    std::vector<FrameChange> changes;
    FIELDS(FrameStates, start, states, changes)
};

}  // namespace engine
