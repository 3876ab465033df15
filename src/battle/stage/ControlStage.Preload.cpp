// No frame of a battle waits for a picture: what it will show is drawn while the loading screen stands.
#include "battle/stage/ControlStage.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/LookOfItem.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/data/Resources.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/art/GPAssetsCollection.h"
#include "model/design/BattleTables.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"
#include "units/figures/SpineUnit.h"
#include "units/overhead/HpBarUnit.h"

namespace {

// One way in which a unit comes onto the field.
struct Appearance {
    int id;  // in the battle
    int rank = 0;
    float size = 1;
    bool isBoss = false;
    // Compares the fields in the order in which they stand, so two entries of a set are the same
    // only if id, rank, size and boss flag all agree.
    auto operator<=>(const Appearance&) const = default;
};

// Gathers battle ids and ranks by mode: both chosen teams for a battle between players, otherwise
// the equipped heroes and the lent one, and in a boss battle all the unlocked ones too. Since rank
// is part of the key, a hero equipped at rank 2 and lent at rank 4 is listed twice, once for each
// look.
std::set<Appearance> HeroesThatMayCome(int mode) {
    GameData& data = *GameData::Instance();
    std::set<Appearance> heroes;
    // By the ids of the player's progress.
    auto add = [&](int id, std::optional<int> rank = {}) {
        // An id without character data adds nothing, so the callers needn't check theirs. Without
        // a rank given, the player's own rank of that hero counts.
        if (const CharacterData* hero = data.UnitsGroup()->GetCharacterData(id))
            heroes.insert({hero->baseData().oldId, rank.value_or(hero->Rank())});
    };
    if (mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP) {
        for (int id : data.GameConfigGroup()->PVPSlotChoosing()) add(id);
        // The record may list more heroes than the opponent sends, so only those in his chosen
        // slots are added, with the rank from his record and not the player's.
        if (const UserData* opponent = CloudInfo::Instance()->m_BattleWithId.get())
            for (const CharacterInfoCloud& hero : opponent->m_CharacterInfos)
                if (std::ranges::count(opponent->m_PVPSlotChoosing, hero.m_Id)) add(hero.m_Id, hero.m_Rank);
        return heroes;
    }
    for (int id : data.UnitsGroup()->CharactersEquipped()) add(id);
    add(data.MissionsGroup()->PreUnitId(), ControlStage::kRankOfLentHero);
    if (mode == Config::TYPE_MODE_BOSS)
        for (const UnitData* hero : data.UnitsGroup()->GetUnitsUnlocked()) add(hero->Id());
    return heroes;
}

// What is wrong with a stage is said when the battle begins, so what is missing is passed over here.
bool IsThere(const std::string& path) { return engine::Resources::Find(path, {".json"}).has_value(); }

// All who can take part in a battle, and what is seen of what they do.
struct CastOfBattle {
    explicit CastOfBattle(const InfoStage& stage) {
        for (int id : {Config::ID_CB_BASE_ALLY, Config::ID_UNIT_SOUL_SKILL}) Add({id});
        for (const Appearance& hero : HeroesThatMayCome(stage.typeModeGame)) Add(hero);
        auto add = [&](const InfoEnemyWave& entry) {
            // sizeAdd is an addition to the normal size: an entry with 0.5 is prepared at 1.5
            // times.
            Add({entry.id, entry.rank, 1 + entry.sizeAdd, entry.isBoss});
            if (entry.id == Config::ID_CB_BASE_ZOMBIE) barriers.insert(entry.idSkin);
        };
        stage.ForEachEntry(add);
        // An entry that was already met in the walk above does no harm here: the sets drop it, and
        // Add walks a design only once.
        if (const InfoWave* last = ControlStageBase::LastWaveOf(stage))
            std::ranges::for_each(last->listEnemys, add);
        if (const auto* added = engine::Resources::Load<SetInfoSkillAttackAddScriptable>(
                "Datas/DataInfoGuns/InfoSkillAttackAdd"))
            for (const InfoSkillUnit& skill : added->infoSkillAttackAdd.arrInfoSkillUnit) AddItemsOf(skill);
    }

