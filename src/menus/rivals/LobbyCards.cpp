#include "menus/rivals/LobbyCards.h"

#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"

REGISTER_COMPONENT(UIPVPMyInfomation)
REGISTER_COMPONENT(UIPVPOpponentInfomation)

void UIPVPMyInfomation::RefreshInfo() {
    Show(GameData::Instance()->GameConfigGroup()->FacebookId(), MyName(), CloudInfo::MyMedals(),
         CloudInfo::MyPower());
    m_TextRank->text = "#" + std::to_string(CloudInfo::Instance()->MyRank());
}

void UIPVPOpponentInfomation::FindOpponent() {
    CloudInfo::Opponent rival = CloudInfo::Instance()->GetOpponentData(m_Id);
    m_Available->SetActive(rival != nullptr);
    m_Unavailable->SetActive(rival == nullptr);
    if (rival) Show(rival->m_FacebookId, rival->m_UserName, rival->m_PVPMedal, rival->Power());
    Update();
}

void UIPVPOpponentInfomation::Update() {
    bool searching = CloudInfo::Instance()->IsSearching();
    m_Searching->SetActive(searching);
    m_Nobody->SetActive(!searching);
}
