#pragma once
#include <map>
#include <memory>
#include <memory_resource>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Prefetch.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "units/records/BattleClock.h"
#include "units/records/ShotEnds.h"

class AwarenessUnitSystem;
class BaseArea;
class BaseUnit;
class BoPhatSkillUpdateSystem;
class BrainUnit;
class BtnAttackControlUnitUI;
class BtnSkillControlUnitUI;
class BulletController;
class BulletMoveSystem;
class CameraShake;
class CheckBeHitSystem;
class CheckMoveCollSystem;
class CheckSelectControlUnitSystem;
class ControlGroupArmy;
class ControlPoolsGP;
class ControlStageBase;
class CoreMainGameHelper;
class CountTimeFinish;
class EffectOnUnit;
class ElementInfoSpawnUnit;
class InfoDoorData;
class InfoMySelf;
class JoystickBase;
class ManagerInfoUnit;
class MotionUpdateSystem;
class PathfindingGridSetup;
class SkillUpdateUnitSystem;
class SpeechUnit;
class SystemKoTrungUnit;
class SystemUpdatePathfindingUnit;
class UnitAreaJoinSystem;
class UnitFindTargetSystem;
class UnitTalkSystem;
struct AllInfoGuns;
struct AllInfoItemDie;
struct AllInfoSurfaceAreaData;
struct BulletShot;
struct DamageIntoUnit;
struct EffectOrder;
struct InfoUnitData;
struct UnitHpData;
struct InfoAttackUnit;
struct InfoBlow;
struct InfoCallBackUnitSkillBtn;
struct InfoDoor;
struct InfoEnemyWave;
struct InfoItemDieData;
struct InfoPathfindingUnit;
struct InfoSkillAttackAdd;
struct InfoSkillUnit;
struct InfoSkillUnitData;
struct LinkedSkill;
struct PathfindingInBgData;
struct SoulSkillOrder;
struct SummonOrder;
struct SurfaceOrder;

// A battle without its game: who is on the field, the systems that move them, and the fixed order in which
// one step runs those. Units tell it what happens through the hooks at the end, which MainGamePlay fills with
// the game's rules, sounds, effects and HUD; everybody reaches it as MainGamePlay::Instance.
//
// Units are known by keys above 0. Whoever remembers a unit across steps keeps the key and asks GetUnitDic.
class BattleMainGame : public engine::Component {
public:
    BattleMainGame();
    ~BattleMainGame() override;

    // Set in the scene.
    engine::Curve curveY_Up, curveY_Down;     // of jumps and throws
    engine::Ref<engine::Object> handTutPerk;  // the template of the hand over a touch skill
    engine::Ref<engine::Object> parentCamera;
    engine::Ref<CameraShake> cameraShake;
    engine::Ref<JoystickBase> joystickInput;
    engine::Ref<ControlStageBase> controlStage;
    engine::Ref<ControlPoolsGP> controlPoolsGP;
    engine::Ref<PathfindingGridSetup> pathfindingGridSetup;
    engine::Ref<engine::Object> trViewSelectUnit;  // the marker over the steered unit
    FIELDS(BattleMainGame, curveY_Up, curveY_Down, handTutPerk, parentCamera, cameraShake, joystickInput,
           controlStage, controlPoolsGP, pathfindingGridSetup, trViewSelectUnit)

    static constexpr float deltaTime = BattleClock::kStepSeconds;
    static inline bool hasTutorial = false;  // a lesson runs in this battle