    // Records the appearance first and then stops if the id is known, so a second rank or size of
    // a unit is kept while its effects are gathered only once. The same check ends the recursion
    // through summoned units, even where two kinds summon each other.
    void Add(const Appearance& unit) {
        const std::string path = ManagerInfoUnit::strSrc + std::to_string(unit.id);
        if (!IsThere(path)) return;
        appearances.insert(unit);
        if (!kinds.insert(unit.id).second) return;
        const SetInfoUnitScriptable& design = SetInfoUnitScriptable::Of(unit.id);
        // A picture has one scale for both axes, so the larger is taken: a row scaled 1 by 2 is
        // prepared at 2.
        for (const EffectOfMove& row : design.effects)
            effects.push_back({row.effect, std::max(row.scale.x, row.scale.y)});
        for (const EffectOfHit& row : design.hits) effects.push_back({row.effect});
        const auto* guns = engine::Resources::Load<SetInfoGunScriptable>("Datas/DataInfoGuns/InfoGuns");
        // A gun that the table doesn't know, or a table that didn't load, adds no effect.
        for (const InfoGun& gun : design.infoUnit.guns)
            if (const BulletOfGun* bullet = guns ? guns->allInfoGun.GetBullet(gun.id) : nullptr)
                effects.push_back({bullet->hit, bullet->scaleOfHit});
        for (const InfoSkillUnit& skill : design.infoUnit.arrInfoSkillUnit) {
            AddItemsOf(skill, unit.id);
            // Summoned units go in with rank 0 and size 1, the defaults of Appearance.
            for (int summoned : skill.idUnit) Add({summoned});
        }
    }
    // Skills from the InfoSkillAttackAdd table belong to no unit here, so they ask for the scale
    // of unit 0.
    void AddItemsOf(const InfoSkillUnit& skill, int idUnit = 0) {
        for (const InfoSkillItemDrop& item : skill.infoItemDrops)
            if (const LookOfItem* look = LookOfItem::Of(item.typeItem); look && look->picture)
                effects.push_back({look->picture->GetObject(), look->ScaleFor(idUnit)});
    }

    struct Effect {
        engine::Ref<engine::Object> original;
        float scale = 1;
    };
    std::vector<Effect> effects;
    std::set<Appearance, std::greater<>> appearances;  // of two sizes the larger first, which may serve both
    // The ids in kinds are those whose design has been walked; PreloadDebris uses them to pick its
    // rows. The skins in barriers become part of a template's name in OnLoading.
    std::set<int> kinds, barriers;
};

engine::Object* TemplateIfThere(const std::string& path) {
    return IsThere(path) ? engine::Template::Get(path) : nullptr;
}

void PreloadUnit(const Appearance& unit, float pixelsPerUnit) {
    engine::Object* original = TemplateIfThere("Unit/U" + std::to_string(unit.id));
    if (!original) return;
    const auto* figure = original->GetComponentInChildren<SpineUnit>(true);
    float size = unit.size;
    // A boss grows by an amount that depends on how high its bar stands at its size so far. With
    // the bar at 2 and a size of 1.5, GrowthAsBoss gets 3, and its answer multiplies the 1.5.
    if (const auto* bar = original->GetComponentInChildren<HpBarUnit>(true); figure && bar && unit.isBoss)
        size *= SpineUnit::GrowthAsBoss(bar->MainOb().LocalPosition().y * size);
    engine::Preload::Pictures(original, pixelsPerUnit * size, figure ? figure->SkinAt(unit.rank) : "");
}

// What is left of the fallen stands in tables, and in no template.
void PreloadDebris(const std::set<int>& kinds, float pixelsPerUnit) {
    // Only rows of units in this cast are drawn. The scale turns sprite pixels into screen pixels:
    // if a unit of length takes 150 on the screen and 100 in the sprite, the piece is prepared at
    // 1.5.
    for (const char* path : {"Datas/ItemDieInfo/itemDie", "Datas/ItemDieInfo/PartDieExplosion"}) {
        const auto* table = engine::Resources::Load<InfoItemDieScriptable>(path);
        if (!table) continue;
        for (const InfoItemDieData& row : table->allInfoItemDie.arrInfoItemUnit)
            for (const InfoDieItem& piece : row.arrInfoItem)
                if (piece.icon && kinds.contains(row.id))
                    engine::Screen::GetPainter().Prepare(*piece.icon, pixelsPerUnit / engine::kPixelsPerUnit);
    }
}

// A card learns its pictures when the battle is set up.
void PreloadCards(engine::Object* original, float pixelsOnHud) {
    const auto* card = original ? original->GetComponent<InfoBtnSpawm>() : nullptr;
    if (!card) return;
    engine::Preload::Pictures(original, pixelsOnHud);
    // Scales a sprite to the width of the place that will show it. A place 80 wide, at 2 screen
    // pixels per canvas unit, takes 160 pixels, so a sprite 320 wide is prepared at 0.5.
    auto prepare = [&](const engine::Image& place, const engine::SpriteRef& sprite) {
        if (sprite)
            engine::Screen::GetPainter().Prepare(*sprite,
                                                 pixelsOnHud * place.GetRect()->Size().x / sprite->size.x);
    };
    for (const engine::SpriteRef& frame : card->arrFrames) prepare(*card->imgFrame, frame);
    for (const engine::SpriteRef& icon : card->arrCostIcons) prepare(*card->imgCost, icon);
    for (const engine::SpriteRef& rank : AssetsCollection::instance().rankSprites)
        prepare(*card->iconRank, rank);
    for (const UnitData* unit : GameData::Instance()->UnitsGroup()->GetEquippedUnits())
        prepare(*card->imgIcon, unit->GetIcon());
}

}  // namespace

