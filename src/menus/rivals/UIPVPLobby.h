#pragma once
#include <vector>

#include "framework/ui/controls/JustButton.h"
#include "menus/rivals/LobbyCards.h"
#include "menus/rivals/LoginPanel.h"

// Where the player picks a rival: the own card beside three of theirs, the login, the ranking, and a video
// that brings other rivals.
class UIPVPLobby : public LoginPanel {
public:
    FIELDS_WITH_BASE(UIPVPLobby, LoginPanel, m_MyInfomation, m_Opponents, m_ButtonRefresh, objIconVideo,
                     objTextFree, m_ButtonRanking, m_InternetNotice, m_LoginNotice)
    engine::Ref<UIPVPMyInfomation> m_MyInfomation;
    std::vector<engine::Ref<UIPVPOpponentInfomation>> m_Opponents;
    engine::Ref<engine::Button> m_ButtonRanking;
    engine::Ref<Utilities::Components::JustButton> m_ButtonRefresh;
    engine::Ref<engine::Object> objIconVideo, objTextFree;  // on that button
    engine::Ref<engine::Object> m_InternetNotice, m_LoginNotice;

    void Init() override;
    void SetInfo();
    void Refresh() override;
    void EefreshOpponents();
    void ShowCheckInternet() { m_InternetNotice->SetActive(true); }

private:
    void OnAttack(int index);
    void OnRanking();
    void OnRefreshOpponent();
    void OnRewardedAdCompleted(bool earned);
    engine::Routine ShowLoginNotice();

    engine::RoutineHandle mLoginNoticeShown;
};
