/*
 * Holds the position tables of the battlefield, turns the battle's state into a STAGE_GAMEPLAY
 * number, loads stage, world and path data, and does the arithmetic of directions. The loaders of
 * the editor's files turn away ids below 1 and read through ReadToolFile(). For animations a
 * vector first becomes an angle in degrees, which GetAnimDirFromAngle() then sorts into one of
 * eight directions. Apart from the test switch that LoadInfoStage() asks, the functions depend on
 * their arguments and the files alone.
 */
#include "model/Config.h"

#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "framework/debug/Debug.h"
#include "model/ConfigGP.h"
#include "model/ConfigMethod.h"
#include "model/design/TypeManager.h"
#include "model/design/paths/PathfindingInBgData.h"
#include "model/design/stage/InfoStage.h"
#include "model/design/stage/InfoWorldStage.h"

using engine::Vec2;

// Columns of four, each from top to bottom. The last four entries repeat the third column, so
// index 12 is the same spot as index 8.
const std::array<Vec2, 16> Config::posAllySpawnBossMod{{{-4.49f, -1.52f},
                                                        {-4.49f, -2.03f},
                                                        {-4.49f, -2.57f},
                                                        {-4.49f, -3.08f},
                                                        {-5.45f, -1.52f},
                                                        {-5.45f, -2.03f},
                                                        {-5.45f, -2.57f},
                                                        {-5.45f, -3.08f},
                                                        {-6.35f, -1.52f},
                                                        {-6.35f, -2.03f},
                                                        {-6.35f, -2.57f},
                                                        {-6.35f, -3.08f},
                                                        {-6.35f, -1.52f},
                                                        {-6.35f, -2.03f},
                                                        {-6.35f, -2.57f},
                                                        {-6.35f, -3.08f}}};
// Index 0 belongs to slot 10, so SLOT_ALLY_MODE_BOSS, 13, is the fourth point, at x -3.47.
const std::array<Vec2, 8> Config::posSpawn{{{1.89f, -2.03f},
                                            {4.48f, -2.03f},
                                            {-0.52f, -2.03f},
                                            {-3.47f, -2.03f},
                                            {0.2f, -2.75f},
                                            {2.66f, -2.75f},
                                            {4.54f, -2.6f},
                                            {-8.27f, -2.6f}}};

// The order of the tests is the rule: a pause hides everything else, and an end hides a ceasefire.
// A Cleared stage counts as over and gives FINISH, yet it can still be paused and then gives
// PAUSE. Defined here because BattleState.h cannot see Config, which includes it.
BattleState::operator int() const {
    return mPaused      ? Config::STAGE_GAMEPLAY_PAUSE
           : IsOver()   ? Config::STAGE_GAMEPLAY_FINISH
           : mCeasefire ? Config::STAGE_GAMEPLAY_CEASEFIRE
                        : Config::STAGE_GAMEPLAY_PLAYING;
}

namespace {

template <class T>
std::optional<T> ReadToolFile(const std::filesystem::path& file, const char* title) {
    auto text = engine::Resources::ReadFile(file);
    if (!text) return std::nullopt;
    // Logged before it is parsed, so the text is in the log even when the parsing goes wrong.
    Utilities::Common::Debug::Log(title + *text);
    return engine::ReadWhole<T>(*text, file.string());
}

}  // namespace

std::optional<InfoStage> Config::LoadInfoStage(int idStage) {
    // A test run reads the editor's file alone; when that is missing, the game's own stage does
    // not step in.
    if (gpTestStage) return LoadStageLocal(idStage);
    return InfoStage::CreateFromJSON("Datas/Map/stage" + std::to_string(idStage));
}

std::optional<InfoStage> Config::LoadStageLocal(int idStage) {
    if (idStage <= 0) return std::nullopt;
    auto file = ConfigGP::GetFileTool(ConfigGP::pathDirStage, ConfigGP::nameFileStage, idStage);
    return ReadToolFile<InfoStage>(file, "Load stage : ");
}

std::optional<InfoWorldStage> Config::LoadWorldLocal(int idWorld) {
    if (idWorld <= 0) return std::nullopt;
    auto file = ConfigGP::GetFileTool(ConfigGP::pathDirWorld, ConfigGP::nameFileWorld, idWorld);
    return ReadToolFile<InfoWorldStage>(file, "Load world : ");
}

