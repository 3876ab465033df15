#include "battle/effects/LookOfItem.h"
#include "battle/effects/PoolTemplates.h"
#include "content/Content.h"
#include "engine/data/Resources.h"
#include "engine/draw/components/ParticleSystem.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/design/BattleTables.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/InfoUnit.h"
#include "units/effects/SpriteListBasic.h"
#include "units/effects/debris/FXPartSpread.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/effects/players/AnimPlay.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/effects/players/AnimSpinePlay.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/ground/AreaKinds.h"
#include "units/ground/AutoDestroy.h"
#include "units/projectiles/WaterBoom.h"

namespace {

// None, and a line for the author, when one of them is missing.
const PoolTemplates* TemplatesOfPools() {
    const engine::Object* holder = engine::Template::Get("effects/Pools");
    const PoolTemplates* pools = holder ? holder->GetComponent<PoolTemplates>() : nullptr;
    bool isWhole = pools && !std::ranges::count(pools->All(), nullptr);
    Expect(isWhole, "effects/Pools: PoolTemplates: lacks one of its templates");
    return isWhole ? pools : nullptr;
}

// What designs name: each plays by itself, and goes back to its pool.
std::vector<const engine::Object*> EffectsOfDesigns() {
    std::vector<const engine::Object*> effects;
    auto add = [&](const engine::Object* effect, const std::string& file) {
        if (effect && effect->GetComponent<AnimSpineEffectPlay>())
            effects.push_back(effect);
        else
            Tell(file + ": " + (effect ? effect->Name() : "what is not there") +
                 " can't be shown: an effect has an AnimSpineEffectPlay");
    };
    for (int id : FilesOf("Datas/DataInfoUnit/InfoUnit")) {
        const std::string file = "Datas/DataInfoUnit/InfoUnit" + std::to_string(id);
        const SetInfoUnitScriptable& design = SetInfoUnitScriptable::Of(id);
        for (const EffectOfMove& row : design.effects) add(row.effect, file);
        for (const EffectOfHit& row : design.hits)
            if (!row.idGun) add(row.effect, file);
    }
    const std::string guns = "Datas/DataInfoGuns/InfoGuns";
    for (const BulletOfGun& row : Loaded<SetInfoGunScriptable>(guns).allInfoGun.arrBullets)
        if (row.hit) add(row.hit, guns);
    return effects;
}

std::string Named(const engine::Object& effect) { return "The effect " + effect.Name() + ": "; }

// Of the effect's first figure; none, and a line for the author, without it.
const engine::SkeletonAnimation* AnimationOf(const engine::Object& effect, const std::string& animation) {
    const auto* lead = effect.GetComponentInChildren<engine::SkeletonRenderer>(true);
    const auto* found = lead && lead->skeleton ? lead->skeleton->FindAnimation(animation) : nullptr;
    Expect(found, Named(effect) + "its figure has no animation " + animation);
    return found;
}

// The moment of the event in that animation; none, and a line for the author, without it.
std::optional<float> MomentOf(const engine::Object& effect, const std::string& animation,
                              const std::string& event) {
    const auto* played = AnimationOf(effect, animation);
    if (!played) return std::nullopt;
    for (const auto& moment : played->events)
        if (moment.event->name == event) return moment.time;
    Tell(Named(effect) + "nothing would come of it, for " + animation + " has no event " + event);
    return std::nullopt;
}

// An effect that goes back to its pool too early is cut off in the middle.
void ExpectOverWithin(const engine::Object& effect, const std::string& animation, float seconds) {
    for (const auto* figure : effect.GetComponentsInChildren<engine::SkeletonRenderer>(true)) {
        const auto* played = figure->skeleton->FindAnimation(animation);
        Expect(played, Named(effect) + figure->skeleton->path + " has no animation " + animation);
        Expect(!played || played->duration <= seconds,
               Named(effect) + "is over before the animation of " + figure->skeleton->path);
    }
    for (const auto* particles : effect.GetComponentsInChildren<engine::ParticleSystem>(true))
        for (const auto& burst : particles->bursts)
            Expect(burst.time + particles->life.from <= seconds,
                   Named(effect) + "is over before the particles of " + particles->GetObject()->Name());
}

void ExpectStates(const engine::Object& effect, const std::vector<std::string>& names) {
    auto copy = effect.CopyTemplate(effect.Name());
    for (const std::string& name : names)
        Expect(copy->GetComponent<engine::FrameAnimator>()->HasState(name),
               Named(effect) + "its frames have no state " + name);
}

void ExpectItem(const engine::Object& effect, const AnimUnitSkillBasic& item) {
    for (const std::string& name :
         {item.animActive, item.animOnce.empty() ? item.animActive : item.animOnce}) {
        const auto* played = AnimationOf(effect, name);
        if (played && !played->loops) MomentOf(effect, name, item.eventNameAttack);
    }
}

}  // namespace

