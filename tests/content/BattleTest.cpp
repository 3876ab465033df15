/*
 * Checks that the JSON files of battles fit each other and the classes that read them. Sets of
 * permitted numbers come from file names through FilesOf, from rows through IdsOf or from a range,
 * and fields are then tested for membership in them. Where the numbers alone say too little, the
 * tests use the game's own code: they work out harm between units, lay spawn places over the path
 * map and build path areas anew to compare them with the stored ones.
 */
#include "content/Content.h"
#include "engine/data/Resources.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/IDs.h"
#include "model/art/GPAssetsCollection.h"
#include "model/design/BattleTables.h"
#include "model/design/InfoSurfaceArea.h"
#include "model/design/TypeManager.h"
#include "model/design/WorldInfoGameplay.h"
#include "model/design/paths/PathfindingInBgData.h"
#include "model/design/stage/InfoStage.h"
#include "model/design/stage/InfoWorldStage.h"
#include "model/design/unit/Harm.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "model/design/unit/InfoUnit.h"
#include "tools/editor/paths/AreaBuilder.h"

// What the numbers of TypeManager allow; groups with gaps name them.
const Ids kAreas = FromTo(0, 9);

namespace {

// Beginnings of paths, to which a number is added. FilesOf takes the same beginning and gives the
// numbers for which a file exists, so a missing file can be noticed before it is opened.
const std::string kUnit = "Datas/DataInfoUnit/InfoUnit";
const std::string kStage = "Datas/Map/stage";
const std::string kPathMap = "Datas/Pathfinding/Pathfinding_";

File AddedSkills() { return File("Datas/DataInfoGuns/InfoSkillAttackAdd"); }
Ids Guns() { return IdsOf(File("Datas/DataInfoGuns/InfoGuns").Object("allInfoGun").Rows("arrInfoGuns")); }

}  // namespace

// A perk that needs a rank belongs to a skill that the unit has from that rank on.
TEST_F(Content, PerksOfARankHaveTheirSkill) {
    File units("Data/Units"), perks("Data/UnitPerks");
    for (const Row& perk : perks.Rows()) {
        // Stays 0 if no unit has the perk's unitId. The perk names the unit by id, while the
        // design file is numbered by oldId, hence the search.
        int battleId = 0;
        for (const Row& unit : units.Rows())
            if (unit["id"] == perk["unitId"]) battleId = unit["oldId"];
        // Rank 1 needs no condition, and a unit without a design file has no skills to compare
        // with.
        if (perk["requiredRank"] == 1 || !FilesOf(kUnit).contains(battleId)) continue;
        Ids ranks;
        File file(kUnit + std::to_string(battleId));
        // The condition asks for a rank greater than indexAction, so an indexAction of 2 opens the
        // skill from rank 3 on. Without any such condition the set stays empty, and a perk with a
        // higher rank is reported.
        for (const Row& condition : file.Object().RowsAnywhere("dkActions"))
            if (condition["typeDk"] == TypeManager::DKACTION_GREATER_RANK)
                ranks.insert(condition["indexAction"] + 1);
        perk.IsOneOf("requiredRank", ranks);
    }
}

