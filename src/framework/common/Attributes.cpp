/*
 * Turns a level into a value for both kinds of attribute and answers queries on lists of them.
 * Each GetValue ends in ValueAt; AttributeParse first picks each number from its plain field or
 * its lists. The integer and bool forms derive from that result. The list queries reach their
 * elements through CountOfAtts and AttAt alone, so one body serves both kinds of list.
 */
#include "framework/common/Attributes.h"

#include <algorithm>
#include <cmath>

#include "framework/common/MiscHelper.h"
#include "framework/common/Text.h"
#include "framework/common/math/MathHelper.h"

namespace Utilities::Common {

namespace {

// With value 10, unlock 3, increase 2 and max 5, level 2 gives 0, level 3 gives 10, level 5 gives
// 14, and level 6 gives 15 because the increase of 6 is cut to 5.
float ValueAt(int level, float value, float unlock, float increase, float max) {
    // Level 0 has no value even where unlock is 0.
    if (level == 0 || float(level) < unlock) return 0;
    // Unlock 0 counts from level 1 just as unlock 1 does, so level 1 gives the bare value in both
    // cases.
    float steps = float(level) - (unlock > 0 ? unlock : 1);
    float total = increase * steps;
    return value + (max > 0 ? std::min(total, max) : total);
}

// Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
int Nearest(float value) { return int(std::lrint(value)); }

// These overloads let the list templates read public fields and accessors alike.
int IdOf(const AttributeParse& attribute) { return attribute.id; }
int IdOf(const BaseAttribute& attribute) { return attribute.id(); }
float PlainValueOf(const AttributeParse& attribute) { return attribute.value; }
float PlainValueOf(const BaseAttribute& attribute) { return attribute.value(); }

}  // namespace

// ---- AttributeParse

float AttributeParse::GetValue(int level, const AttributeIndexes& indexes) const {
    // A plain field other than 0 wins over its list. With plain 0 and the list {5, 8}, index 1
    // gives 8, while index 2 or -1 leaves 0.
    auto choose = [](float plain, const std::vector<float>& byLevel, int index) {
        return plain == 0 && index >= 0 && index < int(byLevel.size()) ? byLevel[size_t(index)] : plain;
    };
    return ValueAt(level, choose(value, values, indexes.value),
                   choose(float(unlock), unlocks, indexes.unlock),
                   choose(increase, increases, indexes.increase), choose(max, maxes, indexes.max));
}
int AttributeParse::GetIntValue(int level, const AttributeIndexes& indexes) const {
    return Nearest(GetValue(level, indexes));
}
// Tests the unrounded value: 0.6 is false here, though GetIntValue makes it 1.
bool AttributeParse::GetBoolValue(int level, const AttributeIndexes& indexes) const {
    return GetValue(level, indexes) >= 1;
}

std::string AttributeParse::GetDescription(int level, int nextLevel, const AttributeIndexes& indexes) const {
    float now = GetValue(level, indexes), next = GetValue(nextLevel);
    if (level == nextLevel || next == now) return ToText(now);
    return Format("{0} (<color=#299110>+{1}</color>)", MathHelper::Round(now, 2),
                  MathHelper::Round(next - now, 2));
}

// ---- BaseAttribute

float BaseAttribute::GetValue(int level) const {
    return ValueAt(level, mValue, float(mUnlock), mIncrease, mMax);
}
int BaseAttribute::GetIntValue(int level) const { return Nearest(GetValue(level)); }
bool BaseAttribute::GetBoolValue(int level) const { return GetValue(level) >= 1; }

std::string BaseAttribute::GetDescription(int level, int nextLevel) const {
    float now = GetValue(level), next = GetValue(nextLevel);
    // A next value that is equal or lower shows the current value alone, so the brackets only ever
    // hold a gain.
    if (level == nextLevel || next <= now) return ToText(now);
    return Format("{0} (+{1})", MathHelper::Round(now, 2), MathHelper::Round(next - now, 2));
}

// ---- lists

template <class T>
const T* AttributeQueries<T>::GetAttById(int id) const {
    for (int i = 0; i < CountOfAtts(); ++i)
        if (IdOf(AttAt(i)) == id) return &AttAt(i);
    return nullptr;
}

template <class T>
float AttributeQueries<T>::GetAttValue(int id, float orElse) const {
    // The plain value ignores unlock, increase and the lists by level. The default stands in for a
    // missing id only, not for a value of 0.
    const T* found = GetAttById(id);
    return found ? PlainValueOf(*found) : orElse;
}
template <class T>
int AttributeQueries<T>::GetAttIntValue(int id, int orElse) const {
    const T* found = GetAttById(id);
    return found ? Nearest(PlainValueOf(*found)) : orElse;
}
template <class T>
bool AttributeQueries<T>::GetAttBoolValue(int id, bool orElse) const {
    const T* found = GetAttById(id);
    return found ? PlainValueOf(*found) >= 1 : orElse;
}

template <class T>
float AttributeQueries<T>::GetAttValue(int id, int level, float orElse) const {
    // A locked attribute is found and gives 0, not the default. No indexes are passed on, so the
    // lists of an AttributeParse play no part here.
    const T* found = GetAttById(id);
    return found ? found->GetValue(level) : orElse;
}
template <class T>
int AttributeQueries<T>::GetAttIntValue(int id, int level, int orElse) const {
    const T* found = GetAttById(id);
    return found ? found->GetIntValue(level) : orElse;
}
template <class T>
bool AttributeQueries<T>::GetAttBoolValue(int id, int level, bool orElse) const {
    const T* found = GetAttById(id);
    return found ? found->GetBoolValue(level) : orElse;
}

template <class T>
std::map<int, float> AttributeQueries<T>::AssembleAtts(int level) const {
    std::map<int, float> sums;
    // A new id starts at 0 in the map, and a locked attribute still gets its entry. Two attributes
    // of id 5 worth 3 and 4 leave one entry of 7.
    for (int i = 0; i < CountOfAtts(); ++i) sums[IdOf(AttAt(i))] += AttAt(i).GetValue(level);
    return sums;
}

template <class T>
std::string AttributeQueries<T>::LogValues() const {
    std::vector<std::string> texts;
    for (int i = 0; i < CountOfAtts(); ++i)
        texts.push_back(Format("Id:{0}, Value:{1}", IdOf(AttAt(i)), PlainValueOf(AttAt(i))));
    return MiscHelper::JoinString("/", texts);
}

// The template bodies are in this source file, so other files can link only against the kinds
// instantiated here; a new kind needs its own line.
template class AttributeQueries<AttributeParse>;
template class AttributeQueries<BaseAttribute>;

// ---- plain lists

const AttributeParse* AttributeParseExtenstion::Find(const std::vector<AttributeParse>& list, int id) {
    auto found = std::ranges::find(list, id, &AttributeParse::id);
    // Points into the caller's list, so it must not be kept once the list grows or goes.
    return found == list.end() ? nullptr : &*found;
}
float AttributeParseExtenstion::GetValueOf(const std::vector<AttributeParse>& list, int id, int level) {
    const AttributeParse* found = Find(list, id);
    // A missing id and a locked attribute both give 0; use Find to tell them apart.
    return found ? found->GetValue(level) : 0;
}
std::string AttributeParseExtenstion::LogValues(const std::vector<AttributeParse>& list) {
    std::vector<std::string> texts;
    for (const AttributeParse& attribute : list)
        texts.push_back(Format("Id:{0}, Value:{1}, Increase:{2}, Max:{3}", attribute.id, attribute.value,
                               attribute.increase, attribute.max));
    return MiscHelper::JoinString("\n", texts);
}

}  // namespace Utilities::Common
