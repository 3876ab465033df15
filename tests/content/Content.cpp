#include "content/Content.h"

#include <algorithm>
#include <map>

#include "engine/TestFolder.h"
#include "engine/data/Resources.h"
#include "framework/common/Text.h"
#include "model/design/KindNames.h"
#include "model/design/Rows.h"
#include "model/design/unit/InfoUnit.h"

using engine::Json;
using Utilities::Common::ToText;

namespace {

// Kinds by the words that files use for them.
std::string NoneOf(const char* field, int id, const Ids& ids) {
    if (!KindNames::HoldsKinds(field)) return IsNoneOf(id, ids);
    std::string words;
    for (int known : ids) words += (words.empty() ? "" : ", ") + KindNames::WordOf(field, known);
    return KindNames::WordOf(field, id) + " is none of " + words;
}

Row::Value Inside(const Row::Value& json, const Json& part) { return {json, &part}; }

std::vector<Row> RowsOf(const Row::Value& list, const std::string& place) {
    std::vector<Row> rows;
    if (!list->is_array()) return rows;
    for (const Json& row : *list)
        rows.emplace_back(Inside(list, row), place + ": row " + std::to_string(rows.size()));
    return rows;
}

void Collect(const Row& row, const char* field, std::vector<Row>& found) {
    if (!row.json->is_structured()) return;
    int index = 0;
    for (const auto& [name, value] : row.json->items()) {
        std::string own = row.json->is_array() ? "row " + std::to_string(index++) : name;
        Row inner(Inside(row.json, value), row.place + ": " + own);
        if (name == field && value.is_array())
            for (Row& element : RowsOf(inner.json, inner.place)) found.push_back(std::move(element));
        Collect(inner, field, found);
    }
}

std::vector<std::string> sFaults;

}  // namespace

void Tell(const std::string& fault) { sFaults.push_back(fault); }
std::vector<std::string> TakeFaults() { return std::exchange(sFaults, {}); }

// One slip can break a rule for each row of a table and for each reader of a file. So only the first faults
// of a kind are told, and each once in a run. What the reader of a file says comes first: the others often
// follow from it.
void Content::TearDown() {
    static std::set<std::string> told;
    constexpr int kMostOfAKind = 3, kMost = 12;
    std::vector<std::string> faults = run.errors;
    std::ranges::copy(TakeFaults(), std::back_inserter(faults));
    std::map<std::string, int> kinds;  // by their text without numbers
    std::string text;
    int lines = 0, more = 0;
    for (const std::string& fault : faults) {
        if (!told.insert(fault).second) continue;
        std::string kind = fault;
        std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
        if (++kinds[kind] > kMostOfAKind || lines == kMost) {
            ++more;
            continue;
        }
        text += fault + "\n";
        ++lines;
    }
    if (more) text += "... and " + std::to_string(more) + " more\n";
    if (!text.empty()) ADD_FAILURE() << text;
}

Ids FromTo(int first, int last, const Ids& without) {
    Ids ids;
    for (int id = first; id <= last; ++id)
        if (!without.contains(id)) ids.insert(id);
    return ids;
}

double Row::Number(const char* field) const {
    auto found = json->find(field);
    if (found == json->end()) return 0;
    return found->is_boolean() ? double(found->get<bool>()) : found->is_number() ? found->get<double>() : 0;
}
std::string Row::Text(const char* field) const {
    auto found = json->find(field);
    return found != json->end() && found->is_string() ? found->get<std::string>() : "";
}
std::vector<int> Row::Numbers(const char* field) const {
    std::vector<int> numbers;
    for (const Row& element : Rows(field))
        if (element.json->is_number()) numbers.push_back(element.json->get<int>());
    return numbers;
}
int Row::Count(const char* field) const { return int(Rows(field).size()); }
Row Row::Member(const char* field) const {
    static const Json none = Json::object();
    auto found = json->find(field);
    return {Inside(json, found != json->end() ? *found : none), place + ": " + field};
}
std::vector<Row> Row::Rows(const char* field) const {
    Row list = Member(field);
    return RowsOf(list.json, list.place);
}
std::vector<Row> Row::RowsAnywhere(const char* field) const {
    std::vector<Row> rows;
    Collect(*this, field, rows);
    return rows;
}

