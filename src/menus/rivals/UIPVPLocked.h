#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"

// Stands in for the lobby until the player has five heroes, and shows how many of them the team has.
class UIPVPLocked : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UIPVPLocked, GameBasePanel, m_Fill, m_TextProgress)
    engine::Ref<engine::Image> m_Fill;
    engine::Ref<engine::Text> m_TextProgress;

    void SetInfo();
};