    // What the attacks of each side can hit, as masks of physics layers.
    static constexpr unsigned layerMaskOfBuffAlly = 1u << Config::LAYER_MASK_ALLY;
    static constexpr unsigned layerBlockLand = 1u << Config::LAYER_MASK_BLOCK_LAND;
    static constexpr unsigned layerArea = 1u << Config::LAYER_MASK_SURFACE_AREA;
    static constexpr unsigned layerAreaUnit =
        1u << Config::LAYER_MASK_ZOMBIE | 1u << Config::LAYER_MASK_ENEMY | layerMaskOfBuffAlly | layerArea;
    static constexpr unsigned layersOfAllies = layerMaskOfBuffAlly | 1u << Config::LAYER_MASK_BARRIER_ALLY;
    static constexpr unsigned layersOfEnemies =
        1u << Config::LAYER_MASK_ENEMY | 1u << Config::LAYER_MASK_BARRIER_ENEMY;
    static constexpr unsigned layersOfZombies =
        1u << Config::LAYER_MASK_ZOMBIE | 1u << Config::LAYER_MASK_BARRIER_ZOMBIE;
    static constexpr unsigned layerMaskOfDameSoul = layerAreaUnit, layerMaskDamageAllUnit = layerAreaUnit;
    static constexpr unsigned layerMaskDamageAll =
        layersOfAllies | layersOfEnemies | layersOfZombies | layerArea;
    static constexpr unsigned layerMaskOfDameZombieRangeNotArea = layersOfAllies | layersOfEnemies;
    static constexpr unsigned layerMaskOfDameAllyRangeNotArea = layersOfZombies | layersOfEnemies;
    static constexpr unsigned layerMaskOfDameEnemyRangeNotArea = layersOfZombies | layersOfAllies;
    static constexpr unsigned layerMaskOfDameZombieMelee = layerMaskOfDameZombieRangeNotArea | layerArea,
                              layerMaskOfDameZombieRange = layerMaskOfDameZombieMelee,
                              layerMaskOfDameZombieMeleeNotBase = layerMaskOfDameZombieMelee;
    static constexpr unsigned layerMaskOfDameAllyMelee = layerMaskOfDameAllyRangeNotArea | layerArea,
                              layerMaskOfDameAllyRange = layerMaskOfDameAllyMelee,
                              layerMaskOfDameAllyMeleeNotBase = layerMaskOfDameAllyMelee;
    static constexpr unsigned layerMaskOfDameEnemyMelee = layerMaskOfDameEnemyRangeNotArea | layerArea,
                              layerMaskOfDameEnemyRange = layerMaskOfDameEnemyMelee,
                              layerMaskOfDameEnemyMeleeNotBase = layerMaskOfDameEnemyMelee;

    // ---- BattleMainGame.cpp: what it owns, and the tables of the whole battle

    void OnCreate() override;
    void OnDisable() override;
    virtual void Init();

    std::unique_ptr<CountTimeFinish> countTimeFinishSystem;
    std::unique_ptr<ControlGroupArmy> controlGroupArmy;
    std::unique_ptr<CoreMainGameHelper> coreMainGameHelper;
    std::unique_ptr<UnitFindTargetSystem> unitFindTargetSystem;
    std::unique_ptr<AwarenessUnitSystem> awarenessUnitSystem;
    std::unique_ptr<MotionUpdateSystem> motionUpdateSystem;
    std::unique_ptr<CheckMoveCollSystem> checkMoveCollSystem;
    std::unique_ptr<SystemKoTrungUnit> systemKoTrung;  // keeps units from standing in each other
    std::unique_ptr<CheckBeHitSystem> checkBeHitSystem;
    std::unique_ptr<BulletMoveSystem> bulletMoveSystem;
    std::unique_ptr<SkillUpdateUnitSystem> skillUpdateUnitSystem;
    std::unique_ptr<BoPhatSkillUpdateSystem> boPhatSkillUpdateSystem;  // emitters of bullets
    std::unique_ptr<UnitAreaJoinSystem> unitAreaJoinSystem;
    std::unique_ptr<UnitTalkSystem> unitTalkSystem;
    std::unique_ptr<CheckSelectControlUnitSystem> checkSelectControlUnitSystem;
    std::unique_ptr<SystemUpdatePathfindingUnit> pathfinding;
    ManagerInfoUnit* managerInfoUnit = nullptr;

    // Never none after Init: a table whose file is missing is empty.
    const AllInfoGuns* allInfoGuns = nullptr;
    const AllInfoItemDie* allInfoItemDie = nullptr;
    const AllInfoItemDie* allInfoPartDieExplosion = nullptr;
    const InfoSkillAttackAdd* infoSkillAttackAdd = nullptr;
    std::unique_ptr<AllInfoSurfaceAreaData> allInfoSurfaceAreaData;

    const InfoItemDieData* GetInfoItemDieData(int idUnit) const;
    const InfoItemDieData* GetInfoItemDieExplosionData(int idUnit) const;
    // From the unit's own lists, or with isDataOutMy from the added ones. An index that is not there gives
    // the all-zero record and a line in the log.
    int GetIndexInfoAttackUnit(const InfoUnitData& infoUnit, int idAttack, bool isDataOutMy) const;
    const InfoAttackUnit& GetInfoAttackUnit(const InfoUnitData& infoUnit, int index, bool isDataOutMy) const;
    int GetIndexInfoSkillUnit(const InfoUnitData& infoUnit, int idSkill, bool isDataOutMy) const;
    const InfoSkillUnit& GetInfoSkillUnit(const InfoUnitData& infoUnit, int index, bool isDataOutMy) const;

    // ---- BattleMainGame.Step.cpp

    virtual void UpdateInBattle(float deltaTime);
    void ActiveCeasefire();

