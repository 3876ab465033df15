#pragma once
#include <optional>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

namespace Utilities::Common {

class OcclusionCulledRenderer;

// Switches off what the main camera does not see, whenever that camera has moved.
class OcclusionCuller : public engine::Component {
public:
    FIELDS(OcclusionCuller, mainCamera)
    engine::Ref<engine::Camera> mainCamera;  // the scene's main one if none is named

    static OcclusionCuller* Instance();  // of the loaded scenes

    void Register(OcclusionCulledRenderer* entry);
    void UnRegister(OcclusionCulledRenderer* entry);
    int VisibleCount() const { return mVisibleCount; }
    // What the camera saw at the last look; none before the first.
    const std::optional<engine::Rect>& View() const { return mView; }

    void LateUpdate() override;
    void OnDisable() override;  // everything is visible again

private:
    std::optional<engine::Rect> mView;
    int mVisibleCount = 0;
    std::vector<engine::Ref<OcclusionCulledRenderer>> mEntries;
};

// Marks what may be switched off while it is out of sight. A static entry is only looked at once, when it is
// made.
class OcclusionCulledRenderer : public engine::Component {
public:
    enum class RendererCachingScheme { Self, Manual, Children };

    FIELDS(OcclusionCulledRenderer, isStatic, renderers, scheme)
    bool isStatic = false;
    std::vector<engine::Ref<engine::Drawable>> renderers;
    RendererCachingScheme scheme = RendererCachingScheme::Self;  // where the renderers come from

    void MakeVisible() { SetVisible(true); }
    void MakeInvisible() { SetVisible(false); }
    bool InSidePlanes(const engine::Rect& view) const;

    void OnCreate() override;
    void OnDestroy() override;

private:
    void SetVisible(bool visible);
    void CacheRenderers();
};

}  // namespace Utilities::Common
