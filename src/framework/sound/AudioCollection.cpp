/*
 * Looks up sounds in two collections that are loaded as resources under their type names. Lookups
 * by name or id take the first match from the front, so a later duplicate is reached by its place
 * only. What is not found comes back as null, and callers can pass it on without knowing why.
 */
#include "framework/sound/AudioCollection.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "framework/common/Text.h"

using engine::SoundRef;

namespace Utilities::Components {
namespace {

// If the resource cannot be loaded, an empty collection stands in, so callers get a valid
// reference and their lookups simply find nothing. It is static because the reference outlives
// this call.
template <class Collection>
const Collection& LoadCollection() {
    static const Collection none;
    auto* loaded = engine::Resources::Load<Collection>(Collection::kTypeName);
    return loaded ? *loaded : none;
}

}  // namespace

const AudioCollection& AudioCollection::Instance() { return LoadCollection<AudioCollection>(); }
const HybirdAudioCollection& HybirdAudioCollection::Instance() {
    return LoadCollection<HybirdAudioCollection>();
}

SoundRef AudioCollection::At(const std::vector<SoundRef>& clips, int index) {
    // The test for negative numbers comes before the cast to size_t, which would turn -1 into a
    // huge index.
    return index >= 0 && index < int(clips.size()) ? clips[size_t(index)] : nullptr;
}

SoundRef AudioCollection::Find(const std::vector<SoundRef>& clips, std::string_view name, int* index) {
    auto found = std::ranges::find_if(clips, [&](const SoundRef& clip) {
        // Empty references are skipped. For the path "sfx/click" the last slash is at 3 and the
        // name begins at 4; without a slash, npos + 1 wraps to 0 and the whole path is compared,
        // letter case included.
        return clip && std::string_view(clip->Path()).substr(clip->Path().rfind('/') + 1) == name;
    });
    if (index) *index = found == clips.end() ? -1 : int(found - clips.begin());
    return found == clips.end() ? nullptr : *found;
}

template <class Fits>
const HybirdAudioCollection::Clip* HybirdAudioCollection::Find(bool isMusic, int* index, Fits fits) const {
    const auto& clips = isMusic ? musicClips : SFXClips;
    auto found = std::ranges::find_if(clips, fits);
    if (index) *index = found == clips.end() ? -1 : int(found - clips.begin());
    // Points into the collection's own vector, so it holds only as long as that list is not
    // changed.
    return found == clips.end() ? nullptr : &*found;
}

const HybirdAudioCollection::Clip* HybirdAudioCollection::GetClip(std::string_view fileName, bool isMusic,
                                                                  int* index) const {
    // Lowered once here, while each clip's name is lowered during the search.
    std::string wanted = Common::ToLower(std::string(fileName));
    return Find(isMusic, index, [&](const Clip& clip) { return Common::ToLower(clip.fileName) == wanted; });
}
const HybirdAudioCollection::Clip* HybirdAudioCollection::GetClipById(int id, bool isMusic,
                                                                      int* index) const {
    return Find(isMusic, index, [&](const Clip& clip) { return clip.id == id; });
}
const HybirdAudioCollection::Clip* HybirdAudioCollection::GetClipByIndex(int index, bool isMusic) const {
    const auto& clips = isMusic ? musicClips : SFXClips;
    return index >= 0 && index < int(clips.size()) ? &clips[size_t(index)] : nullptr;
}

}  // namespace Utilities::Components