std::optional<PathfindingInBgData> Config::LoadPathFinding(int idBg) {
    if (idBg <= 0) return std::nullopt;
    auto file = ConfigGP::GetFileTool(ConfigGP::pathDirFidingPath, ConfigGP::nameFileFidingPath, idBg);
    // With the error code, a failing check does not throw but counts as a missing file.
    if (std::error_code none; !std::filesystem::exists(file, none)) {
        PathfindingInBgData empty;
        // Even an empty map gets its four direction vectors, each one step along its axis, with up
        // as positive y.
        empty.leftFindding = {-1, 0};
        empty.rightFindding = {1, 0};
        empty.topFindding = {0, 1};
        empty.bottFindding = {0, -1};
        // Without a data folder the defaults are only returned. Otherwise they are also written,
        // so that the next call finds a file to read. A failure to create the folder is not
        // reported here.
        if (!engine::Files::DataFolder().empty()) {
            std::filesystem::create_directories(file.parent_path(), none);
            engine::Files::Write(file, engine::WriteJsonText(engine::WriteJson(empty)) + "\n");
        }
        return empty;
    }
    return ReadToolFile<PathfindingInBgData>(file, "Load path finding : ");
}

float Config::GetAngleFromVector(Vec2 dir) {
    // The zero vector is replaced by one that points down, which gives 270; atan2 alone would make
    // it 0, which is right.
    return GetAngleFromVectorFloat(dir == Vec2{} ? Vec2{0, -1} : dir);
}

float Config::GetAngleFromVectorFloat(Vec2 dir) {
    float angle = std::atan2(dir.y, dir.x) * MathfRad2Deg;
    // atan2 gives -180 to 180, so the lower half is moved up: {0, -1} gives -90 and becomes 270.
    return angle < 0 ? angle + 360 : angle;
}

int Config::GetAnimDirFromAngle(float angle) {
    // Each direction covers 45 degrees round its middle, and right lies across the zero, hence the
    // two tests. The angle must already be within 0 to 360: -90 would come out as right, not down.
    // The later tests rely on the earlier ones for their lower bound.
    if (angle < 22.5f || angle >= 337.5f) return TypeManager::TYPE_ANIM_DIR_RIGHT;
    if (angle <= 67.5f) return TypeManager::TYPE_ANIM_DIR_UPRIGHT;
    if (angle < 112.5f) return TypeManager::TYPE_ANIM_DIR_UP;
    if (angle < 157.5f) return TypeManager::TYPE_ANIM_DIR_UPLEFT;
    if (angle < 202.5f) return TypeManager::TYPE_ANIM_DIR_LEFT;
    if (angle < 247.5f) return TypeManager::TYPE_ANIM_DIR_DOWNLEFT;
    if (angle < 292.5f) return TypeManager::TYPE_ANIM_DIR_DOWN;
    return TypeManager::TYPE_ANIM_DIR_DOWNRIGHT;
}

Vec2 Config::GetDirection(Vec2 posStart, Vec2 posEnd, bool isRight) {
    return GetDirection3(posStart, posEnd, isRight, (posEnd - posStart).Length());
}

Vec2 Config::GetDirection2(Vec2 posStart, Vec2 posEnd, float& length) {
    Vec2 way = posEnd - posStart;
    // A way of {3, 4} gives length 5 and {0.6, 0.8}. A way of {0.3, 0.4} keeps its value with
    // length 1, so the result can be shorter than a unit, and equal points give zero without a
    // division by zero.
    length = way.SquaredLength() > 1 ? way.Length() : 1;
    return way / length;
}

Vec2 Config::GetDirection3(Vec2 posStart, Vec2 posEnd, bool isRight, float length) {
    // The points are compared before the division, so a length of 0 does no harm where they are
    // equal. Elsewhere it must be their true distance, or the result is no unit vector.
    return posStart == posEnd ? Vec2{isRight ? 1.f : -1.f, 0} : (posEnd - posStart) / length;
}

Vec2 Config::GetDirectionByDirection(Vec2 direction, float bonusX) {
    // One unit of bonusX is 120 degrees, so 0.25 turns by 30. The scale of 1 keeps the vector's
    // length.
    return engine::Affine::Place({}, bonusX * 120, {1, 1}).Direction(direction);
}

std::vector<int> Config::GetListRd(int length, int indexGet) {
    return ConfigMethod::GetListRd(length, indexGet);
}
