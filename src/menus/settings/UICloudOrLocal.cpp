#include "menus/settings/UICloudOrLocal.h"

#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "services/cloud/CloudInfo.h"

REGISTER_COMPONENT(UICloudOrLocal)

void UICloudOrLocal::Init() {
    m_ButtonCurrent->click.Add({this, &UICloudOrLocal::OnCurrent});
    m_ButtonServer->click.Add({this, &UICloudOrLocal::OnServer});
}

void UICloudOrLocal::Setup(const UserData& record) {
    m_Info = record;
    auto levelAfter = [](int wins) { return "Level " + std::to_string(wins + 1); };
    m_TextCurrentLevel->text = levelAfter(GameData::Instance()->MissionsGroup()->CountMissionWin());
    m_TextServerLevel->text = levelAfter(record.m_PlayingLevel);
    m_TextCurrentMedal->text = std::to_string(CloudInfo::MyMedals());
    m_TextCurrentPower->text = std::to_string(CloudInfo::MyPower());
    m_TextServerMedal->text = std::to_string(record.m_PVPMedal);
    m_TextServerPower->text = std::to_string(record.Power());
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
