#pragma once
#include <vector>

#include "engine/skeleton/SkeletonData.h"
#include "framework/common/AssetsList.h"

template <>
struct Utilities::Common::AssetKind<engine::SkeletonRef> {
    static constexpr const char* kName = "Skeleton";
    static std::string_view NameOf(const engine::SkeletonRef& skeleton) {
        std::string_view path = skeleton->path;
        return path.substr(path.find_last_of('/') + 1);
    }
};

// The pictures and figures that the menus ask for by name or by number: "Collection/AssetsCollection". Lists
// in the order of ids are looked up with id - 1.
class AssetsCollection {
public:
    using Sprites = Utilities::Common::AssetGetter<engine::SpriteRef>;
    using Skeletons = Utilities::Common::AssetGetter<engine::SkeletonRef>;

    static AssetsCollection& instance();
    static void Init() { instance(); }  // so that the first screens need not wait for it

    Sprites common() const { return Sprites(&commonSprites); }      // by name
    Sprites unitPerk() const { return Sprites(&unitPerkSprites); }  // by name
    Sprites unit() const { return Sprites(&unitSprites); }          // by hero id
    Sprites vehicleEquipment() const { return Sprites(&vehicleEquipmentSprites); }
    Sprites upgradeUnitItem() const { return Sprites(&upgradeUnitItemSprites); }
    Sprites powerUpItem() const { return Sprites(&powerUpItemSprites); }
    Sprites powerUpItemBig() const { return Sprites(&powerUpBigIconSprites); }
    Sprites materialItem() const { return Sprites(&materialItemSprites); }
    Sprites chemicalItem() const { return Sprites(&chemicalItemSprites); }
    Sprites lootBox() const { return Sprites(&lootBoxSprites); }
    Sprites flashDeal() const { return Sprites(&flashDealSprites); }
    Sprites skils() const { return Sprites(&skillSprites); }  // by name
    Sprites ranks() const { return Sprites(&rankSprites); }
    Skeletons unitAnimations() const { return Skeletons(&unitAnimationDataAssets); }    // by hero id
    Skeletons skillAnimations() const { return Skeletons(&skillAnimationDataAssets); }  // by name

    engine::SpriteRef GetCurrencyIcon(int type, int amount) const;  // an amount of -1 is the currency itself
    // A pile that grows with the amount, beside what a mission pays the player now.
    engine::SpriteRef GetGoldIcon(int amount) const;
    engine::SpriteRef GetCashIcon() const { return common().GetAsset("iconDiamond"); }
    engine::SpriteRef GetMedalIcon() const { return common().GetAsset("icon_medal"); }
    engine::SpriteRef GetRandomHeroIcon() const { return common().GetAsset("unitRandom"); }
    engine::SpriteRef GetRandomPowerUpIcon() const { return common().GetAsset("iconRandomPowerUp"); }
    engine::SpriteRef GetRankIcon(int rank) const;  // the last one serves all higher ranks

    std::vector<engine::SpriteRef> commonSprites, unitPerkSprites;
    std::vector<engine::SpriteRef> vehicleEquipmentSprites, upgradeUnitItemSprites;
    std::vector<engine::SpriteRef> powerUpItemSprites, powerUpBigIconSprites;
    std::vector<engine::SpriteRef> materialItemSprites, chemicalItemSprites, lootBoxSprites, flashDealSprites;
    std::vector<engine::SpriteRef> skillSprites, rankSprites;
    std::vector<engine::SkeletonRef> skillAnimationDataAssets;
    std::vector<engine::SkeletonRef> spinePreLoadAnimationDataAssets;  // only to be loaded in time
    FIELDS(AssetsCollection, commonSprites, unitPerkSprites, vehicleEquipmentSprites, upgradeUnitItemSprites,
           powerUpItemSprites, powerUpBigIconSprites, materialItemSprites, chemicalItemSprites,
           lootBoxSprites, flashDealSprites, skillSprites, rankSprites, skillAnimationDataAssets,
           spinePreLoadAnimationDataAssets)

    // Of the heroes and devils of "Data/Units": the figure that their template shows, and its face.
    std::vector<engine::SkeletonRef> unitAnimationDataAssets;
    std::vector<engine::SpriteRef> unitSprites;

private:
    void AddUnits();
};
