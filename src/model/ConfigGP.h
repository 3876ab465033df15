#pragma once
#include <array>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/Math.h"

struct CharacterInfoCloud;

// Fixed numbers of the battle and of a few gifts, the editor's lists, and the strength of an army in battles
// between players.
class ConfigGP {
public:
    // The battlefield, and how far things may fly outside it.
    static constexpr float xMinMap = -13;
    static constexpr float xMaxMap = 13;
    static constexpr float yMinMap = -3.37f;
    static constexpr float yMaxMap = -1.22f;
    static constexpr float xMinOutMap = -14;
    static constexpr float xMaxOutMap = 14;
    static constexpr float yMinOutMap = -20;
    static constexpr float yMaxOutMap = 20;
    static constexpr float xMinDrag = -6.92f;  // where a hero can be dropped
    static constexpr float xMaxDrag = 10.61f;
    static constexpr float yMinDrag = -3.95f;
    static constexpr float yMaxDrag = -1.05f;
    static constexpr float xRightJoinBattle = 6.77f;  // whoever comes from the right fights from here on
    static constexpr float MAX_MOVE_UNIT = 900;

    static constexpr float SIZE_CELL_FINDPATH = 0.5f;
    static constexpr float SIZE_CELL_FINDPATH_HALF = 0.25f;

    // The camera. Equal limits leave a direction free.
    static constexpr float defauntSizeMinCamera = 7;
    static inline float sizeMinCamera = defauntSizeMinCamera;  // of the running stage
    static inline float startXCamera = -12.45f, endXCamera = 12.45f;
    static inline float startYCamera = 0, endYCamera = 0;

    static constexpr float timeUpdateMoveTarget = 2;  // seconds after which a walking unit looks for its way
    static constexpr float maxSpeedAtk = 0.1f;        // seconds between two attacks of the fastest hero
    static constexpr float timeScaleSlowEndWorld = 0.15f;
    static constexpr float timeEndWorldSlow = 0.15f;
    static constexpr float timeEndWorldSauSlow = 1;
    static constexpr float timeDelayXhEnemy = 1;
    static constexpr float timeFakeHeightBullet = 0.15f;

    // In seconds.
    static constexpr int TIME_3_HOUR = 10800;
    static constexpr int TIME_6_HOUR = 21600;
    static constexpr int TIME_8_HOUR = 28800;

    // Gems, adverts and the wheel.
    static constexpr int GEM_RETURN_BY_TRUNG_HERO = 40;  // for a hero that the player has already
    static constexpr int GEM_USE_SPIN = 50;
    static constexpr int GEM_GET_MAIN_MENU_ADS = 50;
    static constexpr int COUNT_SPIN_GET_HERO = 5;
    static constexpr int MAX_WATCH_SPIN = 10;
    static constexpr int MAX_WATCH_GET_GEM = 5;
    static constexpr int MAX_WATCH_GET_GOLD = 5;
    static constexpr int MAX_AMOUNT_GET_BONUS_SPIN = 20;
    static inline int countHint = 0;  // the next hint of the loading screen

    // Units by their battle ids.
    static constexpr int ID_CB_UNIT_WATER_WITCH = 13;

    // The editor: what it offers, and where it keeps its files.
    static constexpr int ID_UNIT_DEFAUNT_CREATE_TOOL = 50;
    static constexpr std::array listId1002{1, 2, 3, 4, 5, 6, 7, 8, 9};  // looks of the enemy's base
    static constexpr std::array listIdSurfaceToolCreate{1, 2, 3, 4, 5, 8};
    static constexpr std::array listIdWeatherToolCreate{1};
    static inline int typePivotNow = 1;  // of its unit icons
    static constexpr engine::Vec2 sizeIconAvatarTool{0.5f, 0.5f};
    static constexpr const char* NAME_PROEJCT = "Stage_Morrowglen";
    static constexpr const char* pathDirStage = "DataStage";
    static constexpr const char* nameFileStage = "stage";
    static constexpr const char* pathDirWorld = "DataWorld";
    static constexpr const char* nameFileWorld = "world";
    static constexpr const char* pathDirFidingPath = "Pathfinding";
    static constexpr const char* nameFileFidingPath = "Pathfinding_";
    // In the user's folder of this game: Stage_Morrowglen/DataStage/stage101.json.
    static std::filesystem::path GetFileTool(const char* folder, const char* name, int id);

