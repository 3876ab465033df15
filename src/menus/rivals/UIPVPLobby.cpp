#include "menus/rivals/UIPVPLobby.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ads/AdsController.h"
#include "services/cloud/CloudInfo.h"
#include "services/cloud/RFirebaseManager.h"

using CoreGameBase::UI::MainPanel;

REGISTER_COMPONENT(UIPVPLobby)

void UIPVPLobby::Init() {
    LoginPanel::Init();
    for (const auto& card : m_Opponents)
        card->m_ButtonAttack->click.Add({this, [this, index = card->m_Id] { OnAttack(index); }});
    m_ButtonRanking->click.Add({this, &UIPVPLobby::OnRanking});
    m_ButtonRefresh->click.Add({this, &UIPVPLobby::OnRefreshOpponent});
    m_ButtonRefresh->SetInactiveStateAction(
        {this, [this] { Widgets::Refuse(m_ButtonRefresh, "Wait for all three rivals first"); }});
}

void UIPVPLobby::SetInfo() {
    CloudInfo& cloud = *CloudInfo::Instance();
    if (cloud.NeedsOpponents()) cloud.GetWorthyOpponent(CloudInfo::MyMedals());
    m_InternetNotice->SetActive(false);
    m_LoginNotice->SetActive(false);
    Refresh();
    bool isFree = GameData::Instance()->GameConfigGroup()->FreeVideoAds();
    objIconVideo->SetActive(!isFree);
    objTextFree->SetActive(isFree);
}

void UIPVPLobby::Refresh() {
    LoginPanel::Refresh();
    m_MyInfomation->RefreshInfo();
    EefreshOpponents();
}

void UIPVPLobby::EefreshOpponents() {
    for (const auto& card : m_Opponents) card->FindOpponent();
    m_ButtonRefresh->SetEnable(!CloudInfo::Instance()->NeedsOpponents());
}

// The lobby stays on the stack, out of sight, and comes back when the formation closes.
void UIPVPLobby::OnAttack(int index) {
    if (MainPanel::instance()->TopPanel() != this || !CloudInfo::Instance()->GetOpponentData(index)) return;
    GetObject()->SetActive(false);
    CloudInfo::Instance()->BattleWith(index);
    MainPanel::instance()->ShowPVP();
}

void UIPVPLobby::OnRanking() {
    if (CloudInfo::HasAccount()) return MainPanel::instance()->ShowRanking();
    mLoginNoticeShown.Stop();
    mLoginNoticeShown = engine::Routines::Start(ShowLoginNotice(), this);
}

engine::Routine UIPVPLobby::ShowLoginNotice() {
    m_LoginNotice->SetActive(true);
    co_await engine::Seconds(3);
    m_LoginNotice->SetActive(false);
}

void UIPVPLobby::OnRefreshOpponent() {
    constexpr const char* kPlacement = "Refresh_opp";
    AdsController& ads = *AdsController::Instance();
    if (!ads.IsRewardedVideoAvailable(kPlacement)) return Widgets::Refuse(m_ButtonRefresh, Widgets::kNoVideo);
    ads.ShowRewardedVideo({this, &UIPVPLobby::OnRewardedAdCompleted}, kPlacement);
}

void UIPVPLobby::OnRewardedAdCompleted(bool earned) {
    if (!earned) return;
    AnalyticsService& analytics = RFirebaseManager::analytics().Service();
    analytics.Send({"refresh_opponent_rewarded"});
    analytics.Send({"reward_video", {{Constants::PARAM_COMP_VIDEO, "refresh_opponent"}}});
    CloudInfo::Instance()->OnRefreshOpponent();
}
