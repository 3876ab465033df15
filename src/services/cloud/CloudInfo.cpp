#include "services/cloud/CloudInfo.h"

#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"

#include "services/Services.h"
REGISTER_COMPONENT(CloudInfo)
REGISTER_COMPONENT(CloudScreens)
CloudInfo* CloudInfo::Instance() { return Services::Get<CloudInfo>(); }
void CloudInfo::OnStart() {}
void CloudInfo::Update() {}
void CloudInfo::SaveUserDataToCloud() {}
void CloudInfo::RemoveCurrentOpponent() { m_BattleWithId = nullptr; }

UserData CloudInfo::GetMyLocalUserData() {
    GameData& game = *GameData::Instance();
    game.GameConfigGroup()->AddSaveCount();
    UserData record;
    game.GetDataMyLocal(record);
    return record;
}
