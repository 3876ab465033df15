/*
 * Talks to the game's server and keeps what it learns: the time, the seasonal events and the
 * player. The public calls build a Request and hand it to Post, which lets one of each path run at
 * a time and repeats those that ask for it. The configuration can only be finished once a date is
 * there, because the highlighted event depends on the time. Gift codes need a Login that got
 * through first.
 */
#include "services/server/ServerManager.h"

#include "engine/app/Device.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/debug/DevSetting.h"
#include "framework/net/ForeignJson.h"
#include "framework/time/TimeHelper.h"
#include "framework/time/waits/WaitUtil.h"
#include "services/ForeignRecord.h"
#include "services/Services.h"

using namespace Utilities::Common;

REGISTER_COMPONENT(ServerManager)

namespace {

// The server answers with a list even where it has one thing to say.
template <class Record>
std::optional<Record> FirstOf(const std::string& body) {
    engine::Json list = ParseForeignJson(body);
    Record record;
    // An empty list, a body that is no list and a first element that can't be read all give none.
    if (!list.is_array() || list.empty() || !foreign::Read(list[0], record)) return std::nullopt;
    return record;
}

struct Verdict {
    std::string result;
    FIELDS(Verdict, result)
};
// A body without a readable verdict gives an empty result, which matches none of the words the
// callers look for.
std::string ResultOf(const std::string& body) { return FirstOf<Verdict>(body).value_or(Verdict()).result; }

struct GiftReply {
    // -1 stands for a field that did not come; ClaimGiftCode tests rewardType for it.
    int rewardType = -1, rewardId = -1, rewardAmount = -1;
    FIELDS(GiftReply, rewardType, rewardId, rewardAmount)
};

// Below zero once the second time has passed: 90 seconds ago gives -90.
double SecondsBetween(DateTime from, DateTime to) { return std::chrono::duration<double>(to - from).count(); }

}  // namespace

ServerManager* ServerManager::Instance() { return Services::Get<ServerManager>(); }

bool ServerManager::HasServerUrl() { return !DevSetting::Instance().serverUrl().empty(); }

// Can be called again: it asks only for what is still lacking.
void ServerManager::Init() {
    if (!SyncedTime()) GetDate();
    if (!SyncedConfiguration()) GetConfigurations();
}

void ServerManager::Post(const Request& request) {
    // The insert both tests and marks the path. The path alone counts, so a second Login with
    // other fields is dropped as well. Without a server nothing is marked.
    if (!HasServerUrl() || !mWaitingRequests.insert(request.path).second) return;
    // The request is captured by copy, because the caller's is gone when the reply comes.
    auto onReply = [this, request](const WebRequest::RequestResult& result) {
        // Freed before the callbacks run; otherwise a new request from one of them, or the retry
        // below, would be dropped as a duplicate.
        mWaitingRequests.erase(request.path);
        if (!result.error) return request.onReply(result.text);
        request.onError();
        if (request.secondsToRetry > 0)
            WaitUtil::Start(request.secondsToRetry, {this, [this, request](float) { Post(request); }});
    };
    WebRequest(std::make_shared<Encryption>())
        .Post(DevSetting::Instance().serverUrl() + "/" + request.path, request.fields, {this, onReply},
              !request.fields.empty(), false);
}

void ServerManager::CheckConnection(OnFinished onFinished) {
    // Post would drop the request without a word, so the caller is answered here.
    if (!HasServerUrl()) return onFinished(false);
    Instance()->Post({.path = "index",
                      .onError = [=] { onFinished(false); },
                      .onReply = [=](const std::string&) { onFinished(true); }});
}

void ServerManager::GetDate(OnFinished onFinished) {
    Instance()->Post({.path = "index/GetDate",
                      .secondsToRetry = 7,
                      .onError = [=] { onFinished(false); },
                      .onReply =
                          [=](const std::string& body) {
                              Instance()->TakeDate(body);
                              onFinished(SyncedTime());
                          }});
}

void ServerManager::TakeDate(const std::string& body) {
    std::optional<DateTime> time = TimeHelper::TryParse(body);
    // A text that can't be read withdraws the synced state, but an earlier server time stays and
    // the clock runs on from it.
    mSyncedTime = time.has_value();
    if (!time) return;
    mStartServerTime = time;
    // Belongs to the server time above: the two must be taken together, since GetCurrentTime adds
    // to one what has passed since the other.
    mStartUnscaledTime = engine::Time::SinceStart();
    // The configuration is marked only after a first date was taken, so this raises the event for
    // later dates. The first time it comes from InitConfigs.
    if (mSyncedConfiguration) onInitialized();
}

