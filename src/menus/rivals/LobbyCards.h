#pragma once
#include "engine/ui/controls/Button.h"
#include "menus/rivals/PlayerCard.h"

// The player's own card in the lobby.
class UIPVPMyInfomation : public PlayerCard {
public:
    FIELDS_WITH_BASE(UIPVPMyInfomation, PlayerCard, m_TextRank)
    engine::Ref<engine::Text> m_TextRank;

    void RefreshInfo();
};

// A rival's card in the lobby; an empty one shows whether a search is under way.
class UIPVPOpponentInfomation : public PlayerCard {
public:
    FIELDS_WITH_BASE(UIPVPOpponentInfomation, PlayerCard, m_Id, m_ButtonAttack, m_Available, m_Unavailable,
                     m_Searching, m_Nobody)
    int m_Id = 0;  // which of CloudInfo's opponents
    engine::Ref<engine::Button> m_ButtonAttack;
    engine::Ref<engine::Object> m_Available, m_Unavailable;
    engine::Ref<engine::Object> m_Searching, m_Nobody;  // on the empty card

    void FindOpponent();
    void Update() override;
};
