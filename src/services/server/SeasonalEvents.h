#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Fields.h"
#include "framework/time/DateTime.h"

// One entry of the server's configuration.
struct ConfigDefinition {
    std::string key, value1, value2, valueType;
    FIELDS(ConfigDefinition, key, value1, value2, valueType)
};

struct EventDate {
    int eventId = 0;
    Utilities::Common::DateTime start, end;
};

// The seasons that the server's configuration names, and the one of them that is highlighted.
class SeasonalEvents {
public:
    using DateTime = Utilities::Common::DateTime;
    static constexpr int kNone = 0, kNewYear = 1, kValentine = 2, kEaster = 3, kHalloween = 4, kChristmas = 5;

    void Read(const std::vector<ConfigDefinition>& configs);
    // The first that is running or still to come. It stays highlighted after its end.
    void Highlight(DateTime now);
    int Running(DateTime now) const;
    // The highlighted one if it has the id, else the next to come with it. None while nothing is highlighted.
    const EventDate* Find(int id, DateTime now) const;

private:
    std::vector<EventDate> mEventDates;  // by their start
    std::optional<EventDate> mHighlightEvent;
};