// A stage's number decides its rules. 55001 is the PvP stage, numbers above 70000 are solo, those
// from 56001 to 70000 are boss stages, and the rest are about barriers. The order of these
// questions matters: 70500 is also above 56000 and would count as a boss stage if that were asked
// first.
TEST_F(Content, Stages) {
    Ids stages = FilesOf(kStage);
    Ids bodies = FromTo(1, 5),
        addedSkills = IdsOf(AddedSkills().Object("infoSkillAttackAdd").Rows("arrInfoSkillUnit"));
    // Stages count backgrounds from 1, so with 12 templates idBG may be 1 to 12.
    int backgrounds = int(GPAssetsCollection::instance().prefabBg.size());

    for (int id : stages) {
        File file(kStage + std::to_string(id));
        Row stage = file.Object();
        stage.IsA<InfoStage>();
        stage.Is("id", id);
        stage.IsOneOf("idBG", FromTo(1, backgrounds));
        stage.IsOneOf("typeEffect", FromTo(0, 3));
        // Rewards, energy and the way to win follow the mode.
        stage.IsOneOf(
            "typeModeGame",
            id == 55001  ? Ids{Config::TYPE_MODE_DESTROY_BARRIER_PVP}
            : id > 70000 ? FromTo(Config::TYPE_MODE_SOLO_CLEAR_MAP, Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS)
            : id > 56000 ? Ids{Config::TYPE_MODE_BOSS}
                         : Ids{Config::TYPE_MODE_DESTROY_BARRIER, Config::TYPE_MODE_DESTROY_BARRIER_BONUS});

        Ids points = IdsOf(stage.Rows("arrInfoPosSpawn"));
        // The set of points above swallows repeated ids, so uniqueness has to be checked on the
        // rows themselves.
        HaveTheirOwn("id", stage.Rows("arrInfoPosSpawn"));
        // Points that must exist even if no entry of the stage names them: two groups of five for
        // the PvP stage, and point 17 for each other stage.
        for (int point : id == 55001 ? Ids{101, 102, 103, 104, 105, 201, 202, 203, 204, 205} : Ids{17})
            stage.Expect(points.contains(point), "arrInfoPosSpawn", "lacks point " + std::to_string(point));
        for (const Row& point : stage.Rows("arrInfoPosSpawn")) point.IsOneOf("type", {1, 2});

        Ids triggers = IdsOf(stage.Rows("listTriggerWaves"));
        // Set by isEntry as a side effect, so it may be read only after the loop over
        // listEnemysStart has run.
        bool hasBase = false;
        // Holds the rules for one group of units. standsThere is true for groups present from the
        // start and false for those that come in waves.
        auto isEntry = [&](const Row& entry, bool standsThere) {
            entry.IsOneOf("id", FilesOf(kUnit));
            entry.IsAbove("amount", 0);
            entry.IsOneOf("typeTag", bodies);
            // The list may be empty, but once used it needs one key for each unit: an amount of 3
            // wants exactly 3 keys.
            if (entry.Count("keyDicUse")) entry.Is("amount", entry.Count("keyDicUse"));
            // An indexPosition of -1 stands for a place of the entry's own, and only a group that
            // is there from the start may use it. In a wave -1 is looked up like any other number
            // among the stage's points.
            if (standsThere && entry["indexPosition"] == -1)
                entry.Member("infoPosSpawnCustom").IsOneOf("type", {1, 2});
            else
                entry.IsOneOf("indexPosition", points);
            for (const Row& skill : entry.Rows("arrInfoSkillAdd")) skill.IsOneOf("id", addedSkills);
            for (const Row& trigger : entry.Rows("dkTriggerWave")) {
                trigger.IsOneOf("type", FromTo(1, 4));
                trigger.IsOneOf("indexWaveTrigger", triggers);
            }
            // The flag repeats what the list already says, so both have to change together: true
            // with at least one trigger, false with none.
            entry.Expect(entry["isTriggerWave"] == (entry.Count("dkTriggerWave") > 0), "isTriggerWave",
                         "does not fit dkTriggerWave");
            // What follows concerns the enemy base alone; a new rule for all entries belongs above
            // this line.
            if (entry["id"] != Config::ID_CB_BASE_ZOMBIE) return;
            // Keeps an earlier base in mind, and a base that arrives with a wave does not count.
            hasBase |= standsThere;
            entry.IsOneOf("typeTag", {TypeManager::TAG_INDEX_ENEMY, TypeManager::TAG_INDEX_ZOMBIE});
            entry.IsOneOf("idSkin", FromTo(1, 9));
        };
        for (const Row& entry : stage.Rows("listEnemysStart")) isEntry(entry, true);
        for (const char* list : {"waves", "listEventWaves", "listTriggerWaves"})
            for (const Row& wave : stage.Rows(list)) {
                wave.IsOneOf("typeWave", {1, 2});
                wave.Expect(wave.Count("listEnemys") > 0, "listEnemys", "is empty");
                for (const Row& entry : wave.Rows("listEnemys")) isEntry(entry, false);
            }
        // Stages above 55000, the PvP stage among them, are won in other ways and may do without a
        // base.
        stage.Expect(hasBase || id > 55000, "listEnemysStart", "has no enemy base, so nobody can win");

        for (const Row& area : stage.Rows("infoArrSurfaceStart")) area.IsOneOf("id", kAreas);
        for (const Row& door : stage.Rows("listDoor")) door.IsOneOf("type", FromTo(1, 5));
    }
}

