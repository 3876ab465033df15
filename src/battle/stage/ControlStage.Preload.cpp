// No frame of a battle waits for a picture: what it will show is drawn while the loading screen stands.
#include "battle/stage/ControlStage.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "engine/data/Resources.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/art/GPAssetsCollection.h"
#include "model/design/BattleTables.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "services/cloud/CloudInfo.h"

namespace {

// By the ids of the player's progress.
std::vector<int> HeroesThatMayCome(int mode) {
    GameData& data = *GameData::Instance();
    std::vector<int> heroes = data.UnitsGroup()->CharactersEquipped();
    heroes.push_back(data.MissionsGroup()->PreUnitId());
    if (mode == Config::TYPE_MODE_BOSS || mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        for (const UnitData* hero : data.UnitsGroup()->GetUnitsUnlocked()) heroes.push_back(hero->Id());
    const UserData* opponent = CloudInfo::Instance()->m_BattleWithId.get();
    if (opponent && mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP)
        heroes.insert(heroes.end(), opponent->m_PVPSlotChoosing.begin(), opponent->m_PVPSlotChoosing.end());
    return heroes;
}

// Calls the visitor with each entry that a stage places or sends.
template <class Visit>
void ForEachEntryOf(const InfoStage& stage, Visit visit) {
    std::ranges::for_each(stage.listEnemysStart, visit);
    for (const auto* waves : {&stage.waves, &stage.listEventWaves, &stage.listTriggerWaves})
        for (const InfoWave& wave : *waves) std::ranges::for_each(wave.listEnemys, visit);
}

// What is wrong with a stage is said when the battle begins, so what is missing is passed over here.
bool IsThere(const std::string& path) { return engine::Resources::Find(path, {".json"}).has_value(); }

void AddKindAndItsSummons(int id, std::set<int>& kinds) {
    const std::string path = ManagerInfoUnit::strSrc + std::to_string(id);
    if (!IsThere(path) || !kinds.insert(id).second) return;
    if (const auto* design = engine::Resources::Load<SetInfoUnitScriptable>(path))
        for (const InfoSkillUnit& skill : design->infoUnit.arrInfoSkillUnit)
            for (int summoned : skill.idUnit) AddKindAndItsSummons(summoned, kinds);
}

// By their battle ids.
std::set<int> KindsOf(const InfoStage& stage) {
    std::set<int> kinds;
    for (int id : {Config::ID_CB_BASE_ALLY, Config::ID_UNIT_SOUL_SKILL}) AddKindAndItsSummons(id, kinds);
    for (int id : HeroesThatMayCome(stage.typeModeGame))
        if (const CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(id))
            AddKindAndItsSummons(hero->baseData().oldId, kinds);
    ForEachEntryOf(stage, [&](const InfoEnemyWave& entry) { AddKindAndItsSummons(entry.id, kinds); });
    return kinds;
}

std::set<std::string> FiguresOf(const InfoStage& stage, const std::set<int>& kinds) {
    std::set<std::string> paths;
    for (int id : kinds) paths.insert("Unit/U" + std::to_string(id));
    ForEachEntryOf(stage, [&](const InfoEnemyWave& entry) {
        if (entry.id == Config::ID_CB_BASE_ZOMBIE)
            paths.insert("BaseZombie/ImgZBase" + std::to_string(entry.idSkin) + "_1");
    });
    std::erase_if(paths, std::not_fn(IsThere));
    return paths;
}

// What is left of the fallen stands in tables, and in no template.
void PreloadDebris(const std::set<int>& kinds, float pixelsPerUnit) {
    for (const char* path : {"Datas/ItemDieInfo/itemDie", "Datas/ItemDieInfo/PartDieExplosion"}) {
        const auto* table = engine::Resources::Load<InfoItemDieScriptable>(path);
        if (!table) continue;
        for (const InfoItemDieData& row : table->allInfoItemDie.arrInfoItemUnit)
            for (const InfoDieItem& piece : row.arrInfoItem)
                if (piece.icon && kinds.contains(row.id))
                    engine::Screen::GetPainter().Prepare(*piece.icon, pixelsPerUnit / engine::kPixelsPerUnit);
    }
}

}  // namespace

void ControlStage::OnLoading() {
    using engine::Preload;
    if (!Preload::IsWanted() || !GameData::Instance()) return;
    engine::Object* scene = GetObject()->Parent();
    float pixelsPerUnit =
        engine::Screen::Size().y / (2 * scene->GetComponentInChildren<CameraShake>(true)->SizeForScreen());
    auto preload = [&](engine::Object* object) { Preload::Pictures(object, pixelsPerUnit); };

    Preload::MakeRoom();
    if (std::optional<StageFile> file = LoadChosenStage()) {
        const InfoStage& stage = file->stage;
        const auto& lands = GPAssetsCollection::instance().prefabBg;
        if (size_t land = size_t(stage.idBG - 1); land < lands.size()) preload(lands[land]);
        if (size_t weather = size_t(stage.typeEffect - 1); weather < arrEffectMap.size())
            preload(arrEffectMap[weather]);
        const std::set<int> kinds = KindsOf(stage);
        for (const std::string& path : FiguresOf(stage, kinds)) preload(engine::Template::Get(path));
        PreloadDebris(kinds, pixelsPerUnit);
    }
    preload(scene);
    // The popups, and the effects that are widgets, come to stand on the HUD's canvas.
    const ControlUIGamePlay& hud = *scene->GetComponentInChildren<ControlUIGamePlay>(true);
    float pixelsOnHud = hud.GetObject()->GetComponentInParent<engine::Canvas>()->PixelsPerCanvas();
    for (engine::Object* effect : scene->GetComponentInChildren<PoolTemplates>(true)->All())
        Preload::Pictures(effect, effect && effect->Rect() ? pixelsOnHud : pixelsPerUnit);
    for (engine::Object* popup : {hud.popupWin, hud.popupLose, hud.popupPause})
        Preload::Pictures(popup, pixelsOnHud);
}
