#include "menus/common/messages/SystemPanel.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/debug/DevSetting.h"
#include "framework/net/EmailHelper.h"
#include "framework/scene/SceneLoader.h"
#include "framework/time/waits/WaitUtil.h"
#include "menus/common/Widgets.h"
#include "menus/start/GameInitializer.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "model/texts/Localization.h"

using Utilities::Common::EmailHelper;
using Utilities::Common::WaitUtil;

REGISTER_COMPONENT(SystemPanel)

static constexpr const char* kCloudDataIsReady =
    "This account has a saved game in the cloud. Load it in place of the one on this device?";
static constexpr const char* kCloudChangeAccount =
    "You have signed in with another account. Load its game in place of the one on this device?";
static constexpr const char* kCloudDataIsNewer =
    "Your game in the cloud is further along than the one on this device. Load it?";

SystemPanel* SystemPanel::Instance() { return engine::World::FindComponent<SystemPanel>(); }

void SystemPanel::OnCreate() {
    PanelController::OnCreate();
    if (Instance() != this) GetObject()->Destroy();
}

void SystemPanel::OnStart() {
    DevSetting::Instance().onSettingsChanged.Add({this, &SystemPanel::OnShowFPS});
    GameInitializer::onDownloadedData.Add({this, &SystemPanel::OnDownloadedData});
    OnShowFPS();
}

void SystemPanel::OnDestroy() {
    if (mPreScaleTime) engine::Time::SetScale(*mPreScaleTime);
}

void SystemPanel::OnShowFPS() { Widgets::SetShown(mDisplayFPS, DevSetting::Instance().showFPS()); }

void SystemPanel::OnLogMessageReceived(const std::string& condition, const std::string& stackTrace,
                                       engine::LogLevel type) {
    if (type != engine::LogLevel::Exception) return;
    auto report = [stackTrace] {
        const std::string& address = DevSetting::Instance().crashEmail();
        if (address.empty()) return;
        GameInitializer* start = GameInitializer::Instance();
        EmailHelper::SendEmailByDefaultApp(
            EmailHelper::CreateEmailReportSubject(),
            EmailHelper::CreateEmailReportContent(stackTrace, start ? start->LoggedUserId() : ""), address);
    };
    ShowMessagePopup({.title = "FATAL ERROR",
                      .content = Utilities::Common::Format("LOG ENTRY: {0}\n{1}", condition, stackTrace),
                      .yesAction = &engine::Input::FeedQuit,
                      .additionalAction = report,
                      .yesActionLabel = "QUIT",
                      .additionalActionLabel = "EMAIL US",
                      .popupSize = {1300, 960},
                      .lockPopup = true,
                      .contentAignment = engine::TextStyle::Align::Left});
}

// ---- the save in the cloud

void SystemPanel::CompareClouDataToLocalData() {
    engine::Ref<GameInitializer> start = GameInitializer::Instance();
    if (!GameInitializer::ENABLE_CLOUD || !start) return;
    if (start->Downloading()) {
        auto later = std::make_shared<WaitUtil::ConditionEvent>(GetObject()->Id() + 13);
        later->triggerCondition = [start] { return !start || !start->Downloading(); };
        later->onTrigger = {this, &SystemPanel::CompareClouDataToLocalData};
        WaitUtil::Start(later);
        return;
    }
    if (const auto& cloud = start->DownloadedData())
        CompareWithLocalData(*cloud, start->LoggedUserId(), start->LoggedUserName());
}

void SystemPanel::CompareWithLocalData(const StorageGameData& cloud, const std::string& userId,
                                       const std::string& userName) {
    auto loadIt = [save = cloud.gameData, userId, userName] {
        GameData::Instance()->ImportData(save);
        GameData::Instance()->GameConfigGroup()->SetStorageAccount(userId, userName);
        if (engine::World::ActiveScene()->name == "Home")
            Utilities::Common::SceneLoader::LoadScene("Home", false, true);
    };
    GameConfigGroup* settings = GameData::Instance()->GameConfigGroup();
    if (userId == settings->StorageUserId()) {
        StorageGameData local = GameData::Instance()->BuildStorageData();
        if (cloud.IsNewerThan(&local)) AskAboutCloudSave(kCloudDataIsNewer, loadIt);
    } else if (settings->StorageUserId().empty()) {
        settings->SetStorageAccount(userId, userName);
    } else {
        AskAboutCloudSave(cloud.comparisonData.missionId != 0 ? kCloudDataIsReady : kCloudChangeAccount,
                          loadIt);
    }
}

void SystemPanel::AskAboutCloudSave(const char* question, engine::Delegate<void()> loadIt) {
    // A second question would remember the stopped time, and never let it go on.
    if (mPreScaleTime) return;
    mPreScaleTime = engine::Time::Scale();
    engine::Time::SetScale(0);
    auto goOn = [this] { engine::Time::SetScale(*std::exchange(mPreScaleTime, std::nullopt)); };
    auto load = [goOn, loadIt] {
        goOn();
        loadIt();
    };
    ShowMessagePopup({.title = Localization::Get(Localization::NOTIFICATION),
                      .content = question,
                      .yesAction = {this, load},
                      .noAction = {this, goOn},
                      .yesActionLabel = Localization::Get(Localization::LOAD),
                      .noActionLabel = Localization::Get(Localization::IGNORE),
                      .popupSize = {1000, 600},
                      .lockPopup = true});
}
