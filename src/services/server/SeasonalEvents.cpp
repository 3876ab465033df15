/*
 * Turns configuration entries into dated seasons, sorted by start, and answers which one runs and
 * when one comes. Read must come first, then Highlight, which copies its choice; until then
 * Running gives kNone and Find gives null.
 */
#include "services/server/SeasonalEvents.h"

#include "framework/time/TimeHelper.h"

void SeasonalEvents::Read(const std::vector<ConfigDefinition>& configs) {
    using namespace Utilities::Common;
    constexpr std::pair<int, const char*> kKeys[] = {{kNewYear, "event_new_year"},
                                                     {kValentine, "event_valentine"},
                                                     {kEaster, "event_easter"},
                                                     {kHalloween, "event_halloween"},
                                                     {kChristmas, "event_christmas"}};
    // A date that can't be read becomes the smallest one, so an event without any readable date is
    // already over and is never highlighted.
    auto date = [](const std::string& text) {
        return TimeHelper::TryParse(text).value_or(DateTimes::kSmallest);
    };
    mEventDates.clear();
    for (const ConfigDefinition& config : configs) {
        // The name may be any part of the key: "event_easter_2" is Easter too.
        auto event = std::ranges::find_if(
            kKeys, [&](auto key) { return config.key.find(key.second) != std::string::npos; });
        if (config.valueType == "event_datetime" && event != std::end(kKeys))
            mEventDates.push_back({event->first, date(config.value1), date(config.value2)});
    }
    std::ranges::stable_sort(mEventDates, {}, &EventDate::start);
}

void SeasonalEvents::Highlight(DateTime now) {
    auto first = std::ranges::find_if(
        mEventDates, [&](const EventDate& event) { return now < event.start || now < event.end; });
    // When every event is over, the earlier choice stays.
    if (first != mEventDates.end()) mHighlightEvent = *first;
}

int SeasonalEvents::Running(DateTime now) const {
    // The start itself is outside and the end inside: from 10:00 to 12:00, it runs at 12:00 but
    // not yet at 10:00.
    bool runs = mHighlightEvent && mHighlightEvent->start < now && now <= mHighlightEvent->end;
    return runs ? mHighlightEvent->eventId : kNone;
}

const EventDate* SeasonalEvents::Find(int id, DateTime now) const {
    if (!mHighlightEvent) return nullptr;
    if (mHighlightEvent->eventId == id) return &*mHighlightEvent;
    auto next = std::ranges::find_if(
        mEventDates, [&](const EventDate& event) { return event.eventId == id && event.start > now; });
    return next == mEventDates.end() ? nullptr : &*next;
}
