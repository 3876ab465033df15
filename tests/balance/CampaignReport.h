#pragma once
#include <string>
#include <vector>

#include "balance/CampaignPlayer.h"

// The figures by which a campaign, or a part of it, is judged, and the forms in which `balance` prints it.
struct CampaignReport {
    explicit CampaignReport(std::vector<CampaignPlayer::Step> played);

    std::string JsonLines() const;  // an object for each mission
    std::string Table() const;
    std::string Summary() const;

    std::vector<CampaignPlayer::Step> steps;
    int won = 0, bosses = 0;
    int tries = 0, mostTries = 0, retried = 0;  // missions that took more than one
    int ofUsualLength = 0;                      // wins after 100 to 180 s
    double shortest = 0, longest = 0;           // wins after the lessons
    int announced = 0, announcedCame = 0;       // big waves, and those that came before the barrier fell
    int hurt = 0, afterFirstArea = 0;           // wins with a hurt truck, of so many
    int stuck = 0, errors = 0;
};