std::optional<DateTime> ServerManager::GetCurrentTime() {
    if (!HasServerUrl()) return DateTimes::Now();
    const ServerManager& self = *Instance();
    if (!self.mStartServerTime) {
        GetDate();
        return std::nullopt;
    }
    // For example, if the server said 12:00:00 at 30 seconds after the start, then at 95.5 seconds
    // it is 12:01:05.500.
    std::chrono::duration<double> passed(engine::Time::SinceStart() - self.mStartUnscaledTime);
    return *self.mStartServerTime + std::chrono::round<std::chrono::milliseconds>(passed);
}

void ServerManager::GetConfigurations(OnFinished onFinished) {
    Instance()->Post({.path = "index/GetConfigs",
                      .secondsToRetry = 15,
                      .onError = [=] { onFinished(false); },
                      .onReply =
                          [=](const std::string& body) {
                              engine::Json list = ParseForeignJson(body);
                              std::vector<ConfigDefinition> configs;
                              // A reply that can't be read is reported as false but not asked for
                              // again, because Post repeats only after errors.
                              bool isRead = list.is_array() && foreign::Read(list, configs);
                              if (isRead) Instance()->InitConfigs(configs);
                              onFinished(isRead);
                          }});
}

void ServerManager::InitConfigs(const std::vector<ConfigDefinition>& configs) {
    mEvents.Read(configs);
    // Asks once. To ask in every frame of the wait would flood a server whose date can't be read.
    GetCurrentTime();
    // The wait ends when a server time is there, so GetCurrentTime has a value to dereference.
    WaitUtil::Start({this, [this] { return mStartServerTime.has_value(); }},
                    {this, [this] {
                         mEvents.Highlight(*GetCurrentTime());
                         // Set after the highlight, so that whoever sees the configuration as
                         // synced also finds the event.
                         mSyncedConfiguration = true;
                         if (mSyncedTime) onInitialized();
                     }});
}

int ServerManager::GetCurrentEvent() {
    std::optional<DateTime> now = GetCurrentTime();
    return now ? Instance()->mEvents.Running(*now) : SeasonalEvents::kNone;
}

// The pointer leads into mEvents and holds only until the events are read or highlighted again.
const EventDate* ServerManager::WindowOf(int id, std::optional<DateTime> now) {
    return now ? Instance()->mEvents.Find(id, *now) : nullptr;
}

double ServerManager::GetCountdownOfEvent(int id) {
    std::optional<DateTime> now = GetCurrentTime();
    const EventDate* window = WindowOf(id, now);
    return window ? SecondsBetween(*now, window->end) : 0;
}

// Below zero for a highlighted event that has already begun, because Find returns it whatever the
// time.
double ServerManager::GetCountdownToNextEvent(int id) {
    std::optional<DateTime> now = GetCurrentTime();
    const EventDate* window = WindowOf(id, now);
    return window ? SecondsBetween(*now, window->start) : 300000;
}

void ServerManager::Login(const std::string& gameServiceId, const std::string& email,
                          const std::string& displayName, OnFinished onFinished) {
    Instance()->Post({.path = "player/Login",
                      .fields = {{"gameServiceId", gameServiceId},
                                 {"platform", engine::Device::Platform()},
                                 {"email", email},
                                 {"displayName", displayName}},
                      .secondsToRetry = 7,
                      .onError = [=] { onFinished(false); },
                      .onReply =
                          [=](const std::string& body) {
                              // The verdict is looked at first, so that an error isn't taken for a
                              // player. Either way the earlier player is replaced, and a refused
                              // login leaves nobody authorized.
                              Instance()->player =
                                  ResultOf(body) == "error" ? std::nullopt : FirstOf<PlayerDefinition>(body);
                              onFinished(Authorized());
                          }});
}

// Has no retry: after an error the code is sent again only by another call. A second code is
// dropped while the first is under way.
void ServerManager::ClaimGiftCode(const std::string& code, OnGiftCode onFinished) {
    if (!Authorized()) return onFinished(std::nullopt, "");
    auto onReply = [=](const std::string& body) {
        std::string result = ResultOf(body);
        // These three go to the caller as they are; other failures reach him as an empty text.
        if (result == "used" || result == "not_found" || result == "expired")
            return onFinished(std::nullopt, result);
        // A reply that can't be read becomes a GiftReply of -1 and takes the same way out as one
        // without a reward.
        GiftReply gift = FirstOf<GiftReply>(body).value_or(GiftReply());
        if (gift.rewardType == -1) return onFinished(std::nullopt, "");
        onFinished(RewardInfo(gift.rewardType, gift.rewardId, gift.rewardAmount).PrePickReward(), "");
    };
    Instance()->Post({.path = "player/ClaimGiftCode",
                      .fields = {{"giftCode", code}, {"playerId", ToText(Instance()->player->idPlayer)}},
                      .onError = [=] { onFinished(std::nullopt, ""); },
                      .onReply = onReply});
}
