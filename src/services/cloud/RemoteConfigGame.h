#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Delegate.h"

// Where the values come from that can be changed after a release.
class RemoteConfigService {
public:
    enum class Status { Success, Throttled, Failed, Pending };
    struct Fetched {
        Status status = Status::Failed;
        std::string time;  // of the fetch, or of the end of the throttling
    };

    virtual ~RemoteConfigService() = default;
    virtual void Fetch(engine::Delegate<void(const Fetched&)> onFetched) = 0;
    virtual void Activate() = 0;  // from now on the fetched values hold
    virtual std::optional<int64_t> Number(const std::string& key) const = 0;
};

// Fetches from assets/services/RemoteConfig.json.
class LocalRemoteConfig : public RemoteConfigService {
public:
    void Fetch(engine::Delegate<void(const Fetched&)> onFetched) override;
    void Activate() override { mActive = mFetched; }
    std::optional<int64_t> Number(const std::string& key) const override;

private:
    std::map<std::string, int64_t> mFetched, mActive;
};

// The one value of the game that can be set from afar. Nothing starts a fetch, so its default holds.
class RemoteConfigGame : public engine::Referable {
public:
    // How the hero panel offers evolving; with 1, for a video only.
    static inline int KEY_CONFIG_EVOLE_UNIT = 1;

    static constexpr const char* KEY_REMOTE_EVOLE_UNIT = "cf_evole_unit";
    // The preferences that hold the pacing of interstitials.
    static constexpr const char* strSaveRemoteTimeOpen = "inter_time_open";
    static constexpr const char* strSaveRemoteLvShow = "inter_level_show";
    static constexpr const char* strSaveRemoteTimeAfterRv = "inter_time_after_rv";
    static constexpr const char* strSaveRemoteTimeAfterInter = "inter_time_after_inter";

    explicit RemoteConfigGame(
        std::unique_ptr<RemoteConfigService> service = std::make_unique<LocalRemoteConfig>())
        : mService(std::move(service)) {}

    void FetchDataAsync();

private:
    void FetchComplete(const RemoteConfigService::Fetched& fetched);
    void ChangeConfigByFetch();

    std::unique_ptr<RemoteConfigService> mService;
};
