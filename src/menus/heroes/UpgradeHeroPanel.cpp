#include "menus/heroes/UpgradeHeroPanel.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/art/AssetsCollection.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/cloud/RemoteConfigGame.h"
#include "services/device/VibrationManager.h"

using Utilities::Common::ComponentExtension;
using Widgets::SetShown;

REGISTER_COMPONENT(UpgradeHeroPanel)

static CurrenciesGroup& Wallet() { return *GameData::Instance()->CurrenciesGroup(); }
static int NextMission() { return GameData::Instance()->MissionsGroup()->CountMissionWin() + 1; }
static std::string Rounded(float value) { return std::to_string(std::lround(value)); }

void UpgradeHeroPanel::OnStart() {
    btnUpgrade->click.Add({this, &UpgradeHeroPanel::BtnUpgrade_Pressed});
    btnEvolve->click.Add({this, &UpgradeHeroPanel::BtnEvolve_Pressed});
    btnEvolveAds->click.Add({this, &UpgradeHeroPanel::BtnEvolveAds_Pressed});
    btnBackTutorial->click.Add({this, &UpgradeHeroPanel::BtnBack_Pressed});
}

void UpgradeHeroPanel::Init(CharacterData* hero) {
    initialized = false;
    characterData = hero;
    ComponentExtension::Free(mListEmojiUI);
    Refresh();
}

// ---- what it shows

void UpgradeHeroPanel::Refresh() {
    CharacterData& hero = *characterData;
    txtName->text = hero.GetName();
    Widgets::ShowCallPrice(*txtFood, *imgFood, hero);
    mTxtEmojiNow->text =
        Widgets::MoodEmoji(LogicAPI::GetTypeMoodUnitUI(NextMission(), hero.Rank(), hero.Level()));
    SetShown(objPerkTouch, Widgets::HasTouchSkill(hero));
    ShowModels();
    ShowRankAndLevel();
    ShowNumbers();
    ShowUpgradeOffer();
    ShowEvolveOffers();
    RefreshPerk();
    initialized = true;
}

void UpgradeHeroPanel::ShowModels() {
    const CharacterData& hero = *characterData;
    fxModel->Player().Clear(0);
    Widgets::ShowHero(*model, hero);
    model->GetRect()->anchoredPosition.x = hero.IsMaxLevel() ? -150 : 0;
    float size = hero.IsMaxLevel() ? modelUpgrade->heightScale / model->heightScale : 1;  // two must fit
    model->GetObject()->SetLocalScale({size, size});
    SetShown(modelUpgrade, false);
    if (!hero.IsMaxLevel()) return;
    Widgets::ShowHero(*modelUpgrade, hero, {"idle1"}, CharacterData::SkinOfRank(hero.Rank() + 1));
}

void UpgradeHeroPanel::ShowRankAndLevel() {
    const CharacterData& hero = *characterData;
    imgRank->sprite = AssetsCollection::instance().GetRankIcon(hero.Rank() + 1);
    imgRank2->sprite = hero.GetRankIcon();
    txtRank->text = std::to_string(hero.Rank() + 1);
    txtRank2->text = std::to_string(hero.Rank());

    float share = float(hero.Level() - 1) / float(hero.GetLevelMax() - 1);
    Widgets::SetWidth(imgLevelBar, share * imgLevelBarBG->GetRect()->Size().x);
    txtLevelPercent->text = Rounded(share * 100) + "%";
    txtLevelCurrent->text = "Level " + std::to_string(hero.Level());
    txtLevelNext->text = hero.IsMaxLevel() ? "Max level" : "Level " + std::to_string(hero.Level() + 1);
}

void UpgradeHeroPanel::ShowNumbers() {
    const CharacterData& hero = *characterData;
    bool melee = hero.baseData().mainAttackType == IDs::MELEE;
    auto perMinute = [](float seconds) { return Rounded(60 / seconds) + "/min"; };
    auto next = [&](std::string number) { return hero.IsMaxLevel() ? "MAX" : number; };
    txtHPCurrent->text = Rounded(hero.GetHP(true));
    txtHPNext->text = next(Rounded(hero.GetNextLevelHP(true)));
    txtAtkCurrent->text = Rounded(hero.GetAtk(melee, true));
    txtAtkNext->text = next(Rounded(hero.GetNextLevelAtk(melee, true)));
    txtAtkSpeedCurrent->text = perMinute(hero.GetAtkSpeed(melee, true));
    txtAtkSpeedNext->text = next(perMinute(hero.GetNextLevelAtkSpeed(melee, true)));
    SetShown(txtAtkSpeedNext, txtAtkSpeedNext->text != txtAtkSpeedCurrent->text);
}

void UpgradeHeroPanel::ShowUpgradeOffer() {
    bool offered = !characterData->IsMaxLevel();
    btnUpgrade->SetEnable(offered);
    SetShown(btnUpgrade, offered);
    Widgets::ShowUpgradePrice(*txtCostUpgrade, characterData->GetCostUpgrade());
    if (!offered) txtCostUpgrade->text = "Max level";
}

