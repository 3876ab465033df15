#include "menus/gifts/NoteSpinPopup.h"

#include <cmath>

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"

using Utilities::Common::ComponentExtension;
using Utilities::Common::Format;

REGISTER_COMPONENT(ItemRateView)
REGISTER_COMPONENT(NoteSpinPopup)

void ItemRateView::SetInfo(engine::SpriteRef icon, float rate, float bonusRate, int amount) {
    imgIcon->sprite = std::move(icon);
    txtRate->text = Format("{0}%", rate);
    txtRateBonus->text = Format("+{0}%", bonusRate);
    txtAmount->text = Format("x{0}", amount);
    Widgets::SetShown(txtAmount, amount > 1);
    Widgets::SetShown(txtRateBonus, amount <= 1);
}

void NoteSpinPopup::OnStart() {
    btnBack2->click.Add({this, &NoteSpinPopup::BtnBack_Pressed});
    Utilities::Common::EventDispatcher::AddListener<CountRollRewardHeroGetGemEvent>(
        {this, [this](const CountRollRewardHeroGetGemEvent&) { SetInfo(); }});
}

void NoteSpinPopup::SetInfo() {
    constexpr int kGemsForOwnedHero = ConfigGP::GEM_RETURN_BY_TRUNG_HERO;
    GameData& game = *GameData::Instance();
    HeroSpinRatios odds =
        game.UnitsGroup()->GetListRatioHeroFromSpin(game.WheelData()->CountRollRewardHeroGetGem());
    auto percent = [&](int ratio) {
        return float(std::nearbyint(10000.0 * ratio / std::max(odds.total, 1)) / 100);
    };
    txtExplanation->text =
        odds.entries.size() > 1
            ? "When the wheel stops at the hero, it gives one of these.\nEach spin without a new hero raises "
              "the odds."
            : "You have every hero of the wheel.\nWhere it stops at the hero, it gives gems.";
    ComponentExtension::Free(m_ListViews);
    for (const auto& entry : odds.entries) {
        bool isGems = entry.id < 0;
        if (isGems && entry.baseRatio <= 0) continue;
        RewardInfo gift = isGems
                              ? RewardInfo(IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, kGemsForOwnedHero)
                              : RewardInfo(IDs::REWARD_TYPE_UNLOCK_CHARACTER, entry.id, 1);
        AddItemView(gift.GetIcon(), percent(entry.baseRatio), percent(entry.bonusRatio), gift.Value());
    }
}

void NoteSpinPopup::AddItemView(engine::SpriteRef icon, float rate, float bonusRate, int amount) {
    ItemRateView* row = ComponentExtension::Obtain(m_ListViews, contentView.Get());
    row->SetInfo(std::move(icon), rate, bonusRate, amount);
    row->GetObject()->SetAsLastSibling();
    Widgets::SetShown(row, true);
}
