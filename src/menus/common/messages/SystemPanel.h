#pragma once
#include "engine/base/Log.h"
#include "menus/common/messages/MessagesPopup.h"

struct StorageGameData;

// What the program itself has to say, above all other panels and tutorials: a failure, the frame rate, and
// the question whether to take the save that the cloud holds.
class SystemPanel : public Utilities::Components::PanelController {
public:
    FIELDS_WITH_BASE(SystemPanel, PanelController, mMessagePopup, mDisplayFPS)

    static SystemPanel* Instance();  // none in a scene without one

    void ShowMessagePopup(MessagesPopup::SharedMessage message) { mMessageQueue.Add(std::move(message)); }
    void ShowMessagePopup(MessagesPopup::Message message) {
        ShowMessagePopup(std::make_shared<const MessagesPopup::Message>(std::move(message)));
    }
    // Turns an exception into a message that only lets the player report it and quit. It does not listen to
    // the log by itself, since the game goes on well after most failures.
    void OnLogMessageReceived(const std::string& condition, const std::string& stackTrace,
                              engine::LogLevel type);
    // Stops the game's time until the player has answered.
    void CompareClouDataToLocalData();
    // The same for a backup of that account, wherever it came from.
    void CompareWithLocalData(const StorageGameData& cloud, const std::string& userId,
                              const std::string& userName);

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void OnShowFPS();
    void OnDownloadedData() { CompareClouDataToLocalData(); }
    void AskAboutCloudSave(const char* question, engine::Delegate<void()> loadIt);

    engine::Ref<MessagesPopup> mMessagePopup;
    engine::Ref<engine::Object> mDisplayFPS;
    MessageQueue mMessageQueue{*this, mMessagePopup};
    std::optional<float> mPreScaleTime;  // while the question is open
};
