#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/data/Resources.h"
#include "model/design/DesignFile.h"
#include "model/design/unit/InfoUnit.h"

TEST(DesignFile, SpellsOutWhatIsWrittenShort) {
    struct Case {
        const char *written, *meant, *error = nullptr;
    };
    for (
        auto [written, meant, error] : std::initializer_list<Case>{
            {R"({"a": {"n": 1, "o": {"x": 1, "y": 2}, "l": [1]}, "it": {"from": "#a", "o": {"y": 3}, "l": [2]}})",
             R"({"n": 1, "o": {"x": 1, "y": 3}, "l": [2]})"},
            {R"({"a": {"l": [1]}, "b": {"+l": [2]}, "it": {"from": ["#a", "#b"], "+l": [3]}})",
             R"({"l": [1, 2, 3]})"},
            {R"({"a": {"o": {"l": [1]}}, "it": {"from": "#a", "o": {"+l": [2]}}})",
             R"({"o": {"l": [1, 2]}})"},
            {R"({"rows": [{"id": 4, "n": 1}], "it": {"from": "#4", "id": 5}})", R"({"id": 5, "n": 1})"},
            {R"({"it": {"raceAttack": "STUN", "typeAttack": 4, "arrTypeDie": ["PUSH_SMALL"], "name": "STUN"}})",
             R"({"raceAttack": 13, "typeAttack": 4, "arrTypeDie": [3], "name": "STUN"})"},
            {R"({"it": {"dkKh": [["TARGET_NULL", {"typeDk": "COUNT_TIME"}], {"dkActions": []}]}})",
             R"({"dkKh": [{"dkActions": [{"typeDk": 20}, {"typeDk": 4}]}, {"dkActions": []}]})"},
            {R"({"it": {"raceAttack": "MELEE"}})", R"({"raceAttack": 0})",
             R"(Some/File: it: raceAttack: no kind is called "MELEE")"},
            {R"({"it": {"from": "#gone", "n": 1}})", R"({"n": 1})",
             R"(Some/File: it: from: there is no "#gone")"},
            {R"({"it": {"from": "#it", "n": 1}})", R"({"n": 1})",
             R"(Some/File: it: from: "#it" stands on itself)"},
        }) {
        TestRun run;
        EXPECT_EQ(DesignFile::Expand(engine::Json::parse(written), "Some/File")["it"],
                  engine::Json::parse(meant))
            << written;
        EXPECT_EQ(run.errors, error ? std::vector<std::string>{error} : std::vector<std::string>{})
            << written;
    }
}

TEST(DesignFile, ADevilTakesItsNumbersFromTheTableAndItsBlowFromTheCommonOnes) {
    TestRun run;
    const InfoUnit& devil =
        engine::Resources::Load<SetInfoUnitScriptable>("Datas/DataInfoUnit/InfoUnit1")->infoUnit;
    EXPECT_EQ(devil.name, "Devil");
    EXPECT_TRUE(devil.isZombie);
    EXPECT_GT(devil.hp, 0);
    EXPECT_GT(devil.arrInfoAttackUnit.at(0).sizeColl.x, 0);
}
