/*
 * Holds the texts, pictures, drawings, figures and sounds of the game against the tables, stages
 * and panels that ask for them. The tests walk rows through File and Row and hand each mismatch to
 * Expect, which goes on to the next row instead of stopping the test. Texts first gathers what is
 * asked for and spoken with the helpers above it, then compares both languages with that. The art
 * tests also ask the asset collections themselves, where a failed lookup counts through the log.
 */
#include <algorithm>
#include <pugixml.hpp>
#include <regex>

#include "content/Content.h"
#include "framework/common/Text.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/art/GPAssetsCollection.h"
#include "model/sound/SoundManager.h"
#include "model/texts/Localization.h"

using Utilities::Common::Format;

namespace {

// Gives the distinct places of a text, such as {0}, braces included. As a set it drops order and
// repetition: "{1} of {0}, {1}" gives {0} and {1}, so a translation may move or repeat a place but
// not lose or add one.
std::set<std::string> Placeholders(const std::string& text) {
    // Static, so the pattern is compiled once and not for each text. It takes digits alone between
    // the braces.
    static const std::regex pattern("\\{\\d+\\}");
    // The empty second iterator marks the end of the matches. The set copies each match, so
    // nothing points into the text afterwards.
    return {std::sregex_token_iterator(text.begin(), text.end(), pattern), {}};
}

// The keys that code, tables and screens ask for, each with one who asks.
std::map<std::string, std::string> AskedTexts() {
    std::map<std::string, std::string> asked;
// TEXT_KEYS applies this macro to each of its keys, and #key turns the bare name into the string
// to look up.
#define ASK_BY_NAME(key) asked[#key] = "Localization.h";
    TEXT_KEYS(ASK_BY_NAME)
#undef ASK_BY_NAME
    auto ask = [&](const Row& row, const char* field, std::initializer_list<const char*> words) {
        // Joins prefix and number, so id 7 asks for UNIT_NAME_7. try_emplace keeps the first asker
        // when several rows want the same key, as units of one rarity do.
        for (const char* word : words) asked.try_emplace(word + std::to_string(row[field]), row.place);
    };
    for (const Row& unit : File("Data/Units").Rows()) {
        ask(unit, "id", {"UNIT_NAME_", "UNIT_DESCRIPTION_"});
        // The same rarity number leads to two families of names: a rarity of 2 asks for
        // RARITY_NAME_2 if the unit can be recruited, else for DIFFICULT_NAME_2.
        ask(unit, "rarity", {unit["recruitable"] ? "RARITY_NAME_" : "DIFFICULT_NAME_"});
    }
    for (const Row& perk : File("Data/UnitPerks").Rows())
        ask(perk, "id", {"PERK_NAME_", "PERK_DESCRIPTION_"});
    for (const Row& ability : File("DataInGame/AbilitiesSkill").Rows())
        ask(ability, "id", {"ABILITY_NAME_", "ABILITY_DESCRIPTION_"});
    for (const Row& item : File("Data/PowerUpItems").Rows()) {
        ask(item, "id", {"POWERUP_NAME_"});
        for (const Row& attribute : item.Rows("Attributes")) ask(attribute, "id", {"ATT_BONUS_"});
    }
    // Panels are found by walking the folder, so a new one is covered without being listed here.
    // The iterator throws if the folder does not exist.
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(engine::Resources::Root() / "panels")) {
        if (!file.is_regular_file()) continue;
        // File takes a name below the resource root without its ending, so panels/a/b.json has to
        // become panels/a/b.
        File panel(file.path().lexically_relative(engine::Resources::Root()).replace_extension().string());
        for (const Row& component : panel.Object().RowsAnywhere("components"))
            if (component.json->is_object() && component.json->contains("idString"))
                asked.try_emplace(component.Text("idString"), component.place);
    }
    return asked;
}

