#pragma once
#include "services/analytics/AnalyticsService.h"

// Hands events to the analytics service, each with a line in the log. What comes before Initialize is
// dropped. The game reports through Config::LogEvent, and a test looks at
//
//     RFirebaseManager::analytics().LastEvents()
class RFirebaseAnalytics {
public:
    void Initialize();
    bool initialized() const { return mInitialized; }

    void LogEvent(AnalyticEvent event);
    void SetUserId(const std::string& id);
    void SetUserProperty(const std::string& name, const std::string& property);

    AnalyticsService& Service() { return mService; }  // for the few who report past the gate and the log
    const std::deque<AnalyticEvent>& LastEvents() const { return mService.events; }

private:
    LocalAnalytics mService;
    bool mInitialized = false;
};
