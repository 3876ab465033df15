#pragma once
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "framework/net/WebRequest.h"
#include "framework/time/DateTime.h"
#include "model/economy/RewardInfo.h"
#include "services/server/SeasonalEvents.h"

// A player as the game's server knows them.
struct PlayerDefinition {
    int idPlayer = 0;
    std::string email, displayName, platform, serviceUserId;
    FIELDS(PlayerDefinition, idPlayer, email, displayName, platform, serviceUserId)
};

// The client of the game's own server (docs/online.md): its clock, the seasonal events, the login and gift
// codes. Without an address in the developer settings nothing is sent and the clock is the device's.
//
// A request is dropped with its callback while the same is under way, or when there is no server. The date,
// the configuration and the login are asked again after each error until they get through, and their callback
// hears of every try.
class ServerManager : public engine::Component {
public:
    using DateTime = Utilities::Common::DateTime;
    using OnFinished = engine::Delegate<void(bool)>;
    // A reward for the caller to claim; or "used", "not_found" or "expired"; or neither, when it went wrong.
    using OnGiftCode =
        engine::Delegate<void(std::optional<RewardInfo> reward, const std::string& messageCode)>;

    FIELDS(ServerManager)
    engine::Event<> onInitialized;  // the time and the configuration are both there

    static ServerManager* Instance();

    static void Init();
    static void GetDate(OnFinished onFinished = {});
    static void GetConfigurations(OnFinished onFinished = {});
    static void CheckConnection(OnFinished onFinished);  // false at once without a server
    static void Login(const std::string& gameServiceId, const std::string& email,
                      const std::string& displayName, OnFinished onFinished = {});
    static void ClaimGiftCode(const std::string& code, OnGiftCode onFinished);  // only while Authorized

    static bool HasServerUrl();
    static bool Authorized() { return Instance()->player.has_value(); }
    static bool SyncedTime() { return Instance()->mSyncedTime; }
    static bool SyncedConfiguration() { return Instance()->mSyncedConfiguration; }
    static bool Synced() { return SyncedTime() && SyncedConfiguration(); }
    static std::optional<DateTime> GetCurrentTime();  // none until the server has told it

    // By the ids of SeasonalEvents. Only one event is highlighted, and only that one can run.
    static int GetCurrentEvent();
    static bool HasEvent() { return GetCurrentEvent() != SeasonalEvents::kNone; }
    static bool HasEvent(int id) { return id != SeasonalEvents::kNone && GetCurrentEvent() == id; }
    static bool IsNewYear() { return HasEvent(SeasonalEvents::kNewYear); }
    static bool IsValentine() { return HasEvent(SeasonalEvents::kValentine); }
    static bool IsEaster() { return HasEvent(SeasonalEvents::kEaster); }
    static bool IsHalloween() { return HasEvent(SeasonalEvents::kHalloween); }
    static bool IsChristmas() { return HasEvent(SeasonalEvents::kChristmas); }
    static double GetCountdownOfEvent(int id);      // seconds to its end; 0 when there is none
    static double GetCountdownToNextEvent(int id);  // seconds to its start; 300000 when there is none

private:
    struct Request {
        std::string path;
        std::vector<Utilities::Common::KeyValue> fields;  // are sent enciphered
        float secondsToRetry = 0;                         // 0: no second try
        std::function<void()> onError;
        std::function<void(const std::string& body)> onReply;
    };
    void Post(const Request& request);
    void TakeDate(const std::string& body);
    void InitConfigs(const std::vector<ConfigDefinition>& configs);
    static const EventDate* WindowOf(int id, std::optional<DateTime> now);

    std::optional<PlayerDefinition> player;
    std::set<std::string> mWaitingRequests;  // their paths
    std::optional<DateTime> mStartServerTime;
    double mStartUnscaledTime = 0;  // when that came
    SeasonalEvents mEvents;
    bool mSyncedTime = false, mSyncedConfiguration = false;
};
