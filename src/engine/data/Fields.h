#pragma once
#include <string>
#include <type_traits>

// One field list per type. A record or component names its authored fields once, in the order in which they
// are written; reading and writing JSON, wiring templates, copying and error texts all come from that list:
//
//     struct Wave {
//         int count = 0;
//         std::vector<int> units;
//         FIELDS(Wave, count, units)
//     };
//
// FIELDS_WITH_BASE(Type, Base, ...) puts the fields of a base in front.
namespace engine {

template <class T>
concept HasFields = requires {
    T::kTypeName;
};

// Calls visit(name, pointerToMember) for each field of T in order.
template <class T, class Visit>
constexpr void ForEachField(Visit&& visit) {
    T::VisitFields(visit);
}

template <class T>
constexpr int FieldCount() {
    int count = 0;
    ForEachField<T>([&](const char*, auto) { ++count; });
    return count;
}

}  // namespace engine

// Repeats FIELDS_EACH for up to 340 fields.
#define FIELDS_PARENS ()
#define FIELDS_EXPAND(...) FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(__VA_ARGS__))))
#define FIELDS_EXPAND4(...) FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(__VA_ARGS__))))
#define FIELDS_EXPAND3(...) FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(__VA_ARGS__))))
#define FIELDS_EXPAND2(...) FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(__VA_ARGS__))))
#define FIELDS_EXPAND1(...) __VA_ARGS__
#define FIELDS_EACH(field, ...)  \
    visit(#field, &Self::field); \
    __VA_OPT__(FIELDS_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_EACH

#define FIELDS(Type, ...)                                               \
    static constexpr const char* kTypeName = #Type;                     \
    template <class Visit>                                              \
    static constexpr void VisitFields([[maybe_unused]] Visit&& visit) { \
        using Self [[maybe_unused]] = Type;                             \
        __VA_OPT__(FIELDS_EXPAND(FIELDS_EACH(__VA_ARGS__)))             \
    }
#define FIELDS_WITH_BASE(Type, Base, ...)                   \
    static constexpr const char* kTypeName = #Type;         \
    template <class Visit>                                  \
    static constexpr void VisitFields(Visit&& visit) {      \
        using Self [[maybe_unused]] = Type;                 \
        Base::VisitFields(visit);                           \
        __VA_OPT__(FIELDS_EXPAND(FIELDS_EACH(__VA_ARGS__))) \
    }
