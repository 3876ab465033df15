#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "model/BattleState.h"
#include "model/IDs.h"

struct InfoStage;
struct InfoWorldStage;
struct PathfindingInBgData;

// What the menus tell a battle before it is loaded, what the battle tells the others while it runs, and the
// geometry of the battlefield. None of it is saved.
class Config {
public:
    // Battle modes; there is no mode 2.
    static constexpr int TYPE_MODE_DESTROY_BARRIER = 0;  // a mission: destroy the enemy's base
    static constexpr int TYPE_MODE_BOSS = 1;
    static constexpr int TYPE_MODE_DESTROY_BARRIER_BONUS = 3;
    static constexpr int TYPE_MODE_SOLO_CLEAR_MAP = 4;
    static constexpr int TYPE_MODE_REST = 5;
    static constexpr int TYPE_MODE_SOLO_CLEAR_MAP_BOSS = 6;
    static constexpr int TYPE_MODE_DESTROY_BARRIER_PVP = 7;
    static constexpr int TYPE_MODE_DAY_LANE = 8;
    static constexpr bool IsMissionMode(int mode) {
        return mode == TYPE_MODE_DESTROY_BARRIER || mode == TYPE_MODE_DESTROY_BARRIER_BONUS;
    }
    // The modes of the stages that a run through a world is made of.
    static constexpr bool IsWorldMode(int mode) {
        return mode == TYPE_MODE_SOLO_CLEAR_MAP || mode == TYPE_MODE_REST ||
               mode == TYPE_MODE_SOLO_CLEAR_MAP_BOSS;
    }

    // States of a battle.
    static constexpr int STAGE_GAMEPLAY_PLAYING = 1;
    static constexpr int STAGE_GAMEPLAY_PAUSE = 2;
    static constexpr int STAGE_GAMEPLAY_FINISH = 3;
    static constexpr int STAGE_GAMEPLAY_CEASEFIRE = 4;

    static inline int typeMenuInGameMode = 0;  // the mode that the player chose: 0, 1 or 7
    static inline int typeModeInGame = 0;      // the mode of the running battle's stage
    static inline BattleState stageGamePlay;
    static inline bool isPlayFirstBattle = false;  // there was a battle since the start of the game
    static inline bool isJustWin = false;          // the last battle was won with three stars
    static inline bool isHardMode = false;
    static inline bool isAllySpawning = false;  // the army is being placed: no death ends the battle yet
    static inline bool isOnBlood = true;
    static inline bool isNewDayAdManager = false;  // the game was started for the first time on this day
    static inline bool isLoadHttp = false;         // design data was downloaded for this run

    // Test runs of the editor.
    static inline bool gpTestStage = false;
    static inline int stageTryTest = 101;
    static inline bool gpTestWorld = false;
    static inline int worldTryTest = 1;
    static inline int idStageSelect = 116;    // shown by the battle's stage stepper
    static inline int indexMaxIdStage = 117;  // and its end

    static constexpr int timeShowWarning = 20;       // whole seconds before a special wave
    static constexpr float kcAllyWaitFire = 0.3f;    // how near a fire makes an ally wait
    static constexpr float xStartTargetPos = 0;      // where the marker of a dragged hero appears
    static constexpr float xMinFindTarget = -7.88f;  // targets count between these two
    static constexpr float xMaxFindTarget = 7.36f;
    static constexpr float tileMatKhang = 0.33f;  // above this share of health, hits show armour, not blood
    static constexpr int maxRage = 100;
    static constexpr int maxEnergy = 100;
    static constexpr float rangeDropBoom = 6.5f;  // how far ahead a held throw aims
    static inline engine::Vec2 cameraView, cameraViewHalf;

