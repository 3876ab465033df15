/*
 * Builds the place of a stored file and a one-line text of the notes beside it.
 */
#pragma once
#include <string>
#include <utility>
#include <vector>

// A file of the cloud storage, with what is noted beside it: "userId=p1\userName=Ann".
struct SavedFileDefinition {
    SavedFileDefinition(std::string rootFolder, std::string fileName,
                        const std::vector<std::pair<std::string, std::string>>& notes)
        : rootFolder(std::move(rootFolder)), fileName(std::move(fileName)) {
        for (const auto& [key, value] : notes) {
            // A pair with an empty half is left out whole, separator too: a=1, b with no value and
            // c=3 give "a=1\c=3".
            if (key.empty() || value.empty()) continue;
            metaData += (metaData.empty() ? "" : "\\") + key + "=" + value;
        }
    }
    std::string GetStorageLocation(const std::string& bucket) const {
        return bucket + "/" + rootFolder + "/" + fileName;
    }

    std::string rootFolder, fileName, metaData;
};
