/*
 * Checks the common helpers: text and number conversion, logging, JSON lists, weighted draws,
 * colours, large numbers, levelled attributes, asset lists and the event dispatcher. Each test
 * stands alone, and those that expect log lines or errors create a TestRun first and compare what
 * it collected. Many expectations concern input that cannot be used, where the helpers answer with
 * an empty result or a default and often an error text, so those texts are part of what is fixed
 * here.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/data/Resources.h"
#include "framework/common/AssetsList.h"
#include "framework/common/Attributes.h"
#include "framework/common/EventDispatcher.h"
#include "framework/common/JsonHelper.h"
#include "framework/common/MiscHelper.h"
#include "framework/common/math/BigNumberAlpha.h"
#include "framework/common/math/ColorHelper.h"
#include "framework/common/math/MathHelper.h"
#include "framework/common/math/Randomize.h"

using namespace Utilities::Common;
using engine::Color;

TEST(Text, ReadsBackWhatItWrites) {
    struct Case {
        float value;
        const char* text;
    };
    // The exponent form begins somewhere above 123456.7 and has at least two digits. Both forms
    // must parse back to the very same float.
    for (Case c : {Case{1.5f, "1.5"}, {0.1f, "0.1"}, {-3, "-3"}, {1e7f, "1E+07"}, {123456.7f, "123456.7"}}) {
        EXPECT_EQ(ToText(c.value), c.text);
        EXPECT_EQ(ParseFloat(c.text), c.value);
    }
    EXPECT_EQ(ParseInt(" +12 "), 12);
    // A fraction, a number beyond the range of int and an empty text give no value at all, not the
    // part that could be read.
    EXPECT_EQ(ParseInt("1.5"), std::nullopt);
    EXPECT_EQ(ParseInt("99999999999"), std::nullopt);
    EXPECT_EQ(ParseInt(""), std::nullopt);
    EXPECT_EQ(ParseBool(" TRUE"), true);
    // A placeholder may be used twice, and one without a matching argument stays in the text as it
    // is.
    EXPECT_EQ(Format("{0}.{1}: {0} {2} {x}", "a", 5), "a.5: a {2} {x}");
}

TEST(Debug, WritesOnlyWhileTheSettingsAllow) {
    TestRun run;
    DevSetting& settings = DevSetting::Instance();
    int changes = 0;
    // Kept in a variable because Remove needs the same delegate that was added. The settings are
    // shared, so it has to leave before the counter goes out of scope.
    engine::Delegate<void()> count = [&] { ++changes; };
    settings.onSettingsChanged.Add(count);
    settings.enableLog(false);
    Debug::LogError("unheard");
    settings.enableLog(true);
    settings.enableLog(true);
    settings.onSettingsChanged.Remove(count);
    // The second enableLog(true) alters nothing but still counts: listeners are told of each call,
    // not of each change.
    EXPECT_EQ(changes, 3);

    Debug::Log("plain");
    Debug::Log("coloured", Debug::kNoColor);
    Debug::Log("title", 3);
    Debug::LogArray(std::vector<std::optional<int>>{1, std::nullopt, 3}, "ids");
    Debug::LogArray(std::vector<std::string>{"", "a"});
    Debug::LogList(std::vector<std::string>{"a", "b"}, "L");
    Debug::LogList(std::vector<std::string>{"a", "b"}, "");
    Debug::LogNull(std::vector<std::optional<int>>{1, std::nullopt});
    // Eight calls leave seven lines, as LogList with an empty name writes none. An empty text
    // shows as nothing between the brackets, while a missing value shows as null.
    EXPECT_EQ(run.log,
              (std::vector<std::string>{"plain", "<color=\"#FFEB04FF\">coloured</color>",
                                        "<b><color=\"#FFEB04FF\">title</color></b> 3", "ids[1, null, 3]",
                                        "[, a]", "L{a| b| }", "0 is NOT NULL, 1 is NULL"}));
}

TEST(Debug, WritesFilesOnlyInTheDataFolder) {
    TestFolder folder;
    TestRun run(folder.path);
    DevSetting::Instance().enableLog(true);
    Debug::Assert(true, "unheard");
    Debug::Assert(false, "heard");
    // Two frames of 0.25 seconds give the 0.50 and the 2 that begin both lines of the file.
    run.Frames(2, 0.25f);
    Debug::LogToFile("first", "frames.log");
    Debug::LogToFile(2, "frames.log");
    EXPECT_EQ(engine::Resources::ReadFile(folder.path / "frames.log"),
              "0.50 \t 2 \t first\n0.50 \t 2 \t 2\n");
    EXPECT_TRUE(Debug::WriteJsonObject(AttributesCollection(), "record"));
    EXPECT_EQ(engine::Resources::ReadFile(folder.path / "record.txt"), R"({"Attributes":[]})");
    // The name would lead out of the data folder, so the write is refused with an error that shows
    // the name with its extension added.
    EXPECT_FALSE(Debug::WriteFile("text", "../outside"));
    EXPECT_EQ(run.errors, (std::vector<std::string>{"heard", "No file can be named \"../outside.txt\""}));
}

TEST(JsonHelper, ReadsListsOrNamesTheirType) {
    TestRun run;
    EXPECT_EQ(JsonHelper::GetJsonList<int>("[1,2,3]"), (std::vector<int>{1, 2, 3}));
    // An empty list is a valid result and is not the same as the failures below, which return no
    // list.
    EXPECT_EQ(JsonHelper::GetJsonList<AttributeParse>("[]")->size(), 0u);
    EXPECT_TRUE(run.errors.empty());
    // These fail in different ways: no JSON, no text, an object in place of a list, and a list
    // whose element is not an object. Each leaves one error naming the element type.
    for (const char* text : {"no list", "", "{}", "[1]"})
        EXPECT_FALSE(JsonHelper::GetJsonList<AttributeParse>(text));
    EXPECT_EQ(run.errors, std::vector<std::string>(4, "AttributeParse"));
    EXPECT_EQ(JsonHelper::ListToJson(std::vector<std::string>{}), "[]");
    EXPECT_EQ(JsonHelper::ListToJson(std::vector<std::string>{"a\"b"}), R"(["a\"b"])");
}

TEST(Randomize, DrawsInProportionAndNeverWhatWeighsNothing) {
    engine::Random::Seed(1);
    int drawn[4] = {};
    for (int i = 0; i < 4000; ++i) {
        // Only indices 1 and 3 have weight, 3 to 1, so about three quarters of the 8000 draws
        // should give 1. The -1 must count as nothing and not reduce the total.
        ++drawn[Randomize::GetRandomIndexOfChances(std::vector<int>{0, 3, -1, 1})];
        ++drawn[Randomize::GetRandomIndexOfChances(std::array<float, 4>{0, 3, 0, 1})];
    }
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    EXPECT_NEAR(drawn[1] / 8000., 0.75, 0.1);
    EXPECT_EQ(Randomize::GetRandomIndexOfChances(std::vector<float>{0, 0}), 0);
    // The answer is 0 even where there is no element 0, so a caller has to check for an empty list
    // before using it as an index.
    EXPECT_EQ(Randomize::GetRandomIndexOfChances(std::vector<int>{}), 0);

    std::vector<int> list{1, 2, 3, 4, 5, 6, 7, 8};
    IListExtensions::Shuffle(list);
    EXPECT_FALSE(std::ranges::is_sorted(list));
    RandomExtension::Shuffle(list);
    // Sorting it back shows that the shuffles neither lost nor doubled a number.
    std::ranges::sort(list);
    EXPECT_EQ(list, (std::vector<int>{1, 2, 3, 4, 5, 6, 7, 8}));
}

TEST(ColorHelper, KeepsColoursAsTextsAndNumbers) {
    // Eight digits end with the alpha, here 0x80 or 128 of 255. Six digits mean a fully opaque
    // colour.
    EXPECT_EQ(ColorHelper::HexToColor("#FF000080"), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_EQ(ColorHelper::HexToColor("0x00FF00"), (Color{0, 1, 0, 1}));
    // White with full alpha sets all 32 bits, which reads as -1 in a signed number.
    EXPECT_EQ(ColorHelper::ColorToInt({1, 1, 1, 1}), -1);
    EXPECT_EQ(ColorHelper::IntToColor(-1), (Color{1, 1, 1, 1}));
    EXPECT_EQ(ColorHelper::ToHex(ColorHelper::CGRed), "E03C31");
}

TEST(MathHelper, RoundsHalvesToTheEvenNeighbour) {
    // A float holds 0.125 exactly, so this is a true tie between 0.12 and 0.13, and the even digit
    // wins.
    EXPECT_FLOAT_EQ(MathHelper::Round(0.125f, 2), 0.12f);
    EXPECT_FLOAT_EQ(MathHelper::Round(-2.5f, 0), -2);
    EXPECT_EQ(MathExtension::ToBinary(5, 16), " 00000000 00000101");
    // Three full turns are added: -725 + 1080 = 355.
    EXPECT_EQ(MathExtension::ToPositiveAngle(-725), 355);
}

TEST(MiscHelper, SplitsAndJoinsTexts) {
    std::string number, text;
    MiscHelper::SeparateStringAndNum("Level12", number, text);
    EXPECT_EQ(number + "|" + text, "12|Level");
    // The number still holds 12 from the call before and has to be cleared when the text has no
    // digits.
    MiscHelper::SeparateStringAndNum("none", number, text);
    EXPECT_EQ(number + "|" + text, "|none");
    // An empty part is dropped together with its comma.
    EXPECT_EQ(MiscHelper::JoinString(",", {"a", "", "b"}), "a,b");
}

TEST(BigNumberAlpha, KeepsTheReadableValueInRange) {
    BigNumberAlpha big(1.5e13f);
    // 1.5e13 is kept as about 1.5e11 times ten to the power 2, and 1.5e11 has the 12 digits
    // expected below.
    EXPECT_EQ(big.pow, 2);
    EXPECT_LE(big.readableValue, BigNumberAlpha::MAX_READ_VALUE);
    EXPECT_EQ(big.valueLength, 12);
    // Zero drops its power, so that zeros made in different ways are equal.
    EXPECT_EQ(BigNumberAlpha(0, 5), BigNumberAlpha());
    // A negative power is worked into the value: 1200 / 100 = 12.
    EXPECT_FLOAT_EQ(BigNumberAlpha(1200, -2).readableValue, 12);
    EXPECT_EQ(BigNumberAlpha(INFINITY), BigNumberAlpha());
}

TEST(BigNumberAlpha, CalculatesBeyondWhatAFloatHolds) {
    // A float ends near 3.4e38, so 2E+60 can exist only by means of the separate power.
    BigNumberAlpha huge(2, 60), small(3);
    // Adding 3 to 2E+60 is too little to show. The product and quotient pass through 6E+120 and
    // come back to 3. Division by zero gives 0 and not infinity.
    for (const auto& [number, text] : {std::pair{huge, "2E+60"},
                                       {small, "3"},
                                       {huge + small, "2E+60"},
                                       {small - huge, "-2E+60"},
                                       {huge * huge, "4E+120"},
                                       {huge * small / huge, "3"},
                                       {BigNumberAlpha(1, 20) / 1e-30f, "1E+50"},
                                       {huge / 0, "0"},
                                       {BigNumberAlpha(950), "950"}})
        EXPECT_EQ(number.ToString(), text);
    EXPECT_LT(small, huge);
    EXPECT_LT(-huge, small);
    EXPECT_GT(huge, BigNumberAlpha(9, 59));
    // 20 times 10^59 and 2 times 10^60 are one value and must be equal however they were written.
    EXPECT_EQ(huge, BigNumberAlpha(20, 59));
}

TEST(Attributes, GrowWithTheLevel) {
    struct Case {
        int unlock;
        float increase, max;
        int level;
        float value;
    };
    // The value is 0 below the unlocking level, 10 at it, and grows by the increase with each
    // level after it; an unlock of 0 works like 1. The maximum limits the growth, not the sum: at
    // level 9 the growth of 6 * 2 = 12 is cut to 5, giving 15. A maximum of 0 means no limit, as
    // in 10 + 4 * 2 = 18.
    for (Case c : {Case{0, 2, 0, 0, 0},
                   {0, 2, 0, 1, 10},
                   {1, 2, 0, 5, 18},
                   {3, 2, 5, 2, 0},
                   {3, 2, 5, 3, 10},
                   {3, 2, 5, 5, 14},
                   {3, 2, 5, 9, 15},
                   {0, 2, 0, -1, 0}})
        EXPECT_EQ(BaseAttribute(1, 10, c.unlock, c.increase, c.max).GetValue(c.level), c.value) << c.level;

    BaseAttribute attribute(1, 10, 0, 2.5f);
    EXPECT_EQ(attribute.GetDescription(1, 2), "10 (+2.5)");
    EXPECT_EQ(attribute.GetDescription(1, 1), "10");

    AttributesCollection design;
    engine::ReadJson(engine::Json::parse(R"({"Attributes": [{"id": 7, "value": 3}, {"id": 7, "value": 4},
                                                             {"id": 8, "values": [1, 2.5], "increase": -1}]})"),
                     design, {"design"});
    // Assembling adds up entries that share an id, 3 + 4 = 7, while asking for the id's value
    // below finds the first entry alone.
    EXPECT_EQ(design.AssembleAtts(1).at(7), 7);
    EXPECT_EQ(design.GetAttValue(7, 0.f), 3);
    EXPECT_EQ(design.GetAttIntValue(9, 1, 5), 5);
    // The 2 comes from 2.5, the second entry of the values, brought to a whole number.
    EXPECT_EQ(design.GetAtt(8)->GetIntValue(1, {.value = 1}), 2);
    EXPECT_EQ(design.GetAtt(8)->GetDescription(1, 2), "0 (<color=#299110>+-1</color>)");
    EXPECT_EQ(design.LogValues(), "Id:7, Value:3/Id:7, Value:4/Id:8, Value:0");

    AttributesContainer<> container;
    container.Add(std::make_shared<BaseAttribute>(design.Attributes[0]));
    EXPECT_TRUE(container.GetAttBoolValue(7, false));
    EXPECT_FALSE(container.GetAttByIndex(1));
    EXPECT_FALSE(container.GetAttByIndex(-1));
}

TEST(AssetsList, FindsByNameAndPlace) {
    TestRun run;
    auto sprite = [](const char* path) {
        auto made = std::make_shared<engine::Sprite>();
        made->path = path;
        return made;
    };
    engine::SpriteRef byDefault = sprite("none"), gold = sprite("icons/Icon_Gold");
    // The empty slot comes first, and two sprites share the last part of their paths, so a search
    // has to pass over the one and settle for the earlier of the others.
    SpritesList list({nullptr, gold, sprite("other/Icon_Gold")}, byDefault);
    EXPECT_EQ(list.GetAsset("icon_gold"), gold);
    EXPECT_EQ(list.GetAsset(1), gold);
    EXPECT_EQ(list.GetAssetIndex("Icon_Gold"), 1);
    EXPECT_TRUE(run.errors.empty());
    // GetAsset ignored the case of the same name above; GetAssetIndex does not.
    EXPECT_EQ(list.GetAssetIndex("icon_gold"), -1);
    EXPECT_EQ(list.GetAsset(3), byDefault);
    // This getter was given no default, so a bad index yields null where the list above yields its
    // default.
    EXPECT_EQ(AssetGetter<engine::SpriteRef>(&list.source).GetAsset(-1), nullptr);
    EXPECT_EQ(run.errors, (std::vector<std::string>{
                              "Not found Sprite with name icon_gold (in the list of 3 with Icon_Gold)",
                              "Index 3 Sprite is invalid! (in the list of 3 with Icon_Gold)",
                              "Index -1 Sprite is invalid! (in the list of 3 with Icon_Gold)"}));
}

namespace {

struct Moved : BaseEvent {
    int by = 0;
};
// Adds nothing to its base: it exists to be another class, which listeners of Moved must not hear.
struct MovedFar : Moved {};

struct Listener : engine::Referable {
    std::string* heard;
    char name;
    Listener* removes = nullptr;
    Listener(std::string* heard, char name) : heard(heard), name(name) {}
    void Hear(const Moved& event) {
        *heard += name + std::to_string(event.by) + " ";
        // Changes the listeners while the dispatcher is still delivering to them.
        if (removes) EventDispatcher::RemoveListener<Moved>({removes, &Listener::Hear});
    }
    void Join() { EventDispatcher::AddListener<Moved>({this, &Listener::Hear}); }
    // Builds a new delegate equal to the one given in Join, so removal depends on comparing object
    // and method.
    void Leave() { EventDispatcher::RemoveListener<Moved>({this, &Listener::Hear}); }
};

}  // namespace

TEST(EventDispatcher, TellsExactlyTheListenersOfThatClass) {
    std::string heard;
    auto raise = [&](int by) {
        Moved event;
        event.by = by;
        EventDispatcher::Raise(event);
        return std::exchange(heard, "");
    };
    Listener a(&heard, 'a'), b(&heard, 'b');
    a.Join();
    b.Join();
    // Joining twice must not make it hear an event twice, nor move it behind b.
    a.Join();
    EXPECT_EQ(raise(1), "a1 b1 ");
    // Had this been delivered, its words would stand before a2 in the next comparison.
    EventDispatcher::Raise(MovedFar());
    EXPECT_EQ(raise(2), "a2 b2 ");

    // One that leaves during a delivery still hears it.
    a.removes = &b;
    EXPECT_EQ(raise(3), "a3 b3 ");
    EXPECT_EQ(raise(4), "a4 ");
    a.removes = nullptr;
    // Since b left during the third event, it joins anew. Then a leaves, with a second leave that
    // does nothing, and returns behind b, which turns the order round.
    b.Join();
    a.Leave();
    a.Leave();
    a.Join();
    EXPECT_EQ(raise(5), "b5 a5 ");
    {
        Listener gone(&heard, 'g');
        // It is destroyed without leaving, and the next event must pass it over instead of calling
        // a dead object.
        gone.Join();
    }
    EXPECT_EQ(raise(6), "b6 a6 ");
    a.Leave();
    b.Leave();
    EXPECT_EQ(raise(7), "");
}
