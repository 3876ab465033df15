#pragma once
#include <memory>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/World.h"

namespace Utilities::Common {

// Loads and unloads scenes behind a loading bar.
class SceneLoader {
public:
    using OnProgress = engine::Delegate<void(float)>;
    using OnCompleted = engine::Delegate<void()>;

    // Progress goes from 0 to 1. With a minimum time (in seconds) the load itself fills four fifths of the
    // bar, beginning below 0, and the rest of the time the last fifth, evenly; that rest stands still with
    // the game. Completion comes before the new scene replaces the old one, which it does at once if
    // autoActive is set, else when the caller sets allowActivation of the load.
    //
    // An additive scene that is there already is complete at once, and there is no load.
    static std::shared_ptr<engine::SceneLoad> LoadScene(const std::string& scene, bool additive,
                                                        bool autoActive, OnProgress onProgress = {},
                                                        OnCompleted onCompleted = {},
                                                        float minimumSeconds = 0);
    // Within a few frames, unannounced; nothing when it is loaded already.
    static void LoadScene(const std::string& scene, bool additive);
    static void UnloadScene(const std::string& scene, OnProgress onProgress = {},
                            OnCompleted onCompleted = {});
};

}  // namespace Utilities::Common