// What stages and boss fights say stands there in English, and in another language under that.
std::set<std::string> SpokenLines() {
    // These four lines are given outright; the loop below adds those written in the stage files.
    std::set<std::string> lines{"Army Assemble!!!", "DIE!!", "I am a lord!! Hahaha", "Ghuu.. Ghuu.."};
    for (int id : FilesOf("Datas/Map/stage"))
        for (const char* list : {"listEnemysStart", "listEnemys"})
            for (const Row& entry : File("Datas/Map/stage" + std::to_string(id)).Object().RowsAnywhere(list))
                lines.insert(entry.Text("contentTalk"));
    // An empty contentTalk lands in the set as well. Left there, it would make Texts demand a
    // Vietnamese entry with an empty key.
    lines.erase("");
    return lines;
}

}  // namespace

// Compares in four directions: asked keys must be in English, spoken lines in Vietnamese,
// Vietnamese keys must be English keys or spoken lines, and English keys must have a Vietnamese
// text with the same places.
TEST_F(Content, Texts) {
    // While this is empty, each English key needs a translation. A key entered here may be absent,
    // but if it is translated its places are still compared.
    const std::set<std::string> staysEnglish{};  // keys that Vietnamese may lack
    const File englishFile("Data/Localization_english"), vietnameseFile("Data/Localization_vietnamease");
    const Row english = englishFile.Object(), vietnamese = vietnameseFile.Object();
    if (english.json->empty() || vietnamese.json->empty()) return;  // or all its keys would be missing
    for (const auto& [key, who] : AskedTexts())
        english.Expect(english.json->contains(key), key.c_str(), "is missing, and " + who + " asks for it");
    // A spoken line is its own key: the English words are looked up directly in the Vietnamese
    // file, so changing a line in a stage means changing that key too.
    const std::set<std::string> spoken = SpokenLines();
    for (const std::string& line : spoken)
        vietnamese.Expect(vietnamese.json->contains(line), line.c_str(), "is said in a stage, and missing");
    for (const auto& [key, translated] : vietnamese.json->items())
        vietnamese.Expect(english.json->contains(key) || spoken.contains(key), key.c_str(),
                          "is no key of the English texts, and nobody says it");
    for (const auto& item : english.json->items()) {
        const std::string& name = item.key();
        const char* key = name.c_str();
        std::string text = english.Text(key);
        std::set<std::string> places = Placeholders(text);
        if (vietnamese.json->contains(key))
            vietnamese.Expect(Placeholders(vietnamese.Text(key)) == places, key,
                              "has other places than: " + text);
        else
            vietnamese.Expect(staysEnglish.contains(key), key, "is missing");
        const bool namesSomebody = name == "UNLOCK_UNIT" || name == "PRE_UNIT" || name.starts_with("LOSE_") ||
                                   name.starts_with("UNIT_TALK_UNHURT");
        // The first place that the text may not use, the limit being exclusive: perk descriptions
        // may use {0} to {7}, bonuses {0} and {1}, texts that name somebody {0}, and the rest
        // none.
        const char* beyond = name.starts_with("PERK_DESCRIPTION") ? "{8}"
                             : name.starts_with("ATT_BONUS")      ? "{2}"
                             : namesSomebody                      ? "{1}"
                                                                  : "{0}";
        english.Expect(!text.empty(), key, "is empty");
        // The set is sorted, so its last element is the highest place and one comparison is
        // enough. It compares strings, which follows the numbers as long as places have one digit.
        // The empty set is let through first because it has no last element to read.
        english.Expect(places.empty() || *places.rbegin() < beyond, key, "has too many places: " + text);
    }
}