    double timePlayBattle = 0;
    // What the step walks. Things enter these lists themselves; those whose object is inactive are skipped.
    std::vector<BrainUnit*> listBrainUnit;                // of the units in battle, the oldest first
    std::vector<BulletController*> listBulletController;  // in flight
    std::vector<BaseArea*> listBaseArea;                  // all that were ever made
    std::vector<EffectOnUnit*> listEffectOnUnit;
    std::vector<SpeechUnit*> listSpeechUnit;

    // ---- BattleMainGame.Registry.cpp

    void SetupCountDicCountUnit();
    void AddDicUnitAll(BaseUnit* unit, int keyDicUnit);  // a key of 0 or less asks for a fresh one
    BaseUnit* GetUnitDic(int keyDicUnit) const;          // none for a key that is not there
    void RemoveDicUnitAll(int keyDicMain);
    void AddBrainUnitIntoList(BrainUnit* brain);
    void RemoveBrainUnitList(BrainUnit* brain);

    void AddUnitInBattle(const BaseUnit& unit);
    void RemoveBattle(const BaseUnit& unit);
    void AddMountBattle(int key);
    void RemoveMountBattle(int key);
    void AddCountUnit(int idUnit, int indexTag);
    void RemoveCountUnit(int idUnit, int indexTag);
    int GetCountUnit(int idUnit, int indexTag) const;  // enemies and zombies are counted together
    void AddListEnemyInBattle(int key, int indexTag);
    void RemoveListEnemyInBattle(const BaseUnit* unit);

    // Keys, by army group.
    const std::vector<int>& GetListBase(int idGroup) const;
    const std::vector<int>& GetListUnit(int idGroup) const;  // all but the bases
    const std::vector<int>& GetListAllUnit(int idGroup) const;
    const std::vector<int>& GetListUnitGround(int idGroup) const;
    const std::vector<int>& GetListUnitFly(int idGroup) const;
    void GetListFindTargetUnit(std::vector<int>& listResult, int idGroupCheck, float rangFindTargetFly) const;

    void AddInfoVatThe(int key, InfoMySelf* body);  // vật thể: body
    InfoMySelf* GetInfoVatThe(int key) const;
    void RemoveItemVat(int key);
    void AddArea(BaseArea* area);
    void RemoveArea(BaseArea* area);
    void ActiveAreaOnBattle(const BaseArea* area);

    void FirstSpawmUnitPlayer();
    void UnitUseGun(int key, int idGun);
    void ActiveSkillUnitLink(std::span<const int> keys, const LinkedSkill& linked, float delayPerLink);

    int countDicCountUnit = 0;  // the last key handed out
    std::vector<int> listEnemyInBattle;
    std::vector<int> listUnitMount;      // that nobody rides
    std::vector<BaseArea*> listSurface;  // on the ground now
    bool isFirstSpawmUnitPlayer = false;
    engine::Event<> actionActiveFirstSpawm;

    // ---- BattleMainGame.SpawnQueue.cpp: what is ordered during a step comes at its end

    void AddElementInfoSpawnUnit(SummonOrder order, float delayTime = 0);
    void AddElementInfoSpawnUnit(int idUnit, engine::Vec3 posStart, int idGroup);
    void CreateUnitSoulSkill(SoulSkillOrder order, float delayTime = 0);
    void AddElementInfoSpawnSurfaceArea(SurfaceOrder order, float delayTime = 0);
    bool isClearAllEnemyUnit() const;  // none lives, and none is ordered
    bool IsEnemyDue() const;           // one comes at the end of this step
    engine::Vec3 GetPosSpawnUnit(int idPos) const;

    void SpawnBulletUnit(BulletShot shot);  // one that a skill fires, from the height of a chest
    // Stops the bullets of one side, or with isIgnore those of all others; below 0 every one.
    void ClearBullet(int indexTag, bool isIgnore);

    int countEnemyWaitSpawn = 0;  // ordered and not yet due

    // ---- BattleMainGame.Moves.cpp and BattleMainGame.Mounts.cpp

    // Of the background, or else that of the open road. A try-out takes it from the editor's folder.
    static std::optional<PathfindingInBgData> PathMapOf(int idBg, bool isTryOut);
    void LoadPath(int idBg);
    void LoadInfoPath(const PathfindingInBgData* data);
    static void CheckCameraFollow(float& x, float& y);   // keeps the view inside the stage
    int GetTypeNodeFindingpath(engine::Vec3 pos) const;  // -1 outside the grid
    // The same, and the middle of that cell.
    int GetInfoNodeFindingpath(engine::Vec3 pos, engine::Vec2& posNode) const;
    // A cell that the unit can walk to, as far away as the half sizes allow; else its own place.
    engine::Vec3 GetPosInRange(const BaseUnit* unit, int halfX, int halfY) const;
    void ActiveLinkMount(int keyMount, int keyRider);

