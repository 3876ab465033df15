#include "battle/loop/MainGamePlay.h"

#include <algorithm>

#include "ai/paths/PathfindingGridSetup.h"
#include "battle/camera/CameraShake.h"
#include "battle/camera/TouchMap.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/field/GoldDrop.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "battle/loop/CountTimeFinish.h"
#include "battle/spawning/UpdateZ.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/steering/JoystickBase.h"
#include "battle/tutorial/ControlTutorialGP.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "units/effects/debris/FXPartSpread.h"
#include "units/effects/debris/PartDrop.h"
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/effects/players/AnimSpinePlay.h"
#include "units/figures/AnimationUnitBase.h"
#include "units/projectiles/SkillBoomItem.h"

REGISTER_COMPONENT(MainGamePlay)

void MainGamePlay::Update() {
    // Behind the loading screen a battle that was left stands still, so that nothing more comes of it.
    if (!mIsSetUp || Config::stageGamePlay.IsLeft()) return;
    UpdateRieng(engine::Time::Delta());
    countTimeDeltaNeed += engine::Time::Delta();
    // Time that slow frames have left over must not run down behind a pause.
    if (countTimeDeltaNeed < deltaTime || engine::Time::Scale() == 0) return;
    countTimeDeltaNeed -= deltaTime;
    engine::Glide::Step step(countTimeDeltaNeed);
    UpdateCoreGame(deltaTime);
}

void MainGamePlay::UpdateRieng(float frameTime) {
    UpdateActive(listSpineUnit, frameTime);
    UpdateCheckSelectUnitControl();
}

void MainGamePlay::UpdateCoreGame(float deltaTime) {
    countTimeFinishSystem->UpdateMe(deltaTime);
    UpdateInBattle(deltaTime);
    UpdateOnFinish();
}

void MainGamePlay::UpdateInBattle(float deltaTime) {
    UpdateActive(listAniamtionUnitSkillUnit, deltaTime);
    BattleMainGame::UpdateInBattle(deltaTime);
    UpdateActive(listAnimSpinePlay, deltaTime);
    UpdateActive(listAnimSpineEffectPlay, deltaTime);
    UpdateActive(listFXPartSpread, deltaTime);
    UpdateActive(listGoldDrop, deltaTime);
    UpdateActive(listSkillBoomItem, deltaTime);
    UpdateActive(listPartDrop, deltaTime);
    UpdateActive(listUpdateZ, deltaTime);
    UpdateActive(listInfoBtnSpawm, deltaTime);
    UpdateEnergy(deltaTime);
}

void MainGamePlay::PauseGame() {
    Config::stageGamePlay.SetPaused(true);
    engine::Time::SetScale(0);
}

void MainGamePlay::ResumeGame() {
    Config::stageGamePlay.SetPaused(false);
    engine::Time::SetScale(1);
}

void MainGamePlay::OnPause(bool paused) {
    if (paused && mIsSetUp && !controlUI->IsPopupShown()) controlUI->ClickBtnPause();
}

void MainGamePlay::TestActiveInputEvent() {
    if (std::ranges::count(engine::Input::Typed(), " ", &engine::Keystroke::text) == 0) return;
    if (Config::stageGamePlay == Config::STAGE_GAMEPLAY_CEASEFIRE)
        Config::stageGamePlay.SetCeasefire(false);
    else
        ActiveCeasefire();
}
