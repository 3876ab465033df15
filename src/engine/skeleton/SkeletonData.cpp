#include "engine/skeleton/SkeletonData.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {
namespace {

template <class Map>
auto* FindIn(Map& map, std::string_view name) {
    auto found = map.find(name);
    return found == map.end() ? nullptr : &found->second;
}
int IndexIn(const std::vector<std::string>& names, std::string_view name) {
    auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : int(found - names.begin());
}

// First to the joint and back, so that the bone turns and stretches about it.
Affine About(Vec2 joint, const SkeletonPose::Bone& bone) {
    Affine place =
        Affine::Place(joint + Vec2{bone[SkeletonPose::kX], bone[SkeletonPose::kY]}, bone[SkeletonPose::kTurn],
                      {bone[SkeletonPose::kScaleX], bone[SkeletonPose::kScaleY]});
    Vec2 back = place.Direction(joint);
    place.e -= back.x;
    place.f -= back.y;
    return place;
}

}  // namespace

const SkeletonAnimation* SkeletonData::FindAnimation(std::string_view name) const {
    return FindIn(animations, name);
}
const SkeletonEvent* SkeletonData::FindEvent(std::string_view name) const { return FindIn(events, name); }
const SkeletonData::Point* SkeletonData::FindPoint(std::string_view name) const {
    return FindIn(points, name);
}
int SkeletonData::FindSkin(std::string_view name) const { return IndexIn(skins, name); }
int SkeletonData::FindSlot(std::string_view name) const { return IndexIn(slots, name); }
int SkeletonData::FindVariant(std::string_view name) const { return IndexIn(variants, name); }

void SkeletonData::LogMissing(const char* kind, std::string_view name) const {
    std::string text = path + " has no " + kind + " \"" + std::string(name) + '"';
    if (mMissing.insert(text).second) Log::Warning(text);
}

int SkeletonData::PartOf(int slot, int variant, int skin) const {
    if (variant == SkeletonPose::kHidden) return -1;
    return partOf[(size_t(slot) * variants.size() + size_t(variant)) * skins.size() + size_t(skin)];
}

const Sprite* SkeletonData::PartSprite(int part, int skin) const {
    if (mPictures.empty()) mPictures.resize(skins.size() * art.parts.size());
    PartPicture& picture = mPictures[size_t(skin) * art.parts.size() + size_t(part)];
    if (!picture.made) {
        picture.made = true;
        std::string text = art.PartText(size_t(part), skinColors[size_t(skin)]);
        auto [entry, isNew] = mSpriteOf.try_emplace(std::move(text));
        if (isNew) entry->second = Sprite::FromSvg(entry->first);
        picture.sprite = entry->second;
    }
    return picture.sprite.get();
}

void SkeletonData::PlaceBone(size_t i, const SkeletonPose& pose, std::vector<Affine>& places) const {
    const Bone& bone = bones[i];
    Affine parent = bone.parent < 0 ? Affine{} : places[size_t(bone.parent)];
    bool asDrawn = pose.bones[i] == SkeletonPose::kAsDrawn;
    places[i] = asDrawn ? parent : parent * About(bone.joint, pose.bones[i]);
}

void SkeletonData::Place(const SkeletonPose& pose, std::vector<Affine>& places) const {
    places.resize(bones.size());
    for (size_t i = 0; i < bones.size(); ++i) PlaceBone(i, pose, places);
}

void SkeletonData::PlaceSwaying(const SkeletonPose& pose, std::vector<Affine>& places) const {
    for (size_t i = 0; i < bones.size(); ++i)
        if (bones[i].sways) PlaceBone(i, pose, places);
}

void SkeletonData::PlaceReaching(std::vector<Affine>& places) const {
    for (const Reach& reach : reaches) {
        Vec2 joint = bones[size_t(reach.bone)].joint;
        Vec2 from = places[size_t(reach.bone)] * joint;
        // The turn and stretch that bring the drawn way onto the wanted one.
        Vec2 way = places[size_t(reach.target)] * reach.end - from;
        float length = way.Length(), stretch = length / reach.length;
        Vec2 to = length > 0 ? way / length : Vec2{1, 0}, drawn = reach.direction;
        Affine place{stretch * to.x * drawn.x + to.y * drawn.y, stretch * to.y * drawn.x - to.x * drawn.y,
                     stretch * to.x * drawn.y - to.y * drawn.x, stretch * to.y * drawn.y + to.x * drawn.x};
        Vec2 back = from - place.Direction(joint);
        place.e = back.x, place.f = back.y;
        places[size_t(reach.bone)] = place;
    }
}

}  // namespace engine
