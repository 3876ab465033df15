// Plays the campaign with real battles, for some players and seeds side by side, and prints how it went.
#include <charconv>
#include <iostream>

#include "balance/CampaignReport.h"
#include "balance/Duels.h"
#include "balance/SideBySide.h"
#include "balance/WorldRuns.h"
#include "engine/data/Resources.h"
#include "model/IDs.h"
#include "model/heroes/UnitDefinitions.h"

namespace {

constexpr const char* kUsage = R"(balance --json --seed 7 --player keen
  --player keen|saver|greedy|frugal|auto|idle|guards   may be repeated: all. All but "auto" and "idle" fight alike:
                 "guards" with Guards alone, "saver" keeps his gems, "frugal" watches videos only for heroes,
                 "greedy" those for the shop's gold too
  --only 7,8     may be repeated: a keen player who gives these heroes all the gold and sends nobody else
  --follow 7     may be repeated: begins with these, and also sends and trains whom a defeat's advice names
  --seed N       may be repeated: 1
  --from N       the missions before it are taken as won: 1
  --to N         82
  --json         one object a line for each mission, in place of the tables
  --duels        heroes against devils at equal price, in place of the campaign; seeds 1 to 3 unless named
  --world N      whole runs through a world, in place of the campaign: --runs 100 of them from the seed on
  --abilities    the runs with each ability of the world alone, and with none: how many are won
JOBS in the environment limits the campaigns that run at a time.
)";

struct Player {
    std::string name;
    CampaignPlayer::Habits habits;
};
using Videos = CampaignPlayer::Videos;
const Player kPlayers[] = {{"keen", {}},
                           {"saver", {.gems = CampaignPlayer::Habits::Gems::Kept}},
                           {"greedy", {.videos = Videos::ForGold}},
                           {"frugal", {.videos = Videos::ForHeroes}},
                           {"auto", {.player = BattlePlayer::Kind::Auto, .videos = Videos::AfterDefeat}},
                           {"idle", {.player = BattlePlayer::Kind::Idle, .videos = Videos::AfterDefeat}},
                           {"guards", {.only = {IDs::UNIT_1_GUARD}}}};

struct Options {
    std::vector<Player> players;
    std::vector<uint64_t> seeds;
    int from = 1, to = 82;
    bool json = false, duels = false;
    WorldRuns world;
};

template <class Number>
bool ReadNumber(std::string_view text, Number& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

bool IsHero(int id) {
    const auto& rows = *engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
    auto row = std::ranges::find(rows, id, &CharacterDefinition::id);
    return row != rows.end() && row->recruitable;
}

bool ReadHeroes(std::string_view text, Options& options, bool follows = false) {
    Player player{(follows ? "follows " : "only ") + std::string(text), {.follows = follows}};
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find(',', start), text.size());
        int& hero = player.habits.only.emplace_back();
        if (!ReadNumber(text.substr(start, end - start), hero) || !IsHero(hero)) return false;
        start = end + 1;
    }
    options.players.push_back(std::move(player));
    return true;
}

bool ReadOption(std::string_view name, std::string_view value, Options& options) {
    if (name == "--seed") return ReadNumber(value, options.seeds.emplace_back());
    if (name == "--from") return ReadNumber(value, options.from);
    if (name == "--to") return ReadNumber(value, options.to);
    if (name == "--world") return ReadNumber(value, options.world.world);
    if (name == "--runs") return ReadNumber(value, options.world.runs);
    if (name == "--only") return ReadHeroes(value, options);
    if (name == "--follow") return ReadHeroes(value, options, true);
    const Player* player = std::ranges::find(kPlayers, value, &Player::name);
    if (name != "--player" || player == std::end(kPlayers)) return false;
    options.players.push_back(*player);
    return true;
}

std::string Play(const Player& player, uint64_t seed, const Options& options) {
    engine::Log::SetPrinted(false);
    BattleRun battle;
    CampaignPlayer campaign(battle, player.habits, seed);
    campaign.SkipThrough(options.from - 1);
    CampaignReport report(campaign.PlayThrough(options.to));
    std::cerr << battle.Errors();
    if (options.json) return report.JsonLines();
    return std::string(player.name) + ", seed " + std::to_string(seed) + "\n" + report.Table() +
           report.Summary() + "\n";
}

}  // namespace

int main(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string_view name = arguments[i];
        if (name == "--help") return std::cout << kUsage, 0;
        if (name == "--json") {
            options.json = true;
        } else if (name == "--duels") {
            options.duels = true;
        } else if (name == "--abilities") {
            options.world.abilities = true;
        } else if (++i == count || !ReadOption(name, arguments[i], options)) {
            std::cerr << "Can't use " << name << "\n\n" << kUsage;
            return 2;
        }
    }
    if (options.duels) return PrintDuels(options.seeds);
    if (options.world.world > 0) {
        options.world.json = options.json;
        if (!options.seeds.empty()) options.world.seed = options.seeds.front();
        return PrintWorldRuns(options.world);
    }
    if (options.players.empty()) options.players.assign(std::begin(kPlayers), std::end(kPlayers));
    if (options.seeds.empty()) options.seeds = {1};

    std::vector<std::function<std::string()>> campaigns;
    for (const Player& player : options.players)
        for (uint64_t seed : options.seeds)
            campaigns.emplace_back([&options, player, seed] { return Play(player, seed, options); });
    if (RunSideBySide(campaigns, std::cout)) return 0;
    std::cerr << "A campaign has crashed.\n";
    return 1;
}
