#include "menus/settings/UICloudOrLocal.h"

#include "engine/scene/RegisterComponent.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/CloudInfo.h"

REGISTER_COMPONENT(UICloudOrLocal)

void UICloudOrLocal::Init() {
    m_ButtonCurrent->click.Add({this, &UICloudOrLocal::OnCurrent});
    m_ButtonServer->click.Add({this, &UICloudOrLocal::OnServer});
}

// Of all heroes, since the arena's formation is empty until the first fight there.
static std::string PowerOf(const std::vector<CharacterInfoCloud>& heroes) {
    std::vector<int> all;
    for (const CharacterInfoCloud& hero : heroes) all.push_back(hero.m_Id);
    return std::to_string(ConfigGP::CalculatePower(heroes, all));
}

void UICloudOrLocal::Setup(const UserData& record) {
    m_Info = record;
    // Of two games that are one won safe apart, only the gold tells.
    auto describe = [](int wins, int gold) {
        return "Level " + std::to_string(wins + 1) + ", " + std::to_string(gold) + " gold";
    };
    const GameData& game = *GameData::Instance();
    m_TextCurrentLevel->text =
        describe(game.MissionsGroup()->CountMissionWin(), game.CurrenciesGroup()->GetGold());
    m_TextServerLevel->text = describe(record.m_PlayingLevel, record.m_Money);
    m_TextCurrentMedal->text = std::to_string(CloudInfo::MyMedals());
    m_TextCurrentPower->text = PowerOf(CloudInfo::MyHeroes());
    m_TextServerMedal->text = std::to_string(record.m_PVPMedal);
    m_TextServerPower->text = PowerOf(record.m_CharacterInfos);
}

void UICloudOrLocal::OnCurrent() {
    if (!std::exchange(m_Info, std::nullopt)) return;
    Back();
    CloudInfo::Instance()->OnChooseCurrent();
}

void UICloudOrLocal::OnServer() {
    std::optional<UserData> record = std::exchange(m_Info, std::nullopt);
    if (!record) return;
    Back();
    CloudInfo::Instance()->OnChooServer(*record);
}
