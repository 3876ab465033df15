#include "menus/common/HeroFace.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "model/heroes/CharacterData.h"

REGISTER_COMPONENT(HeroFace)

void HeroFace::Show(CharacterData* hero) {
    Widgets::SetShown(this, hero);
    if (!hero) return;
    portrait->sprite = hero->GetIcon();
    Widgets::SetShown(lock, !hero->Unlocked());
    if (heroName) heroName->text = hero->GetName();
}
