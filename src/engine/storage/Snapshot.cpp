#include "engine/storage/Snapshot.h"

#include <sstream>

#include "engine/base/Hash.h"
#include "engine/data/Resources.h"
#include "engine/storage/Files.h"

namespace engine {

// Each text follows its length, so it may hold any byte.
Snapshot::Snapshot(const Values& values) {
    for (const auto& [key, value] : values)
        mText += std::to_string(key.size()) + ' ' + std::to_string(value.size()) + ':' + key + value + '\n';
    mChecksum = int32_t(HashOf(mText) % INT32_MAX) + 1;
}

bool Snapshot::Write(const std::filesystem::path& file) const {
    return Files::Write(file, std::to_string(mChecksum) + '\n' + mText);
}

std::optional<Snapshot::Values> Snapshot::Read(const std::filesystem::path& file) {
    std::string text = Resources::ReadFile(file).value_or("");
    std::istringstream stream(text);
    int32_t checksum = 0;
    stream >> checksum;
    Values values;
    for (size_t keySize, valueSize;
         stream >> keySize >> valueSize && std::max(keySize, valueSize) < text.size();) {
        std::string both(keySize + valueSize, '\0');
        stream.ignore().read(both.data(), std::streamsize(both.size()));
        values[both.substr(0, keySize)] = both.substr(keySize);
    }
    if (Snapshot(values).Checksum() != checksum) return std::nullopt;
    return values;
}

}  // namespace engine