void Row::Expect(bool holds, const char* field, const std::string& why) const {
    if (!holds) Tell(place + ": " + field + ": " + why);
}
void Row::Is(const char* field, double value) const {
    Expect(Number(field) == value, field, json->value(field, Json(0)).dump() + " should be " + ToText(value));
}
void Row::Is(const char* field, const std::string& value) const {
    Expect(Text(field) == value, field, "\"" + Text(field) + "\" should be \"" + value + "\"");
}
void Row::IsAbove(const char* field, double limit) const {
    Expect(Number(field) > limit, field, "should be above " + ToText(limit));
}
void Row::IsOneOf(const char* field, const Ids& ids) const {
    if (int id = (*this)[field]; !ids.contains(id)) Expect(false, field, NoneOf(field, id, ids));
}
void Row::AreOneOf(const char* field, const Ids& ids) const {
    for (int id : Numbers(field))
        if (!ids.contains(id)) Expect(false, field, NoneOf(field, id, ids));
}
void Row::HaveOneLength(std::initializer_list<const char*> fields) const {
    for (const char* field : fields)
        Expect(Count(field) == Count(*fields.begin()), field,
               std::string("is not as long as ") + *fields.begin());
}

// Files of designs are judged as the game reads them, with all that they take from others.
static Json ReadAsTheGameDoes(const std::string& path) {
    if (path.starts_with("Datas/DataInfoUnit/")) return SetInfoUnitScriptable::ReadFile(path);
    if (path.starts_with("Datas/Data")) return DesignFile::ReadFile(path);
    const auto text = engine::Resources::Text(path);
    Expect(text.has_value(), path + ": there is no such file");
    return text ? engine::ParseJson(*text, engine::JsonPlace{path}) : Json();
}

File::File(const std::string& path) : path(path), json(std::make_shared<Json>(ReadAsTheGameDoes(path))) {}

std::vector<Row> File::Rows() const {
    Expect(json->is_array(), path + ": should be a list");
    return RowsOf(json, path);
}
Row File::Object(const char* member) const {
    Expect(json->is_object(), path + ": should be an object");
    Row all(json->is_object() ? json : std::make_shared<Json>(Json::object()), path);
    return member ? all.Member(member) : all;
}
Ids File::All(const char* field) const {
    Ids ids;
    for (const Row& row : Rows()) ids.insert(row[field]);
    return ids;
}

void File::HasRows(size_t count, const std::string& why) const {
    Expect(Rows().size() == count, path + ": has " + std::to_string(Rows().size()) + " rows, not " +
                                       std::to_string(count) + ": " + why);
}
void File::HasAll(const char* field, const Ids& ids) const {
    const Ids found = All(field);
    for (const Row& row : Rows()) row.IsOneOf(field, ids);
    for (int id : ids)
        Expect(found.contains(id), path + ": no row has the " + field + " " + std::to_string(id));
}

Ids FilesOf(const std::string& path) {
    Ids numbers;
    auto begin = engine::Resources::Root() / path;
    for (const auto& file : std::filesystem::directory_iterator(begin.parent_path())) {
        std::string name = file.path().stem().string();
        if (file.path().extension() == ".json" && name.starts_with(begin.filename().string()))
            numbers.insert(std::stoi(name.substr(begin.filename().string().size())));
    }
    return numbers;
}

// Every other rule would fail with such a file, so it is told before them (tests/main.cpp).
std::string UnreadableFiles(const std::filesystem::path& folder) {
    std::string faults;
    std::error_code none;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder, none)) {
        if (file.path().extension() != ".json") continue;
        std::string why;
        engine::TryParseJson(engine::Resources::ReadFile(file.path()).value_or(""), &why);
        if (!why.empty()) faults += file.path().string() + ": " + why + "\n";
    }
    return faults;
}

Ids IdsOf(const std::vector<Row>& rows) {
    Ids ids;
    for (const Row& row : rows) ids.insert(row["id"]);
    return ids;
}

TEST(UnreadableFiles, AreToldInALineWithThePlace) {
    TestFolder folder;
    std::ofstream(folder.path / "sound.json") << "{}";
    std::ofstream(folder.path / "table.json") << "[\n{\"id\": 1}\n{\"id\": 2}]";
    EXPECT_EQ(
        UnreadableFiles(folder.path),
        (folder.path / "table.json").string() +
            ": line 3, column 1: syntax error while parsing array - unexpected '{'; expected ',' or ']'\n");
}

void HaveTheirOwn(const char* field, const std::vector<Row>& rows) {
    std::map<int, const Row*> owners;
    for (const Row& row : rows)
        if (auto [owner, isNew] = owners.try_emplace(row[field], &row); !isNew)
            row.Expect(false, field, std::to_string(row[field]) + " belongs to " + owner->second->place);
}

void HasConditions(const Row& row) {
    for (const Row& condition : row.RowsAnywhere("dkActions")) {
        condition.IsOneOf("typeDk", FromTo(1, 77, {41}));
        condition.Expect(condition.Number("kcMin") <= condition.Number("kcMax"), "kcMin", "is above kcMax");
    }
}
