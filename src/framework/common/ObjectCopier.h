#pragma once
#include "engine/data/Json.h"

namespace Utilities::Common {

class ObjectCopier {
public:
    // A copy of the record's fields alone, which shares nothing with the original.
    template <class T>
    static T Clone(const T& source) {
        T copy{};
        engine::ReadJson(engine::WriteJson(source), copy, engine::JsonPlace{"a copy"});
        return copy;
    }
};

}  // namespace Utilities::Common
