/*
 * Hides renderers that lie outside the main camera's view. Entries that are not static register
 * with the one culler when they are created and leave it when they are destroyed. After each
 * change of the view the culler tests its entries against the new rectangle and switches their
 * renderers. Disabling the culler shows its entries again.
 */
#include "framework/scene/OcclusionCuller.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace Utilities::Common {

REGISTER_COMPONENT(OcclusionCuller)
REGISTER_COMPONENT(OcclusionCulledRenderer)

OcclusionCuller* OcclusionCuller::Instance() {
    static engine::Ref<OcclusionCuller> instance;
    // Searched for again whenever the reference is empty, as it is before the first find or once
    // the culler is gone.
    if (!instance) instance = engine::World::FindComponent<OcclusionCuller>();
    return instance;
}

void OcclusionCuller::Register(OcclusionCulledRenderer* entry) {
    if (std::ranges::find(mEntries, engine::Ref(entry)) == mEntries.end()) mEntries.push_back(entry);
}
void OcclusionCuller::UnRegister(OcclusionCulledRenderer* entry) { std::erase(mEntries, engine::Ref(entry)); }

void OcclusionCuller::LateUpdate() {
    if (!mainCamera) mainCamera = engine::Camera::Main();
    if (!mainCamera) return;
    engine::Rect view = mainCamera->View();
    // The states of the entries and mVisibleCount belong to the view last stored, so an unchanged
    // view costs only this comparison.
    if (view == mView) return;
    mView = view;
    mVisibleCount = 0;
    for (const auto& entry : mEntries) {
        if (!entry) continue;
        bool visible = entry->InSidePlanes(view);
        visible ? entry->MakeVisible() : entry->MakeInvisible();
        mVisibleCount += visible;
    }
}

void OcclusionCuller::OnDisable() {
    for (const auto& entry : mEntries)
        if (entry) entry->MakeVisible();
    // Forgetting the view makes the next LateUpdate test the entries even if the camera has not
    // moved meanwhile.
    mView.reset();
}

void OcclusionCulledRenderer::OnCreate() {
    CacheRenderers();
    OcclusionCuller* culler = OcclusionCuller::Instance();
    if (!culler) return;
    if (!isStatic) culler->Register(this);
    // Under a still camera LateUpdate tests nothing, so an entry created then is judged here.
    // Before the first view is known it stays as it is.
    if (culler->View() && !InSidePlanes(*culler->View())) MakeInvisible();
}
void OcclusionCulledRenderer::OnDestroy() {
    if (OcclusionCuller* culler = OcclusionCuller::Instance()) culler->UnRegister(this);
}

void OcclusionCulledRenderer::SetVisible(bool visible) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->SetEnabled(visible);
}

bool OcclusionCulledRenderer::InSidePlanes(const engine::Rect& view) const {
    // One overlapping renderer keeps the whole entry visible; an entry without renderers counts as
    // outside.
    return std::ranges::any_of(
        renderers, [&](const auto& renderer) { return renderer && renderer->WorldBounds().Overlaps(view); });
}

void OcclusionCulledRenderer::CacheRenderers() {
    // The list is then the one set by hand and must not be cleared.
    if (scheme == RendererCachingScheme::Manual) return;
    renderers.clear();
    if (scheme == RendererCachingScheme::Children) {
        for (auto* renderer : GetObject()->GetComponentsInChildren<engine::Drawable>())
            renderers.push_back(renderer);
    } else if (auto* renderer = GetComponent<engine::Drawable>()) {
        renderers.push_back(renderer);
    } else {
        engine::Log::Warning(GetObject()->Name() +
                             " has DistanceCulledRenderer component with SELF caching scheme but has no "
                             "renderer component!");
    }
}

}  // namespace Utilities::Common