    bool isMapPathfinding = true;

    // ---- rules/BattleMainGame.Outcome.cpp

    bool CheckDieUnitToCheckFinishGame(BaseUnit* unit);  // true when this death has ended the battle
    bool HasBase(int idGroup, const BaseUnit* dead = nullptr) const;  // one that stands, besides the dead
    bool isFinalWave() const;
    void ActiveSaveCompleteMap();
    void CreateDoorCompleteStage();
    void AddInfoDoor(const InfoDoor& door);

    bool isShowPosrtNext = false;  // the door out of a world's stage is open
    bool isSaveCompleteMap = false;
    std::vector<InfoDoorData> listDoorCompleteStage;

    // ---- steering/BattleMainGame.Steering.cpp: one hero under the player's hand

    void UpdateCheckSelectUnitControl();
    void SetActiveControlUnit(int key);
    void TriggerActiveControlUnit();
    void SetUnActiveControlUnit();
    void CheckActiveBtnControlDongBo();  // đồng bộ: in step with the battle
    void SetInfoBtnSkillControlUnitUI(BtnAttackControlUnitUI* btnAttack,
                                      const std::vector<engine::Ref<BtnSkillControlUnitUI>>& listBtnSkill);
    engine::Vec3 GetMouseWorldPosition(engine::Vec2 screenPoint) const;
    virtual void ActiveAutoSpawnUnit();
    virtual void UnActiveAutoSpawnUnit();
    virtual void ActiveBtnA();
    virtual void ActiveBtnSkill(int keySkill);

    bool isCanSelectUnitControl = false;
    int keyUnitControlTrigger = -1;  // chosen by the last tap, taken in the next step
    bool isTriggerControlUnit = false;
    int keyUnitControl = -1;  // the unit that the player steers
    int modeControlUnit = TypeManager::MODE_CONTROL_UNIT_AUTO_ATTACK;
    bool isTriggerBtnA = false, isTriggerBtnSkill = false;
    int keySkillActiveControl = 0;
    int countAtkControl = 1;  // the attack button goes round the unit's attacks
    bool isActiveAutoSpawnUnit = false;

    // ---- Hooks: what happens on the field

    virtual void ActiveCollMountWild(int keyMount, int keyRider) { ActiveLinkMount(keyMount, keyRider); }
    virtual void CreateEffect(const EffectOrder&) {}
    virtual void SpawnEffectAtk(int /*idEffect*/, float /*scale*/, engine::Vec3 /*pos*/, bool /*isRight*/,
                                engine::Vec3 /*shift*/) {}
    virtual BulletController* CreateBulletControler(int /*idUnit*/, int /*idGun*/, float& /*speed*/) {
        return nullptr;
    }
    // Gives the thrown thing its place on its carrier, and its size. True if it strikes only as it lands.
    virtual bool SetInfoAnimSkillUnit(const SoulSkillOrder&, BaseUnit& /*carrier*/, float /*timeMove*/,
                                      engine::Vec2& /*scale*/) {
        return false;
    }
    virtual void ActiveStepUnitMove(BaseUnit* unit);  // a footstep, which may cost stamina
    virtual void ActiveAttackUnit(BaseUnit*, bool /*isAttack*/, int /*index*/, int /*indexEvent*/) {}
    virtual void ActiveUnitBeHit(BaseUnit*, const DamageIntoUnit&) {}
    virtual void ActiveUnitBeHitToDie(BaseUnit*, const DamageIntoUnit&) {}
    virtual void SoundExplosionVehicle() {}

    // ---- Hooks: the player's side

    virtual void PauseGame() {}
    virtual void ResumeGame() {}
    virtual void AddRage(int /*value*/) {}
    virtual void UpdateTriggerAddRage() {}
    virtual bool CheckHasSkillInScroll(int /*keySkill*/) { return false; }
    virtual void AddBtnSkillUnit(engine::Delegate<void(const InfoCallBackUnitSkillBtn&)>,
                                 const InfoCallBackUnitSkillBtn&) {}
    virtual void RemoveBtnSkillUnit(int /*keySkill*/) {}
    virtual bool CheckShowTutPerk() { return false; }
    virtual void CompleteTutPerk() {}  // the player has tapped a hero's skill
    virtual engine::SpriteRef GetSpriteIconSkill(int /*indexPerk*/, int /*idUnit*/) { return {}; }
    virtual void ActiveUIControl() {}
    virtual void UnActiveUIControl() {}

