#include "model/heroes/UnitPerkData.h"

#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitsGroup.h"

using Utilities::Common::AttributeParse;
using Utilities::Common::Format;
using Utilities::Common::ToText;

UnitPerkData::UnitPerkData(int id, UnitPerkDefinition definition)
    : DataGroup(id),
      mBaseData(std::move(definition)),
      mLocalizedName(Format("PERK_NAME_{0}", id), mBaseData.name),
      mLocalizedDescription(Format("PERK_DESCRIPTION_{0}", id), mBaseData.description) {}

void UnitPerkData::PostLoad() {
    DataGroup::PostLoad();
    mOwner = GameData::Instance()->UnitsGroup()->GetCharacterData(mBaseData.unitId);
    mOwner->onUpgraded.Add({this, &UnitPerkData::OnOwnerLevelUp});
    RefreshAttributes();
}

void UnitPerkData::Reload(bool clearIndex) {
    DataGroup::Reload(clearIndex);
    RefreshAttributes();
}

bool UnitPerkData::IsUnlocked() const { return mOwner->Level() >= mBaseData.requiredLevel; }

void UnitPerkData::RefreshAttributes() {
    mAttsContainer.attributes.clear();
    for (AttributeParse design : mBaseData.Attributes) {
        if (!IsUnlocked()) design.value = 0;
        mAttsContainer.Add(std::make_shared<CoreGameBase::Attribute>(design));
    }
}

engine::SpriteRef UnitPerkData::GetIcon() const {
    return AssetsCollection::instance().unitPerk().GetAsset(mBaseData.iconName);
}

std::string UnitPerkData::GetDescription() {
    std::string values[8];
    for (size_t i = 0; i < mBaseData.Attributes.size() && i < std::size(values); ++i)
        values[i] = ToText(mBaseData.Attributes[i].GetValue(1));
    std::string text = Format(mLocalizedDescription.Get(), values[0], values[1], values[2], values[3],
                              values[4], values[5], values[6], values[7]);
    return IsUnlocked() ? text : Format("{0} <color=red>[Lv.{1}]</color>", text, mBaseData.requiredLevel);
}
