#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "services/cloud/SavedFileDefinition.h"

// The files of players in the cloud. There is no such storage yet.
class RFirebaseStorage {
public:
    bool Initialized() const { return false; }
    void UploadBytes(const std::string& /*content*/, engine::Delegate<void(bool)> onFinished,
                     const SavedFileDefinition& /*file*/) {
        onFinished(false);
    }
};

// The way to all cloud services. None is connected yet, and whoever asks is told so.
class RFirebaseManager {
public:
    static void Init(engine::Delegate<void(bool)> onFinished = {}) { onFinished(false); }
    static RFirebaseStorage& storage() {
        static RFirebaseStorage storage;
        return storage;
    }
    static void CheckConnection(engine::Delegate<void(bool)> onConnected) { onConnected(false); }
    static void DownloadFile(const SavedFileDefinition& /*file*/,
                             engine::Delegate<void(const std::string&)> /*onFound*/,
                             engine::Delegate<void()> /*onNotFound*/, engine::Delegate<void()> onFailed) {
        onFailed();
    }
};