    // Where the player's army stands in a boss battle.
    static const std::array<engine::Vec2, 16> posAllySpawnBossMod;
    // Spawn slots: rows of slots 0 to 4, limits of slots 5 to 9, points of slots 10 to 17.
    static constexpr float xSpawm = 9.18f;
    static constexpr std::array<float, 5> ySpawm{-3.07f, -2.64f, -2.23f, -1.84f, -1.45f};
    static constexpr std::array<float, 6> xPosRandom{0.91f, 3.64f, 6.37f, 8.98f, -1.89f, -4.87f};
    static const std::array<engine::Vec2, 8> posSpawn;
    static constexpr int SLOT_ALLY_MODE_BOSS = 13;

    // Physics layers, as numbers.
    static constexpr int LAYER_MASK_ZOMBIE = 9;
    static constexpr int LAYER_MASK_ENEMY = 10;
    static constexpr int LAYER_MASK_ALLY = 11;
    static constexpr int LAYER_MASK_BARRIER_ALLY = 12;
    static constexpr int LAYER_MASK_BARRIER_ZOMBIE = 13;
    static constexpr int LAYER_MASK_ATTACK_ENEMY = 14;
    static constexpr int LAYER_MASK_ATTACK_ALLY = 15;
    static constexpr int LAYER_MASK_ATTACK_ZOMBIE = 16;
    static constexpr int LAYER_MASK_SURFACE_AREA = 17;
    static constexpr int LAYER_MASK_BLOCK_LAND = 18;
    static constexpr int LAYER_MASK_BARRIER_ENEMY = 19;
    static constexpr int LAYER_MASK_SOUL = 21;

    // What an AI condition is being checked for.
    static constexpr int TYPE_CONDITION_CHECK_GET_PLAN = 1;
    static constexpr int TYPE_CONDITION_CHECK_GET_NEXT_ACTION = 2;
    static constexpr int TYPE_CONDITION_CHECK_END_ACTION = 3;

    static constexpr int DIRECTION_ALL = 0;
    static constexpr int DIRECTION_LEFT = 1;
    static constexpr int DIRECTION_RIGHT = 2;

    // Depths of the drawing layers, the farthest first.
    static constexpr float zGround = 875;
    static constexpr float zAreaOther = 800;
    static constexpr float zUnit = 500;
    static constexpr float tamZ = 500;  // added to a unit's y
    static constexpr float tamZBullet = 500.001f;

    static constexpr float maxSpeedAtk = 0.05f;  // seconds between two attacks, however fast a unit gets
    static constexpr float MathfRad2Deg = engine::kRadiansToDegrees;

    // Units and attacks that the battle treats in their own way.
    static constexpr int ID_ATTACK_OUT_MY_DATA_GUN_HAVOC = 11;
    static constexpr int ID_CB_BASE_ALLY = 1001;  // the food truck
    static constexpr int ID_CB_BASE_ZOMBIE = 1002;
    static constexpr int ID_CB_UNIT_WILD_BULL = 2001;
    static constexpr int ID_UNIT_SOUL_SKILL = 9000;  // carries what is thrown
    static constexpr int ID_CB_SKILL_BOOM = 10001;
    static constexpr int ID_CB_SKILL_NITRO = 10002;
    static constexpr int ID_CB_SKILL_MEDKIT = 10007;
    static constexpr int ID_CB_SKILL_BOOM_WATER = 10008;

    // Power-ups.
    static constexpr int PW_SPEED = IDs::PW_SPEED;
    static constexpr int PW_POWER = IDs::PW_POWER;
    static constexpr int PW_QUICKEN = IDs::PW_QUICKEN;
    static constexpr int PW_REGEN = IDs::PW_REGEN;
    static constexpr int PW_PROTECT = IDs::PW_PROTECT;
    static constexpr int PW_FIRE_SPIRIT = IDs::PW_FIRE_SPIRIT;
    static constexpr int PW_CLEANSE = IDs::PW_CLEANSE;
    static constexpr int PW_MAGNETIC = IDs::PW_MAGNETIC;
    static constexpr int PW_SUPPLY = IDs::PW_SUPPLY;

