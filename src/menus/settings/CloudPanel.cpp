#include "menus/settings/CloudPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "menus/start/GameInitializer.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/backup/GameServices.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::DateTimes;

REGISTER_COMPONENT(CloudPanel)

void CloudPanel::OnCreate() {
    GameBasePanel::OnCreate();
    mBtnBackup->click.Add({this, &CloudPanel::BtnBackup_Pressed});
    mBtnRestore->click.Add({this, &CloudPanel::BtnRestore_Pressed});
    mBtnLogin->click.Add(&GameServices::Init);
}

void CloudPanel::OnEnable() {
    Refresh();
    GameInitializer::onDownloadedData.Add({this, &CloudPanel::Refresh});
    GameInitializer::onSignedIn.Add({this, &CloudPanel::Refresh});
}

void CloudPanel::OnDisable() {
    GameBasePanel::OnDisable();
    GameInitializer::onDownloadedData.Remove({this, &CloudPanel::Refresh});
    GameInitializer::onSignedIn.Remove({this, &CloudPanel::Refresh});
}

void CloudPanel::Refresh() {
    const GameInitializer* start = GameInitializer::Instance();
    const bool isSignedIn = start && !start->LoggedUserId().empty();
    mFunctionButtons->SetActive(isSignedIn);
    mMessageBox->SetActive(!isSignedIn);
    mBtnBackup->SetEnable(start && start->CanBackup());
    mBtnRestore->SetEnable(start && start->CanRestore() && CheckLastTimeRestore());

    const StorageGameData* backup = start && start->DownloadedData() ? &*start->DownloadedData() : nullptr;
    auto show = [](engine::Text* label, const std::string& text) {
        label->text = text.empty() ? "No Info" : text;
    };
    show(mTxtUserId, backup ? backup->userId : "");
    show(mTxtUserName, backup ? backup->userName : "");
    show(mTxtLastBackup, backup ? backup->updatedDate : "");
    show(mTxtMissionCleared, backup ? std::to_string(backup->comparisonData.missionId) : "");
    show(mTxtTotalGold, backup ? std::to_string(backup->comparisonData.gold) : "");
}

bool CloudPanel::CheckLastTimeRestore() {
    return DateTimes::Now() - GameData::Instance()->GameConfigGroup()->LastTimeRestore() >
           std::chrono::seconds(240);
}

void CloudPanel::BtnBackup_Pressed() {
    CanvasGroup()->interactable = false;
    GameInitializer::Instance()->BackupGameData({this, [this](bool done) {
                                                     CanvasGroup()->interactable = true;
                                                     if (done) Refresh();
                                                 }});
}

void CloudPanel::BtnRestore_Pressed() {
    MainPanel::instance()->ShowMessagePopup(
        {.title = "RESTORE DATA",
         .content = "Your current data will be overwritten by Cloud Data, Do you want to do it?",
         .yesAction = &CloudPanel::Restore,
         .noAction = [] {},
         .yesActionLabel = "RESTORE",
         .noActionLabel = "CANCEL",
         .popupSize = {900, 500}});
}

void CloudPanel::Restore() {
    const GameInitializer& start = *GameInitializer::Instance();
    GameData& game = *GameData::Instance();
    game.ImportData(start.DownloadedData().value().gameData);
    game.GameConfigGroup()->SetStorageAccount(start.LoggedUserId(), start.LoggedUserName());
    game.GameConfigGroup()->LastTimeRestore(DateTimes::Now());
    game.SaveGame();
    MainPanel::instance()->LoadHomeScreen();
}
