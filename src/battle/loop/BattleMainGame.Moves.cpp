#include <algorithm>
#include <cmath>

#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/loop/BattleMainGame.h"
#include "battle/stage/InfoDoorData.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "model/ConfigGP.h"
#include "model/design/paths/PathfindingInBgData.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/ControlArcUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr const char* kPathMaps = "Datas/Pathfinding/Pathfinding_";

// Most backgrounds have no map of their own, which is no fault.
std::optional<PathfindingInBgData> OwnPathMap(int idBg, bool isTryOut) {
    if (isTryOut) return Config::LoadPathFinding(idBg);
    std::string path = kPathMaps + std::to_string(idBg);
    if (!engine::Resources::Find(path, {".json"})) return std::nullopt;
    return PathfindingInBgData::CreateFromJSON(path);
}

// The middle of a view that shows nothing beyond the two edges; the middle of both if the view is wider.
float KeepViewInside(float middle, float halfView, float from, float to) {
    if (to - from <= 2 * halfView) return (from + to) / 2;
    return std::clamp(middle, from + halfView, to - halfView);
}

// The road is longer than the camera goes. Whoever was pushed beyond its ends is not pulled back.
float StayInPicture(float x, float before) {
    constexpr float kFromEdge = 0.5f;
    if (ConfigGP::startXCamera == ConfigGP::endXCamera) return x;
    return std::clamp(x, std::min(ConfigGP::startXCamera + kFromEdge, before),
                      std::max(ConfigGP::endXCamera - kFromEdge, before));
}

}  // namespace

std::optional<PathfindingInBgData> BattleMainGame::PathMapOf(int idBg, bool isTryOut) {
    std::optional<PathfindingInBgData> map = OwnPathMap(idBg, isTryOut);
    if (map && map->IsUsable()) return map;
    // One without cells is the editor's way to say that there is none.
    if (map && map->width > 0)
        engine::Log::Error("The path map of background " + std::to_string(idBg) +
                           " is unusable: its walls and water are missing");
    return PathfindingInBgData::CreateFromJSON(kPathMaps + std::string("0"));
}

void BattleMainGame::LoadPath(int idBg) {
    std::optional<PathfindingInBgData> map = PathMapOf(idBg, Config::gpTestStage);
    LoadInfoPath(map ? &*map : nullptr);
}

void BattleMainGame::LoadInfoPath(const PathfindingInBgData* data) {
    isMapPathfinding = data && data->IsUsable();
    if (!isMapPathfinding) return engine::Log::Error("ERROR ****** Ko co file Pathfinding");
    PathfindingGridSetup& setup = *pathfindingGridSetup;
    setup.SetInfoFindpathGird(data->originPosition, data->width, data->height);
    for (const NodeGirdPathfindingData& node : data->listNode)
        if (GridNode* cell = setup.pathfindingGrid->GetGridObject(node.x, node.y))
            cell->SetTypeNode(node.typeNode);
    setup.SetupInfoArea(data->width, data->height, data->listAreaPathfinding, data->arrGirdMap);
    pathfinding->Init(setup.gridSize, setup.arrGirdMap, setup.listAreaPathfinding);
}

int BattleMainGame::GetTypeNodeFindingpath(engine::Vec3 pos) const {
    Grid* grid = pathfindingGridSetup->pathfindingGrid.get();
    if (!grid) return -1;
    Grid::Cell cell = grid->GetXY(pos);
    return grid->IsInside(cell.x, cell.y) ? grid->GetGridObject(cell.x, cell.y)->typeNode : -1;
}

int BattleMainGame::GetInfoNodeFindingpath(engine::Vec3 pos, engine::Vec2& posNode) const {
    int type = GetTypeNodeFindingpath(pos);
    posNode = {};
    if (type < 0) return type;
    const Grid& grid = *pathfindingGridSetup->pathfindingGrid;
    Grid::Cell cell = grid.GetXY(pos);
    posNode = grid.GetWorldPosition(cell.x, cell.y);
    return type;
}

