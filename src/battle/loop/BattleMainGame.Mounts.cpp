/*
 * Pairs free mounts with heroes and keeps linked riders in place. UpdateCheckLinkMount finds a
 * hero touching a mount, notes the request on the mount and reports it through
 * ActiveCollMountWild. ActiveLinkMount makes the link, after which UnitUpdateLinkMount copies the
 * mount's position to the rider.
 */
#include "battle/loop/BattleMainGame.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/world/WorldControlStage.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr float kTimeLinkMount = 10;

bool TouchesMount(const BaseUnit& unit, const BaseUnit& mount) {
    const InfoVatTheData& body = mount.infoMyself->basedata;
    return unit.CheckCollUnit(mount.baseUnitData.position, body.widthHalf, body.heightHalf);
}

void DropRideRequest(BaseUnit& mount) {
    mount.baseUnitData.requestRideMount = false;
    mount.baseUnitData.keyDicUnitRequestRideMount = -1;
}

}  // namespace

// A mount carries its rider along.
void BattleMainGame::UnitUpdateLinkMount(BaseUnit& mount) {
    BaseUnit* rider = mount.MountPartner();
    if (!rider) return;
    // Both positions are set because UnitUpdateMoveInMain puts a rider back to positionOld, which
    // would otherwise undo the ride.
    rider->baseUnitData.position = rider->baseUnitData.positionOld = mount.baseUnitData.position;
    engine::Object* seat = mount.otherHelp->posMountForUnit;
    // Only the visible object goes to the seat; the rider's record keeps the mount's own position.
    rider->GetObject()->SetPosition((seat ? seat : mount.GetObject())->Position());
    if (rider->baseUnitData.isActiveMovePathfinding) EnterCell(*rider, true);
    UnitUpdateJoinDoor(*rider);
}

// A free mount takes the first hero who touches it, and asks nobody else while that one stays.
void BattleMainGame::UpdateCheckLinkMount() {
    // Goes backwards, so that the current mount can leave the list without another being skipped.
    for (size_t i = listUnitMount.size(); i-- > 0;) {
        BaseUnit* mount = GetUnitDic(listUnitMount[i]);
        if (!mount || mount->baseUnitData.linkedMount) continue;
        if (mount->baseUnitData.requestRideMount) {
            // The claim holds while the asker exists and either touches the mount or is already
            // linked.
            const BaseUnit* asker = GetUnitDic(mount->baseUnitData.keyDicUnitRequestRideMount);
            if (!asker || (!asker->baseUnitData.linkedMount && !TouchesMount(*asker, *mount)))
                DropRideRequest(*mount);
            continue;
        }
        for (int key : GetListUnit(TypeManager::TAG_INDEX_ALLY)) {
            const BaseUnit* hero = GetUnitDic(key);
            if (!hero || hero == mount || hero->baseUnitData.linkedMount || !TouchesMount(*hero, *mount))
                continue;
            // Noted before the call below, so that a link made during it can clear the request for
            // good.
            mount->baseUnitData.requestRideMount = true;
            mount->baseUnitData.keyDicUnitRequestRideMount = key;
            ActiveCollMountWild(mount->Key(), key);
            break;
        }
    }
}

void BattleMainGame::ActiveLinkMount(int keyMount, int keyRider) {
    BaseUnit* mount = GetUnitDic(keyMount);
    BaseUnit* rider = GetUnitDic(keyRider);
    if (!mount || !rider) return;
    // Each side stores the other's key, so the link can be followed from both ends.
    mount->AddLinkUnit(TypeManager::TYPE_LINK_UNIT_MOUNT, TypeManager::TYPE_LINK_POS_MOUNT, kTimeLinkMount,
                       keyRider);
    rider->AddLinkUnit(TypeManager::TYPE_LINK_UNIT_MOUNT, TypeManager::TYPE_LINK_POS_ON_MOUNT, kTimeLinkMount,
                       keyMount);
    rider->Triggers().rideMountTrigger = true;
    rider->EndPlan();
    mount->Triggers().waitRideMountTrigger = true;
    mount->EndPlan();
    // A ridden mount leaves the list of free ones, so UpdateCheckLinkMount no longer offers it.
    RemoveMountBattle(keyMount);
    WorldControlStage::dataPlayerInWorldSave().SetupMountNextStage(mount->baseUnitData.idUnit);
    DropRideRequest(*mount);
}
