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
        Expect(animation, figure.path + ": has no animation " + name);
        auto isEvent = [&](const auto& moment) { return moment.event->name == event; };
        Expect(event.empty() || !animation || std::ranges::any_of(animation->events, isEvent),
               figure.path + ": " + name + " has no event " + event);
    }
}

void IsSound(engine::Object& root, int id) {
    const std::string place = "Unit/U" + std::to_string(id) + ": ";
    const BaseUnit* unit = root.GetComponent<BaseUnit>();
    const OtherHelpUnit* attacks = root.GetComponent<OtherHelpUnit>();
    if (!unit || !attacks) return Tell(place + "needs a BaseUnit and an OtherHelpUnit");
    Expect(unit->idUnit == id, place + "BaseUnit: idUnit: should be " + std::to_string(id));
    if (!unit->infoMyself || !unit->hpbar || !attacks->bodyColl || !attacks->trHeightUnit)
        return Tell(place + "needs infoMyself, hpbar, bodyColl and trHeightUnit");
    Expect(attacks->posBulletMuzzle.size() == attacks->posBullet.size() &&
               attacks->posBulletShell.size() == attacks->posBullet.size(),
           place + "OtherHelpUnit: posBulletMuzzle and posBulletShell should be as long as posBullet");

    const auto* player = root.GetComponentInChildren<SpineAnimUnitBasic>(true);
    if (!player) return;
    auto& shown = *player->GetComponent<engine::SkeletonRenderer>();
    if (!shown.skeleton) return Tell(place + "shows no figure");
    const engine::SkeletonData& figure = *shown.skeleton;
    ExpectAnimations(figure, {player->idle, player->run, player->hit, player->tired, player->charge,
                              player->appear, player->die, player->die2});
    ExpectAnimations(figure, {player->attack1, player->attack2, player->attack3}, player->eventNameAttack);
    ExpectAnimations(figure, {player->skill1, player->skill2, player->skill3}, player->eventNameSkill);
    if (!player->reload.empty()) ExpectAnimations(figure, {player->reload});
    Expect(shown.skin == player->skin, place + "skin: it would come back from its pool in other clothes");
    for (const std::string& skin : player->skins)
        Expect(figure.FindSkin(skin) >= 0, place + "skins: " + figure.path + " has no skin " + skin);

    if (attacks->posBullet.empty()) return Tell(place + "OtherHelpUnit: posBullet: is empty");
    float bar = root.Find("HpBar")->Position().y;
    engine::Vec2 muzzle = attacks->posBullet.front()->Position();
    Expect(muzzle.x > 0 && muzzle.y > 0 && muzzle.y < bar,
           place + "posBullet: the muzzle lies outside the figure");
    Expect(bar > (attacks->trHeightUnit->Place() * unit->posEffectBeFreeze).y,
           place + "HpBar: the bar hides the figure");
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
        Expect(ids.contains(id), "Unit/U" + std::to_string(id) + ": is there for no row of Data/Units");
}

TEST_F(Content, UnitTemplatesFitTheirFigures) {
    for (int id : FilesOf("Unit/U"))
        if (engine::Object* root = UnitTemplate(id)) IsSound(*root, id);
}

TEST_F(Content, EveryAreaHasABarrierOfItsOwn) {
    std::set<std::string> skins;
    for (int look : ConfigGP::listId1002) {
        const std::string path = "BaseZombie/ImgZBase" + std::to_string(look) + "_1";
        engine::Object* root = engine::Template::Get(path);
        auto* parts = root ? root->GetComponent<SpriteBase1002>() : nullptr;
        if (!parts || !parts->flag) {
            Tell(path + ": needs a SpriteBase1002 with a flag");
            continue;
        }
        auto& shown = *parts->flag->GetComponent<engine::SkeletonRenderer>();
        ExpectAnimations(*shown.skeleton, {"idle", "getHit", "getRage", "die"});
        Expect(shown.skeleton->FindSkin(shown.skin) >= 0, path + ": its flag has no skin " + shown.skin);
        Expect(skins.insert(shown.skin).second, path + ": another area has the flag " + shown.skin);
    }
}
