#include "battle/loop/MainGamePlay.h"
#include "battle/camera/CameraShake.h"
#include "battle/camera/TouchMap.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/field/BackgroundGamePlay.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "battle/spawning/UnitFactory.h"
#include "battle/stage/ControlStage.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "engine/input/Input.h"
#include "engine/time/Routine.h"
#include "framework/common/Text.h"
#include "framework/net/EmailHelper.h"
#include "menus/start/GameInitializer.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/sound/SoundManager.h"
#include "units/unit/BaseUnit.h"

using Utilities::Common::EmailHelper;

namespace {

constexpr int kLevelsReportedByName = 100;
// The lesson of automatic play stands in the second mission, and again in the third for who has ignored it.
constexpr int kStageOfAutoLesson = ControlTutorialGP::kFirstStage + 1;

void ReportLevelStart() {
    int level = GameData::Instance()->MissionsGroup()->CountMissionWin() + 1;
    Config::LogEvent(Constants::EVENT_PLAY_LEVEL, Constants::PARAM_LEVEL_START,
                     "level_" + std::to_string(level));
    if (level <= kLevelsReportedByName)
        Config::LogEvent(Utilities::Common::Format(Constants::EVENT_PLAY_LEVEL_, level));
}

std::optional<EmailHelper::Battle> BattleForCrashReport() {
    MainGamePlay* game = MainGamePlay::Instance;
    if (!game) return std::nullopt;
    EmailHelper::Battle battle{.useUnitCount = game->mUseUnitCount};
    if (int id = game->controlStage->infoStage.id) battle.stageId = id;
    MissionsGroup& missions = *GameData::Instance()->MissionsGroup();
    if (Config::typeMenuInGameMode == Config::TYPE_MODE_DESTROY_BARRIER)
        battle.battleJson = missions.GetCurrentMission().battleJsonFile;
    else if (const MissionDefinition* boss = missions.GetCurrentBossMission())
        battle.battleJson = boss->battleJsonFile;
    return battle;
}

}  // namespace

void MainGamePlay::OnCreate() {
    if (Instance) Instance->GetObject()->Destroy();
    Instance = this;
    EmailHelper::runningBattle = &BattleForCrashReport;
    BattleMainGame::OnCreate();
}

void MainGamePlay::OnStart() { StartRoutine(Start()); }

engine::Routine MainGamePlay::Start() {
    Init();
    SoundManager::Instance()->PlayMusic(IDs::MUSIC_CB_MAP1, true);
    mIsSetUp = SetupInfo();
    if (!mIsSetUp) {
        controlUI->ClickBtnMenu();
        co_return;
    }
    if (GameInitializer* initializer = GameInitializer::Instance()) initializer->SendLoadingTime();
    ReportLevelStart();

    co_await engine::NextFrame();
    CheckTutorial();
    Config::isPlayFirstBattle = true;
    SoundManager::Instance()->PlaySFX(IDs::SOUND_CB_START, true);
    OnPause(engine::Input::IsPlayerAway());  // who may have gone while it loaded
}

// The battle before may have been left at any moment, so all that battles keep outside the scene begins anew.
void MainGamePlay::Init() {
    BattleMainGame::Init();
    Config::stageGamePlay.Begin();
    ResumeGame();
    Config::isJustWin = false;
    Config::isAllySpawning = false;
    hasTutorial = false;
    controlTut->SetInfo();
    targetPosDrag->GetObject()->SetActive(false);
    modeControlUnit = TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK;
}

bool MainGamePlay::SetupInfo() {
    auto& stage = dynamic_cast<ControlStage&>(*controlStage);
    controlPoolsGP->SetFirstInfo();
    cameraShake->SetInfo();
    touchMap->SetInfo();
    if (!stage.SetupInfo()) return false;

    controlUI->SetupArrIdUnit();
    std::map<int, int> dicCount;
    std::vector<int> listIdUnitMap, listArmyPlayer;
    stage.SetUpCountUnit(dicCount, listIdUnitMap, listArmyPlayer);
    managerInfoUnit->SetInfoList(listIdUnitMap, false);
    managerInfoUnit->SetInfoList(listArmyPlayer, true);
    controlUI->SetFirstInfo();
    controlUI->SetListBtn();
    controlPoolsGP->SetupPools(dicCount);

    SetupBaseOnMap();
    SetupEnergy();
    SetInfoModeGame();
    stage.StartSetupStage();
    GameData::Instance()->GameConfigGroup()->SetOpenedStartBattleBox(false);
    if (trViewSelectUnit) {
        trViewSelectUnit->SetActive(false);
        trViewSelectUnit->SetParent(nullptr);
    }
    if (IsMission()) SetupControlUnit();
    if (Config::IsWorldMode(Config::typeModeInGame)) SetupWorldStage();
    return true;
}

void MainGamePlay::SetupBaseOnMap() {
    if (controlStage->objBg) bgGame = controlStage->objBg->GetComponent<BackgroundGamePlay>();
    if (bgGame) bgGame->SetInfo(controlStage->infoStage.idRoad, cameraShake);
    if (IsArmyBattle()) return;
    baseUnitA = UnitFactory::SpawmUnit(Config::ID_CB_BASE_ALLY, posBarrierAlly);
    if (!baseUnitA) return;
    SetupTruck();
    posSpawmAlly = baseUnitA->GetObject()->Find("posSpawm");
}

// It stands behind the road, off the grid on which all others walk.
void MainGamePlay::SetupTruck() {
    baseUnitA->SetInfoUnitGetData(Config::ID_CB_BASE_ALLY, TypeManager::TAG_INDEX_ALLY);
    baseUnitA->baseUnitData.isActiveMovePathfinding = false;
}

// Where the player sends heroes, the first devils wait for them.
void MainGamePlay::SetInfoModeGame() {
    isFirstSpawmUnitPlayer = IsArmyBattle() || Config::IsWorldMode(Config::typeModeInGame);
}

void MainGamePlay::CheckTutorial() {
    int stage = controlStage->infoStage.id;
    bool knowsAuto = GameData::Instance()->GameConfigGroup()->FirstActiveAuto();
    bool teachesSending = stage == ControlTutorialGP::kFirstStage && controlTut->isActiveTut1;
    bool teachesAuto = (stage == kStageOfAutoLesson && controlTut->isActiveTuttorialAuto) ||
                       (stage == kStageOfAutoLesson + 1 && !knowsAuto);
    hasTutorial = teachesSending || teachesAuto;
    if (teachesSending)
        controlTut->CheckActiveTut1();
    else if (teachesAuto)
        controlTut->CheckActiveTutAuto();
    else
        controlTut->GetObject()->Destroy();
}
