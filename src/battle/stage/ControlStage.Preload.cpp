// No frame of a battle waits for a picture: what it will show is drawn while the loading screen stands.
#include "battle/stage/ControlStage.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/PoolTemplates.h"
#include "engine/data/Resources.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/art/GPAssetsCollection.h"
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

std::set<std::string> FiguresOf(const InfoStage& stage) {
    std::set<std::string> paths;
    auto addUnit = [&](int id) { paths.insert("Unit/U" + std::to_string(id)); };
    auto addEntries = [&](const std::vector<InfoEnemyWave>& entries) {
        for (const InfoEnemyWave& entry : entries) {
            addUnit(entry.id);
            if (entry.id == Config::ID_CB_BASE_ZOMBIE)
                paths.insert("BaseZombie/ImgZBase" + std::to_string(entry.idSkin) + "_1");
        }
    };
    addUnit(Config::ID_CB_BASE_ALLY);
    for (int id : HeroesThatMayCome(stage.typeModeGame))
        if (const CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(id))
            addUnit(hero->baseData().oldId);
    addEntries(stage.listEnemysStart);
    for (const auto* waves : {&stage.waves, &stage.listEventWaves, &stage.listTriggerWaves})
        for (const InfoWave& wave : *waves) addEntries(wave.listEnemys);
    // What is wrong with a stage is said when the battle begins.
    std::erase_if(paths, [](const std::string& path) { return !engine::Resources::Find(path, {".json"}); });
    return paths;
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
        for (const std::string& path : FiguresOf(stage)) preload(engine::Template::Get(path));
    }
    preload(scene);
    for (engine::Object* effect : scene->GetComponentInChildren<PoolTemplates>(true)->All()) preload(effect);
}
