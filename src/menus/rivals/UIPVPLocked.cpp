#include "menus/rivals/UIPVPLocked.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "menus/rivals/PlayerCard.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/cloud/UserData.h"

REGISTER_COMPONENT(UIPVPLocked)

void UIPVPLocked::Refresh() {
    LoginPanel::Refresh();
    m_TextGoal->text =
        CloudInfo::HasAccount()
            ? Utilities::Common::Format("Welcome, {0}!\nWith five heroes you join the ranking.",
                                        PlayerCard::MyName())
            : "Gather five heroes to challenge\nother chefs and win medals!";
}

void UIPVPLocked::SetInfo() {
    Refresh();
    // The truck's items share the team's places, but are no heroes.
    auto heroes =
        std::ranges::count_if(GameData::Instance()->UnitsGroup()->GetEquippedUnits(),
                              [](const UnitData* unit) { return unit->Unlocked() && !unit->IsSkill(); });
    m_Fill->amount = float(heroes) / GlobalConfig::MAX_PVP_SLOT;
    m_TextProgress->text = Utilities::Common::Format("{0}/{1}", heroes, GlobalConfig::MAX_PVP_SLOT);
}
