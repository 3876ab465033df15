#include "content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/ConfigGP.h"
#include "model/art/AssetsCollection.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/barrier/SpriteBase1002.h"
#include "units/figures/SpineUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

engine::Object* UnitTemplate(int id) { return engine::Template::Get("Unit/U" + std::to_string(id)); }

void ExpectAnimations(const engine::SkeletonData& figure, std::initializer_list<std::string> names,
                      const std::string& event = "") {
    for (const std::string& name : names) {
        const engine::SkeletonAnimation* animation = figure.FindAnimation(name);
        ASSERT_TRUE(animation) << figure.path << " has no animation " << name;
        auto isEvent = [&](const auto& moment) { return moment.event->name == event; };
        EXPECT_TRUE(event.empty() || std::ranges::any_of(animation->events, isEvent))
            << figure.path << ": " << name << " has no event " << event;
    }
}

}  // namespace

TEST_F(Content, EveryUnitHasItsTemplate) {
    Ids ids{Config::ID_CB_BASE_ALLY, Config::ID_CB_BASE_ZOMBIE, Config::ID_CB_UNIT_WILD_BULL,
            Config::ID_UNIT_SOUL_SKILL};
    for (const Row& row : File("Data/Units").Rows()) {
        ids.insert(row["oldId"]);
        row.Expect(AssetsCollection::instance().unitAnimations().GetAsset(row["id"] - 1) != nullptr, "oldId",
                   "Unit/U" + std::to_string(row["oldId"]) + " shows no figure");
    }
    for (int id : ids) UnitTemplate(id);  // says itself that there is none
    for (int id : FilesOf("Unit/U"))
        EXPECT_TRUE(ids.contains(id)) << "Unit/U" << id << " is there for no row of Data/Units";
}

TEST_F(Content, UnitTemplatesFitTheirFigures) {
    for (int id : FilesOf("Unit/U")) {
        SCOPED_TRACE("Unit/U" + std::to_string(id));
        engine::Object* root = UnitTemplate(id);
        const BaseUnit* unit = root ? root->GetComponent<BaseUnit>() : nullptr;
        ASSERT_TRUE(unit);
        EXPECT_EQ(unit->idUnit, id);
        const OtherHelpUnit& attacks = *root->GetComponent<OtherHelpUnit>();
        ASSERT_TRUE(unit->infoMyself && unit->hpbar && attacks.bodyColl && attacks.trHeightUnit);
        EXPECT_EQ(attacks.posBulletMuzzle.size(), attacks.posBullet.size());
        EXPECT_EQ(attacks.posBulletShell.size(), attacks.posBullet.size());

        const auto* player = root->GetComponentInChildren<SpineAnimUnitBasic>(true);
        if (!player) continue;
        auto& shown = *player->GetComponent<engine::SkeletonRenderer>();
        ASSERT_TRUE(shown.skeleton);
        const engine::SkeletonData& figure = *shown.skeleton;
        ExpectAnimations(figure, {player->idle, player->run, player->hit, player->tired, player->charge,
                                  player->appear, player->die, player->die2});
        ExpectAnimations(figure, {player->attack1, player->attack2, player->attack3},
                         player->eventNameAttack);
        ExpectAnimations(figure, {player->skill1, player->skill2, player->skill3}, player->eventNameSkill);
        if (!player->reload.empty()) ExpectAnimations(figure, {player->reload});
        EXPECT_EQ(shown.skin, player->skin) << "it would come back from its pool in other clothes";
        for (const std::string& skin : player->skins) EXPECT_GE(figure.FindSkin(skin), 0) << skin;

        float bar = root->Find("HpBar")->Position().y;
        engine::Vec2 muzzle = attacks.posBullet.front()->Position();
        EXPECT_TRUE(muzzle.x > 0 && muzzle.y > 0 && muzzle.y < bar) << "the muzzle lies outside the figure";
        EXPECT_GT(bar, (attacks.trHeightUnit->Place() * unit->posEffectBeFreeze).y)
            << "the bar hides the figure";
    }
}

TEST_F(Content, EveryAreaHasABarrierOfItsOwn) {
    std::set<std::string> skins;
    for (int look : ConfigGP::listId1002) {
        engine::Object* root = engine::Template::Get("BaseZombie/ImgZBase" + std::to_string(look) + "_1");
        auto* parts = root ? root->GetComponent<SpriteBase1002>() : nullptr;
        ASSERT_TRUE(parts && parts->flag) << look;
        auto& shown = *parts->flag->GetComponent<engine::SkeletonRenderer>();
        ExpectAnimations(*shown.skeleton, {"idle", "getHit", "getRage", "die"});
        EXPECT_GE(shown.skeleton->FindSkin(shown.skin), 0) << shown.skin;
        EXPECT_TRUE(skins.insert(shown.skin).second) << look;
    }
}
