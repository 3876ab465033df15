#include <algorithm>

#include "ai/plans/ControlPlanAI.h"
#include "battle/camera/CameraShake.h"
#include "battle/camera/TouchMap.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupEndRun.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "model/GameData.h"
#include "model/economy/LogicAPI.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/sound/SoundManager.h"
#include "services/cloud/CloudInfo.h"
#include "services/device/VibrationManager.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr int kWinsBeforeFirstBox = 3;  // the win after these opens the boxes before battles
constexpr float kXTruckLeaves = 15;
constexpr float kTruckLength = 5;  // from its place to its bumper
constexpr int kRageOfRevive = 100, kEnergyOfRevive = 50;

}  // namespace

bool MainGamePlay::CheckFinishGame(const BaseUnit* dead) const {
    return !HasBase(TypeManager::TAG_INDEX_ALLY, dead) ||
           (!HasBase(TypeManager::TAG_INDEX_ZOMBIE, dead) && !HasBase(TypeManager::TAG_INDEX_ENEMY, dead));
}

// Also one who stands in no army's list just now: in a blink, on a mount, or about to rise again.
bool MainGamePlay::HasFighter(bool ofPlayer, const BaseUnit* dead) const {
    return std::ranges::any_of(listBrainUnit, [&](const BrainUnit* brain) {
        const BaseUnit* unit = brain->baseUnit;
        bool willRise = unit->baseUnitData.actionState == TypeManager::UNIT_STATE_FACE_DIE;
        return (ofPlayer ? unit->IsAlly() : unit->IsFoe()) && unit != dead &&
               (willRise || !(unit->isHpZero || unit->IsDead()));
    });
}

void MainGamePlay::CheckWinGame(const BaseUnit* dead) {
    if (!IsArmyBattle()) {
        if (!HasBase(TypeManager::TAG_INDEX_ZOMBIE, dead) && !HasBase(TypeManager::TAG_INDEX_ENEMY, dead))
            SetupWin();
    } else if (!HasFighter(false, dead) && !IsEnemyDue()) {
        SetupWin();
    } else if (!Config::isAllySpawning && !HasFighter(true, dead)) {
        SetupLose();
    }
}

// From here on nothing can turn the battle, but the player sees his truck burn out before he is told.
void MainGamePlay::CheckLoseGame(const BaseUnit* dead) {
    if (HasBase(TypeManager::TAG_INDEX_ALLY, dead)) return;
    Book(Outcome::Lost);
    // A run ends with its hero too, and then there is nothing to see at the truck.
    if (baseUnitA && baseUnitA->unitHpData.hp <= 0) ShowFallOfTruck();
}

// ---- The books

