// Gifts: the half of LogicAPI that grants and names them.
#include "model/economy/LogicAPI.h"
#include "framework/common/Text.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/gifts/ItemsGroup.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/wallet/CurrenciesGroup.h"

using Utilities::Common::Format;
using Utilities::Common::ToText;

engine::SpriteRef RewardInfo::GetIcon() const { return LogicAPI::GetRewardIcon(mType, mId, mValue); }
std::string RewardInfo::GetName() const { return LogicAPI::GetRewardName(mType, mId); }
std::string RewardInfo::GetShortDescription() const {
    return LogicAPI::GetShortDescription(mType, mId, mValue);
}
std::string RewardInfo::GetDescription() const { return LogicAPI::GetDescription(mType, mId, mValue); }
// Only an id of exactly -1 is settled. A currency becomes gold and a power-up is drawn at once;
// for a hero GetRandomRewardId answers -1 again, and the draw is left to Grant.
RewardInfo& RewardInfo::PrePickReward() {
    if (mId == -1) mId = LogicAPI::GetRandomRewardId(mType);
    return *this;
}

// Stands for a hero whom the player has already.
static const RewardInfo kGemsForHero{IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH,
                                     ConfigGP::GEM_RETURN_BY_TRUNG_HERO};

// Grants the gift and writes into it what came of it.
static void Grant(RewardInfo& reward, bool fromWheel) {
    GameData& game = *GameData::Instance();
    UnitsGroup& units = *game.UnitsGroup();
    // Changes to the gift are made in place, so the caller reads back the drawn id or the gems.
    // Types not listed here grant nothing.
    switch (reward.Type()) {
        case IDs::REWARD_TYPE_CURRENCY:
            game.CurrenciesGroup()->Add(reward.Id(), reward.Value());
            break;
        case IDs::REWARD_TYPE_UNLOCK_CHARACTER: {
            if (reward.Id() < 0)
                reward.SetId(fromWheel ? units.GetIdUnitBasicRdFromSpin() : units.GetIdUnitBasicRd());
            CharacterData* hero = units.GetCharacterData(reward.Id());
            // An unknown hero and one already unlocked both end in gems. The assignment replaces
            // type, id and value before the call, so the inner Grant takes the currency case and
            // goes no deeper.
            if (hero && !hero->Unlocked())
                units.UnlockUnit(false, hero->Id());
            else
                Grant(reward = kGemsForHero, false);
            break;
        }
        case IDs::REWARD_TYPE_UNLOCK_SKILL:
            if (reward.Id() >= 0) units.UnlockUnit(true, reward.Id());
            break;
        case IDs::REWARD_TYPE_POWER_UP:
            if (reward.Id() >= 0)
                game.ItemsGroup()->AddPowerUpItem(reward.Id(), reward.Value());
            else
                reward.SetId(game.ItemsGroup()->AddPowerUpItemRandomly(reward.Value())->Id());
            break;
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            // Id and value are two factors of one product. After 5 wins, 2 and 3 give 2 * 3 * (52
            // * 5 + 520) = 4680 gold, while the gift itself keeps its factors.
            game.CurrenciesGroup()->AddGold(LogicAPI::GetRewardGoldByMission(reward.Id(), reward.Value()));
            break;
        case IDs::REWARD_TYPE_PRE_UNIT: {
            if (reward.Id() < 0) reward.SetId(units.GetIdUnitBasicRdHelpBox());
            // Whether the player has the hero is not asked here; the gems come only when the id
            // has no character data.
            if (units.GetCharacterData(reward.Id())) {
                game.MissionsGroup()->SetPreUnit(reward.Id());
                game.MissionsGroup()->SetPreUnitIdWinstreakBox(reward.Id());
            } else {
                Grant(reward = kGemsForHero, false);
            }
            break;
        }
    }
}

RewardInfo LogicAPI::ClaimReward(RewardInfo& reward, bool /*fromGiftCode*/, bool fromWheel) {
    // Grant may turn a hero into gems, so it works on a copy and the type can still be compared
    // with the one asked for.
    RewardInfo granted = reward;
    Grant(granted, fromWheel);
    if (granted.Type() == reward.Type()) reward = granted;
    // Raised after the grant, so that listeners get the gift with its id drawn.
    Utilities::Common::EventDispatcher::Raise(RewardClaimedEvent(granted));
    return granted;
}

std::vector<RewardInfo> LogicAPI::ClaimRewards(const std::vector<RewardInfo>& rewards,
                                               bool /*fromGiftCode*/) {
    std::vector<RewardInfo> granted;
    // The list is const, so the overload that claims a copy is chosen: drawn ids appear only in
    // the list returned, which keeps the order given.
    for (const RewardInfo& reward : rewards) granted.push_back(ClaimReward(reward));
    return granted;
}

std::vector<RewardInfo> LogicAPI::ClaimRewardsOfBattle(const std::vector<RewardInfo>& rewards,
                                                       int bonusCount) {
    UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    std::vector<RewardInfo> granted;
    int gold = 0;
    for (const RewardInfo& reward : rewards) {
        // Heroes are not granted here. One still locked is passed to RemainShowClaimHero, one
        // already unlocked is dropped without gems, and neither is in the list returned.
        if (reward.Type() != IDs::REWARD_TYPE_UNLOCK_CHARACTER) {
            if (reward.Type() == IDs::REWARD_TYPE_CURRENCY && reward.Id() == IDs::CURRENCY_GOLD)
                gold += reward.Value();
            granted.push_back(ClaimReward(reward));
        } else if (const UnitData* hero = units.GetUnit(false, reward.Id()); hero && !hero->Unlocked()) {
            units.RemainShowClaimHero(reward.Id());
        }
    }
    // Only gifts of plain gold count as earned, not gold by factors. With 300 gold and a
    // bonusCount of 4, GoldBonus gives min(600, 200) = 200, which is added but not listed.
    GameData::Instance()->CurrenciesGroup()->AddGold(GoldBonus(bonusCount, gold));
    return granted;
}

