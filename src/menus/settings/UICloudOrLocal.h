#pragma once
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"
#include "services/cloud/UserData.h"

// After a login to an account that has a profile, and when this device and another have both played on: which
// of the two games goes on? Only a choice closes it.
class UICloudOrLocal : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UICloudOrLocal, GameBasePanel, m_TextCurrentLevel, m_TextCurrentMedal,
                     m_TextCurrentPower, m_TextServerLevel, m_TextServerMedal, m_TextServerPower,
                     m_ButtonCurrent, m_ButtonServer)
    // Who has never been in the arena knows his game by its level and gold alone.
    engine::Ref<engine::Text> m_TextCurrentLevel, m_TextServerLevel;
    engine::Ref<engine::Text> m_TextCurrentMedal, m_TextCurrentPower, m_TextServerMedal, m_TextServerPower;
    engine::Ref<engine::Button> m_ButtonCurrent, m_ButtonServer;

    void Init() override;
    void Setup(const UserData& record);

private:
    void OnCurrent();
    void OnServer();

    std::optional<UserData> m_Info;  // until the first of the two buttons is pressed
};