engine::Vec3 BattleMainGame::GetPosInRange(const BaseUnit* unit, int halfX, int halfY) const {
    const PathfindingGridSetup& setup = *pathfindingGridSetup;
    const std::vector<int>& areas = unit->infoPathfindingUnit.nListAreaCanMove;
    Grid::Cell own = unit->baseUnitData.girdPosNow;
    for (int ring = std::max(halfX, halfY); ring >= 1; --ring) {
        int reachX = std::min(ring, halfX), reachY = std::min(ring, halfY);
        std::vector<Grid::Cell> cells;
        for (const GirdInAreaPathfinding& cell : setup.arrGirdMap) {
            int x = std::abs(cell.x - own.x), y = std::abs(cell.y - own.y);
            bool isOnRing = x <= reachX && y <= reachY && (x == reachX || y == reachY);
            float place = setup.pathfindingGrid->GetWorldPosition(cell.x, cell.y).x;
            bool isWithinReach = StayInPicture(place, 0) == place;  // of a steered hero
            if (isOnRing && isWithinReach && std::ranges::find(areas, cell.idArea) != areas.end())
                cells.push_back({cell.x, cell.y});
        }
        if (cells.empty()) continue;
        Grid::Cell drawn = cells[size_t(engine::Random::Range(0, int(cells.size())))];
        return setup.pathfindingGrid->GetWorldPosition(drawn.x, drawn.y);
    }
    return unit->baseUnitData.position;
}

void BattleMainGame::CheckCameraFollow(float& x, float& y) {
    if (ConfigGP::startXCamera != ConfigGP::endXCamera)
        x = KeepViewInside(x, Config::cameraViewHalf.x, ConfigGP::startXCamera, ConfigGP::endXCamera);
    y = ConfigGP::startYCamera == ConfigGP::endYCamera
            ? 0
            : KeepViewInside(y, Config::cameraViewHalf.y, ConfigGP::startYCamera, ConfigGP::endYCamera);
}

// The systems have moved the unit's record; this decides how much of that holds, and moves its object.
void BattleMainGame::UnitUpdateMoveInMain(BaseUnit& unit, engine::Vec2 directionMove) {
    BaseUnitData& data = unit.baseUnitData;
    bool moves = unit.triggerMethodBaseUnitData.isTriggerUpdatePos || unit.motitionData.isActiveMoveTo ||
                 !unit.motionUnit->listForeActive.empty();
    if (data.IsRider() || !moves) {
        data.position = data.positionOld;
        return;
    }
    if (data.isUpdateAngle2D) {
        float angle = std::atan2(directionMove.y, directionMove.x) * engine::kRadiansToDegrees;
        unit.otherHelp->controlAngleUnit->ChangeAngletUnit(data.facingRight ? angle : 180 - angle, true);
    }
    engine::Vec2 place = data.isActiveMovePathfinding ? StopAtWalls(unit) : engine::Vec2(data.position);
    if (unit.motitionData.activeCameraFollow) place.x = StayInPicture(place.x, data.positionOld.x);
    data.position = {place, data.position.z};
    unit.GetObject()->SetPosition({place, place.y + Config::tamZ});

    const ControlPlanAI& plans = unit.Plans();
    if (data.isActiveMovePathfinding && plans.khActive.typeKH != TypeManager::KEHOACH_ALLY_MOVE_FINISH) {
        int action = plans.TypeActionNow();
        EnterCell(unit,
                  action != TypeManager::ACTION_NONE && action != TypeManager::ACTION_MOVE_TO_DIRECTION);
    }
    if (unit.motitionData.activeCameraFollow) {
        CheckCameraFollow(place.x, place.y);
        parentCamera->SetPosition({place, parentCamera->Position().z});
    }
}

