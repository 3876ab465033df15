/*
 * Turns a design text into complete JSON in two passes. Inheritance first replaces each "from"
 * with the objects it names, resolved recursively, and lays the text's own members over them.
 * PutNumbers then walks the merged tree, expands short groups of conditions and swaps names of
 * kinds for numbers. A reference or name that can't be found is logged with its place, and the
 * work goes on with an empty object or 0.
 */
#include "model/design/DesignFile.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "model/design/KindNames.h"

using engine::Json;
using engine::JsonPlace;

namespace {

// Lists of groups of conditions.
constexpr std::string_view kGroupLists[] = {"dkKh",        "dkEndKh",      "dkAction",
                                            "dkEndAction", "listDkActive", "listDkUseSkill"};

// The member of that name or the row of that id, however deep it lies.
const Json* FindPart(const Json& json, const std::string& name) {
    if (!json.is_structured()) return nullptr;
    if (json.contains(name)) return &json[name];
    // Compares the id as JSON text, so the number 7 matches "7", while a text id would keep its
    // quotes. All rows of this level are tried before the search goes deeper.
    for (const Json& inner : json)
        if (json.is_array() && inner.contains("id") && inner["id"].dump() == name) return &inner;
    for (const Json& inner : json)
        if (const Json* found = FindPart(inner, name)) return found;
    return nullptr;
}

// "+name" adds to a list, objects merge, and all else takes the place of what was there.
void Overlay(Json& below, const std::string& member, const Json& above, const JsonPlace& place) {
    if (member.starts_with('+')) {
        Json& list = below[member.substr(1)];
        if (list.is_null()) list = Json::array();
        if (!list.is_array() || !above.is_array()) return place.Member(member).Expected("a list");
        list.insert(list.end(), above.begin(), above.end());
    } else if (above.is_object()) {
        Json& object = below[member];
        // A plain value gives way to an object here, and members are then laid in one by one, so
        // that those missing above survive: {"a": 1, "b": 2} under {"b": 3} gives {"a": 1, "b":
        // 3}.
        if (!object.is_object()) object = Json::object();
        for (const auto& [name, value] : above.items()) Overlay(object, name, value, place.Member(member));
    } else {
        below[member] = above;
    }
}

// Puts in what "from" names. An object without one keeps its "+" lists for whoever lays it over another.
class Inheritance {
public:
    Json Resolve(const Json& json, const std::string& path, const JsonPlace& place) {
        if (!json.is_structured()) return json;
        Json result = json.is_array() ? Json::array() : Json::object();
        if (json.is_array()) {
            for (const Json& row : json) result.push_back(Resolve(row, path, place.Row(int(result.size()))));
            return result;
        }
        if (!json.contains("from")) {
            for (const auto& [name, value] : json.items())
                result[name] = Resolve(value, path, place.Member(name));
            return result;
        }
        const Json& from = json["from"];
        // A single reference is treated as a list of one. Later bases cover earlier ones, and the
        // object's own members come last: hp 5 from the first, 7 from the second and 9 of its own
        // end as 9.
        for (const Json& reference : from.is_array() ? from : Json::array({from})) {
            Json base = Fetch(reference, path, place.Member("from"));
            for (const auto& [name, value] : base.items()) Overlay(result, name, value, place);
        }
        for (const auto& [name, value] : json.items())
            if (name != "from") Overlay(result, name, Resolve(value, path, place.Member(name)), place);
        return result;
    }

    // For a text that is in no file.
    void Know(const std::string& path, const Json& json) { mOwn = {path, &json}; }

private:
    // "File", "File#part" or "#part"; a file without a folder lies beside the one that names it.
    Json Fetch(const Json& reference, const std::string& path, const JsonPlace& place) {
        // In "Datas/Guns/Big", the reference "Base#3" leads to part "3" of "Datas/Guns/Base", and
        // "#3" to a part of "Datas/Guns/Big" itself.
        std::string text = reference.is_string() ? reference.get<std::string>() : reference.dump();
        size_t mark = text.find('#');
        std::string file = text.substr(0, mark), part = mark == text.npos ? "" : text.substr(mark + 1);
        if (file.empty())
            file = path;
        else if (file.find('/') == file.npos)
            file = (std::filesystem::path(path).parent_path() / file).generic_string();

        const Json* found = file == mOwn.first ? mOwn.second : engine::Resources::Load<Json>(file);
        if (found && !part.empty()) found = FindPart(*found, part);
        if (!found || !found->is_object()) {
            engine::Log::Error(place.Text() + ": there is no \"" + text + '"');
            return Json::object();
        }
        // Parts are told apart by their address, so two parts of one file may build on each other,
        // but a part that is still being resolved can't be entered again. Without this a circle
        // would recurse forever.
        if (std::ranges::count(mOpen, found)) {
            engine::Log::Error(place.Text() + ": \"" + text + "\" stands on itself");
            return Json::object();
        }
        mOpen.push_back(found);
        std::string where = file + (part.empty() ? "" : ": " + part);
        // Passes the base's own file along, because references inside it are relative to that file
        // and not to the one that asked.
        Json resolved = Resolve(*found, file, JsonPlace{where});
        mOpen.pop_back();
        return resolved;
    }

    // Only points to the text, which must therefore outlive this object.
    std::pair<std::string, const Json*> mOwn;
    std::vector<const Json*> mOpen;
};

// Rewrites a group given as a bare list: ["A"] becomes {"dkActions": [{"typeDk": "A"}]}. Groups
// that are already objects stay as they are.
void SpellOutGroups(Json& groups) {
    if (!groups.is_array()) return;
    for (Json& group : groups) {
        if (!group.is_array()) continue;
        for (Json& condition : group)
            if (condition.is_string()) condition = Json{{"typeDk", condition}};
        group = Json{{"dkActions", group}};
    }
}

void PutNumbers(Json& value, std::string_view field, const JsonPlace& place) {
    if (value.is_object()) {
        for (const auto& [name, member] : value.items()) {
            // Must come before the descent, which then meets the names of conditions under the
            // field "typeDk".
            if (std::ranges::count(kGroupLists, name)) SpellOutGroups(member);
            PutNumbers(member, name, place.Member(name));
        }
    } else if (value.is_array()) {
        // Rows inherit the field name of their list, so a list of names is translated like a
        // single one.
        for (size_t i = 0; i < value.size(); ++i) PutNumbers(value[i], field, place.Row(int(i)));
    } else if (value.is_string() && KindNames::HoldsKinds(field)) {
        const auto& name = value.get_ref<const std::string&>();
        std::optional<int> number = KindNames::Find(field, name);
        if (!number) engine::Log::Error(place.Text() + ": no kind is called \"" + name + '"');
        // Assigned last, since name refers to the text inside value that this overwrites.
        value = number.value_or(0);
    }
}

}  // namespace

Json DesignFile::ReadFile(const std::string& path) {
    const Json* written = engine::Resources::Load<Json>(path);
    return written ? Expand(*written, path) : Json();
}

Json DesignFile::Expand(const Json& written, const std::string& path) {
    Inheritance inheritance;
    inheritance.Know(path, written);
    JsonPlace place{path};
    Json all;
    // Laying the result over nothing turns "+name" members left in nested objects into plain
    // lists: {"+a": [1]} becomes {"a": [1]}.
    Overlay(all, path, inheritance.Resolve(written, path, place), place);
    // Runs after the merge so that names brought in by bases get their numbers too.
    PutNumbers(all[path], {}, place);
    return std::move(all[path]);
}
