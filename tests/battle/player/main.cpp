// Plays one battle without a window and prints how it went, as one JSON object in the last line.
#include <charconv>
#include <iostream>
#include <map>
#include <sstream>

#include "battle/player/BattlePlayer.h"
#include "engine/data/Json.h"
#include "engine/jobs/Jobs.h"

namespace {

constexpr const char* kUsage = R"(battle --stage 104 --won 3 --team 1:8:1,2:5:1 --player auto --seed 7
  --stage ID|FILE       101
  --won N               missions won: 0
  --team ID:LEVEL:RANK,...  heroes of Data/Units: 1:1:1
  --items ID,...        the visible ones of Data/VehicleSkills
  --truck N, --cook N   their levels: 1
  --player idle|auto|keen   auto
  --crowd N             so many more units, half on each side, stand on the road from the start
  --seed N              1
  --threads N           as many as the machine has
  --seconds N           gives up then: 600
  --pictures FOLDER     one every few seconds
)";

struct Options {
    BattleSetup setup{.stage = "101"};
    BattlePlayer::Kind player = BattlePlayer::Kind::Auto;
    int threads = 0, seconds = 600, crowd = 0;
    std::string pictures;
};

std::vector<std::string> Split(const std::string& text, char between) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, between);) parts.push_back(part);
    return parts;
}

template <class Number>
bool ReadNumber(const std::string& text, Number& number, Number least) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= least;
}

bool ReadTeam(const std::string& text, std::vector<BattleSetup::Hero>& team) {
    team.clear();
    for (const std::string& member : Split(text, ',')) {
        std::vector<std::string> parts = Split(member, ':');
        if (parts.size() > 3) return false;
        parts.resize(3, "1");
        BattleSetup::Hero& hero = team.emplace_back();
        if (!ReadNumber(parts[0], hero.id, 1) || !ReadNumber(parts[1], hero.level, 1) ||
            !ReadNumber(parts[2], hero.rank, 1))
            return false;
    }
    return !team.empty();
}

bool ReadOption(const std::string& name, const std::string& value, Options& options) {
    BattleSetup& setup = options.setup;
    if (name == "--stage") return setup.stage = value, !value.empty();
    if (name == "--pictures") return options.pictures = value, true;
    if (name == "--team") return ReadTeam(value, setup.team);
    if (name == "--won") return ReadNumber(value, setup.won, 0);
    if (name == "--truck") return ReadNumber(value, setup.truck, 1);
    if (name == "--cook") return ReadNumber(value, setup.cook, 1);
    if (name == "--seed") return ReadNumber(value, setup.seed, uint64_t(0));
    if (name == "--threads") return ReadNumber(value, options.threads, 1);
    if (name == "--seconds") return ReadNumber(value, options.seconds, 1);
    if (name == "--crowd") return ReadNumber(value, options.crowd, 2);
    if (name == "--items")
        return std::ranges::all_of(Split(value, ','), [&](const std::string& id) {
            return ReadNumber(id, setup.items.emplace_back(), 1);
        });
    auto player = std::ranges::find(BattlePlayer::kKindNames, value);
    options.player = BattlePlayer::Kind(player - BattlePlayer::kKindNames.begin());
    return name == "--player" && player != BattlePlayer::kKindNames.end();
}

}  // namespace

int main(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        if (std::string_view(arguments[i]) == "--help") return std::cout << kUsage, 0;
        if (i + 1 < count && ReadOption(arguments[i], arguments[i + 1], options)) continue;
        std::cerr << "Can't use " << arguments[i] << "\n\n" << kUsage;
        return 2;
    }
    engine::Jobs::SetThreads(options.threads);
    BattleRun run;
    BattlePlayer player(run, options.player);
    player.mostSeconds = float(options.seconds);
    player.pictures = options.pictures;
    player.crowd = options.crowd;
    BattleResult result = player.Play(options.setup);
    for (const std::string& unit : player.record.stuck) std::cout << "Stuck: " << unit << "\n";
    engine::Json line = engine::WriteJson(result);
    line["truckHealth"] = std::round(double(result.truckHealth) * 1000) / 1000;
    std::cout << line.dump() << std::endl;
    return result.errors > 0 || result.stuck > 0;
}
