#include "tools/editor/stage/ToolCreateStageMap.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/draw/components/TextRenderer.h"
#include "engine/scene/Template.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/CreateMapAssetsCollection.h"
#include "tools/editor/stage/MarkerPopups.h"
#include "tools/editor/stage/PosSpawnPopups.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"
#include "tools/editor/waves/EntryPopups.h"

using engine::Vec2;
using Utilities::Common::Format;

namespace {

constexpr engine::Color kAreaRed{1, 0, 0, 0.1f}, kAreaBlack{0, 0, 0, 0.1f};
constexpr engine::Color kPointBlue{0.2f, 0.45f, 1}, kPointGreen{0.2f, 0.9f, 0.3f};
constexpr engine::Color kAllyPlate{0.3f, 0.5f, 0.85f, 0.85f}, kFoePlate{0.45f, 0.16f, 0.26f, 0.85f};

// A copy of "editor/Marker" while it is being dressed.
class Marker {
public:
    Marker(engine::Object* parent, std::string name, const Lens<engine::Vec3>& place, float depth)
        : mObject(engine::Template::Get("editor/Marker")->Copy(parent, std::move(name))) {
        mObject->SetPosition({Vec2(*place), depth});
        Drag().moved.Add([place, object = mObject] { *place = object->Position(); });
    }

    template <class Popup, class T>
    void Opens(ToolCreateStageMapPanel* panel, const ListLens<T>& list, size_t index) {
        Drag().rightActive = {panel, [panel, list, index] { panel->Popup<Popup>().SetInfo(list, index); }};
    }
    void Label(const std::string& text) { Part<engine::TextRenderer>("label").text = text; }
    void Box(Vec2 size, engine::Color color) {
        constexpr float kThinnest = 0.02f, kWidest = 200;
        size = {std::clamp(std::abs(size.x), kThinnest, kWidest),
                std::clamp(std::abs(size.y), kThinnest, kWidest)};
        for (const char* name : {"bg", "edge"}) Part<engine::SpriteRenderer>(name).size = size;
        Part<engine::SpriteRenderer>("bg").color = color;
        Part<engine::SpriteRenderer>("edge").color = color.WithAlpha(0.55f);
    }
    void AreaOf(const InfoPosSpawn& position) {
        bool isRandom = position.type == TypeManager::TYPE_SPAWN_POS_RANDOM;
        Box(isRandom ? position.sizeRd : Vec2{0.3f, 0.3f}, isRandom ? kAreaRed : kPointBlue);
        Part<engine::SpriteRenderer>("bgDot").color = ToolCreateStageMap::ColorOf(position);
    }
    void Icon(const Choice& kind, float scale, float height = 0) {
        if (!kind.icon) return;
        auto& icon = Part<engine::SpriteRenderer>("icon");
        icon.sprite = kind.icon;
        icon.GetObject()->SetLocalScale({scale, scale});
        icon.GetObject()->SetLocalPosition({0, height, icon.GetObject()->LocalPosition().z});
        Drag().picture = &icon;
    }
    void LabelInDot(const std::string& text) {
        Label(text);
        mObject->Find("label")->SetLocalPosition({});
        mObject->Find("bgDot")->SetLocalScale({1.6f, 1.6f});
    }
    // On a plate in the colour of its side, and looking at the other side.
    void Portrait(const Choice& kind, bool isAlly) {
        if (!kind.icon) return;
        Vec2 size = kind.icon->size * ConfigGP::sizeIconAvatarTool / engine::kPixelsPerUnit;
        float height = ConfigGP::typePivotNow == 1 ? size.y * 0.7f : 0;
        Icon(kind, ConfigGP::sizeIconAvatarTool.y, height);
        Part<engine::SpriteRenderer>("icon").flipX = !isAlly;
        auto& plate = Part<engine::SpriteRenderer>("plate");
        plate.size = size + Vec2{0.1f, 0.1f};
        plate.color = isAlly ? kAllyPlate : kFoePlate;
        plate.GetObject()->SetLocalPosition({0, height});
        plate.GetObject()->SetActive(true);
    }
    // Where the barrier's own template hangs it.
    void BarrierLook(const engine::Object* look) {
        if (!look) return;
        engine::Object* shown = look->Copy(mObject, "obj1002");
        engine::Object* base = engine::Template::Get(Format("Unit/U{0}", Config::ID_CB_BASE_ZOMBIE));
        shown->SetLocalPosition({Vec2(base->Find("Img")->Position()), 1});
        Drag().picture = shown->GetComponentInChildren<engine::Drawable>();
    }

private:
    ItemDrag& Drag() const { return *mObject->GetComponent<ItemDrag>(); }
    template <class T>
    T& Part(const char* name) const {
        return *mObject->Find(name)->GetComponent<T>();
    }

