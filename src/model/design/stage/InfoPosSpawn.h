#pragma once
#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// A place where units come in. The stored half sizes of all stage records are left over from the editor: what
// counts is the size.
struct InfoPosSpawn {
    int id = 0;    // 0 for a place that belongs to one entry
    int type = 0;  // a TYPE_SPAWN_POS_ of TypeManager
    engine::Vec3 pos;
    engine::Vec2 sizeRd, sizeRdHalf;
    FIELDS(InfoPosSpawn, id, type, pos, sizeRd, sizeRdHalf)

    // A random place in the box for the kind that has one, else the place itself.
    engine::Vec3 GetPosSpawn() const;
};
