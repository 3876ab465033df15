/*
 * Checks the small helpers and texts that the rest of the game relies on: directions, random
 * draws, army values, the JSON form of UserData, translations and the wording of attributes. Most
 * of them are plain functions that need no running game. Texts need a TestRun, because they are
 * loaded from its assets; a test that wants texts of its own writes them into a TestFolder first
 * and hands its path to the run.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/base/Utf8.h"
#include "engine/ui/graphics/Image.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/ConfigMethod.h"
#include "model/design/TypeManager.h"
#include "model/heroes/Attribute.h"
#include "model/texts/Localization.h"
#include "model/texts/LocalizedLabel.h"
#include "services/cloud/UserData.h"

using CoreGameBase::Attribute;
using engine::Vec2;

namespace {

// Must be called before the TestRun that reads the folder; it creates the Data folder if needed.
void WriteTexts(const std::filesystem::path& assets, const char* file, const char* text) {
    std::filesystem::create_directories(assets / "Data");
    std::ofstream(assets / "Data" / file) << text;
}

}  // namespace

TEST(Config, TellsDirections) {
    struct Case {
        float angle;
        int direction;
    };
    // These angles lie on or beside the borders: 22.4 is still right and 22.5 up-right, 67.5 still
    // belongs to up-right, 112.5 is already up-left and 337.5 right again.
    for (Case c : {Case{22.4f, TypeManager::TYPE_ANIM_DIR_RIGHT},
                   {22.5f, TypeManager::TYPE_ANIM_DIR_UPRIGHT},
                   {67.5f, TypeManager::TYPE_ANIM_DIR_UPRIGHT},
                   {112.5f, TypeManager::TYPE_ANIM_DIR_UPLEFT},
                   {270, TypeManager::TYPE_ANIM_DIR_DOWN},
                   {337.5f, TypeManager::TYPE_ANIM_DIR_RIGHT}})
        EXPECT_EQ(Config::GetAnimDirFromAngle(c.angle), c.direction) << c.angle;

    // A vector without length has no angle of its own and gets 270.
    EXPECT_FLOAT_EQ(Config::GetAngleFromVector({}), 270);
    EXPECT_FLOAT_EQ(Config::GetAngleFromVector({-1, -1}), 225);
    EXPECT_FLOAT_EQ(Config::GetDirection({}, {1, -1}, true).y, -0.70710677f);
    // Two equal points have no direction between them, so a fixed one is returned instead of a
    // division by zero.
    EXPECT_EQ(Config::GetDirection({2, 3}, {2, 3}, false), (Vec2{-1, 0}));
    float length = 0;
    // Distances below 1 are reported as 1, so 0.5 / 1 stays 0.5. A distance of 4 is divided out to
    // a vector of length 1.
    EXPECT_EQ(Config::GetDirection2({}, {0.5f, 0}, length), (Vec2{0.5f, 0}));
    EXPECT_EQ(length, 1);
    EXPECT_EQ(Config::GetDirection2({}, {0, 4}, length), (Vec2{0, 1}));
    EXPECT_EQ(length, 4);
    EXPECT_NEAR(Config::GetDirectionByDirection({1, 0}, 0.25f).y, 0.5f, 1e-6);
}

TEST(ConfigMethod, DrawsAndSplits) {
    EXPECT_EQ(ConfigMethod::GetTime(9), "00:09");
    // Minutes do not turn into hours: 6000 / 60 = 100.
    EXPECT_EQ(ConfigMethod::GetTime(6000), "100:00");
    // Asking for 7 out of 3 gives all three places and no repeats.
    EXPECT_EQ(ConfigMethod::GetListRd(3, 7), (std::vector{0, 1, 2}));
    EXPECT_TRUE(ConfigMethod::GetListRd(0, 2).empty());
    EXPECT_EQ(ConfigMethod::GetListChiaRd(10, 1), std::vector{10});
    // The results are random, so the rules are checked over fifty draws: two different places in
    // rising order, and four parts that add up to exactly 100 despite rounding.
    for (int i = 0; i < 50; ++i) {
        auto two = ConfigMethod::GetListRd(5, 2);
        EXPECT_TRUE(two.size() == 2 && two[0] < two[1] && two[1] < 5);
        auto parts = ConfigMethod::GetListChiaDeuRd(100, 4, 0.2f, 0.3f);
        EXPECT_EQ(parts[0] + parts[1] + parts[2] + parts[3], 100);
        float y = ConfigMethod::GetRandomInBattle(0, 1, 5, 6).y;
        EXPECT_EQ(y, ConfigGP::yMaxMap);
    }
}

TEST(ConfigMethod, CentersATextWithItsIcon) {
    TestRun run;
    auto* text = engine::Object::Create("text")->AddComponent<engine::Text>();
    auto* icon = engine::Object::Create("icon")->AddComponent<engine::Image>();
    text->text = "Final wave";
    icon->sprite = engine::Sprite::Load("icons/iconCoin");
    // Text and icon are centred as a pair. With the text first its middle lies half an icon left
    // of 100, and the middle of the icon half a text right of it; style 2 mirrors this.
    float textHalf = text->PreferredSize().x / 2, iconHalf = icon->PreferredSize().x / 2;
    auto x = [](engine::Component* widget) { return widget->GetObject()->LocalPosition().x; };
    ConfigMethod::CenterTextAndIcon(100, *text, icon, 1);
    EXPECT_NEAR(x(text), 100 - iconHalf, 1e-3);
    EXPECT_NEAR(x(icon), 100 + textHalf, 1e-3);
    ConfigMethod::CenterTextAndIcon(100, *text, icon, 2);
    EXPECT_NEAR(x(text), 100 + iconHalf, 1e-3);
    EXPECT_NEAR(x(icon), 100 - textHalf, 1e-3);
    // Style 3 moves nothing, so the place from the call before remains in spite of the 500.
    ConfigMethod::CenterTextAndIcon(500, *text, icon, 3);
    EXPECT_NEAR(x(text), 100 + iconHalf, 1e-3);
    ConfigMethod::CenterTextAndIcon(100, *text, nullptr, 2);
    EXPECT_NEAR(x(text), 100, 1e-3);
}

TEST(ConfigGP, MeasuresArmies) {
    std::vector<CharacterInfoCloud> heroes{{1, 1, 5, 3}, {2, 1, 9, 1}, {4, 1, 1, 2}};
    EXPECT_EQ(ConfigGP::CalculatePower(heroes, {1, -1, 1, 4}), 530 + 250);
    // 13 is answered with the middle range, whereas 14 gets back the 2 that was passed in.
    EXPECT_EQ(ConfigGP::GetTypeRangeUnit(13, 2), TypeManager::TYPE_COMBAT_MID_RANGE);
    EXPECT_EQ(ConfigGP::GetTypeRangeUnit(14, 2), 2);
    EXPECT_EQ(ConfigGP::CalculateHPPVP(1, 2, 2, 3), 230);
    EXPECT_EQ(ConfigGP::CalculateDMGPVP(3, 1, 1, 1), 50);
    EXPECT_FLOAT_EQ(ConfigGP::CalculateATKSpeedPVP(1, 0.1f, 5, 1), 0.1f);
}

TEST(UserData, KeepsItsForm) {
    // Compared as one string, so the names, the order of the fields and the defaults are all
    // fixed.
    EXPECT_EQ(UserData().ToJsonString(),
              R"({"m_CharacterInfos":[],"m_FreeVideoAds":0,"m_RemoveAds":0,"m_PlayingLevel":0,)"
              R"("m_PlayingArea":1,"m_PlayingBoss":1,"m_VehicleLevel":1,"m_ChefLevel":1,"m_WinStreak":0,)"
              R"("m_Money":0,"m_Diamond":0,"m_PVPMedal":0,"m_SaveCount":0,"m_UserName":"Guess",)"
              R"("m_FacebookId":"none","m_PVPSlotChoosing":[]})");
}

TEST(Localization, FindsTextsByKeyAndPlace) {
    TestRun run;
    EXPECT_EQ(Localization::Get("GOLD"), "Gold");
    EXPECT_EQ(Localization::Get(Localization::GOLD), "Gold");
    // Keys are compared with regard to case. An unknown key and a number outside the list give an
    // empty text and an error, and the run collects these errors in order.
    EXPECT_EQ(Localization::Get("gold"), "");
    EXPECT_EQ(Localization::Get(0), Localization::Get("HP"));
    EXPECT_EQ(Localization::Get(-1), "");
    EXPECT_EQ(Localization::Get(9999), "");
    EXPECT_EQ(run.errors,
              (std::vector<std::string>{"Not found idString gold", "Not found id -1", "Not found id 9999"}));
    EXPECT_EQ(LocalizationGetter("UNIT_NAME_99", "Somebody").Get(), "Somebody");

    Localization::currentLanguage("vietnamease");
    EXPECT_EQ(Localization::Get("GOLD"), "Vàng");
    // An unknown language falls back to English.
    Localization::currentLanguage("klingon");
    EXPECT_EQ(Localization::Get("GOLD"), "Gold");
}

TEST(Localization, LivesWithShortAndMissingLanguages) {
    TestFolder assets;
    // After the JSON is read, HP holds a backslash and an n as two characters. Get turns them into
    // a line break, while GetCached returns them as they are.
    WriteTexts(assets.path, "Localization_english.json",
               R"({"HP": "Life\\nforce", "MELEE_ATK": "", "GOLD": "Gold", "LUCK": "Luck"})");
    WriteTexts(assets.path, "Localization_vietnamease.json", R"({"GOLD": "Vàng", "LUCK": ""})");
    TestRun run({}, assets.path);
    Localization::currentLanguage("vietnamease");
    // The Vietnamese texts have no HP, so the English one serves.
    EXPECT_EQ(LocalizationGetter("HP").Get(), "Life\nforce");
    EXPECT_EQ(LocalizationGetter::GetCached("HP"), "Life\\nforce");
    EXPECT_EQ(LocalizationGetter::GetCached("MELEE_ATK"), "MELEE_ATK");
    EXPECT_EQ(LocalizationGetter("MELEE_ATK", "Blow").Get(), "Blow");
    EXPECT_EQ(LocalizationGetter("CASH", "Gems").Get(), "Gems");
    // An empty translation leads to the given default and not to the English "Luck".
    EXPECT_EQ(LocalizationGetter("LUCK", "Clover").Get(), "Clover");
    EXPECT_EQ(LocalizationGetter("GOLD", "Coins").Get(), "Vàng");
}

TEST(LocalizedLabel, FillsTheTextBesideIt) {
    TestRun run;
    engine::Object* object = engine::Object::Create("label");
    // Kept inactive until the key and the style are set, because the label fills the text when it
    // becomes active.
    object->SetActive(false);
    auto* text = object->AddComponent<engine::Text>();
    auto* label = object->AddComponent<LocalizedLabel>();
    label->idString = "UNIT_NAME_1";
    label->style = LocalizedLabel::Style::UpperCase;
    object->SetActive(true);
    EXPECT_EQ(text->text, "GUARD");

    // ÷ stands among the accented letters in Unicode, 32 places from ×, so a plain shift of that
    // range would spoil it. ß has to stay as well, in both directions.
    EXPECT_EQ(engine::ToUpperCase("Đười ươi, phở! ÷ ß"), "ĐƯỜI ƯƠI, PHỞ! ÷ ß");
    EXPECT_EQ(engine::ToLowerCase("ĐƯỜI ƯƠI, PHỞ! ÷ ß"), "đười ươi, phở! ÷ ß");
}

TEST(Attribute, SaysWhatItGives) {
    TestFolder assets;
    WriteTexts(assets.path, "Localization_english.json",
               R"({"ATT_BONUS_12": "{0}{1}% damage", "ATT_BONUS_13": "{0}% less"})");
    TestRun run({}, assets.path);
    // 20 plus one step of 2.5. A text with two places gets the sign and the number apart.
    EXPECT_EQ(Attribute(12, 20, 1, 2.5f).GetDisplayBonus(2), "+22.5% damage");
    EXPECT_EQ(Attribute(12, -20).GetDisplayBonus(1), "-20% damage");
    // With a single place in the text the number goes there without its plus sign.
    EXPECT_EQ(Attribute(13, 5).GetDisplayBonus(1), "5% less");
    // Without a text the key itself is shown, followed by the sign and the number.
    EXPECT_EQ(Attribute(7, 5).GetDisplayBonus(1), "ATT_BONUS_7+5");
    EXPECT_EQ(Attribute(7, -2).GetDisplayBonus(1), "ATT_BONUS_7-2");
    EXPECT_EQ(Attribute(3, 5).GetDisplayName(), "ATT_NAME_3");
}
