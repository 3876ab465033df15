/*
 * Asks the server for its time in a routine and keeps the answer as the moment at which the device
 * started. Now() adds the time since boot to it, so the clock runs on without further requests. A
 * failed request leaves an earlier answer in place.
 */
#include "framework/time/ServerClock.h"

#include "engine/net/Http.h"
#include "framework/common/Text.h"
#include "framework/net/ServerSetting.h"
#include "framework/time/TimeHelper.h"

namespace Utilities::Common {

namespace {
std::chrono::milliseconds SinceBoot() {
    return std::chrono::milliseconds(engine::Time::Device().BootMilliseconds());
}
}  // namespace

void ServerClock::Sync(engine::Delegate<void(bool)> onFinished) {
    // The countdowns ask every second for as long as no time has come.
    if (!onFinished && ServerSetting::Get().timeAddress.empty()) return;
    if (!mQuestion.IsRunning()) mQuestion = engine::Routines::Start(Ask(std::move(onFinished)), this);
}

std::optional<DateTime> ServerClock::Now() const {
    return mAtBoot ? std::optional(*mAtBoot + SinceBoot()) : std::nullopt;
}

engine::Routine ServerClock::Ask(engine::Delegate<void(bool)> onFinished) {
    std::string address = ServerSetting::Get().timeAddress;
    std::optional<DateTime> time;
    if (address.empty()) {
        // Keeps the promise that the callback comes in a later frame, even with nobody to ask.
        co_await engine::NextFrame();
    } else {
        auto request = engine::HttpRequest::Post(address, {});
        co_await engine::WaitUntil([&] { return request->IsDone(); });
        if (!request->failed && request->status == 200) time = TimeHelper::TryParse(Trim(request->body));
    }
    // An answer of 12:00 one hour after boot is kept as 11:00; half an hour later Now() gives
    // 12:30.
    if (time) mAtBoot = *time - SinceBoot();
    onFinished(time.has_value());
}

}  // namespace Utilities::Common
