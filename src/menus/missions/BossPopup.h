#pragma once
#include <vector>

#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"

// The next of the devils' lords, and the way to the fight once the player has come far enough.
class BossPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(BossPopup, GameBasePanel, mBtnPlay, m_TextUnlock, m_AimBosses)
    engine::Ref<engine::Button> mBtnPlay;
    engine::Ref<engine::Text> m_TextUnlock;
    std::vector<engine::Ref<engine::Object>> m_AimBosses;  // a picture of each

    void SetInfo();
    void OnStart() override { mBtnPlay->click.Add({this, &BossPopup::OnBtnPlay_Pressed}); }

private:
    void OnBtnPlay_Pressed();
};