    // ---- Hooks that are called, but that nobody hears in this game

    virtual void CheckAllyFear() {}
    virtual void SetInfoCreateUnitSoulSkill(int /*idItemDrop*/, bool /*isRight*/, engine::Vec3& /*start*/) {}
    virtual void ActiveReloadBullet(int /*keyDicMain*/) {}
    virtual void SoundUnitDie(BaseUnit*, const DamageIntoUnit&) {}
    virtual void SoundUnitBeHit(BaseUnit*, const DamageIntoUnit&) {}
    virtual void SoundReloadGun(int /*idBullet*/) {}
    virtual void SoundBulletFire(int /*idGun*/) {}
    virtual void ActiveUIReloading() {}
    virtual void ReloadingUIDone() {}
    virtual void UpdateUIInfoHP(const UnitHpData&) {}
    virtual void UpdateUIInfoGun(int /*indexBullet*/, float /*bonusRideReducBulletFire*/) {}
    virtual void UpdateUIInfoCdReloadGun(float /*shareLeft*/) {}

    // ---- Hooks: runs through a world

    virtual void ActiveWorldLose();
    virtual void ActiveSlowWorldComplete();
    virtual void ShowRewardCompleteStage();
    virtual void ActiveCompleteClearStageModeAutoAttack();
    virtual void CompleteNextStageInWorld() {}
    virtual void ActiveCompleteStageInWorld() {}
    virtual void ActiveEndWorld() {}
    virtual void OpenShowPickAbilitiesSkillArmory() {}
    virtual void ActiveCompletePickSkillArmory() {}
    virtual void RefeshBonusByAbilitiesSkill() {}
    virtual void ActiveGoldStart(int /*gold*/) {}
    virtual void AddCurrenciGold(int /*amount*/) {}

protected:
    // Calls UpdateMe of each entry that is running. Those who join meanwhile wait for the next walk.
    template <class List>
    static void UpdateActive(const List& list, float seconds) {
        constexpr size_t kAhead = 4;
        for (size_t i = 0, length = list.size(); i < length && i < list.size(); ++i) {
            if (i + kAhead < list.size()) engine::Prefetch(list[i + kAhead], 2);
            if (list[i] && list[i]->IsRunning()) list[i]->UpdateMe(seconds);
        }
    }

private:
    // The phases of a step, in their order.
    void UpdateSkillsBetweenPlans();
    void UpdateBullets(float deltaTime);
    void UpdateHits(float deltaTime);
    void UpdatePaths();
    void UpdateAreaSurface(float deltaTime);
    void UpdateBaseUnit(float deltaTime);
    void UpdateSkillsAndGround(float deltaTime);
    void UpdateMotion(float deltaTime);
    void UpdateMainUnit();
    void LateUpdateUnits();
    void UpdateCheckLinkMount();
    void UpdateListElementInfoSpawnUnit();

    template <class Act>
    void ForUnitsNewestFirst(Act act);
    void UnitUpdateRequests(BaseUnit& unit);
    void UnitUpdateMoveInMain(BaseUnit& unit, engine::Vec2 directionMove);
    engine::Vec2 StopAtWalls(BaseUnit& unit);
    void EnterCell(BaseUnit& unit, bool followsPath);
    void HeadForPathCell(BaseUnit& unit);
    void UnitUpdateLinkMount(BaseUnit& mount);
    void UnitUpdateJoinDoor(const BaseUnit& unit);
    ElementInfoSpawnUnit& GetElementInfoSpawnUnit();
    bool CheckFinishWorldStage(const BaseUnit& dead);

    // Filled anew in every step.
    std::vector<InfoPathfindingUnit*> infoPathfindingUnits;
    std::vector<engine::Vec2> resultDirectionMove, resultOffsetMove;  // as listBrainUnit

    std::map<int, int> dicCountUnitAlly, dicCountUnitZombie;  // by unit id
    // By key, and in no order. Every thrown skill is a unit, so the entries of those who left are used again.
    std::pmr::unsynchronized_pool_resource mEntryPool;
    std::pmr::unordered_map<int, BaseUnit*> dicCountUnit{&mEntryPool};
    std::pmr::unordered_map<int, InfoMySelf*> dicInfoUnit{&mEntryPool};
    std::vector<std::unique_ptr<ElementInfoSpawnUnit>> listElementInfoSpawnUnit;
    std::vector<std::unique_ptr<ElementInfoSpawnUnit>> listElementInfoSpawnUnitSave;  // spent, to be reused
    std::unique_ptr<InfoDoor> infoDoorCompleStage;
};
