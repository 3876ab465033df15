#pragma once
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
    // None before there is a camera.
    const engine::Rect* View() const { return mainCamera ? &mView : nullptr; }

    void LateUpdate() override;
    void OnDisable() override;  // everything is visible again

private:
    engine::Rect mView;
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

    void SetVisible(bool visible);
    bool IsInside(const engine::Rect& view) const;

    void OnCreate() override;
    void OnDestroy() override;

private:
    void CacheRenderers();
};

}  // namespace Utilities::Common