// How far the unit gets on its way from its old place to its new one.
engine::Vec2 BattleMainGame::StopAtWalls(BaseUnit& unit) {
    const BaseUnitData& data = unit.baseUnitData;
    CheckMoveColl& walls = unit.checkMoveColl;
    if (!SystemUpdatePathfindingUnit::CheckCanMove(walls.typeMove, GetTypeNodeFindingpath(data.positionOld)))
        return data.positionOld;

    Grid& grid = *pathfindingGridSetup->pathfindingGrid;
    engine::Vec2 place = data.position;
    Grid::Cell cell = grid.GetXY(place);
    if (cell == data.girdPosNow) return place;
    const bool leaps = unit.motitionData.moveSpeed > ConfigGP::MAX_MOVE_UNIT;
    if (!leaps) walls.ActiveCheck(grid, cell, data.girdPosNow);

    engine::Vec2 before = unit.GetObject()->Position();
    bool goesRight = before.x < place.x, goesUp = before.y < place.y;
    bool stopsX = goesRight ? walls.rightBlock : walls.leftBlock;
    bool stopsY = goesUp ? walls.topBlock : walls.botBlock;
    // Who is nearer to the wall already stays there: set back each time, it would shiver along it.
    const engine::Vec2 old = data.positionOld;
    if (stopsX)
        place.x = goesRight ? std::max(walls.rightBlockPos, old.x) : std::min(walls.leftBlockPos, old.x);
    if (stopsY) place.y = goesUp ? std::max(walls.topBlockPos, old.y) : std::min(walls.botBlockPos, old.y);
    if ((stopsX || stopsY) && data.idUnit == Config::ID_UNIT_SOUL_SKILL)
        unit.triggerMethodBaseUnitData.triggerCuongCheSkillDestroy();
    // The check knows only the next cell. Many pushes at once reach beyond it, to where nobody gets out
    // again.
    const bool strands =
        walls.isActive && !leaps && data.typeVatThe == TypeManager::VATTHE_UNIT &&
        !SystemUpdatePathfindingUnit::CheckCanMove(walls.typeMove, GetTypeNodeFindingpath(place));
    return strands ? old : place;
}

// Notes the cell that the unit stands in; if that is the next one of its path, it heads for the one after.
void BattleMainGame::EnterCell(BaseUnit& unit, bool followsPath) {
    Grid::Cell cell = pathfindingGridSetup->pathfindingGrid->GetXY(unit.baseUnitData.position);
    if (std::exchange(unit.baseUnitData.girdPosNow, cell) == cell || !followsPath) return;
    InfoPathfindingUnit& path = unit.infoPathfindingUnit;
    int& index = path.pathFollow.pathIndex;
    if (index >= 0 && path.pathPositions[size_t(index)].position == cell && --index >= 0)
        HeadForPathCell(unit);
}

// Within its own row or column a unit keeps its line, so that it does not zigzag to the cells' middles.
void BattleMainGame::HeadForPathCell(BaseUnit& unit) {
    const BaseUnitData& data = unit.baseUnitData;
    const InfoPathfindingUnit& path = unit.infoPathfindingUnit;
    Grid::Cell next = path.pathPositions[size_t(path.pathFollow.pathIndex)].position;
    engine::Vec3 target = pathfindingGridSetup->pathfindingGrid->GetWorldPosition(next.x, next.y);
    if (next.x == data.girdPosNow.x) target.x = data.position.x;
    if (next.y == data.girdPosNow.y) target.y = data.position.y;
    unit.motitionData.ChangePosMoveTo(data, target, true, false);
}

void BattleMainGame::UnitUpdateJoinDoor(const BaseUnit& unit) {
    if (unit.Key() != keyUnitControl) return;
    for (size_t i = 0; i < listDoorCompleteStage.size(); ++i)
        listDoorCompleteStage[i].CheckJoinDoor(unit.Key(), unit.baseUnitData.position);
}
