#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <variant>
#include <vector>

// Something that a player did. Constants (model) has the names of events and parameters.
struct AnalyticEvent {
    struct Parameter {
        std::string name;
        std::variant<std::string, int64_t, double> value;
        bool operator==(const Parameter&) const = default;
    };
    std::string name;
    std::vector<Parameter> parameters;
    bool operator==(const AnalyticEvent&) const = default;
};

// Where events are counted.
class AnalyticsService {
public:
    virtual ~AnalyticsService() = default;
    virtual void Send(AnalyticEvent event) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
};

// Nothing leaves the device. The last events stay in memory for tests and the debug panel.
class LocalAnalytics : public AnalyticsService {
public:
    static constexpr size_t kKept = 200;

    void Send(AnalyticEvent event) override {
        if (events.size() == kKept) events.pop_front();
        events.push_back(std::move(event));
    }
    void SetUserId(const std::string& id) override { userId = id; }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        userProperties[name] = value;
    }

    std::deque<AnalyticEvent> events;  // the oldest first
    std::string userId;
    std::map<std::string, std::string> userProperties;
};
