/*
 * Gives a component back to the battle's pools if there is a battle, and switches its object off
 * in either case.
 */
#include "units/effects/Pooled.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"

MainGamePlay* Pooled::Battle() { return MainGamePlay::Instance; }

void Pooled::GiveBack(engine::Component& component) {
    if (MainGamePlay* battle = Battle()) battle->controlPoolsGP->Release(&component);
    component.GetObject()->SetActive(false);
}
