#include "services/analytics/RFirebaseAnalytics.h"

#include "framework/debug/Debug.h"

using Utilities::Common::Debug;
using Utilities::Common::Format;

void RFirebaseAnalytics::Initialize() {
    if (!std::exchange(mInitialized, true)) LogEvent({"login"});
}

void RFirebaseAnalytics::LogEvent(AnalyticEvent event) {
    if (!mInitialized) return;
    Debug::Log(Format("LogEvent_{0}", event.name));
    mService.Send(std::move(event));
}

void RFirebaseAnalytics::SetUserId(const std::string& id) {
    if (mInitialized) mService.SetUserId(id);
}

void RFirebaseAnalytics::SetUserProperty(const std::string& name, const std::string& property) {
    if (!mInitialized) return;
    Debug::Log(Format("SetUserProperty_{0}_{1}", name, property));
    mService.SetUserProperty(name, property);
}