    // The strength of the heroes that stand in one of the slots, which hold hero ids.
    static int CalculatePower(const std::vector<CharacterInfoCloud>& characters,
                              const std::vector<int>& slotChoosing);
    // The combat kind by which units are sent out automatically: a TYPE_COMBAT_ of TypeManager.
    static int GetTypeRangeUnit(int idUnit, int combatType);

    // A hero's numbers in battles between players, from the plain ones of its table.
    static int CalculateHPPVP(int id, float baseValue, int rank, int level);
    static int CalculateDMGPVP(int id, float baseValue, int rank, int level);
    static float CalculateATKSpeedPVP(int id, float baseValue, int rank, int level);
    // Only what rank and level add.
    static float CalculateHPBonusPVP(int id, float baseValue, int rank, int level);
    static float CalculateDMGBonusPVP(int id, float baseValue, int rank, int level);
    static float CalculateATKSpeedBonusPVP(int id, float baseValue, int rank, int level);

    // Nothing reads these. They keep the numbers and names of the shared vocabulary.
    static constexpr float speedYsoX = 0.6f;  // speed upwards and downwards beside that sideways
    static constexpr bool hasPathFinding = true;
    static constexpr float kcLostHpBar = 0.2f;
    static constexpr bool isActiveMapWorld = false;
    static constexpr bool isFireBulletFontWard = true;
    static constexpr bool isHasBlood = false;
    // Units that one job of a parallel system takes at a time.
    static constexpr int LOOP_BATCH_COUNTTIMEFINISH = 3;
    static constexpr int LOOP_BATCH_MOVE_BULLET_FIRST = 3;
    static constexpr int LOOP_BATCH_MOVE_BULLET = 3;
    static constexpr int LOOP_BATCH_CHECK_DIRECTION_MOVE_UNIT = 3;
    static constexpr int LOOP_BATCH_CONDITION_CHECK = 8;
    static constexpr int LOOP_BATCH_FORE_UNIT = 2;
    static constexpr int LOOP_BATCH_MOVE_UNIT = 3;
    static constexpr int LOOP_BATCH_PLANAI_UNIT = 3;
    static constexpr int LOOP_BATCH_FIND_TARGET = 5;
    static constexpr int LOOP_BATCH_AWARENESS_UNIT = 3;
    static constexpr int LOOP_BATCH_BO_PHAT_SKILL = 1;
    static constexpr int LOOP_BATCH_BO_PHAT_FIRE_ITEM = 1;
    static constexpr int LOOP_BATCH_CHECK_SELECT_CONTROL_UNIT = 1;
    static constexpr int LOOP_BATCH_STAMINA_UNIT = 1;
    static constexpr int TIME_3_MINUTE = 180;
    static constexpr int TIME_24_HOUR = 86400;
    static constexpr int GEM_USE_UPGRADE_UNIT = 40;
    static constexpr bool QUAY_VIDEO = false;  // for films about the game, with a world of their own
    static constexpr int idWorldQuayVD = 5000;
    static inline int typeAdsEnd = 0;  // how the last advert ended
    static constexpr int ID_CB_UNIT_GUARD = 2;
    static constexpr int ID_CB_UNIT_ROBIN_H = 16;
    static constexpr int ID_CB_UNIT_MORGAN_LEFAY = 18;
    static constexpr int MAX_SKIN_UNIT_ALLY = 3;
    // How heroes feel about a stage, by their level beside its own.
    static constexpr const char* strMoodVerryLowLv = "<sprite=10>\n<size=80%><color=red>(Up Lv)</color>";
    static constexpr const char* strMoodLowLv = "<sprite=15>\n<size=80%><color=red>(Up Lv)</color>";
    static constexpr const char* strMoodNormalLv = "<sprite=14>";
    static constexpr const char* strMoodHightLv = "<sprite=0>";
    static constexpr const char* strMoodVerryHightLv = "<sprite=5>";
    static constexpr const char* strMoodVerryLowLv_icon = "<sprite=10>";
    static constexpr const char* strMoodLowLv_icon = "<sprite=15>";
};