// A missing picture or figure is in the log, and so a failure.
TEST_F(Content, ArtLists) {
    const AssetsCollection& art = AssetsCollection::instance();
    // The results are dropped on purpose, since the lookup itself is the check.
    for (const char* icon : {"iconCoin", "iconCoin1", "iconCoin2", "iconCoin3", "iconDiamond", "icon_medal",
                             "unitRandom", "iconRandomPowerUp", "iconRewardBoxSmall"})
        art.common().GetAsset(icon);
    // Compares counts only: 10 pictures for 9 rows fail, while the order of the pictures is not
    // looked at. A new row in the table therefore needs its picture in the same change.
    auto hasOneEach = [](const char* list, size_t pictures, const char* table) {
        const size_t rows = File(table).Rows().size();
        Expect(pictures == rows,
               Format("Collection/AssetsCollection: {0}: has {1} pictures for the {2} rows of {3}", list,
                      pictures, rows, table));
    };
    hasOneEach("unitSprites", art.unitSprites.size(), "Data/Units");
    hasOneEach("powerUpItemSprites", art.powerUpItemSprites.size(), "Data/PowerUpItems");
    hasOneEach("powerUpBigIconSprites", art.powerUpBigIconSprites.size(), "Data/PowerUpItems");
    Expect(!art.rankSprites.empty(), "Collection/AssetsCollection: rankSprites: is empty");
    auto hasIcon = [](const Row& row, const char* field, const AssetsCollection::Sprites& icons) {
        row.Expect(icons.GetAsset(row.Text(field)) != nullptr, field, "there is no " + row.Text(field));
    };
    for (const Row& perk : File("Data/UnitPerks").Rows()) hasIcon(perk, "iconName", art.unitPerk());
    for (const Row& skill : File("Data/VehicleSkills").Rows())
        for (const char* field : {"iconName", "bigIconName"}) hasIcon(skill, field, art.skils());
    for (const Row& ability : File("DataInGame/AbilitiesSkill").Rows())
        for (const engine::Json& icon : (*ability.json)["iconsByLevel"])
            GPAssetsCollection::instance().GetIconAbilitiesSkill(icon.get<std::string>());
    // The row number goes up inside the message, which is built for each background whether it
    // passes or not, so it keeps pace with the loop.
    for (int row = 0; const auto& background : GPAssetsCollection::instance().prefabBg)
        Expect(background,
               Format("Collection/GPAssetsCollection: prefabBg: row {0}: there is no such template", row++));
}

// The SVG reader spreads a radial gradient round, so the edge of a flat ellipse cuts it off.
TEST_F(Content, FlatGradients) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(engine::Resources::Root())) {
        pugi::xml_document drawing;
        // The ending is tested first, so other files are never parsed. A drawing that cannot be
        // loaded is passed over here.
        if (file.path().extension() != ".svg" || !drawing.load_file(file.path().c_str())) continue;
        for (const auto& gradient : drawing.select_nodes("//radialGradient")) {
            // An XPath that finds ellipses whose fill attribute is exactly this gradient, for
            // example url(#g1). Other shapes, and fills given in a style, do not match.
            const std::string filled =
                Format("//ellipse[@fill = 'url(#{0})']", gradient.node().attribute("id").value());
            for (const auto& found : drawing.select_nodes(filled.c_str())) {
                const float rx = found.node().attribute("rx").as_float(),
                            ry = found.node().attribute("ry").as_float();
                // The radii may differ by less than a tenth of rx: with rx 50, an ry of 46 passes
                // and 44 fails. The comparison is strict, so an ellipse with rx 0 fails too.
                Expect(
                    std::abs(rx - ry) < 0.1f * rx,
                    Format("{0}: an ellipse of {1} by {2} has a round gradient: draw a circle with a scale",
                           file.path().lexically_relative(engine::Resources::Root()).string(), rx, ry));
            }
        }
    }
}

