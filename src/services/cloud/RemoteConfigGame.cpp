/*
 * Fetches number settings and puts one of them into the static value that the game reads.
 * FetchDataAsync asks the service, whose answer reaches FetchComplete; on success the values are
 * activated and then applied. In the local service they wait in mFetched until Activate copies
 * them to mActive, the only map Number reads.
 */
#include "services/cloud/RemoteConfigGame.h"

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "engine/jobs/MainThread.h"
#include "framework/time/DateTime.h"

void LocalRemoteConfig::Fetch(engine::Delegate<void(const Fetched&)> onFetched) {
    using Utilities::Common::DateTimes;
    auto* values = engine::Resources::Load<std::map<std::string, int64_t>>("services/RemoteConfig");
    // When loading fails, the values of an earlier fetch stay, and only the status tells of it.
    if (values) mFetched = *values;
    Fetched fetched{values ? Status::Success : Status::Failed, DateTimes::ToText(DateTimes::Now())};
    // Posted instead of called, so the answer does not come from inside Fetch. The result is
    // captured by copy, as the local one is gone by then.
    engine::MainThread::Post([onFetched, fetched] { onFetched(fetched); });
}

std::optional<int64_t> LocalRemoteConfig::Number(const std::string& key) const {
    auto found = mActive.find(key);
    return found == mActive.end() ? std::nullopt : std::optional(found->second);
}

void RemoteConfigGame::FetchDataAsync() {
    engine::Log::Info("Fetching data...");
    mService->Fetch({this, &RemoteConfigGame::FetchComplete});
}

void RemoteConfigGame::FetchComplete(const RemoteConfigService::Fetched& fetched) {
    using Status = RemoteConfigService::Status;
    using engine::Log;
    bool failed = fetched.status == Status::Failed || fetched.status == Status::Throttled;
    Log::Info(failed ? "Fetch encountered an error." : "Fetch completed successfully!");
    switch (fetched.status) {
        case Status::Success:
            // Must come before ChangeConfigByFetch, which would otherwise read the values active
            // before this fetch.
            mService->Activate();
            Log::Info("Remote data loaded and ready (last fetch time " + fetched.time + ").");
            return ChangeConfigByFetch();
        case Status::Throttled:
            return Log::Info("Fetch throttled until " + fetched.time);
        case Status::Failed:
            return Log::Info("Fetch failed for unknown reason");
        case Status::Pending:
            return Log::Info("Latest Fetch call still pending.");
    }
}

void RemoteConfigGame::ChangeConfigByFetch() {
    // A key that is absent keeps the present value: at the default of 1 it stays 1, while a
    // fetched 0 makes it 0.
    KEY_CONFIG_EVOLE_UNIT = int(mService->Number(KEY_REMOTE_EVOLE_UNIT).value_or(KEY_CONFIG_EVOLE_UNIT));
}