TEST_F(Content, EveryEffectHasWhatItsPlayerAsksFor) {
    std::vector<const engine::Object*> effects = EffectsOfDesigns();
    if (const PoolTemplates* pools = TemplatesOfPools())
        std::ranges::copy(pools->All(), std::back_inserter(effects));
    for (int row = 0; const LookOfItem& item : Loaded<LooksOfItems>("effects/Items").items) {
        Expect(item.picture, "effects/Items: items: row " + std::to_string(row++) + ": picture: is missing");
        if (item.picture) effects.push_back(item.picture->GetObject());
    }
    for (const engine::Object* effect : effects) {
        bool isDrawn = true;
        for (const auto* figure : effect->GetComponentsInChildren<engine::SkeletonRenderer>(true)) {
            isDrawn &= figure->skeleton != nullptr;
            Expect(figure->skeleton != nullptr,
                   Named(*effect) + figure->GetObject()->Name() + " has no figure");
            Expect(!figure->skeleton || figure->skeleton->FindSkin(figure->skin) >= 0,
                   Named(*effect) + "its figure has no skin " + figure->skin);
        }
        if (!isDrawn) continue;
        if (auto* player = effect->GetComponent<AnimSpineEffectPlay>())
            ExpectOverWithin(*effect, player->anim, player->timeDestroy);
        if (auto* player = effect->GetComponent<AnimSpinePlay>(); player && player->isActive) {
            Expect(player->isPoolTransform,
                   Named(*effect) + "AnimSpinePlay: isPoolTransform: should be true");
            ExpectOverWithin(*effect, player->anim, player->timeDestroy);
        }
        if (auto* timer = effect->GetComponent<AutoDestroy>(); timer && timer->isActive)
            ExpectOverWithin(*effect, "", timer->timeDestroy);
        if (auto* bits = effect->GetComponent<FXPartSpread>())
            ExpectOverWithin(*effect, bits->anim, bits->timeDestroy);
        if (auto* mark = effect->GetComponent<EffectAnimPlay>())
            ExpectStates(*effect, {mark->isLoop ? mark->strNameLoop : mark->strNameOne});
        if (auto* splash = effect->GetComponent<AnimPlay>()) ExpectStates(*effect, splash->arrNameAnim);
        if (auto* item = effect->GetComponent<AnimUnitSkillBasic>()) ExpectItem(*effect, *item);
    }
}

TEST_F(Content, GroundAreasAreOfTheirKindAndLandInTime) {
    const PoolTemplates* found = TemplatesOfPools();
    if (!found) return;
    const PoolTemplates& pools = *found;
    int id = TypeManager::ID_AREA_SURFACE_OIL;
    for (const BaseArea* area :
         {pools.mAreaOil, pools.mAreaFire1, pools.mSmallFire, pools.mAreaWater, pools.mAreaIce,
          pools.mAreaSmoke, pools.mLighting, pools.mAreaThunder, pools.mAreaMedkit}) {
        Expect(area->id == id, Named(*area->GetObject()) + "id: should be " + std::to_string(id));
        ++id;
    }

    const auto& oil = dynamic_cast<const AreaOil&>(*pools.mAreaOil);
    const auto landing = MomentOf(*oil.GetObject(), oil.anim->anim, oil.nameEvent);
    Expect(
        !landing || std::abs(*landing - AreaOil::kFallSeconds) < 1e-6f,
        Named(*oil.GetObject()) + "should land after " + std::to_string(AreaOil::kFallSeconds) + " seconds");
    const auto& medkit = dynamic_cast<const AreaMedkit&>(*pools.mAreaMedkit);
    MomentOf(*medkit.GetObject(), medkit.anim->anim, medkit.nameEvent);
    for (const std::string& name : {medkit.idle, medkit.anim->animEnd})
        AnimationOf(*medkit.GetObject(), name);
    const WaterBoom& balloon = *pools.mBoomWaterSkill;
    MomentOf(*balloon.GetObject(), balloon.anim->anim, balloon.nameEvent);
    AnimationOf(*pools.mLighting->GetObject(), "animation");

    // A puddle keeps the number of its shape when it freezes or is charged.
    auto shapes = [](const BaseArea& area) {
        return dynamic_cast<const AreaPuddle&>(area).spriteBasic->arrSprite.size();
    };
    for (const BaseArea* area : {pools.mAreaIce.Get(), pools.mAreaThunder.Get()})
        Expect(shapes(*area) == shapes(*pools.mAreaWater),
               Named(*area->GetObject()) + "arrSprite: should have as many pictures as that of the water");
}
