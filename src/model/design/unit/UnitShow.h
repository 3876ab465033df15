#pragma once
#include <algorithm>
#include <vector>

#include "engine/scene/Template.h"
#include "model/sound/Sfx.h"

struct SoundsOfUnit {
    Sfx footstep{}, blow{};
    Sfx struck{}, cry{};      // when a hit leaves it alive, and when one does not
    std::vector<Sfx> skills;  // in their order
    FIELDS(SoundsOfUnit, footstep, blow, struck, cry, skills)
};

// Some moves of a unit. Attacks are counted from 0, and skills are known by their animation.
struct MovesOfUnit {
    std::vector<int> attacks, skills;
    FIELDS(MovesOfUnit, attacks, skills)

    bool Has(bool isAttack, int index) const {
        return std::ranges::count(isAttack ? attacks : skills, index) > 0;
    }
};

// What is seen at one of the events "effect" of a unit's animation.
struct EffectOfMove : MovesOfUnit {
    int indexEvent = 0;
    engine::Ref<engine::Object> effect;
    engine::Vec2 offset;  // ahead and up
    float angle = 0;
    engine::Vec2 scale{1, 1};
    bool isAttached = false;  // it moves with the unit
    FIELDS_WITH_BASE(EffectOfMove, MovesOfUnit, indexEvent, effect, offset, angle, scale, isAttached)
};

// What is seen on whoever a move hits. Here both attacks and skills go by the "indexAttack" of the attack
// that they deal.
struct EffectOfHit : MovesOfUnit {
    engine::Ref<engine::Object> effect;
    float angle = 0;
    int idGun = 0;  // in place of an effect: shots of this gun, strewn over the body
    FIELDS_WITH_BASE(EffectOfHit, MovesOfUnit, effect, angle, idGun)
};