// Menus and battle ask every figure for the same names, and for an animation for each attack and skill of the
// unit's design.
TEST_F(Content, Figures) {
    const AssetsCollection& art = AssetsCollection::instance();
    const std::string designs = "Datas/DataInfoUnit/InfoUnit", plans = "Datas/DataPlanAIUnit/PlanAIUnit";
    Ids designed = FilesOf(designs);
    for (const Row& unit : File("Data/Units").Rows()) {
        // Unit ids count from 1 and the list of figures from 0.
        auto figure = art.unitAnimations().GetAsset(unit["id"] - 1);
        if (!figure) continue;
        // A set, because plans and skills below may name an animation again: a plan with idAttack
        // 1 adds attack1, which is already here and is checked once.
        std::set<std::string> asked{"idle", "idle1", "run", "attack1", "hit", "tired", "die", "die2"};
        if (unit["recruitable"]) {
            asked.insert("victory");
            asked.insert(unit["mainAttackType"] == IDs::MELEE ? "attackMelee" : "attackRange");
        }
        // Design and plan files are numbered by oldId, not by id. Units without a design file are
        // asked only for the common names.
        if (std::string id = std::to_string(unit["oldId"]); designed.contains(unit["oldId"])) {
            // An idAttack of 0 asks for no animation, and 2 asks for attack2. Skills below work
            // the same way with indexSkill.
            for (const Row& plan : File(plans + id).Object().RowsAnywhere("listInfoActionAI"))
                if (plan["idAttack"]) asked.insert("attack" + std::to_string(plan["idAttack"]));
            for (const Row& skill : File(designs + id).Object("infoUnit").Rows("arrInfoSkillUnit"))
                if (skill["indexSkill"]) asked.insert("skill" + std::to_string(skill["indexSkill"]));
        }
        for (const std::string& animation : asked) {
            const engine::SkeletonAnimation* found = figure->FindAnimation(animation);
            unit.Expect(found, "name", figure->path + " has no animation " + animation);
            // The prefix decides which event is needed: attack2 and attackMelee need an event
            // named attack, skill1 one named skill. A missing animation was reported just above,
            // so it is not searched for events.
            for (std::string event : {"attack", "skill"})  // the moment that hurts
                if (found && animation.starts_with(event))
                    unit.Expect(std::any_of(found->events.begin(), found->events.end(),
                                            [&](const auto& moment) { return moment.event->name == event; }),
                                "name", figure->path + ": " + animation + " has no event " + event);
        }
        // These three are asked of each figure, whether its unit can be recruited or not; a skin
        // named in the table comes on top.
        std::set<std::string> skins{"skin1", "skin2", "skin3"};  // of heroes by rank
        if (!unit.Text("skin").empty()) skins.insert(unit.Text("skin"));
        for (const std::string& skin : skins)
            unit.Expect(figure->FindSkin(skin) >= 0, "skin", figure->path + " has no skin " + skin);
    }
}

TEST_F(Content, Sounds) {
    File sounds("sound/sounds");
    // A minimum, not an exact count: 44 effects or more pass, 43 fail. Clips added behind these do
    // no harm, but removing one can break the count.
    for (auto [list, least] : {std::pair{"SFXClips", 44}, {"musicClips", 2}})
        sounds.Object().Expect(sounds.Object().Count(list) >= least, list,
                               Format("the game plays the first {0} by their number", least));
    // Filled beforehand so that insert also refuses an effect that has no name or is called
    // silence, just as it refuses a repeated name.
    std::set<std::string> names{"", "silence"};
    for (const Row& effect : sounds.Object().Rows("SFXClips"))
        effect.Expect(names.insert(effect.Text("name")).second, "name", "is missing, or taken");
    for (const char* list : {"SFXClips", "musicClips"}) {
        // Ids start again at 1 in each list and follow the order of the rows without gaps, so the
        // third sound must have id 3. Inserting one in the middle means renumbering those after
        // it.
        int id = 0;
        for (const Row& sound : sounds.Object().Rows(list)) {
            sound.IsA<SoundManager::Sound>();
            sound.Is("id", ++id);
            sound.IsAbove("limitNumber", 0);
            // Needed besides the loop below, which would pass an empty list without a word.
            sound.Expect(sound.Count("clip") > 0, "clip", "is empty");
            for (const std::string& clip : (*sound.json)["clip"].get<std::vector<std::string>>())
                sound.Expect(engine::Resources::Find(clip, {".ogg", ".wav"}).has_value(), "clip",
                             "there is no " + clip);
        }
    }
}
