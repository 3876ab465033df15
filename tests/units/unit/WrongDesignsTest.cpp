#include <random>

#include "units/skills/ControlSkillUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

constexpr int kWholeCast[] = {1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12, 13, 14, 15, 16,
                              17, 18, 19, 20, 22, 23, 24, 25, 27, 29, 32, 45, 48, 49, 50};

// The content check names a wrong design before it is played. One that is played all the same may do nonsense
// and fill the log, but must not bring the battle down.
class WrongDesigns : public testing::Test, public BattleRun {
protected:
    size_t Draw(size_t count) { return mChance() % count; }

    // Some numbers become others, and some lists lose their last row or all.
    void Spoil(engine::Json& json) {
        constexpr int kWrongNumbers[] = {-7, -1, 0, 0, 1, 2, 3, 4, 5, 7, 9, 12, 13, 28, 40};
        if (json.is_number() && Draw(25) == 0) json = kWrongNumbers[Draw(std::size(kWrongNumbers))];
        if (json.is_boolean() && Draw(25) == 0) json = !json.get<bool>();
        if (json.is_array() && !json.empty() && Draw(25) == 0)
            Draw(2) == 0 ? json.clear() : json.erase(json.size() - 1);
        if (json.is_structured())
            for (engine::Json& member : json) Spoil(member);
    }

    void Spoil(InfoUnit& design) {
        engine::Json json = engine::WriteJson(design);
        Spoil(json);
        engine::ReadJson(json, design, {"a spoilt design"});
    }

    void Fight() {
        constexpr size_t kMostUnits = 100;  // for clones may come to make clones
        Start({.seed = mChance()});
        std::map<int, InfoUnit> sound;
        for (int i = 0; i < 8; ++i) {
            int id = kWholeCast[Draw(std::size(kWholeCast))];
            if (sound.try_emplace(id, Design(id)).second) Spoil(Design(id));
            std::string entry = R"({"rank": 4, "arrInfoSkillAdd": [{"level": )" + std::to_string(Draw(9)) +
                                R"(, "id": )" + std::to_string(1 + Draw(13)) + "}]}";
            Place(id, i % 2 ? kDevils : kHeroes, {i % 2 ? 3.f : 0.f, -2.2f}, entry).ChangeSkillAuto();
        }
        Until([] { return Game().listBrainUnit.size() > kMostUnits; }, 12);
        for (BaseUnit* unit : Units()) Kill(*unit);
        Pass(2);
        for (const auto& [id, design] : sound) Design(id) = design;
    }

    std::mt19937 mChance{1};
};

}  // namespace

// LONG_RUN=1000 plays so many battles, and SEED=2 takes another course.
TEST_F(WrongDesigns, CrashNoBattle) {
    const char* longRun = std::getenv("LONG_RUN");
    if (const char* seed = std::getenv("SEED")) mChance.seed(unsigned(std::atoi(seed)));
    for (int left = longRun ? std::atoi(longRun) : 8; left > 0; --left) Fight();
    EXPECT_NE(Errors(), "") << "the spoilt designs were not played";
}
