#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "services/cloud/backup/SavedFileDefinition.h"

// The files of players in the cloud. The game has no such storage: it takes no file, and every file is empty.
class RFirebaseStorage {
public:
    enum class Outcome { Found, Missing, Failed };

    bool Initialized() const { return false; }
    void UploadBytes(const std::string& /*content*/, engine::Delegate<void(bool)> pOnFinished,
                     const SavedFileDefinition& /*file*/) {
        pOnFinished(false);
    }
    void DownloadBytes(engine::Delegate<void(Outcome, const std::string&)> pOnFinished,
                       const SavedFileDefinition& /*file*/) {
        pOnFinished(Outcome::Found, "");
    }
};
