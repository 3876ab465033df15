#pragma once
#include <map>
#include <vector>

#include "battle/loop/BattleMainGame.h"
#include "model/economy/RewardInfo.h"
#include "units/effects/KeyedTimer.h"

class AnimSpineEffectPlay;
class AnimSpinePlay;
class AnimationUnitBase;
class AnimationUnitSkillBase;
class BackgroundGamePlay;
class ControlTutorialGP;
class ControlUIGamePlay;
class FXPartSpread;
class GoldDrop;
class InfoBtnSpawm;
class PartDrop;
class SkillBoomItem;
class TargetPosDrag;
class TouchMap;
class UpdateZ;
namespace engine {
class SpriteRenderer;
}

// The controller of the scene "GamePlay": starts the battle, makes its time, and holds the game's rules of
// food, rage, winning and losing. Figures move with every frame; all else moves in steps of 0.02 s, at most
// one a frame, so a slow device gets a slower battle.
class MainGamePlay final : public BattleMainGame {
public:
    static inline engine::Ref<MainGamePlay> Instance;  // the newest one; an older one is destroyed

    engine::Ref<ControlUIGamePlay> controlUI;
    engine::Ref<TouchMap> touchMap;
    engine::Ref<TargetPosDrag> targetPosDrag;
    engine::Ref<ControlTutorialGP> controlTut;  // gone in a battle without a lesson
    FIELDS_WITH_BASE(MainGamePlay, BattleMainGame, controlUI, touchMap, targetPosDrag, controlTut)

    // Boss battles and those between players have neither a truck nor food and rage.
    static bool IsArmyBattle() {
        return Config::typeModeInGame == Config::TYPE_MODE_BOSS ||
               Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP;
    }
    // Neither paused nor over: the player can send heroes and drop items.
    static bool TakesOrders() {
        return Config::stageGamePlay != Config::STAGE_GAMEPLAY_PAUSE &&
               Config::stageGamePlay != Config::STAGE_GAMEPLAY_FINISH;
    }
    static bool IsMission() { return Config::IsMissionMode(Config::typeModeInGame); }

    // ---- MainGamePlay.cpp: frames and steps

    void Update() override;
    void OnPause(bool paused) override;
    void UpdateInBattle(float deltaTime) override;
    void PauseGame() override;
    void ResumeGame() override;
    void TestActiveInputEvent();  // for developers: the space key makes and ends a ceasefire

    // Things enter these lists when they are first enabled and stay; inactive ones are skipped.
    std::vector<AnimationUnitBase*> listSpineUnit;  // advanced by the frame, all others by the step
    std::vector<AnimationUnitSkillBase*> listAniamtionUnitSkillUnit;
    std::vector<AnimSpinePlay*> listAnimSpinePlay;
    std::vector<AnimSpineEffectPlay*> listAnimSpineEffectPlay;
    std::vector<FXPartSpread*> listFXPartSpread;
    std::vector<GoldDrop*> listGoldDrop;
    std::vector<SkillBoomItem*> listSkillBoomItem;
    std::vector<PartDrop*> listPartDrop;
    std::vector<engine::Ref<UpdateZ>> listUpdateZ;
    std::vector<engine::Ref<InfoBtnSpawm>> listInfoBtnSpawm;
    float countTimeDeltaNeed = 0;  // frame time that no step has used yet

    // ---- MainGamePlay.Start.cpp

    void OnCreate() override;
    void OnStart() override;
    void Init() override;
    bool IsSetUp() const { return mIsSetUp; }  // never, when the stage can't be played

    static constexpr engine::Vec3 posBarrierAlly{-8.44f, -0.71f, -500};  // of the truck
    engine::Ref<engine::Object> posSpawmAlly;                            // where heroes leave it
    BaseUnit* baseUnitA = nullptr;                                       // the truck
    BaseUnit* baseUnitZ = nullptr;                                       // the devils' barrier
    engine::Ref<BackgroundGamePlay> bgGame;

    // ---- rules/MainGamePlay.Outcome.cpp

    bool CheckFinishGame(const BaseUnit* dead = nullptr) const;  // one side has no base left
    void CheckWinGame(const BaseUnit* dead);
    void CheckLoseGame(const BaseUnit* dead = nullptr);
    void SetupWin();
    void SetupLose();  // tells of it; of a truck's fall once it has burnt out
    void ReviceBaseAlly();
    void AddKillEnemy(int idDataUnit, int amount) { mKillsCount[idDataUnit] += amount; }
    void AddUseUnit(int idDataUnit, int amount) { mUseUnitCount[idDataUnit] += amount; }
    void AddBonusIndex(int amount) { indexBonusCount += amount; }
    void ActiveSpecialWave();
    void AcativeIsBossMission() { isBossMission = true; }
    // A piece of the fallen barrier, which bursts when the truck drives through it.
    void AddObjExplosionVehicleFinish(engine::SpriteRenderer* wreckage);

    using Outcome = BattleState::Outcome;
    bool isDieVehicleAlly = false;
    bool mActiveSpecialWave = false, isBossMission = false;
    std::map<int, int> mKillsCount, mUseUnitCount;
    int indexBonusCount = 0;

