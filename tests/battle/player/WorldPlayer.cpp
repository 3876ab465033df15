#include "battle/player/WorldPlayer.h"

#include <cmath>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/player/BattleRun.h"
#include "battle/popups/PopupEndRun.h"
#include "battle/popups/PopupPickAbility.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/stage/InfoDoorData.h"
#include "battle/steering/JoystickBase.h"
#include "battle/steering/UIControlUnit.h"
#include "battle/world/HeroAbilities.h"
#include "battle/world/WorldControlStage.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

namespace {

using Phase = engine::Touch::Phase;
constexpr int kThumbOfStick = 1, kThumbOfButtons = 0;
constexpr int kStepsOfTurn = 10;
constexpr float kInLine = 0.2f;

bool IsShown(const engine::Component* popup) { return popup && popup->GetObject()->ActiveInHierarchy(); }

const BaseUnit* NearestFoe(engine::Vec2 from) {
    const BaseUnit* nearest = nullptr;
    for (const BaseUnit* devil : BattleRun::Units(BattleRun::kDevils)) {
        auto way = [from](const BaseUnit* unit) {
            return (engine::Vec2(unit->baseUnitData.position) - from).Length();
        };
        if (!nearest || way(devil) < way(nearest)) nearest = devil;
    }
    return nearest;
}

}  // namespace

void WorldPlayer::Frame() { mProbe.run.Frames(1, BattleMainGame::deltaTime); }

void WorldPlayer::Tap(const engine::Object& widget) {
    engine::Vec2 pixels = mProbe.PlaceOnScreen(widget);
    for (Phase phase : {Phase::Began, Phase::Ended}) {
        engine::Input::FeedTouch(kThumbOfButtons, phase, pixels);
        Frame();
    }
}

// The stick appears under the thumb, which lies on the grass at the left.
void WorldPlayer::Steer(engine::Vec2 direction) {
    const engine::Camera& camera = *engine::Camera::Main();
    engine::Vec2 rest = camera.GetObject()->Position() + engine::Vec3{-5, -3.4f};
    // A thumb that came down too early, while the stage was still loading, holds nothing.
    bool steers =
        direction != engine::Vec2{} && (!mSteers || MainGamePlay::Instance->joystickInput->touchStart);
    if (!steers && !mSteers) return;
    const engine::Vec2 from = camera.WorldToScreen(rest),
                       to = camera.WorldToScreen(rest + direction.Normalized());
    if (!mSteers) {
        engine::Input::FeedTouch(kThumbOfStick, Phase::Began, from);
        Frame();  // in which the stage, and the camera with it, may go
    }
    engine::Input::FeedTouch(kThumbOfStick, steers ? Phase::Moved : Phase::Ended, to);
    mSteers = steers;
}

WorldResult WorldPlayer::Play() {
    WorldResult result;
    mPicks = 0;
    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    result.idsOfStages = run.listIdStageCreate;
    engine::Ref<MainGamePlay> stage = MainGamePlay::Instance;
    double seconds = 0;
    auto note = [&] {
        result.secondsOfStages.push_back(std::round(seconds * 10) / 10);
        result.seconds += seconds;
    };
    for (int turns = int(mostSeconds / BattleMainGame::deltaTime / kStepsOfTurn) * 20; turns > 0; --turns) {
        Act();
        if (stage != MainGamePlay::Instance) {
            note();
            stage = MainGamePlay::Instance;
            mSteers = false;
        }
        if (!stage) break;
        seconds = stage->timePlayBattle;
        if (seconds > mostSeconds || IsShown(stage->controlUI->objPopupEndRun)) break;
    }
    note();
    result.seconds = std::round(result.seconds * 10) / 10;
    result.won = Config::stageGamePlay.outcome() == BattleState::Outcome::Won;
    result.stages = run.indexBonusEnemy;
    result.picks = mPicks;
    return result;
}

bool WorldPlayer::PlayUntil(const std::string& sight) {
    float seconds = std::strtof(sight.c_str(), nullptr);
    constexpr float kMostOfARun = 1500;
    float most = seconds > 0 ? seconds : sight == "end" ? kMostOfARun : mostSeconds;
    for (int turns = int(most / BattleMainGame::deltaTime / kStepsOfTurn); turns > 0; --turns) {
        Act();
        const MainGamePlay* game = MainGamePlay::Instance;
        if (!game) continue;
        if (sight == "pick" && IsShown(game->controlUI->objPopupPickAbility)) return true;
        if (sight == "door" && game->isShowPosrtNext) return true;
        if (sight == "end" && IsShown(game->controlUI->objPopupEndRun)) return true;
    }
    return seconds > 0;
}

void WorldPlayer::Act() {
    const MainGamePlay& game = *MainGamePlay::Instance;
    const BaseUnit* hero = game.GetUnitDic(game.keyUnitControl);
    if (!PickCard() && hero) {
        if (const InfoDoorData* door = NextDoor())
            Steer(door->basedata.position - hero->baseUnitData.position);
        else
            Fight(*hero);
    }
    for (int step = 0; step < kStepsOfTurn; ++step) Frame();
}

bool WorldPlayer::PickCard() {
    const PopupPickAbility* offer = MainGamePlay::Instance->controlUI->objPopupPickAbility;
    if (!IsShown(offer)) return false;
    Steer({});
    for (int i = 0; i < 25; ++i) Frame();
    Tap(*offer->cards.front()->GetObject());
    if (IsShown(offer)) return true;
    ++mPicks;
    if (onPicked) onPicked();
    return true;
}

// The armory first, and then the way out.
const InfoDoorData* WorldPlayer::NextDoor() const {
    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    const InfoDoorData* next = nullptr;
    for (const InfoDoorData& door : MainGamePlay::Instance->listDoorCompleteStage) {
        if (!door.basedata.isOpen) continue;
        bool isArmory = door.basedata.type == TypeManager::TYPE_DOOR_OPEN_ARMORY;
        if (isArmory && run.stageVuaNhanSkillArmory != run.indexStageInWorld) return &door;
        if (door.basedata.type == TypeManager::TYPE_DOOR_COMPLETE_STAGE) next = &door;
    }
    return next;
}

void WorldPlayer::Fight(const BaseUnit& hero) {
    const engine::Vec2 place = hero.baseUnitData.position;
    const BaseUnit* foe = NearestFoe(place);
    if (!foe) return Steer({});
    engine::Vec2 way = engine::Vec2(foe->baseUnitData.position) - place;
    float reach = hero.infoUnit.basedata.rangeAttackX, gap = std::abs(way.x);
    bool isShooter = HeroAbilities::Shoots(hero);

    if (isShooter && gap < reach / 3 && place.x > -7) return Steer({-1, way.y > 0 ? -0.3f : 0.3f});
    if (gap > reach) return Steer(way);
    if (std::abs(way.y) > kInLine) return Steer({0, way.y});
    bool looksAway = hero.baseUnitData.facingRight != (way.x > 0);
    Steer(looksAway ? engine::Vec2{way.x, 0} : engine::Vec2{});
    if (looksAway) return;
    const UIControlUnit& buttons = *MainGamePlay::Instance->controlUI->uIControlUnit;
    for (const BtnSkillControlUnitUI* skill : buttons.listBtnSkillControlUnitUI)
        if (skill->GetObject()->ActiveInHierarchy() && !skill->isActiveCd &&
            !skill->objImgIconLock->ActiveSelf())
            Tap(*skill->GetObject());
    Tap(*buttons.btnAttack->GetObject());
}