    engine::Object* mObject;
};

std::string DoorText(const InfoDoor& door) {
    if (door.type == TypeManager::TYPE_DOOR_PLAYER_SPAWN) return "PLAYER_SPAWN";
    if (door.type == TypeManager::TYPE_DOOR_MOVE_TO_STAGE) return "TO: " + Joined(door.listRdMoveStage, ", ");
    return CreateMapAssetsCollection::instance().GetIconDoor(door.type).name;
}

}  // namespace

engine::Color ToolCreateStageMap::ColorOf(const InfoPosSpawn& point) {
    return point.type == TypeManager::TYPE_SPAWN_POS_RANDOM ? kPointGreen : kPointBlue;
}

void ToolCreateStageMap::MarkPosSpawns() {
    auto points = Stage()[&InfoStage::arrInfoPosSpawn];
    for (size_t i = 0; i < points->size(); ++i) {
        Marker marker(parentMarkers, Format("point{0}", points[i]->id), points[i][&InfoPosSpawn::pos],
                      zPosSpawn);
        marker.AreaOf(*points[i]);
        marker.LabelInDot(std::to_string(points[i]->id));
        marker.Opens<PopupEditInfoPosSpawn>(panel, points, i);
    }
}

void ToolCreateStageMap::MarkStartUnits() {
    const auto& kinds = CreateMapAssetsCollection::instance();
    auto entries = Stage()[&InfoStage::listEnemysStart];
    for (size_t i = 0; i < entries->size(); ++i) {
        const InfoEnemyWave& entry = *entries[i];
        Marker marker(parentMarkers, Format("unit{0}", i),
                      entries[i][&InfoEnemyWave::infoPosSpawnCustom][&InfoPosSpawn::pos], zUnitStartSpawn);
        marker.AreaOf(entry.infoPosSpawnCustom);
        marker.Label(Format("R:{0}  Lv:{1}  x{2}", entry.rank, entry.level, entry.amount));
        marker.Opens<PopupEditEnemyStart>(panel, entries, i);
        if (entry.id == Config::ID_CB_BASE_ZOMBIE)
            marker.BarrierLook(kinds.GetObj1002(entry.idSkin));
        else
            marker.Portrait(kinds.GetIconUnit(entry.id), entry.typeTag == TypeManager::TAG_INDEX_ALLY);
    }
}

void ToolCreateStageMap::MarkSurfaces() {
    auto surfaces = Stage()[&InfoStage::infoArrSurfaceStart];
    for (size_t i = 0; i < surfaces->size(); ++i) {
        const InfoSurfaceStart& surface = *surfaces[i];
        Marker marker(parentMarkers, Format("surface{0}", i),
                      surfaces[i][&InfoSurfaceStart::infoPosSpawnCustom][&InfoPosSpawn::pos],
                      zSurfaceStartSpawn);
        marker.AreaOf(surface.infoPosSpawnCustom);
        marker.Icon(CreateMapAssetsCollection::instance().GetIconSurface(surface.id),
                    surface.id == TypeManager::ID_AREA_SURFACE_THUNDER ? 0.5f : 1);
        marker.Label(Format("Lv:{0}", surface.level));
        marker.Opens<PopupEditSurfaceStart>(panel, surfaces, i);
    }
}

void ToolCreateStageMap::MarkWeather() {
    auto zones = Stage()[&InfoStage::weatherStage][&WeatherStageInfo::weatherInfo];
    for (size_t i = 0; i < zones->size(); ++i) {
        Marker marker(parentMarkers, Format("weather{0}", i), zones[i][&WeatherInfo::pos], zWeatherSpawn);
        marker.Box(zones[i]->size, kAreaBlack);
        marker.Icon(CreateMapAssetsCollection::instance().GetIconWeather(zones[i]->id), 1, 0.8f);
        marker.Label(Format("Lv:{0}", zones[i]->level));
        marker.Opens<PopupEditWeather>(panel, zones, i);
    }
}

void ToolCreateStageMap::MarkDoors() {
    auto doors = Stage()[&InfoStage::listDoor];
    for (size_t i = 0; i < doors->size(); ++i) {
        Marker marker(parentMarkers, Format("door{0}", i), doors[i][&InfoDoor::position], zDoorSpawn);
        marker.Box(doors[i]->size, kAreaRed);
        marker.Icon(CreateMapAssetsCollection::instance().GetIconDoor(doors[i]->type), 0.8f, 0.7f);
        marker.Label(DoorText(*doors[i]));
        marker.Opens<PopupEdotDoor>(panel, doors, i);
    }
}
