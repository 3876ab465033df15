#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/rivals/LoginPanel.h"

// Stands in for the lobby until the player has five heroes, and shows how many of them the team has. Whoever
// has them on another device logs in here.
class UIPVPLocked : public LoginPanel {
public:
    FIELDS_WITH_BASE(UIPVPLocked, LoginPanel, m_Fill, m_TextProgress, m_TextGoal)
    engine::Ref<engine::Image> m_Fill;
    engine::Ref<engine::Text> m_TextProgress, m_TextGoal;

    void SetInfo();
    void Refresh() override;
};
