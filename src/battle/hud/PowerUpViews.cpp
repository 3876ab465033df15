/*
 * Shows the power-ups of a battle. PowerUpItem spends from the player's stock and tells the battle
 * to start the effect, while PWBuffUI shows the picture and remaining seconds of one that runs.
 */
#include "battle/hud/PowerUpViews.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "model/ConfigMethod.h"
#include "model/GameData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/sound/SoundManager.h"

PowerUpItemData& PowerUpItem::Item() const { return *GameData::Instance()->ItemsGroup()->GetPowerUpItem(id); }

void PowerUpItem::SetInfo(const PowerUpItemData& item) {
    id = item.Id();
    txtSl->text = item.GetAttributeDescription();
    if (txtSl->text.ends_with('\n')) txtSl->text.pop_back();
    icon->sprite = item.GetIcon();
    // The result is not looked at, so the caller must have checked the stock, as SetupPowerUp does
    // with CanUse.
    Item().Use(1);
    MainGamePlay::Instance->UsePowerUp(id);
}

void PowerUpItem::UsePowerUp() {
    // The running power-up is asked about first, so that a refused tap spends nothing.
    if (MainGamePlay::Instance->IsUsePowerUp() || !Item().Use(1)) return;
    SoundManager::PlayInBattle(IDs::SOUND_CB_USE_POWERUP);
    txtSl->text = std::to_string(Item().StockNumber());
    MainGamePlay::Instance->UsePowerUp(id);
}

void PWBuffUI::SetInfo(int idPW, float time) {
    if (const PowerUpItemData* item = GameData::Instance()->ItemsGroup()->GetPowerUpItem(idPW)) {
        icon->sprite = item->GetBigIcon();
        Utilities::Common::ComponentExtension::SetNativeSize(icon, icon->GetRect()->Size());
    }
    SetTime(time);
}

void PWBuffUI::SetTime(float time) {
    // The text is rebuilt only when the whole second changes: 12.9 and 12.1 both count as 12.
    if (std::exchange(timeS, int(time)) != int(time)) txtTime->text = ConfigMethod::GetTime(timeS);
}

REGISTER_COMPONENT(PowerUpItem)
REGISTER_COMPONENT(PWBuffUI)
