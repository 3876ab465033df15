#pragma once
#include <string>

#include "engine/data/Fields.h"

namespace Utilities::Pattern::Data {

// Texts in files of their own, NAME.sav in the game's data folder. A name that would lead elsewhere is
// refused.
class BinarySaver {
public:
    static constexpr const char* EXTENSION = ".sav";
    struct DataWrap {
        std::string text;
        FIELDS(DataWrap, text)
    };

    static bool SaveBinary(const std::string& text, const std::string& name);  // true once it is on disk
    static std::string LoadBinary(const std::string& name);                    // empty when there is no file
    static void DeleteFile(const std::string& name);
};

}  // namespace Utilities::Pattern::Data
