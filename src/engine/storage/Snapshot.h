#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace engine {

// All preferences as one text with its checksum, which is how their last good state is kept in a plain file.
class Snapshot {
public:
    using Values = std::map<std::string, std::string>;

    explicit Snapshot(const Values& values);
    int32_t Checksum() const { return mChecksum; }  // never 0
    bool Write(const std::filesystem::path& file) const;
    // None when the file is missing or not as it was written.
    static std::optional<Values> Read(const std::filesystem::path& file);

private:
    std::string mText;
    int32_t mChecksum;
};

}  // namespace engine
