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

const PoolTemplates& TemplatesOfPools() {
    return *engine::Template::Get("effects/Pools")->GetComponent<PoolTemplates>();
}

// What designs name: each plays by itself, and goes back to its pool.
std::vector<const engine::Object*> EffectsOfDesigns() {
    std::vector<const engine::Object*> effects;
    auto add = [&](const engine::Object* effect, const std::string& file) {
        if (effect && effect->GetComponent<AnimSpineEffectPlay>())
            effects.push_back(effect);
        else
            ADD_FAILURE() << file << ": " << (effect ? effect->Name() : "what is not there")
                          << " can't be shown: an effect has an AnimSpineEffectPlay";
    };
    for (int id : FilesOf("Datas/DataInfoUnit/InfoUnit")) {
        const std::string file = "Datas/DataInfoUnit/InfoUnit" + std::to_string(id);
        const SetInfoUnitScriptable& design = SetInfoUnitScriptable::Of(id);
        for (const EffectOfMove& row : design.effects) add(row.effect, file);
        for (const EffectOfHit& row : design.hits)
            if (!row.idGun) add(row.effect, file);
    }
    const std::string guns = "Datas/DataInfoGuns/InfoGuns";
    for (const BulletOfGun& row : engine::Resources::Load<SetInfoGunScriptable>(guns)->allInfoGun.arrBullets)
        if (row.hit) add(row.hit, guns);
    return effects;
}

const engine::SkeletonData& LeadOf(const engine::Object& effect) {
    return *effect.GetComponentInChildren<engine::SkeletonRenderer>(true)->skeleton;
}

// The moment of the event in the animation of the effect's first figure; -1 without it.
float MomentOf(const engine::Object& effect, const std::string& animation, const std::string& event) {
    if (const auto* played = LeadOf(effect).FindAnimation(animation))
        for (const auto& moment : played->events)
            if (moment.event->name == event) return moment.time;
    return -1;
}

// An effect that goes back to its pool too early is cut off in the middle.
void ExpectOverWithin(const engine::Object& effect, const std::string& animation, float seconds) {
    for (const auto* figure : effect.GetComponentsInChildren<engine::SkeletonRenderer>(true)) {
        const auto* played = figure->skeleton->FindAnimation(animation);
        ASSERT_TRUE(played) << figure->skeleton->path << " has no animation " << animation;
        EXPECT_LE(played->duration, seconds) << figure->skeleton->path;
    }
    for (const auto* particles : effect.GetComponentsInChildren<engine::ParticleSystem>(true))
        for (const auto& burst : particles->bursts)
            EXPECT_LE(burst.time + particles->life.from, seconds) << particles->GetObject()->Name();
}

void ExpectStates(const engine::Object& effect, const std::vector<std::string>& names) {
    auto copy = effect.CopyTemplate(effect.Name());
    for (const std::string& name : names)
        EXPECT_TRUE(copy->GetComponent<engine::FrameAnimator>()->HasState(name)) << name;
}

void ExpectItem(const engine::Object& effect, const AnimUnitSkillBasic& item) {
    for (const std::string& name :
         {item.animActive, item.animOnce.empty() ? item.animActive : item.animOnce}) {
        const auto* played = LeadOf(effect).FindAnimation(name);
        ASSERT_TRUE(played) << name;
        if (played->loops) continue;
        EXPECT_GE(MomentOf(effect, name, item.eventNameAttack), 0) << name << " would hurt nobody";
    }
}

}  // namespace

TEST_F(Content, EveryEffectHasWhatItsPlayerAsksFor) {
    EXPECT_EQ(TemplatesOfPools().mBuiltInBulletController.size(), 13u);
    std::vector<const engine::Object*> effects = EffectsOfDesigns();
    for (const engine::Object* effect : TemplatesOfPools().All()) effects.push_back(effect);
    for (const LookOfItem& item : engine::Resources::Load<LooksOfItems>("effects/Items")->items)
        effects.push_back(item.picture ? item.picture->GetObject() : nullptr);
    for (const engine::Object* effect : effects) {
        ASSERT_TRUE(effect) << "effects/Pools or effects/Items leaves a picture out";
        SCOPED_TRACE(effect->Name());
        for (const auto* figure : effect->GetComponentsInChildren<engine::SkeletonRenderer>(true)) {
            ASSERT_TRUE(figure->skeleton);
            EXPECT_GE(figure->skeleton->FindSkin(figure->skin), 0) << figure->skin;
        }
        if (auto* player = effect->GetComponent<AnimSpineEffectPlay>())
            ExpectOverWithin(*effect, player->anim, player->timeDestroy);
        if (auto* player = effect->GetComponent<AnimSpinePlay>(); player && player->isActive) {
            EXPECT_TRUE(player->isPoolTransform);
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
    const PoolTemplates& pools = TemplatesOfPools();
    int id = TypeManager::ID_AREA_SURFACE_OIL;
    for (const BaseArea* area :
         {pools.mAreaOil, pools.mAreaFire1, pools.mSmallFire, pools.mAreaWater, pools.mAreaIce,
          pools.mAreaSmoke, pools.mLighting, pools.mAreaThunder, pools.mAreaMedkit})
        EXPECT_EQ(area->id, id++) << area->GetObject()->Name();

    const auto& oil = dynamic_cast<const AreaOil&>(*pools.mAreaOil);
    EXPECT_FLOAT_EQ(MomentOf(*oil.GetObject(), oil.anim->anim, oil.nameEvent), AreaOil::kFallSeconds);
    const auto& medkit = dynamic_cast<const AreaMedkit&>(*pools.mAreaMedkit);
    EXPECT_GT(MomentOf(*medkit.GetObject(), medkit.anim->anim, medkit.nameEvent), 0);
    for (const std::string& name : {medkit.idle, medkit.anim->animEnd})
        EXPECT_TRUE(LeadOf(*medkit.GetObject()).FindAnimation(name)) << name;
    const WaterBoom& balloon = *pools.mBoomWaterSkill;
    EXPECT_GT(MomentOf(*balloon.GetObject(), balloon.anim->anim, balloon.nameEvent), 0);
    EXPECT_TRUE(LeadOf(*pools.mLighting->GetObject()).FindAnimation("animation"));

    // A puddle keeps the number of its shape when it freezes or is charged.
    auto shapes = [](const BaseArea& area) {
        return dynamic_cast<const AreaPuddle&>(area).spriteBasic->arrSprite.size();
    };
    EXPECT_EQ(shapes(*pools.mAreaIce), shapes(*pools.mAreaWater));
    EXPECT_EQ(shapes(*pools.mAreaThunder), shapes(*pools.mAreaWater));
}
