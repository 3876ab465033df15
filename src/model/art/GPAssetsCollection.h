#pragma once
#include <vector>

#include "engine/scene/Template.h"
#include "framework/common/AssetsList.h"

// The scenery and the icons of the battles: "Collection/GPAssetsCollection".
class GPAssetsCollection {
public:
    static const GPAssetsCollection& instance();

    // The template of a background, counted from 1; the first one for a number that is too high.
    engine::Object* GetPrefabBG(int idBG) const;
    engine::Object* GetPrefabDoor(int idDoor) const;  // counted from 1 as well; none for another number
    engine::SpriteRef GetIconGun(int idGun) const;
    Utilities::Common::AssetGetter<engine::SpriteRef> abilitiesSkill() const {  // by name
        return Utilities::Common::AssetGetter<engine::SpriteRef>(&abilitiesSkillSprites);
    }
    engine::SpriteRef GetIconAbilitiesSkill(const std::string& name) const {
        return abilitiesSkill().GetAsset(name);
    }

    std::vector<engine::SpriteRef> abilitiesSkillSprites;
    std::vector<engine::Ref<engine::Object>> prefabBg, prefabDoor;
    Utilities::Common::SpritesList iconGuns;
    FIELDS(GPAssetsCollection, abilitiesSkillSprites, prefabBg, prefabDoor, iconGuns)
};
