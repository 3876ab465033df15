/*
 * Looks for faults in a stage and returns the first as a sentence, or an empty string when it
 * finds none. FirstFault starts with numbers that are too large, goes on to StageCheck, and ends
 * with the finders here, which look for what a battle would play otherwise than meant. The test of
 * numbers walks the stage as JSON, so a field needs no code of its own to be checked. Obstacle is
 * the shorter question: it turns down the arena and numbers that are too large.
 */
#include "tools/editor/common/StageReview.h"

#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "battle/loop/BattleMainGame.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/stage/StageCheck.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/design/Rows.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "tools/editor/common/LandView.h"

using Utilities::Common::Format;

namespace {

// Walks down the JSON and stops at the first number beyond its limit. place grows into a path for
// the message, such as rows[2].amount, while member is the nearest key and chooses the limit.
// Elements of an array keep the array's member, so a list of numbers shares one limit. Text,
// booleans and null pass.
std::string FindTooLarge(const engine::Json& value, const std::string& place, const std::string& member) {
    if (value.is_number()) {
        std::optional<int> limit = StageReview::LimitOf(member);
        // Compared as a double, so that a number too large for an int is measured before anything
        // cuts it. An amount of 1500 fails against 999, and so does -1500.
        bool fits = !limit || std::abs(value.get<double>()) <= *limit;
        return fits ? "" : Format("{0} must lie between -{1} and {1}.", place, *limit);
    }
    if (!value.is_structured()) return {};
    for (const auto& [key, part] : value.items()) {
        std::string fault = value.is_array()
                                ? FindTooLarge(part, place + "[" + key + "]", member)
                                : FindTooLarge(part, place.empty() ? key : place + "." + key, key);
        if (!fault.empty()) return fault;
    }
    return {};
}

// ---- what a battle plays, but not as its author means it

std::string FindLostBarrier(const InfoStage& stage) {
    if (!Config::IsMissionMode(stage.typeModeGame)) return {};
    // The barrier is an entry among the start units, known by its id. With an amount of 0 it is
    // not set on the field and does not count.
    auto isBarrier = [](const InfoEnemyWave& entry) {
        return entry.id == Config::ID_CB_BASE_ZOMBIE && entry.amount > 0;
    };
    if (std::ranges::none_of(stage.listEnemysStart, isBarrier))
        return "A mission is won when its barrier falls, and this one has none.";
    // The first CLEAR wave is enough, since the waves behind it wait for it. At index 2 it is told
    // as wave 3, as the message counts from 1.
    auto clear = std::ranges::find(stage.waves, TypeManager::TYPE_SPAWN_WAVE_CLEAR, &InfoWave::typeWave);
    if (clear == stage.waves.end()) return {};
    return Format("Wave {0} (CLEAR) never comes while the barrier stands, nor does any wave after it.",
                  clear - stage.waves.begin() + 1);
}

std::string FindLateWave(const InfoStage& stage) {
    const InfoWave* last = ControlStageBase::LastWaveOf(stage);
    if (!last) return {};
    // The same second counts as late: with the last wave at 60, an event wave at 60 is reported
    // and one at 59 is not.
    auto isLate = [&](const InfoWave& wave) { return wave.delayWave >= last->delayWave; };
    auto late = std::ranges::find_if(stage.listEventWaves, isLate);
    if (late == stage.listEventWaves.end()) return {};
    return Format("Event wave {0} never comes: the truck is lost at second {1}.",
                  late - stage.listEventWaves.begin() + 1, last->delayWave);
}

// Null when the unit has no design file. FindStranded then passes over the unit, and IdleEditOf
// goes by the entry's own skills. The pointer leads into the loaded resource, so the caller must
// not free it.
const InfoUnit* DesignOfEntry(const InfoEnemyWave& entry) {
    auto* file =
        engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(entry.id));
    return file ? &file->infoUnit : nullptr;
}

// The ground of a try-out. Who is set beside it, or into what he can't cross, stands there for good.
class Road {
public:
    explicit Road(const PathfindingInBgData& map)
        : mGrid(map.width, map.height, ConfigGP::SIZE_CELL_FINDPATH, map.originPosition) {
        LandView::FillCells(mGrid, map);
    }
    // All of the place, if it is a random one.
    bool Holds(const InfoPosSpawn& place, int typeUnitMove) {
        engine::Vec2 half;
        // A random place of 4 by 2 around 10, 10 is tested from 8, 9 to 12, 11; for the other
        // types both corners fall in the same cell. Without abs a negative size would swap the
        // corners, the loops would not run, and the place would pass untested.
        if (place.type == TypeManager::TYPE_SPAWN_POS_RANDOM)
            half = {std::abs(place.sizeRd.x) / 2, std::abs(place.sizeRd.y) / 2};
        const Grid::Cell from = mGrid.GetXY(engine::Vec2(place.pos) - half),
                         to = mGrid.GetXY(engine::Vec2(place.pos) + half);
        for (int x = from.x; x <= to.x; ++x)
            for (int y = from.y; y <= to.y; ++y)
                if (!mGrid.IsInside(x, y) || !SystemUpdatePathfindingUnit::CheckCanMove(
                                                 typeUnitMove, mGrid.GetGridObject(x, y)->typeNode))
                    return false;
        return true;
    }

private:
    Grid mGrid;
};

