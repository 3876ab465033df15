#include "balance/CampaignReport.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/Json.h"

template <class... Values>
static std::string PrintedLine(const char* format, Values... values) {
    char line[400];
    std::snprintf(line, sizeof line, format, values...);
    return line + std::string("\n");
}

CampaignReport::CampaignReport(std::vector<CampaignPlayer::Step> played) : steps(std::move(played)) {
    constexpr int kLastLesson = 3, kLastOfFirstArea = 10;
    for (const CampaignPlayer::Step& step : steps) {
        tries += step.tries;
        mostTries = std::max(mostTries, step.tries);
        retried += step.tries > 1;
        bosses += step.boss > 0;
        stuck += step.stuck;
        errors += step.errors;
        if (!step.won) continue;
        ++won;
        announced += step.announced;
        announcedCame += step.announcedCame;
        ofUsualLength += step.seconds >= 100 && step.seconds <= 180;
        if (step.mission <= kLastLesson) continue;
        shortest = shortest > 0 ? std::min(shortest, step.seconds) : step.seconds;
        longest = std::max(longest, step.seconds);
        if (step.mission <= kLastOfFirstArea) continue;
        ++afterFirstArea;
        hurt += step.truckHealth < 1;
    }
}

std::string CampaignReport::JsonLines() const {
    std::string lines;
    for (const CampaignPlayer::Step& step : steps) lines += engine::WriteJson(step).dump() + "\n";
    return lines;
}

std::string CampaignReport::Table() const {
    std::string table = "mission tries seconds  health truck cook  team (id:level:rank)\n";
    for (const CampaignPlayer::Step& step : steps) {
        table += PrintedLine("%7d %5d %7.0f %7.2f %5d %4d  %s%s", step.mission, step.tries, step.seconds,
                             step.truckHealth, step.truck, step.cook, step.team.c_str(),
                             step.won ? "" : "  gave up");
        if (step.boss > 0)
            table += PrintedLine(" boss %d %5d %7.0f", step.boss, step.bossTries, step.bossSeconds);
    }
    return table;
}

std::string CampaignReport::Summary() const {
    return PrintedLine(
               "Won %d missions and %d bosses. %d tries, at most %d at one mission; %d took more than one.",
               won, bosses, tries, mostTries, retried) +
           PrintedLine("%d wins took 100 to 180 s; after the lessons all took %.0f to %.0f s.", ofUsualLength,
                       shortest, longest) +
           PrintedLine("%d of %d announced waves came before the barrier fell.", announcedCame, announced) +
           PrintedLine("The truck was hurt in %d of %d after the first area. %d units stuck, %d errors.",
                       hurt, afterFirstArea, stuck, errors);
}