// The mission table repeats facts of its stage file. This keeps the two copies of name,
// background, bonus and boss equal, so an edit on one side needs the other.
TEST_F(Content, EachMissionHasTheStageThatTheMapPromises) {
    for (const Row& mission : File("Data/Missions").Rows()) {
        Row stage = File("Datas/Map/" + mission.Text("battleJsonFile")).Object();
        stage.Is("name", mission.Text("name"));
        stage.Is("idBG", mission["area"]);
        stage.Is("typeModeGame", mission["hasBonus"] ? Config::TYPE_MODE_DESTROY_BARRIER_BONUS
                                                     : Config::TYPE_MODE_DESTROY_BARRIER);
        // Counts entries, not units: one boss entry with an amount of 3 counts once. As the sum is
        // compared with hasBoss, a mission with a boss needs exactly one such entry, and two would
        // fail.
        int bosses = 0;
        for (const char* list : {"listEnemysStart", "listEnemys"})
            for (const Row& entry : stage.RowsAnywhere(list)) bosses += entry["isBoss"];
        stage.Expect(bosses == mission["hasBoss"], "isBoss", "does not fit the mission's hasBoss");
    }
}

// Its devils can be hurt by heroes whom earlier missions have brought.
TEST_F(Content, NoMissionAsksForAHeroWhoIsStillToCome) {
    auto designOf = [](int battleId) -> const InfoUnit& {
        return SetInfoUnitScriptable::Of(battleId).infoUnit;
    };
    const File units("Data/Units");
    // Collected by oldId, since stage entries name units by that number and not by the id of the
    // table.
    Ids devils;
    for (const Row& unit : units.Rows())
        if (!unit["recruitable"]) devils.insert(unit["oldId"]);
    for (const Row& mission : File("Data/Missions").Rows()) {
        Row stage = File("Datas/Map/" + mission.Text("battleJsonFile")).Object();
        // A set, so a devil that appears in several waves is judged once for the mission.
        Ids met;
        for (const char* list : {"listEnemysStart", "listEnemys"})
            for (const Row& entry : stage.RowsAnywhere(list))
                if (devils.contains(entry["id"])) met.insert(entry["id"]);
        for (int devil : met)
            stage.Expect(std::ranges::any_of(
                             units.Rows(),
                             [&](const Row& hero) {
                                 // The default hero is always there. Others count only if a
                                 // mission unlocks them, and only from the next one on: a
                                 // conditionValue of 4 helps in mission 5, not in 4. Heroes who
                                 // come by another way are left out.
                                 bool isThere = hero["id"] == Constants::DEFAULT_CHARACTER_ID ||
                                                (hero["unlockCondition"] == IDs::UNLOCK_BY_MISSION &&
                                                 hero["conditionValue"] < mission["id"]);
                                 // Tries the hero with the stronger of the two attacks. The share
                                 // of harm that gets through must be above kHardly; being equal to
                                 // it is not enough. Asking isThere first spares the designs of
                                 // absent heroes.
                                 return isThere && Harm::Share(designOf(hero["oldId"]),
                                                               std::max(hero["meleeAtk"], hero["rangeAtk"]),
                                                               designOf(devil)) > Harm::kHardly;
                             }),
                         "listEnemys", "no hero of earlier missions can hurt unit " + std::to_string(devil));
    }
}

