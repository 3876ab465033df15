/*
 * Turns the barrier's states into skeleton animations, all on track 0, so each Set replaces what
 * was playing. Idle and the fan pose loop until something else is set; the collapse plays once.
 */
#include "units/effects/barrier/FlagBaseZombie.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"

engine::SkeletonRenderer& FlagBaseZombie::Figure() const { return *GetComponent<engine::SkeletonRenderer>(); }

void FlagBaseZombie::Idle() { Figure().Player().Set(0, "idle", true); }

void FlagBaseZombie::BeHit() {
    Figure().Player().Set(0, "getHit", false);
    // Brings the flag back to its loop once the flinch has played, without a call from outside.
    Figure().Player().Queue(0, "idle", true);
}

void FlagBaseZombie::BeHitSkillFan() { Figure().Player().Set(0, "getRage", true); }

void FlagBaseZombie::Collapse() { Figure().Player().Set(0, "die", false); }

REGISTER_COMPONENT(FlagBaseZombie)