    // ---- rules/MainGamePlay.Energy.cpp: food (energy), rage and power-ups

    void AddEnergy(int value);
    void AddRage(int value) override;
    void UpdateTriggerAddRage() override;
    bool CheckEnergy(int cost) const { return countEnergy >= cost; }
    bool CheckRage(int cost) const { return countRage >= cost; }
    void UsePowerUp(int id);
    bool IsUsePowerUp() const { return mQuickenTimer.IsRunning() || mRegenTimer.IsRunning(); }

    int countEnergy = 0, countRage = 0;
    float timeUpEnergy = 2;                             // seconds for one point
    engine::Event<int> ActionAddEnergy, ActionAddRage;  // with the new amount
    float ratePWCdSpawn = 1, bonusCountdown = 1;        // how fast the buttons cool down
    float ratePWRegen = 1;
    float timeActivePowerUp = 0;  // of the one used last
    std::vector<int> listPowerupActive;
    engine::Event<> ActivePWDMG, ActivePWSpeed, ActivePWProtect;

    // ---- effects/MainGamePlay.Effects.cpp

    void CreateEffect(const EffectOrder& order) override;
    void SpawnEffectAtk(int idEffect, float scale, engine::Vec3 pos, bool isRight,
                        engine::Vec3 shift) override;
    BulletController* CreateBulletControler(int idUnit, int idGun, float& speed) override;
    bool SetInfoAnimSkillUnit(const SoulSkillOrder& order, BaseUnit& carrier, float timeMove,
                              engine::Vec2& scale) override;
    void ActiveFanSkill(bool isActive);

    bool isFanActive = false;  // the truck's rage blows over the field
    engine::Event<bool> actionFanActive;
    bool isFearAlly = false;
    engine::Event<bool> ActionFearAlly;

    // ---- effects/MainGamePlay.Sounds.cpp

    void ActiveStepUnitMove(BaseUnit* unit) override;
    void ActiveAttackUnit(BaseUnit* unit, bool isAttack, int index, int indexEvent) override;
    void ActiveUnitBeHit(BaseUnit* unit, const DamageIntoUnit& infoDamage) override;
    void ActiveUnitBeHitToDie(BaseUnit* unit, const DamageIntoUnit& infoDamage) override;
    void SoundExplosionVehicle() override;
    void ActiveSoundBodyFall(int key);

    // ---- effects/MainGamePlay.Hud.cpp

    bool CheckHasSkillInScroll(int keySkill) override;
    void AddBtnSkillUnit(engine::Delegate<void(const InfoCallBackUnitSkillBtn&)> use,
                         const InfoCallBackUnitSkillBtn& info) override;
    void RemoveBtnSkillUnit(int keySkill) override;
    bool CheckShowTutPerk() override;
    void CompleteTutPerk() override;
    engine::SpriteRef GetSpriteIconSkill(int indexPerk, int idUnit) override;
    void ActiveUIControl() override;
    void UnActiveUIControl() override;
    void ClickBtnSpawm() { actionStopTalk(); }

    engine::Event<> actionStopTalk;  // ends all calls for help

    // ---- steering/BattleMainGame.Steering.cpp

    void SetupControlUnit();

    // ---- world/MainGamePlay.World.cpp: a run through a world

    void CompleteNextStageInWorld() override;
    void ActiveCompleteStageInWorld() override;
    void ActiveEndWorld() override;
    void OpenShowPickAbilitiesSkillArmory() override;
    void RefeshBonusByAbilitiesSkill() override;

private:
    void UpdateRieng(float frameTime);  // riêng: apart from the step
    void UpdateCoreGame(float deltaTime);

    engine::Routine Start();
    bool SetupInfo();
    void SetupBaseOnMap();
    void SetupTruck();
    void SetInfoModeGame();
    void CheckTutorial();

    bool HasFighter(bool ofPlayer, const BaseUnit* dead) const;
    int CountStars() const;
    bool Book(Outcome outcome);  // false when the battle has ended already
    std::map<int, int> KillsWithFalling() const;
    void FinishLessons();
    void ShowFallOfTruck();
    void DriveOff();
    void UpdateOnFinish();

    void SetupEnergy();
    void UpdateEnergy(float deltaTime);
    void ActivePWQuicken();
    void ActivePWRegen();
    void CompPWQuicken();
    void CompPWRegen();
    void SpawnFoodOnMap();

    void SetupWorldStage();
    void BringMount(const BaseUnit& hero, int idMount);
    void GoToNextStage();
    void OfferAbilities();  // those that are due, and then the fight or the next stage
    void TakeAbility(int idAbility);

    bool mIsSetUp = false;
    std::vector<RewardInfo> mPay;  // of the outcome
    std::vector<engine::Ref<engine::SpriteRenderer>> listObjFinishExplosion;
    bool isCheckUpdateOnFinish = false;
    float countTimeUpEnergy = 0;
    bool triggerActiveAddRage = false;
    KeyedTimer mQuickenTimer, mRegenTimer, mFoodTimer;
};
