#pragma once
#include "framework/ui/layout/OptimizedVerticalScrollView.h"
#include "menus/common/GameBasePanel.h"
#include "menus/rivals/PlayerCard.h"

// The ranking. The board that CloudInfo holds is shown at once, and again when a newer one has come.
class PopupLeaderboard : public GameBasePanel {
public:
    FIELDS_WITH_BASE(PopupLeaderboard, GameBasePanel, m_LoadingIcon, m_InternetNotice, m_ScrollView)
    engine::Ref<engine::Object> m_LoadingIcon, m_InternetNotice;  // while there is no row to show
    engine::Ref<Utilities::Components::OptimizedVerticalScrollView> m_ScrollView;

    void SetInfo();
    void OnFetched() { ShowBoard(false, false); }

private:
    void ShowBoard(bool isComing, bool fromTheTop);
};

// One of its rows.
class LeaderboardSlot : public Utilities::Components::OptimizedScrollItem {
public:
    FIELDS(LeaderboardSlot, m_Card, m_TextRank, m_Mine, m_Podium, podiumColors)
    engine::Ref<PlayerCard> m_Card;
    engine::Ref<engine::Text> m_TextRank;
    engine::Ref<engine::Object> m_Mine;   // marks the player's own row
    engine::Ref<engine::Image> m_Podium;  // behind the first ranks, in their colours
    std::vector<engine::Color> podiumColors;

    void UpdateContent(int index) override;
};