// Whoever came in on water or in a wall would never move.
static void LetsEverybodyComeIn(const Row& stage) {
    const std::string path = kPathMap + std::to_string(stage["idBG"]);
    // A background without a map of its own is not judged here. PathMaps is the test that asks for
    // map 0 and for usable maps.
    if (!FilesOf(kPathMap).contains(stage["idBG"])) return;
    const auto map = PathfindingInBgData::CreateFromJSON(path);
    if (!map) return;
    auto isOpen = [&](const Row& row) {
        InfoPosSpawn place;
        engine::ReadJson(*row.json, place, {row.place});
        // Tells whether a blocked cell touches the place, both taken as rectangles around their
        // centres. They meet on an axis if twice the distance is at most the sum of their sizes: a
        // width of 8 and a cell of 1 meet up to 4.5 apart. Both axes must meet, and touching edges
        // count.
        auto isInTheWay = [&](const NodeGirdPathfindingData& cell) {
            float x = map->originPosition.x + map->cellSize * float(cell.x) - place.pos.x;
            float y = map->originPosition.y + map->cellSize * float(cell.y) - place.pos.y;
            return cell.typeNode != TypeManager::NODE_FINDPATH_GROUND &&
                   2 * std::abs(x) <= place.sizeRd.x + map->cellSize &&
                   2 * std::abs(y) <= place.sizeRd.y + map->cellSize;
        };
        row.Expect(std::ranges::none_of(map->listNode, isInTheWay), "pos",
                   "lies on an obstacle of " + path + ", or reaches into one");
    };
    for (const Row& point : stage.Rows("arrInfoPosSpawn")) isOpen(point);
    // The entry's own place is checked whatever its indexPosition says.
    for (const Row& entry : stage.Rows("listEnemysStart")) isOpen(entry.Member("infoPosSpawnCustom"));
}

TEST_F(Content, NobodyComesInOnAnObstacle) {
    for (int id : FilesOf(kStage)) LetsEverybodyComeIn(File(kStage + std::to_string(id)).Object());

    // A made-up stage that proves the check can fail. Its second place reaches from -5 to 3 across
    // and from -2 to 0 upwards, and the test relies on an obstacle of map 3 lying there while the
    // first place stays clear. Changing that map may call for other numbers here.
    auto stage = std::make_shared<engine::Json>(engine::Json::parse(
        R"({"idBG": 3, "arrInfoPosSpawn": [{"pos": [-6, -2]}, {"pos": [-1, -1], "sizeRd": [8, 2]}]})"));
    // Sets aside what the real stages reported, so that the comparison below sees only the made-up
    // one. The loop at the end tells these faults again; without it they would be lost.
    const std::vector<std::string> faults = TakeFaults();
    LetsEverybodyComeIn(Row(stage, "stage"));
    // Rows count from 0, so row 1 is the second place.
    EXPECT_EQ(TakeFaults(), std::vector{"stage: arrInfoPosSpawn: row 1: pos: lies on an obstacle of " +
                                        kPathMap + "3, or reaches into one"});
    for (const std::string& fault : faults) Tell(fault);
}

TEST_F(Content, BattleTables) {
    File areas("Datas/SurfaceArea/infoSurfaceArea");
    areas.Object().IsA<AllInfoSurfaceArea>();
    // Areas are defined from 1 to 9, while kAreas also permits 0 where an area is merely referred
    // to. Together with the size of 9 below this means that each number occurs, as the set counts
    // repeated ids once.
    for (const Row& area : areas.Object().Rows("arrInfoSurFace")) area.IsOneOf("id", FromTo(1, 9));
    areas.Object().Expect(IdsOf(areas.Object().Rows("arrInfoSurFace")).size() == 9, "arrInfoSurFace",
                          "lacks one of the areas 1 to 9");
    for (const Row& change : areas.Object().RowsAnywhere("arrTimeSwitch")) change.IsOneOf("idArea", kAreas);

    for (const char* path : {"Datas/ItemDieInfo/itemDie", "Datas/ItemDieInfo/PartDieExplosion"}) {
        File(path).Object().IsA<InfoItemDieScriptable>();
        engine::Resources::Load<InfoItemDieScriptable>(path);  // with its pictures
    }
    File("Datas/HelpData/InfoFirstGame").Object().IsA<InfoFirstSetupGame>();
    File("Datas/HelpData/listPosDefaunt").Object().IsA<HelpMapDefaunt>();
    File("Datas/HelpData/LastWave").Object().IsA<InfoWave>();
}

