#pragma once
#include <string_view>

#include "engine/data/Fields.h"

// Flat tables hold the same designs as the records, for authors who work with spreadsheets: one row for each
// record, with the ids of other rows in place of nested records. A row derives from its record, so that the
// two stay alike; it names the fields that it does without, in brackets, and those of its own.
#define FIELDS_OF_ROW(Type, Record, Without, ...)                   \
    static constexpr const char* kTypeName = #Type;                 \
    template <class Visit>                                          \
    static constexpr void VisitFields(Visit&& visit) {              \
        using Self = Type;                                          \
        Record::VisitFields([&](const char* name, auto member) {    \
            if (!IsNameListed(#Without, name)) visit(name, member); \
        });                                                         \
        FIELDS_EXPAND(FIELDS_EACH(__VA_ARGS__))                     \
    }

// The list reads "(first, second)".
constexpr bool IsNameListed(std::string_view list, std::string_view name) {
    for (size_t at = list.find(name); at != list.npos; at = list.find(name, at + 1)) {
        char before = list[at - 1], after = list[at + name.size()];
        if ((before == '(' || before == ' ') && (after == ',' || after == ')')) return true;
    }
    return false;
}