// Every end of a battle is booked here, and the first one counts. It is on the disk together with its pay
// before anybody is told: the game may be closed at any moment.
bool MainGamePlay::Book(Outcome outcome) {
    if (!Config::stageGamePlay.End(outcome)) return false;
    MissionsGroup& missions = *GameData::Instance()->MissionsGroup();
    const int mode = Config::typeModeInGame;
    const bool isWon = outcome == Outcome::Won;
    const std::map<int, int> kills = KillsWithFalling();
    if (isWon && !Config::IsWorldMode(mode)) FinishLessons();
    mPay = LogicAPI::ClaimRewardsOfBattle(isWon ? missions.Cleared(mode, kills) : missions.Lose(mode, kills),
                                          isWon ? indexBonusCount : 0);
    CloudInfo::Instance()->SaveUserDataToCloud();  // or another device of the player would undo it
    if (isWon && mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        CloudInfo::Instance()->RemoveCurrentOpponent();
    GameData::Instance()->Save(true);
    return true;
}

// Who falls by the last blow is counted once he lies on the ground, which the reward does not wait for.
std::map<int, int> MainGamePlay::KillsWithFalling() const {
    std::map<int, int> kills = mKillsCount;
    for (const BrainUnit* brain : listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        if (unit.isHpZero && !unit.IsDead() && unit.IsFoe() && !unit.IsBase())
            ++kills[unit.infoUnit.idDataUnit];
    }
    return kills;
}

void MainGamePlay::FinishLessons() {
    if (controlTut && controlTut->isActiveTut1 &&
        controlStage->infoStage.id == ControlTutorialGP::kFirstStage)
        controlTut->CheckCompleteTut1();
    MissionsGroup& missions = *GameData::Instance()->MissionsGroup();
    if (missions.CountMissionWin() != kWinsBeforeFirstBox) return;
    GameData::Instance()->TutorialsGroup()->Finish(TutorialsGroup::PRE_UNIT);
    missions.AddCountRequestWinStreak();
}

// ---- What is seen and heard of it

// Also to whoever steers a hero at the other end of the road.
void MainGamePlay::ShowFallOfTruck() {
    SetUnActiveControlUnit();
    touchMap->LookAt(baseUnitA->baseUnitData.position.x);
}

void MainGamePlay::SetupWin() {
    // Once it is booked, that is the next one.
    const int idMission = GameData::Instance()->MissionsGroup()->CurrentMissionId();
    if (!Book(Outcome::Won)) return;
    SoundManager::Instance()->StopMusic(false);
    SoundManager::Instance()->PlaySFX(IDs::SOUND_UI_VICTORY);
    if (!IsArmyBattle()) DriveOff();
    const int stars = CountStars();
    Config::isJustWin = stars == 3;
    controlUI->ShowPopupWin(stars, KillsWithFalling(), int(timePlayBattle), mPay, indexBonusCount, idMission);
    VibrationManager::Vibrate(TapticModel::heavy);
}

int MainGamePlay::CountStars() const {
    if (!baseUnitA) return 3;
    float health = float(baseUnitA->unitHpData.hp) / float(baseUnitA->unitHpData.maxHp);
    return health >= 1 ? 3 : health >= 0.5f ? 2 : 1;
}

void MainGamePlay::DriveOff() {
    // A copy, since a base that hides leaves the list.
    for (int key : std::vector(GetListBase(TypeManager::TAG_INDEX_ALLY))) {
        BaseUnit& truck = *GetUnitDic(key);
        truck.HideInBattle();
        truck.SetNotFindTarget();  // a new target would end its drive
        truck.checkMoveColl.UnActive();
        truck.Triggers().allyMoveFinishTrigger = true;
        truck.motionUnit->SetPositionMove(kXTruckLeaves, truck.baseUnitData.position.y);
        isCheckUpdateOnFinish = true;
    }
}

void MainGamePlay::AddObjExplosionVehicleFinish(engine::SpriteRenderer* wreckage) {
    listObjFinishExplosion.push_back(wreckage);
}

void MainGamePlay::UpdateOnFinish() {
    if (!isCheckUpdateOnFinish || !baseUnitA) return;
    float bumper = baseUnitA->baseUnitData.position.x + kTruckLength;
    std::erase_if(listObjFinishExplosion, [&](const engine::Ref<engine::SpriteRenderer>& wreckage) {
        if (!wreckage) return true;
        engine::Vec3 place = wreckage->GetObject()->Position();
        if (bumper <= place.x - wreckage->WorldBounds().Size().x / 100) return false;
        controlPoolsGP->CreateExplosionVehicle(place);
        cameraShake->ShakeCameraNormal();
        SoundExplosionVehicle();
        wreckage->GetObject()->SetActive(false);
        return true;
    });
}

void MainGamePlay::SetupLose() {
    // In a run the truck and its hero may both fall, and either may do so behind the loading of a new try.
    if (Config::stageGamePlay.IsLeft() || controlUI->objPopupEndRun) return;
    SetUnActiveControlUnit();
    Book(Outcome::Lost);
    controlUI->ShowPopupLose(mPay);
    SoundManager::Instance()->StopMusic(false);
    SoundManager::Instance()->PlaySFX(IDs::SOUND_CB_GAMEOVER);
    VibrationManager::Vibrate(TapticModel::heavy);
}

void MainGamePlay::ReviceBaseAlly() {
    if (!baseUnitA) return;
    baseUnitA->GetObject()->SetActive(true);
    baseUnitA->baseUnitData.position = baseUnitA->baseUnitData.positionOld =
        baseUnitA->GetObject()->Position();
    SetupTruck();
    isDieVehicleAlly = false;
    AddRage(kRageOfRevive);
    AddEnergy(kEnergyOfRevive);
    Config::stageGamePlay.Revive();
    controlUI->ReviceGame();
    SoundManager::Instance()->PlayMusic(IDs::MUSIC_CB_MAP1, true);
}

void MainGamePlay::ActiveSpecialWave() {
    mActiveSpecialWave = true;
    controlUI->ActiveFinalWave();
}