// Works out the two scales first, one for the field and one for the HUD, then loads the stage and
// draws land, weather, cast, effects, scene and popups at the scale that fits each. The stage read
// here serves only this purpose; SetupInfo gets its own later.
void ControlStage::OnLoading() {
    using engine::Preload;
    if (!Preload::IsWanted() || !GameData::Instance()) return;
    engine::Object* scene = GetObject()->Parent();
    // The camera's size counts as half the visible height: 1080 pixels at a size of 5.4 give 100
    // pixels per unit.
    float pixelsPerUnit =
        engine::Screen::Size().y / (2 * scene->GetComponentInChildren<CameraShake>(true)->SizeForScreen());
    ControlUIGamePlay& hud = *scene->GetComponentInChildren<ControlUIGamePlay>(true);
    // Must come before PixelsPerCanvas is read, which depends on how the canvas fits the screen.
    hud.FitCanvas();
    float pixelsOnHud = hud.GetComponent<engine::Canvas>()->PixelsPerCanvas();
    auto preload = [&](engine::Object* object) { Preload::Pictures(object, pixelsPerUnit); };
    std::optional<StageFile> file = LoadChosenStage();
    if (!file) return;
    const InfoStage& stage = file->stage;
    // A battle that is begun again finds all its pictures there.
    const MainGamePlay* last = MainGamePlay::Instance;
    if (!last || last->controlStage->infoStage.id != stage.id) Preload::MakeRoom(pixelsOnHud);

    const auto& lands = GPAssetsCollection::instance().prefabBg;
    // Stage numbers count from 1. A 0 becomes -1 and, as size_t, a huge number, so the one
    // comparison turns away both ends; the weather below works the same way.
    if (size_t land = size_t(stage.idBG - 1); land < lands.size()) preload(lands[land]);
    if (size_t weather = size_t(stage.typeEffect - 1); weather < arrEffectMap.size())
        preload(arrEffectMap[weather]);
    CastOfBattle cast(stage);
    // A devil may name any hero whom he fears, which the designs of all of them say.
    for (const UnitData* hero : GameData::Instance()->UnitsGroup()->GetUnits(true, false))
        SetInfoUnitScriptable::Of(static_cast<const CharacterData*>(hero)->baseData().oldId);
    // The set runs from greatest to least, so for one id and rank the larger size is prepared
    // first.
    for (const Appearance& unit : cast.appearances) PreloadUnit(unit, pixelsPerUnit);
    for (int look : cast.barriers)
        preload(TemplateIfThere("BaseZombie/ImgZBase" + std::to_string(look) + "_1"));
    PreloadDebris(cast.kinds, pixelsPerUnit);

    // The popups, and the effects that are widgets, come to stand on the HUD's canvas.
    for (engine::Object* effect : scene->GetComponentInChildren<PoolTemplates>(true)->All())
        cast.effects.push_back({effect});
    // Sorted only now, when the pool's templates have joined with scale 1. The largest comes
    // first, as among the appearances.
    std::ranges::stable_sort(cast.effects, std::greater(), &CastOfBattle::Effect::scale);
    // What has a Rect is measured in canvas units, the rest in units of the field. Effects without
    // an original are passed over.
    for (const auto& [effect, scale] : cast.effects)
        if (effect) Preload::Pictures(effect, scale * (effect->Rect() ? pixelsOnHud : pixelsPerUnit));
    preload(scene);
    PreloadCards(hud.btnSpawm, pixelsOnHud);
    constexpr float kSwell = 1.03f;  // of a popup that springs up
    bool isOfWorld = Config::IsWorldMode(stage.typeModeGame);
    // A run in the world shows the choice of an ability and its own end in place of the win and
    // lose popups. They are prepared 3% larger, to cover the height of their spring.
    for (engine::Object* popup : {hud.popupPause, isOfWorld ? hud.popupPickAbility : hud.popupWin,
                                  isOfWorld ? hud.popupEndRun : hud.popupLose})
        Preload::Pictures(popup, pixelsOnHud * kSwell);
    if (!isOfWorld) return;
    for (engine::Object* door : GPAssetsCollection::instance().prefabDoor) preload(door);
}
