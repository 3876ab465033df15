#pragma once
#include "engine/base/Ref.h"
#include "engine/draw/Sprite.h"
#include "model/SavedTypes.h"
#include "model/heroes/Attribute.h"
#include "model/heroes/UnitDefinitions.h"
#include "model/texts/Localization.h"

class CharacterData;

// A perk of one hero. Its attributes are 0 until the hero reaches the level that it needs.
class UnitPerkData : public DataGroup {
public:
    UnitPerkData(int id, UnitPerkDefinition definition);
    void PostLoad() override;
    void Reload(bool clearIndex) override;

    const UnitPerkDefinition& baseData() const { return mBaseData; }
    const Utilities::Common::AttributesContainer<>& attsContainer() const { return mAttsContainer; }
    bool IsUnlocked() const;
    void Unlock() { mUnlocked->SetValue(true); }
    engine::SpriteRef GetIcon() const;
    std::string GetName() { return mLocalizedName.Get(); }
    std::string GetDescription();  // says in red from which level on, while the hero is below

    void RefreshAttributes();
    void OnOwnerLevelUp() { RefreshAttributes(); }

private:
    const UnitPerkDefinition mBaseData;
    Utilities::Common::AttributesContainer<> mAttsContainer;
    BoolData* const mUnlocked = AddData<BoolData>(0);
    engine::Ref<CharacterData> mOwner;
    LocalizationGetter mLocalizedName, mLocalizedDescription;
};
