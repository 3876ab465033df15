/*
 * Gives each thrown case the next picture and lets the base class fly it; Settle then reuses the
 * flight's timer for the time on the ground.
 */
#include "units/effects/debris/BulletShell.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

void BulletShell::OnCreate() { countShell = size_t(engine::LooksRandom::Range(0, int(arrImgShell.size()))); }

void BulletShell::SetInfo(const Throw& flight) {
    // The counter runs on and is wrapped only here.
    if (!arrImgShell.empty()) img->sprite = arrImgShell[countShell++ % arrImgShell.size()];
    Launch(flight);
}

void BulletShell::Settle() { mTimer.Start(5, {this, &BulletShell::GoBack}); }

REGISTER_COMPONENT(BulletShell)