TEST_F(Content, PathMaps) {
    Expect(FilesOf(kPathMap).contains(0), kPathMap + "0: is missing, and serves where a background has none");
    for (int id : FilesOf(kPathMap)) {
        std::string path = kPathMap + std::to_string(id);
        File(path).Object().IsA<PathfindingInBgData>();
        auto map = PathfindingInBgData::CreateFromJSON(path);
        // The grid below is built from the map's own measures, so a map without usable ones is
        // reported and left here.
        if (!map || !map->IsUsable()) {
            Tell(path + ": is no grid that a battle can use");
            continue;
        }
        Grid grid(map->width, map->height, map->cellSize, map->originPosition);
        // Cells outside the grid give null and are skipped. All cells must be set before
        // AreaBuilder gets the grid, because it works out the areas from them.
        for (const NodeGirdPathfindingData& node : map->listNode)
            if (GridNode* cell = grid.GetGridObject(node.x, node.y)) cell->SetInfo(node.typeNode);
        AreaBuilder built(grid);
        // The stored areas are derived from listNode and go stale when cells change. The map of
        // areas is compared value by value, the list of areas only by its length.
        Expect(built.arrGirdMap == map->arrGirdMap &&
                   built.listAreaPathfinding.size() == map->listAreaPathfinding.size(),
               path +
                   ": listNode: the areas are those of other cells; Refresh all files in the path editor "
                   "mends that");
    }
}

TEST_F(Content, Worlds) {
    File abilities("DataInGame/AbilitiesSkill"), worlds("DataInGame/WorldInfoGameplay"),
        equipment("DataInGame/EquipmentSkillAbilities");
    abilities.HasAll("id", FromTo(1, 25));
    for (const Row& ability : abilities.Rows()) {
        ability.IsA<Ferrowind::AbilitiesSkillDefinition>();
        ability.IsOneOf("type", FromTo(1, 26));
    }
    // These columns run side by side, the same index in each belonging to one offer. A column that
    // is shorter or longer would pair an ability with another one's ratio, so adding an offer
    // means extending all eight.
    auto isOffer = [&](const Row& row) {
        row.HaveOneLength({"SkillAbilitiesId", "SkillAbilitiesMaxAmount", "SkillAbilitiesMaxValue",
                           "randomRatio", "indexGroupAbilities", "randomRatioGroup", "randomRatioArmoryLeft",
                           "randomRatioArmoryRight"});
        row.AreOneOf("SkillAbilitiesId", abilities.All("id"));
    };
    for (const Row& world : worlds.Rows()) {
        world.IsA<Ferrowind::WorldInfoGameplayDefinition>();
        isOffer(world);
        // The box has its own five columns, whose common length need not be that of the abilities.
        world.HaveOneLength(
            {"rewardTypesBox", "rewardIdsBox", "rewardValuesBox", "rewardRarityBox", "randomRatioBox"});
    }
    for (const Row& piece : equipment.Rows()) {
        piece.IsA<Ferrowind::EquipmentSkillAbilitiesDefinition>();
        isOffer(piece);
        piece.IsOneOf("idEquipment", Guns());
    }
    // The world maps are optional. This leaves the whole test, so checks that do not need them
    // belong above.
    if (!std::filesystem::exists(engine::Resources::Root() / "Datas/WorldMap")) return;
    for (int id : FilesOf("Datas/WorldMap/world")) {
        File file("Datas/WorldMap/world" + std::to_string(id));
        file.Object().IsA<InfoWorldStage>();
        for (const Row& group : file.Object().Rows("listInfoGroup")) {
            group.AreOneOf("listIdStage", FilesOf(kStage));
            // One amount for each stage of the group, by the same index.
            group.HaveOneLength({"listIdStage", "listAmounSkillComp"});
        }
    }
}
