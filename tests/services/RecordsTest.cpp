/*
 * Checks how profiles and leaderboards that come from elsewhere are read, repaired or refused. The
 * first tests fix the exact text of a new profile, the repairs to a faulty one and the ranking
 * rules of the board. The last test feeds randomly damaged texts through Parse and puts what is
 * accepted to use in a running game, where nothing may be reported as an error. Mangled makes
 * these texts from valid ones.
 */
#include <random>

#include "services/OnlineGame.h"

TEST(UserData, ANewOneHasTheTextThatOtherDevicesExpect) {
    EXPECT_EQ(
        UserData().ToJsonString(),
        R"({"m_CharacterInfos":[],"m_FreeVideoAds":0,"m_RemoveAds":0,"m_PlayingLevel":0,"m_PlayingArea":1,)"
        R"("m_PlayingBoss":1,"m_VehicleLevel":1,"m_ChefLevel":1,"m_WinStreak":0,"m_Money":0,"m_Diamond":0,)"
        R"("m_PVPMedal":0,"m_SaveCount":0,"m_UserName":"Guess","m_FacebookId":"none","m_PVPSlotChoosing":[]})");
}

TEST(UserData, TakesWhatIsUsableOfAForeignOne) {
    Device device;
    GameRun game(device);
    // None of these yields a profile: they are broken, are no object, lack the known fields, or
    // hold a value of the wrong type or range.
    for (const char* text :
         {"", "null", "[]", "{}", "7", R"({"error":"denied"})", R"({"m_SaveCount":"9"})",
          R"({"m_SaveCount":1e99})", R"({"m_PVPSlotChoosing":{"a":1}})", R"({"m_Money":1)"})
        EXPECT_FALSE(UserData::Parse(text)) << text;

    // Lists as objects; a devil, a hero of a later version, one who is locked and one who is there twice.
    auto profile =
        UserData::Parse(R"({"m_UserName":"A\nB","other":[],"m_PVPSlotChoosing":{"1":4,"0":11,"2":4,"3":9},
        "m_CharacterInfos":[{"m_Id":11,"m_Unlocked":1},{"m_Id":999,"m_Unlocked":1},{"m_Id":9,"m_Unlocked":0},null,
        {"m_Id":2,"m_Unlocked":1,"m_Level":2000000000,"m_Rank":-3},{"m_Id":4,"m_Unlocked":1,"m_Level":3,"m_Rank":2},
        {"m_Id":4,"m_Unlocked":1,"m_Level":9}]})");
    ASSERT_TRUE(profile);
    EXPECT_EQ(profile->m_UserName, "A B");
    EXPECT_EQ(profile->m_VehicleLevel, 1);
    // Only hero 4 stays, in slot 1. Slot 0 named the devil, slot 2 repeats hero 4, slot 3 names a
    // locked hero and slot 4 was not given.
    EXPECT_EQ(profile->m_PVPSlotChoosing, (std::vector{-1, 4, -1, -1, -1}));
    profile->FillFormation();
    EXPECT_EQ(profile->m_PVPSlotChoosing, (std::vector{2, 4, -1, -1, -1}));
    EXPECT_EQ(profile->Power(), 250 + 30 + 240);
}

TEST(Leaderboard, HoldsTheBestHundred) {
    struct Case {
        int rows, medals;
        const char* id;
        bool joins;
        int rank;
    };
    // Row i has 200 - i medals.
    for (Case c : {Case{0, 0, "me", true, 1},
                   {40, 5, "me", true, 41},
                   {100, 102, "me", true, 100},
                   {100, 101, "me", false, 101},
                   {100, 5, "9", false, 10},
                   {100, 500, "9", true, 1}}) {
        LeaderboardData board;
        // Filled from the worst row to the best, so the ranks cannot come from the order of
        // filling.
        for (int i = c.rows; i-- > 0;) board.infos.push_back({200 - i, "", std::to_string(i)});
        // With 100 rows the last has 101 medals. So 102 pushes it out, while 101 only ties and
        // stays outside, with the rank after the last row. A player already there is replaced by a
        // better score alone: row 9 keeps its 191 medals against 5.
        EXPECT_EQ(board.Join({c.medals, "Me", c.id}), c.joins) << c.medals;
        EXPECT_EQ(board.RankOf(c.id), c.rank) << c.medals;
        EXPECT_EQ(int(board.infos.size()), std::min(c.rows + 1, 100));
    }
    EXPECT_EQ(LeaderboardData::Parse(R"({"infos":[{"medal":3,"power":-7}]})")->infos.at(0).power, 0);
}

namespace {

// Puts something odd in the place of some values, and at times breaks the text.
std::string Mangled(engine::Json json, std::mt19937& chance) {
    static const engine::Json odd =
        engine::Json::parse(R"([null, true, -1, 0, 1, 11, 31, 2147483647, -2147483647,
        2147483648, 1e308, 0.5, "", "none", "<color=red>\u0000", "../x", [], {}, [[]], {"0": 1}, {"-7": {}}, [1, 1, 1, 1, 1, 1, 1]])");
    for (unsigned changes = chance() % 5; changes-- > 0;) {
        engine::Json* value = &json;
        // Goes down a level with a chance of 7 in 8, so whole lists and even the root can be
        // replaced as well as single values.
        while (value->is_structured() && !value->empty() && chance() % 8)
            value = &*std::next(value->begin(), long(chance() % value->size()));
        *value = odd[chance() % odd.size()];
    }
    std::string text = json.dump();
    // No text is empty here, since even the shortest value is written with one character, so the
    // remainder is defined.
    if (chance() % 4 == 0) text[chance() % text.size()] = char(chance());
    if (chance() % 16 == 0) text.resize(chance() % text.size());
    return text;
}

}  // namespace

// The long run is for the sanitizers.
TEST(ForeignRecords, NoneBreaksTheGame) {
    Device device;
    GameRun game(device);
    // The fixed seed gives the same texts on each run, and the long run begins with the same 300.
    std::mt19937 chance(1);
    const engine::Json profileJson = engine::WriteJson(Profile("Ann", 7));
    const engine::Json boardJson = engine::WriteJson(LeaderboardData{{{9, "A", "a", 1}, {3, "B", "b", 2}}});
    int profiles = 0, boards = 0;
    for (int round = 0; round < (std::getenv("LONG_RUN") ? 100'000 : 300); ++round) {
        if (auto profile = UserData::Parse(Mangled(profileJson, chance))) {
            ++profiles;
            game->LoadDataFromFirebaseOnServer(*profile);
            game->CurrenciesGroup()->AddMedal(3, false);
            EXPECT_TRUE(UserData::Parse(CloudInfo::GetMyLocalUserData().ToJsonString()));
            profile->FillFormation();
            ASSERT_EQ(profile->m_PVPSlotChoosing.size(), 5u);
            // A placed hero must be in the list once, the mark -1 for an empty slot not at all.
            for (int hero : profile->m_PVPSlotChoosing)
                EXPECT_EQ(std::ranges::count(profile->m_CharacterInfos, hero, &CharacterInfoCloud::m_Id),
                          hero != -1);
            EXPECT_GE(profile->Power(), 0);
        }
        if (auto board = LeaderboardData::Parse(Mangled(boardJson, chance))) {
            ++boards;
            board->Join({5, "Me", "me", 1});
            EXPECT_EQ(LeaderboardData::Parse(board->ToJsonString())->RankOf("me"), board->RankOf("me"));
        }
    }
    // Without a lower bound the test would also pass if Parse refused everything.
    EXPECT_GT(profiles, 50);
    EXPECT_GT(boards, 50);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}
