#pragma once
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"

// The first row of a table whose member has the value: design records are short lists, looked up by their
// ids.

template <class Row, class Owner, class Value>
int IndexOfRow(const std::vector<Row>& rows, Value Owner::*member, Value value) {  // -1 for none
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i].*member == value) return int(i);
    return -1;
}

template <class Row, class Owner, class Value>
const Row* FindRow(const std::vector<Row>& rows, Value Owner::*member, Value value) {
    int index = IndexOfRow(rows, member, value);
    return index >= 0 ? &rows[size_t(index)] : nullptr;
}

// "12 is none of 1 to 9, 11", for ids in their order.
template <class Ids>
std::string IsNoneOf(int id, const Ids& ids) {
    std::string text;
    for (auto next = ids.begin(); next != ids.end();) {
        int first = *next, last = first;
        while (++next != ids.end() && *next == last + 1) ++last;
        text += (text.empty() ? "" : ", ") + std::to_string(first);
        if (last > first) text += " to " + std::to_string(last);
    }
    return std::to_string(id) + " is none of " + text;
}

// For every index that comes from a design or a stage: the element, or the all-zero record and a line in the
// log that says `what` was looked for ("attack", "spawn point"). Main thread only.
template <class Row>
const Row& RowAt(const std::vector<Row>& rows, int index, const char* what) {
    if (index >= 0 && size_t(index) < rows.size()) return rows[size_t(index)];
    engine::Log::Error(std::string("There is no ") + what + " at place " + std::to_string(index) + " of " +
                       std::to_string(rows.size()));
    static const Row none{};
    return none;
}

// The rows of a table that is a resource of its own; none when it is not there, which the log then says.
template <class Table, class Row>
std::vector<Row> ReadRows(const std::string& path, std::vector<Row> Table::*rows) {
    const auto* table = engine::Resources::Load<Table>(path);
    return table ? table->*rows : std::vector<Row>();
}
