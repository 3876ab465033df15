/*
 * The burst hangs on an animation event: OnCreate subscribes to it once, and when it fires the
 * balloon queues its blast, may lay water on the ground and returns to its pool.
 */
#include "units/projectiles/WaterBoom.h"

#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/players/AnimSpinePlay.h"

REGISTER_COMPONENT(WaterBoom)

void WaterBoom::OnCreate() {
    anim->eventAction.Add({this, &WaterBoom::SetActiveBoom});
    anim->SetEvent(nameEvent);
}

void WaterBoom::SetActiveBoom() {
    ActiceFirstAttack();
    engine::Vec2 place = GetObject()->Position();
    float life = Attack().timeActiveEffect;
    // A balloon with another id still bursts, but leaves no puddle.
    if (infoUnit.basedata.id == Config::ID_CB_SKILL_BOOM_WATER)
        MainGamePlay::Instance->AddElementInfoSpawnSurfaceArea(
            {.idSurface = TypeManager::ID_AREA_SURFACE_WATER, .posSurface = place, .timeHideAdd = life});
    Hide();
}
