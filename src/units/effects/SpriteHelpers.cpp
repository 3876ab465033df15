/*
 * Holds the small sprite components' code: a power-up icon that swaps its picture by id, and a
 * picture list that moves on by one at each showing.
 */
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/ClearTrailRennder.h"
#include "units/effects/EffectPWBuff.h"
#include "units/effects/Pooled.h"
#include "units/effects/RandomSpriteOnEnable.h"

void EffectPWBuff::SetInfo(int id) {
    idPW = id;
    // Sets the icon either way, so a reused object does not keep the fear icon from its last use.
    sprite->sprite = id == kIdFear ? iconFear : mIcon;
}

void EffectPWBuff::Hide() { Pooled::GiveBack(*this); }

void RandomSpriteOnEnable::OnCreate() {
    countIndex = size_t(engine::LooksRandom::Range(0, int(listRd.size())));
}

void RandomSpriteOnEnable::OnEnable() {
    // Also keeps the remainder below from dividing by zero.
    if (listRd.empty()) return;
    img->sprite = listRd[countIndex];
    // Wraps around: with three pictures, index 2 is followed by 0.
    countIndex = (countIndex + 1) % listRd.size();
}

REGISTER_COMPONENT(EffectPWBuff)
REGISTER_COMPONENT(RandomSpriteOnEnable)
REGISTER_COMPONENT(ClearTrailRennder)