std::string FindStranded(const InfoStage& stage) {
    // Without a path map the grid has no cells, so no place lies on the road and the first unit
    // that is tested gets reported.
    Road road(BattleMainGame::PathMapOf(stage.idBG, true).value_or(PathfindingInBgData{}));
    auto strands = [&](const InfoEnemyWave& entry, const InfoPosSpawn& place) {
        // The barrier may stand off the road, and an entry without an amount sets nobody there.
        if (entry.id == Config::ID_CB_BASE_ZOMBIE || entry.amount <= 0) return false;
        const InfoUnit* design = DesignOfEntry(entry);
        return design && !road.Holds(place, design->typeMove);
    };
    // Start units carry their own place, whereas units of waves share the stage's spawn points and
    // name them by id.
    for (const InfoEnemyWave& entry : stage.listEnemysStart) {
        const InfoPosSpawn& place = entry.infoPosSpawnCustom;
        if (strands(entry, place))
            return Format("The start unit {0} at {1}, {2} is off the road, where nobody can walk.", entry.id,
                          place.pos.x, place.pos.y);
    }
    for (const auto* waves : {&stage.waves, &stage.listEventWaves, &stage.listTriggerWaves})
        for (const InfoWave& wave : *waves)
            for (const InfoEnemyWave& entry : wave.listEnemys) {
                // indexPosition is matched with a point's id and is not a place in the array. One
                // that matches no point is passed over here.
                auto* point = FindRow(stage.arrInfoPosSpawn, &InfoPosSpawn::id, entry.indexPosition);
                if (point && strands(entry, *point))
                    return Format("Spawn point {0} is off the road, where nobody can walk.", point->id);
            }
    return {};
}

std::string IdleEditOf(const InfoEnemyWave& entry) {
    if (entry.amount <= 0 || entry.arrEditSkillAddData.empty()) return {};
    const InfoUnit* design = DesignOfEntry(entry);
    // The skill may be added by the entry or by the unit's own design; either is enough for the
    // edit to have something to change.
    auto isAdded = [&](int id) {
        return FindRow(entry.arrInfoSkillAdd, &InfoSkillAddIntoUnitData::id, id) ||
               (design && FindRow(design->arrInfoSkillAdd, &InfoSkillAddIntoUnitData::id, id));
    };
    for (const EditSkillAddData& edit : entry.arrEditSkillAddData) {
        if (!isAdded(edit.id))
            return Format("Unit {0} has an edited skill {1}, which does nothing without the added skill {1}.",
                          entry.id, edit.id);
        const auto& abilities = edit.infoLevelSkill.infoAbilityLevelSkills;
        if (!abilities.empty() && abilities.front().values.empty())
            return Format("Unit {0} has an edited skill {1} without levels, so no level changes it.",
                          entry.id, edit.id);
    }
    return {};
}

std::string FindIdleEdit(const InfoStage& stage) {
    std::string fault;
    stage.ForEachEntry([&](const InfoEnemyWave& entry) {
        // Later entries are still visited, but the test keeps the first fault from being
        // overwritten.
        if (fault.empty()) fault = IdleEditOf(entry);
    });
    return fault;
}

std::string FindIdleLightning(const InfoStage& stage) {
    auto count = std::ranges::count(stage.weatherStage.weatherInfo, TypeManager::ID_WEATHER_LIGHTING,
                                    &WeatherInfo::id);
    return count > 1 ? Format("Of the {0} zones of lightning only the last one strikes.", count) : "";
}

std::string FindClosedDoor(const InfoStage& stage) {
    // A closed door of a type below TYPE_DOOR_COMPLETE_STAGE is not reported.
    auto isMissed = [](const InfoDoor& door) {
        return !door.isOpen && door.type >= TypeManager::TYPE_DOOR_COMPLETE_STAGE;
    };
    auto door = std::ranges::find_if(stage.listDoor, isMissed);
    if (door == stage.listDoor.end()) return {};
    return Format("The door at {0}, {1} is closed, so a battle goes without it.", door->position.x,
                  door->position.y);
}

}  // namespace

// A battle multiplies several of these with each other, and the product must still fit an int.
std::optional<int> StageReview::LimitOf(const std::string& member) {
    // These name or point at something and are no quantities, so size says nothing about them. As
    // prefixes they take in longer names too: "id" covers idBG.
    for (const char* name : {"id", "key", "listKey", "listRdMoveStage", "indexPosition", "indexWaveTrigger"})
        if (member.starts_with(name)) return std::nullopt;
    if (member == "hpAdd") return 1'000'000;
    if (member == "amount" || member == "amountItem") return 999;
    // Two factors of 100 and a value of 10,000 make 100,000,000, which an int of 32 bits still
    // holds.
    for (const char* factor : {"level", "rank", "luckAdd", "SizeAdd", "ResistAdd", "values"})
        if (member.ends_with(factor)) return 100;
    return 10'000;
}

std::string StageReview::Obstacle(const InfoStage& stage) {
    if (stage.typeModeGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        return "The arena needs a rival, who is chosen in the game's lobby.";
    // StageCheck and the finders are not asked, so a stage with other faults passes here.
    return FindTooLarge(engine::WriteJson(stage), "", "");
}

// The stage is a copy, so the caller's record stays as it is. Sizes are tested first, so that
// StageCheck works on numbers within their limits.
std::string StageReview::FirstFault(InfoStage stage) {
    if (std::string fault = FindTooLarge(engine::WriteJson(stage), "", ""); !fault.empty()) return fault;
    StageCheck check(stage, Format("stage {0}", stage.id));
    check.CheckAll();
    if (!check.faults.empty()) return check.faults.front();
    // The order decides which fault the author sees, since the first finder with an answer ends
    // the search.
    for (auto find :
         {FindLostBarrier, FindLateWave, FindStranded, FindIdleEdit, FindIdleLightning, FindClosedDoor})
        if (std::string fault = find(stage); !fault.empty()) return fault;
    return {};
}
