#include "model/Config.h"
#include "services/cloud/RFirebaseManager.h"

// The way by which every layer of the game reports. Callers never learn whether an event was sent.

bool Config::LogEvent(const std::string& eventName, bool) {
    RFirebaseManager::LogEvent({eventName});
    return false;
}

bool Config::LogEvent(const std::string& eventName, const std::string& paramName,
                      const std::string& paramValue, bool needLogin) {
    RFirebaseManager::LogEvent({eventName, {{paramName, paramValue}}}, needLogin);
    return false;
}

bool Config::LogEvent(const std::string& eventName, const std::string& paramName, int paramValue,
                      bool needLogin) {
    RFirebaseManager::LogEvent({eventName, {{paramName, int64_t(paramValue)}}}, needLogin);
    return false;
}
