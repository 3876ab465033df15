// Prints the curve of the campaign for a patient and an impatient player. A number as the argument is the
// seed.
#include <cstdio>
#include <cstdlib>

#include "balance/CampaignPlayer.h"
#include "engine/base/Random.h"
#include "model/GameRun.h"

int main(int count, char** arguments) {
    for (const auto& habits : {CampaignPlayer::kPatient, CampaignPlayer::kImpatient}) {
        Device device;
        GameRun game(device);
        engine::Random::Seed(count > 1 ? std::strtoull(arguments[1], nullptr, 10) : 1);
        std::printf("The %s player\n%s\n", habits.name.c_str(),
                    CampaignPlayer::Table(CampaignPlayer(game.run, habits).Play(82)).c_str());
    }
}
