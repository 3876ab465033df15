#pragma once
#include <gtest/gtest.h>

#include <set>
#include <string>
#include <vector>

#include "engine/TestRun.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"

// The words in which the rules for authored files are written. Whoever reads them knows the files, not the
// code: a rule that does not hold says so in a sentence with the file, the row and the field, such as
// "Data/Missions: row 4: area: 12 is none of 1 to 9".

void Tell(const std::string& fault);
inline void Expect(bool holds, const std::string& fault) {
    if (!holds) Tell(fault);
}
// What was told since the last call.
std::vector<std::string> TakeFaults();

using Ids = std::set<int>;
Ids FromTo(int first, int last, const Ids& without = {});

// One object of a file. A member that is left out reads as 0, an empty text or an empty list, and so does one
// that is something else, which IsA names.
class Row {
public:
    using Value = std::shared_ptr<const engine::Json>;  // keeps the whole file
    Row(Value json, std::string place) : json(std::move(json)), place(std::move(place)) {}

    int operator[](const char* field) const { return int(Number(field)); }
    double Number(const char* field) const;
    std::string Text(const char* field) const;
    std::vector<int> Numbers(const char* field) const;
    int Count(const char* field) const;
    Row Member(const char* field) const;  // an object
    std::vector<Row> Rows(const char* field) const;
    // The rows of every list of that name, however deep it lies.
    std::vector<Row> RowsAnywhere(const char* field) const;

    // The rules.
    void Expect(bool holds, const char* field, const std::string& why) const;
    void Is(const char* field, double value) const;
    void Is(const char* field, const std::string& value) const;
    void IsAbove(const char* field, double limit) const;
    void IsOneOf(const char* field, const Ids& ids) const;
    void AreOneOf(const char* field, const Ids& ids) const;  // each number of a list
    void HaveOneLength(std::initializer_list<const char*> fields) const;
    // Has only members that the record knows, and they fit. What does not is logged, which is a failure too.
    template <class T>
    void IsA() const {
        Know<T>(*json, place);
        T record;
        engine::ReadJson(*json, record, engine::JsonPlace{place});
    }

    Value json;
    std::string place;

private:
    template <class T>
    struct ElementOf {
        using Type = void;
    };
    template <class T>
    struct ElementOf<std::vector<T>> {
        using Type = T;
    };
    template <class T>
    static void Know(const engine::Json& value, const std::string& place) {
        if constexpr (engine::HasFields<T>) {
            for (const auto& item : value.items()) {
                const std::string& name = item.key();
                const engine::Json& member = item.value();
                bool known = false;
                engine::ForEachField<T>([&](const char* field, auto pointer) {
                    if (name != field) return;
                    known = true;
                    Know<std::remove_cvref_t<decltype(std::declval<T>().*pointer)>>(member,
                                                                                    place + ": " + field);
                });
                ::Expect(known, place + ": there is no member " + name);
            }
        } else if constexpr (!std::is_void_v<typename ElementOf<T>::Type>) {
            for (size_t i = 0; value.is_array() && i < value.size(); ++i)
                Know<typename ElementOf<T>::Type>(value[i], place + ": row " + std::to_string(i));
        }
    }
};

// A file that holds a list, or one object.
class File {
public:
    explicit File(const std::string& path);

    std::vector<Row> Rows() const;
    Row Object(const char* member = nullptr) const;
    Ids All(const char* field) const;

    // The rules.
    void HasRows(size_t count, const std::string& why) const;
    void HasAll(const char* field, const Ids& ids) const;  // these and no others

    std::string path;
    Row::Value json;
};

Ids IdsOf(const std::vector<Row>& rows);
// A rule: no two rows have the same one.
void HaveTheirOwn(const char* field, const std::vector<Row>& rows);
// A rule for every condition of the AI that stands anywhere in the row.
void HasConditions(const Row& row);

// The numbers n for which there is a file path + n.
Ids FilesOf(const std::string& path);

// The files of assets/ whose text does not parse, each with the place of its fault in a line; empty when all
// do.
std::string UnreadableFiles(const std::filesystem::path& folder = "assets");

// What a file of assets/ holds as the game reads it; an empty record, and a line in the log, when it is not
// there.
template <class T>
const T& Loaded(const std::string& path) {
    static const T none{};
    const T* found = engine::Resources::Load<T>(path);
    return found ? *found : none;
}

// Whatever the game itself says about a file while a rule reads it is a failure as well.
class Content : public testing::Test {
protected:
    void TearDown() override;
    TestRun run;
};
