#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Fields.h"

// Numbered stats that grow with a level: a value at the level that unlocks them, a fixed increase for each
// further level, and a cap on the whole increase. Design tables hold AttributeParse, the game's objects hold
// BaseAttribute.
namespace Utilities::Common {

// Places in the lists of an AttributeParse; -1 takes the plain field.
struct AttributeIndexes {
    int value = -1, increase = -1, unlock = -1, max = -1;
};

struct AttributeParse {
    int id = 0;
    float value = 0;
    int unlock = 0;  // 0 and 1: from the first level on
    float increase = 0;
    float max = 0;  // 0 or less: no cap
    // For tables with a value of its own for each level; they count where the plain field is 0.
    std::vector<float> values, increases, unlocks, maxes;
    std::string valueString;
    FIELDS(AttributeParse, id, value, unlock, increase, max, values, increases, unlocks, maxes, valueString)

    float GetValue(int level, const AttributeIndexes& indexes = {}) const;
    int GetIntValue(int level, const AttributeIndexes& indexes = {}) const;
    bool GetBoolValue(int level, const AttributeIndexes& indexes = {}) const;
    // The value, and in brackets what the next level changes.
    std::string GetDescription(int level, int nextLevel, const AttributeIndexes& indexes = {}) const;
};

class BaseAttribute {
public:
    explicit BaseAttribute(int id = -1, float value = 0, int unlock = 0, float increase = 0, float max = 0)
        : mId(id), mUnlock(unlock), mIncrease(increase), mValue(value), mMax(max) {}
    explicit BaseAttribute(const AttributeParse& design)
        : BaseAttribute(design.id, design.value, design.unlock, design.increase, design.max) {}
    virtual ~BaseAttribute() = default;

    int id() const { return mId; }
    int unlock() const { return mUnlock; }
    float increase() const { return mIncrease; }
    float value() const { return mValue; }
    float max() const { return mMax; }

    float GetValue(int level) const;
    int GetIntValue(int level) const;
    bool GetBoolValue(int level) const;
    virtual std::string GetDescription(int level, int nextLevel) const;

protected:
    int mId, mUnlock;
    float mIncrease, mValue, mMax;
};

// What both lists of attributes below answer. The first attribute with an id counts; a missing one gives the
// caller's default. Without a level it is the value at the unlocking level.
template <class T>
class AttributeQueries {
public:
    virtual ~AttributeQueries() = default;

    const T* GetAttById(int id) const;
    float GetAttValue(int id, float orElse) const;
    int GetAttIntValue(int id, int orElse) const;
    bool GetAttBoolValue(int id, bool orElse) const;
    float GetAttValue(int id, int level, float orElse) const;
    int GetAttIntValue(int id, int level, int orElse) const;
    bool GetAttBoolValue(int id, int level, bool orElse) const;
    // The values at that level by id; those with the same id add up.
    std::map<int, float> AssembleAtts(int level) const;
    std::string LogValues() const;

protected:
    virtual int CountOfAtts() const = 0;
    virtual const T& AttAt(int index) const = 0;
};

// The attributes of a design record, which derives from this.
struct AttributesCollection : AttributeQueries<AttributeParse> {
    std::vector<AttributeParse> Attributes;
    FIELDS(AttributesCollection, Attributes)

    const AttributeParse* GetAtt(int id) const { return GetAttById(id); }

protected:
    int CountOfAtts() const override { return int(Attributes.size()); }
    const AttributeParse& AttAt(int index) const override { return Attributes[size_t(index)]; }
};

// The attributes of one of the game's objects.
template <class T = BaseAttribute>
class AttributesContainer : public AttributeQueries<BaseAttribute> {
public:
    std::vector<std::shared_ptr<T>> attributes;

    void Add(std::shared_ptr<T> attribute) { attributes.push_back(std::move(attribute)); }
    void Add(const std::vector<std::shared_ptr<T>>& list) {
        attributes.insert(attributes.end(), list.begin(), list.end());
    }
    int Count() const { return int(attributes.size()); }
    T* GetAttByIndex(int index) const {
        return index >= 0 && index < Count() ? attributes[size_t(index)].get() : nullptr;
    }

protected:
    int CountOfAtts() const override { return Count(); }
    const BaseAttribute& AttAt(int index) const override { return *attributes[size_t(index)]; }
};

// The same look-ups on a plain list.
class AttributeParseExtenstion {
public:
    static const AttributeParse* Find(const std::vector<AttributeParse>& list, int id);
    static float GetValueOf(const std::vector<AttributeParse>& list, int id, int level);
    static std::string LogValues(const std::vector<AttributeParse>& list);
};

}  // namespace Utilities::Common
