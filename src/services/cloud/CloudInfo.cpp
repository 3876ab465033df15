#include "services/cloud/CloudInfo.h"

#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"

UserData CloudInfo::GetMyLocalUserData() {
    GameData& game = *GameData::Instance();
    game.GameConfigGroup()->AddSaveCount();
    UserData record;
    game.GetDataMyLocal(record);
    return record;
}