    // The stage of that number; while the editor tests a stage, its own file. None when there is no such
    // stage, which the log then says.
    static std::optional<InfoStage> LoadInfoStage(int idStage);
    // The editor's file of a stage.
    static std::optional<InfoStage> LoadStageLocal(int idStage);
    static std::optional<InfoWorldStage> LoadWorldLocal(int idWorld);  // and of a world
    // The editor's path map of a background, which begins empty.
    static std::optional<PathfindingInBgData> LoadPathFinding(int idBg);

    // Degrees from 0 to below 360. No direction at all points down, in the second form to the right.
    static float GetAngleFromVector(engine::Vec2 dir);
    static float GetAngleFromVectorFloat(engine::Vec2 dir);
    // The TYPE_ANIM_DIR_ of an angle.
    static int GetAnimDirFromAngle(float angle);
    // The unit vector from one point to the other; where they are the same, the facing decides.
    static engine::Vec2 GetDirection(engine::Vec2 posStart, engine::Vec2 posEnd, bool isRight);
    // Also gives the distance. Within one unit the way itself is the direction, with length 1.
    static engine::Vec2 GetDirection2(engine::Vec2 posStart, engine::Vec2 posEnd, float& length);
    // With a distance that the caller knows.
    static engine::Vec2 GetDirection3(engine::Vec2 posStart, engine::Vec2 posEnd, bool isRight, float length);
    // Turned by bonusX thirds of a circle: the spread of bullets.
    static engine::Vec2 GetDirectionByDirection(engine::Vec2 direction, float bonusX);
    static std::vector<int> GetListRd(int length, int indexGet);  // as ConfigMethod's

    // Reports what the player did to the analytics service. Always false.
    static bool LogEvent(const std::string& eventName, bool needLogin = false);
    static bool LogEvent(const std::string& eventName, const std::string& paramName,
                         const std::string& paramValue, bool needLogin = false);
    static bool LogEvent(const std::string& eventName, const std::string& paramName, int paramValue,
                         bool needLogin = false);

    // Nothing reads these. They keep the numbers and names of the shared vocabulary.
    static constexpr int LAYER_MASK_WILD = 20;
    static constexpr int LAYER_MASK_SOUL_ATTACK = 22;
    static constexpr int TYPE_CONDITION_CHECK_END_PLAN = 4;
    static constexpr int TYPE_CONDITION_CHECK_FAST = 5;
    static constexpr float zUnderArea = 850;
    static constexpr float zBlood = 750;
    static constexpr float zShadow = 700;
    static constexpr float zOnShadowGround = 650;
    static constexpr float zExplosionGround = 600;
    static constexpr float zUpLayout = 0.05f;
    static constexpr float deltaZColl = 0.01f;
    static constexpr float maxFindTarget = 999;
    static constexpr float kcRangeAttack = 0;
    static constexpr float kcAccuracyMax = 1;
    static constexpr int ID_CB_UNIT_DEVIL_KNIGHT = 23;
};

// Tags of the battle's objects, and names of its attack layers.
class ConfigString {
public:
    static constexpr const char* tagZombie = "Zombie";
    static constexpr const char* tagAlly = "Ally";
    static constexpr const char* tagEnemy = "Enemy";
    static constexpr const char* tagBarrierAlly = "BarrierAlly";
    static constexpr const char* tagBarrierZombie = "BarrierZombie";
    static constexpr const char* tagBarrierEnemy = "BarrierEnemy";
    static constexpr const char* tagAttackZombie = "AttackZombie";
    static constexpr const char* tagAttackAlly = "AttackAlly";
    static constexpr const char* tagAttackEnemy = "AttackEnemy";
    static constexpr const char* tagSurfaceArea = "SurfaceArea";
    static constexpr const char* tagBlockLand = "BlockLand";
    static constexpr const char* tagWild = "wild";
    static constexpr const char* tagSoul = "soul";
    static constexpr const char* layerAttackZombie = "AttackZombie";
    static constexpr const char* layerAttackAlly = "AttackAlly";
    static constexpr const char* layerAttackEnemy = "AttackEnemy";
};
