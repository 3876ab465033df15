#include "menus/home/MainMenuPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/start/LoadingPanel.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/CharacterData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/sound/SoundManager.h"

REGISTER_COMPONENT(MainMenuPanel)

void MainMenuPanel::OnStart() {
    goldView->Init(IDs::CURRENCY_GOLD);
    cashView->Init(IDs::CURRENCY_CASH);
    medalView->Init(IDs::CURRENCY_MEDAL);
    txtFight->text = "LEVEL " + std::to_string(GameData::Instance()->MissionsGroup()->CurrentMissionId());
    btnFight->click.Add({this, &MainMenuPanel::BtnFight_Pressed});
    ShowTeam();
    if (SoundManager* sound = SoundManager::Instance()) sound->PlayMusic(IDs::MUSIC_MAINMENU, true);
}

void MainMenuPanel::ShowTeam() {
    std::vector<UnitData*> team = GameData::Instance()->UnitsGroup()->GetEquippedUnits();
    for (size_t i = 0; i < btnCharacters.size(); ++i) {
        auto* hero = i < team.size() ? dynamic_cast<CharacterData*>(team[i]) : nullptr;
        engine::SkeletonRenderer* figure = btnCharacters[i];
        if (hero) {
            figure->skeleton = hero->GetSkeletonData();
            figure->skin = hero->GetSkillName();
            figure->Initialize();
        }
        figure->GetObject()->SetActive(hero);
    }
}

void MainMenuPanel::BtnFight_Pressed() {
    // The battle takes its time to come, and comes once.
    btnFight->SetEnabled(false);
    txtFight->text = "GET READY";
    loadingPanel->LoadGamePlayScreen();
}
