/*
 * A bomb takes its strength from the design of a battle unit id and bursts as an explosion that
 * strikes all sides. Both the blow and the choice of explosion picture read infoUnit, so
 * SetInfoData has to come first. A falling bomb is then armed by SetInfo and lowered by UpdateMe
 * until timeDrop has passed, when it queues its blast, shows it and goes back to its pool.
 */
#include "units/projectiles/SkillBoomItem.h"

#include <algorithm>

#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/projectiles/Blast.h"

REGISTER_COMPONENT(SkillBoomItem)

void TruckBomb::SetInfoData(int id) {
    infoUnit = ManagerInfoUnit::Instance->GetInfoUnit(id, true);
    infoUnit.SetupInfo();
}

const InfoBlow& TruckBomb::Attack() const { return DmgUnitHelper::AttackById(infoUnit, 1, false); }

void TruckBomb::ActiceFirstAttack() {
    const InfoBlow& attack = Attack();
    engine::Vec3 place = GetObject()->Position();
    // The empty effect list means that no owner's skill rides on the blast. The offset is scaled
    // by the size of the blow, so a wider blast also moves its centre further.
    QueueBlast(DmgUnitHelper::GetDmgIntoUnit({.typeHit = TypeManager::HIT_ATTACK_ALL,
                                              .typeVatThe = TypeManager::VATTHE_EXPLOSION,
                                              .posStartHit = place},
                                             infoUnit, EffectsHitOnDmg{}, attack),
               engine::Vec2(place) + attack.sizeColl * attack.offsetColl, BattleMainGame::layerAreaUnit);
}

void TruckBomb::Hide() { MainGamePlay::Instance->controlPoolsGP->Release(this); }

void SkillBoomItem::OnCreate() { MainGamePlay::Instance->listSkillBoomItem.push_back(this); }

void SkillBoomItem::SetInfo(float from, float yEnd) {
    isDrop = true;
    countTimeDrop = 0;
    yStart = from;
    kcNeed = from - yEnd;
}

void SkillBoomItem::UpdateMe(float deltaTime) {
    if (!isDrop) return;
    countTimeDrop += deltaTime;
    // Checked before the move, so a timeDrop of 0 bursts at once and never reaches the division
    // below.
    if (countTimeDrop >= timeDrop) return SetActiveNow();
    engine::Vec3 place = GetObject()->Position();
    // Falling from 10 to 0 in 0.5 seconds, the bomb stands at 10 - 0.2 / 0.5 * 10 = 6 after 0.2
    // seconds.
    GetObject()->SetPosition({place.x, yStart - countTimeDrop / timeDrop * kcNeed, place.z});
}

// It bursts where it was seen last, a little above the ground.
void SkillBoomItem::SetActiveNow() {
    isDrop = false;
    ActiceFirstAttack();
    MainGamePlay& battle = *MainGamePlay::Instance;
    // Only the picture is lowered; the blast was queued from the unshifted place.
    engine::Vec3 place = GetObject()->Position() - engine::Vec3{0, 0.25f};
    if (infoUnit.basedata.id == Config::ID_CB_SKILL_BOOM) battle.controlPoolsGP->ShowExplosion1(place);
    if (infoUnit.basedata.id == Config::ID_CB_SKILL_NITRO)
        battle.controlPoolsGP->CreateSkillNitroExplosion(place);
    battle.cameraShake->ShakeCameraLarge();
    Hide();
}
