// Plays the game from a fresh save, a process for each sitting and a night with the computer off in between.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <random>

#include "engine/TestFolder.h"
#include "journey/Sitting.h"

namespace {

constexpr const char* kUsage = R"(journey --through 82
  --through N        the last mission, at least 10: 10
  --kills N          kills the game so often at random moments, in as many journeys as that takes
  --seed N           1
  --pictures FOLDER  one of each screen in each sitting, and of a failure
)";

class Journeys {
public:
    Sitting::Plan plan;
    int kills = 0;

    bool Travel() {
        mRandom.seed(unsigned(plan.seed));
        for (bool isKilling = kills > 0; TravelOnce(); ++plan.seed)
            if (!isKilling || kills == 0) return true;
        return false;
    }

private:
    bool TravelOnce() {
        TestFolder data;
        plan.data = data.path;
        Diary& diary = *new (mShared) Diary;
        bool isKilling = kills > 0;
        while (!diary.isAtItsEnd) {
            // After the last kill the game has to start once more.
            if (isKilling && kills == 0) plan.onlyStarts = true;
            if (!Sit(diary)) return false;
            if (plan.onlyStarts) return true;
            if (!diary.wasKilled) Sleep(diary.clock);
        }
        std::cout << "After " << diary.sittings << " sittings and " << diary.battles
                  << " battles: " << diary.shown.ToText() << std::endl;
        bool didAll = true;
        for (size_t deed = 0; deed < Diary::kDeeds && !isKilling; ++deed) {
            if (!diary.done[deed])
                std::cerr << "The player never came to " << Diary::kDeedNames[deed] << "\n";
            didAll &= diary.done[deed];
        }
        return didAll;
    }

    bool Sit(Diary& diary) {
        pid_t game = fork();
        if (game == 0) {
            engine::Log::SetPrinted(false);
            std::string failure = Sitting(diary, plan).Play();
            if (!failure.empty()) std::cerr << "Sitting " << diary.sittings << ": " << failure << "\n";
            std::exit(!failure.empty());
        }
        int status = kills > 0 ? KillSometime(game, diary) : WaitFor(game);
        if (!WIFSIGNALED(status) || WTERMSIG(status) != SIGKILL || kills == 0) return status == 0;
        --kills;
        diary.wasKilled = true;
        return true;
    }

    static int WaitFor(pid_t game) {
        int status = 1;
        waitpid(game, &status, 0);
        return status;
    }

    // Half of the kills come just after a press or the end of a battle, where most is at stake.
    int KillSometime(pid_t game, const Diary& diary) {
        constexpr int kMostPresses = 12, kMostFramesAfterPress = 12, kMostFrames = 16'000;
        auto upTo = [&](int most) { return int(mRandom() % unsigned(most)); };
        int status = 1;
        auto hasEndedBefore = [&](const std::atomic<int>& counter, int more) {
            for (int moment = counter + more; counter < moment; usleep(20))
                if (waitpid(game, &status, WNOHANG) != 0) return true;
            return false;
        };
        bool followsPress = upTo(2) == 0;
        if (followsPress && hasEndedBefore(diary.presses, 1 + upTo(kMostPresses))) return status;
        if (hasEndedBefore(diary.frames, upTo(followsPress ? kMostFramesAfterPress : kMostFrames)))
            return status;
        kill(game, SIGKILL);
        return WaitFor(game);
    }

    static void Sleep(engine::ManualClock& clock) {
        clock.wall += std::chrono::hours(9);
        clock.boot = engine::ManualClock().boot;
        ++clock.bootId;
    }

    void* mShared = mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    std::mt19937 mRandom;
};

bool ReadOption(const std::string& name, const char* value, Journeys& journeys) {
    int number = std::atoi(value);
    if (name == "--pictures") return journeys.plan.pictures = value, true;
    if (name == "--through") return journeys.plan.lastMission = number, number >= 10;
    if (name == "--kills") return journeys.kills = number, number > 0;
    if (name == "--seed") return journeys.plan.seed = uint64_t(number), number > 0;
    return false;
}

}  // namespace

int main(int count, char** arguments) {
    Journeys journeys;
    for (int i = 1; i < count; i += 2) {
        if (std::string_view(arguments[i]) == "--help") return std::cout << kUsage, 0;
        if (i + 1 < count && ReadOption(arguments[i], arguments[i + 1], journeys)) continue;
        std::cerr << "Can't use " << arguments[i] << "\n\n" << kUsage;
        return 2;
    }
    return journeys.Travel() ? 0 : 1;
}