// Each call draws a power-up anew, so the caller must keep the id. Types that can't be settled
// here give -1.
int LogicAPI::GetRandomRewardId(int type) {
    if (type == IDs::REWARD_TYPE_CURRENCY) return IDs::CURRENCY_GOLD;
    if (type == IDs::REWARD_TYPE_POWER_UP)
        return GameData::Instance()->ItemsGroup()->GetRandomPowerUpItem()->Id();
    return -1;
}

// ---- how gifts are shown

static PowerUpItemData* PowerUp(int id) { return GameData::Instance()->ItemsGroup()->GetPowerUpItem(id); }

// Holds only as long as gold has the lowest currency id and medal the highest.
static bool IsCurrency(int id) { return id >= IDs::CURRENCY_GOLD && id <= IDs::CURRENCY_MEDAL; }

// An id below 0 means not drawn yet and takes the random text; an id without a unit gives an empty
// string.
static std::string UnitText(bool isSkill, int id, std::string_view text, std::string_view randomText) {
    if (id < 0) return Localization::Get(randomText);
    UnitData* unit = GameData::Instance()->UnitsGroup()->GetUnit(isSkill, id);
    return unit ? Format(Localization::Get(text), unit->GetName()) : "";
}

std::string LogicAPI::GetRewardName(int type, int id) {
    switch (type) {
        case IDs::REWARD_TYPE_CURRENCY:
            return id == IDs::CURRENCY_GOLD    ? Localization::Get(Localization::GOLD)
                   : id == IDs::CURRENCY_CASH  ? Localization::Get(Localization::CASH)
                   : id == IDs::CURRENCY_MEDAL ? "Medal"
                                               : "";
        case IDs::REWARD_TYPE_UNLOCK_CHARACTER:
        case IDs::REWARD_TYPE_UNLOCK_SKILL:
            return UnitText(type == IDs::REWARD_TYPE_UNLOCK_SKILL, id, Localization::UNLOCK_UNIT,
                            Localization::UNLOCK_RANDOM_UNIT);
        case IDs::REWARD_TYPE_POWER_UP:
            return id < 0 ? "Power Up" : PowerUp(id) ? PowerUp(id)->GetName() : "";
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            return Localization::Get(Localization::GOLD);
        case IDs::REWARD_TYPE_PRE_UNIT:
            return UnitText(false, id, Localization::PRE_UNIT, Localization::PRE_RANDOM_UNIT);
        default:
            return "";
    }
}

std::string LogicAPI::GetShortDescription(int type, int id, int value) {
    if (type == IDs::REWARD_TYPE_CURRENCY && IsCurrency(id)) return ToText(value);
    // Follows the wins at the moment of the call: factors 1 and 1 read 520 before the first win
    // and 572 after it.
    if (type == IDs::REWARD_TYPE_GOLD_FACTOR) return ToText(GetRewardGoldByMission(id, value));
    return "";
}

std::string LogicAPI::GetDescription(int type, int id, int value) {
    switch (type) {
        case IDs::REWARD_TYPE_CURRENCY:
            return IsCurrency(id) ? Format("x{0}", value) : "";
        case IDs::REWARD_TYPE_POWER_UP:
            return id < 0 ? Format("x{0} Power Up", value) : PowerUp(id) ? PowerUp(id)->GetDescription() : "";
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            return Format("x{0}", GetRewardGoldByMission(id, value));
        default:
            return GetRewardName(type, id);
    }
}

engine::SpriteRef LogicAPI::GetRewardIcon(int type, int id, int value) {
    AssetsCollection& art = AssetsCollection::instance();
    engine::SpriteRef icon;
    switch (type) {
        case IDs::REWARD_TYPE_CURRENCY:
            return art.GetCurrencyIcon(id, value);
        case IDs::REWARD_TYPE_GOLD_FACTOR:
            return art.GetGoldIcon(GetRewardGoldByMission(id, value));
        case IDs::REWARD_TYPE_UNLOCK_CHARACTER:
        case IDs::REWARD_TYPE_PRE_UNIT:
        case IDs::REWARD_TYPE_UNLOCK_SKILL:
            // A skill with an id below 0 gets no random icon; it goes on to the lookup and, if
            // nothing is found, to the box below.
            if (id < 0 && type != IDs::REWARD_TYPE_UNLOCK_SKILL) return art.GetRandomHeroIcon();
            if (UnitData* unit =
                    GameData::Instance()->UnitsGroup()->GetUnit(type == IDs::REWARD_TYPE_UNLOCK_SKILL, id))
                icon = unit->GetIcon();
            break;
        case IDs::REWARD_TYPE_POWER_UP:
            if (id < 0) return art.GetRandomPowerUpIcon();
            if (PowerUp(id)) icon = PowerUp(id)->GetIcon();
            break;
    }
    // Reached by unknown types, units and power-ups, and by those whose icon is empty.
    return icon ? icon : art.common().GetAsset("iconRewardBoxSmall");
}