void UpgradeHeroPanel::ShowEvolveOffers() {
    constexpr int kOnlyForVideo = 1, kVideoWhenGemsAreShort = 2;
    const CharacterData& hero = *characterData;
    int offer = RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT;
    bool gemsAreShort = !Wallet().CanPay(IDs::CURRENCY_CASH, hero.GetCostUpRank());

    // Beyond the last rank, the grey button says why there is nothing to buy.
    btnEvolve->SetEnable(CanEvolve());
    SetShown(btnEvolve, hero.IsMaxLevel() && (hero.IsMaxRank() || offer != kOnlyForVideo));
    SetShown(imgCurecyBtnRank, !hero.IsMaxRank());
    txtCostRankUp->text = hero.IsMaxRank() ? "MAX RANK" : std::to_string(hero.GetCostUpRank());
    txtCostRankUp->color = gemsAreShort && !hero.IsMaxRank() ? Widgets::kWarningColor : engine::Color{};

    bool free = GameData::Instance()->GameConfigGroup()->FreeVideoAds();
    SetShown(btnEvolveAds, CanEvolve() && (offer != kVideoWhenGemsAreShort || gemsAreShort));
    SetShown(objEvolveHint, !hero.IsMaxLevel());
    SetShown(objIconVideo, !free);
    SetShown(objTextFree, free);
}

void UpgradeHeroPanel::RefreshPerk() {
    ComponentExtension::Free(mListPerkUI);
    for (UnitPerkData* perk : characterData->GetPerks()) {
        PerkInfoUI* icon = ComponentExtension::Obtain(mListPerkUI, mRectContainerPerk.Get());
        icon->SetInfo(perk, characterData);
        icon->GetObject()->SetAsLastSibling();
        SetShown(icon, true);
    }
}

// ---- what it sells

void UpgradeHeroPanel::BtnUpgrade_Pressed() {
    if (characterData->IsMaxLevel()) return;
    if (!Wallet().Pay(IDs::CURRENCY_GOLD, characterData->GetCostUpgrade()))
        return Widgets::Refuse(btnUpgrade, Widgets::kNotEnoughGold);

    // What the tutorial asks for is not the player's own first upgrade.
    GameData& game = *GameData::Instance();
    if (!game.GameConfigGroup()->FirstUpgradeUnit() &&
        game.TutorialsGroup()->IsFinished(TutorialsGroup::UPGRADE_UNIT)) {
        game.GameConfigGroup()->SetFirstUpgradeUnit(true);
        Config::LogEvent(Constants::EVENT_FIRST_UPGRADE, Constants::PARAM_LEVEL_NAME,
                         std::to_string(NextMission()));
    }
    characterData->LevelUp();
    game.Save(true);
    UpgradeEffect();
    VibrationManager::Vibrate(TapticModel::heavy);
}

void UpgradeHeroPanel::BtnEvolve_Pressed() {
    if (!CanEvolve()) return;
    if (!Wallet().Pay(IDs::CURRENCY_CASH, characterData->GetCostUpRank()))
        return Widgets::Refuse(btnEvolve, Widgets::kNotEnoughGems);
    Config::LogEvent(Constants::EVENT_EVOLVE_REWARDED, Constants::PARAM_ID_HERO,
                     std::to_string(characterData->Id()));
    Evolve(characterData);
}

// The rank goes to the hero for whom the video began, whatever the panel shows at its end.
void UpgradeHeroPanel::BtnEvolveAds_Pressed() {
    VideoOffer video{"unit_evolve", Constants::EVENT_EVOLVE_REWARDED, Constants::PARAM_ID_HERO,
                     std::to_string(characterData->Id())};
    video.Watch(btnEvolveAds, {this, [this, hero = characterData] { Evolve(hero); }});
}

void UpgradeHeroPanel::Evolve(CharacterData* hero) {
    if (!hero->RankUp()) return;
    CloudInfo::Instance()->SaveUserDataToCloud();  // or another device of the player would undo it
    if (characterData == hero) UpgradeEffect();
    VibrationManager::Vibrate(TapticModel::light);
}

void UpgradeHeroPanel::UpgradeEffect() {
    Refresh();
    fxModel->Player().Set(0, characterData->Level() == 1 ? "evolveUnit1" : "upgradeUnit1", false);
    model->Player().Set(0, Widgets::FirstAnimation(*model, Widgets::kCheer), false);
    model->Player().Queue(0, "idle1", true);
    SpawnEmojiLike();
}

void UpgradeHeroPanel::SpawnEmojiLike() {
    constexpr const char* kLikes[]{"<sprite=2>", "<sprite=3>", "<sprite=12>"};
    EmojiShow* like = ComponentExtension::Obtain(mListEmojiUI, mRectContainerEmoji.Get());
    like->GetObject()->SetLocalPosition({float(engine::LooksRandom::Range(-100, 100)), 0});
    like->SetInfo(kLikes[engine::LooksRandom::Range(0, int(std::size(kLikes)))]);
    like->GetObject()->SetAsLastSibling();
    SetShown(like, true);
}
