#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/JsonFwd.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/skeleton/SkeletonArt.h"

namespace engine {

class SkeletonData;
using SkeletonRef = std::shared_ptr<const SkeletonData>;

// A cut-out figure as its files describe it: bones, drawn parts, skins and animations. Read once and shared
// by all who play it. Many figures share a rig and change only their own joints, bones and rows.
//
// Places are those of the drawing: pixels, y down.
class SkeletonData {
public:
    struct Bone {
        std::string name;
        int parent;  // comes before its children; -1 for none
        Vec2 joint;
        bool sways;  // itself or with a parent
    };
    struct Point {
        int bone;
        Vec2 place;
    };
    struct Reach {  // this bone turns and stretches so that its drawn end stays on the other one
        int bone, target;
        Vec2 end, direction;  // from the joint to the end
        float length;
    };
    struct Sway {
        int bone;
        Vec2 tip;
        float seconds;  // per swing
    };
    struct AimShare {
        int bone;
        float share;
    };

    // By its path below assets/ ("characters/guard"). A broken file is logged and gives none.
    static SkeletonRef Load(const std::string& path);

    // None where there is no such name.
    const SkeletonAnimation* FindAnimation(std::string_view name) const;
    const SkeletonEvent* FindEvent(std::string_view name) const;
    int FindSkin(std::string_view name) const;  // -1
    int FindSlot(std::string_view name) const;  // -1
    int FindVariant(std::string_view name) const;
    const Point* FindPoint(std::string_view name) const;
    // Once for each name.
    void LogMissing(const char* kind, std::string_view name) const;
    // The part that a slot shows; -1 for none.
    int PartOf(int slot, int variant, int skin) const;
    // The picture of a part in the colours of a skin, made when it is first asked for; none when it is empty.
    const Sprite* PartSprite(int part, int skin) const;

    // Where the pose puts what is drawn on each bone.
    void Place(const SkeletonPose& pose, std::vector<Affine>& places) const;
    // The same again for the bones that sway, after their turns have changed.
    void PlaceSwaying(const SkeletonPose& pose, std::vector<Affine>& places) const;
    // Last of all, the bones that hold on to others.
    void PlaceReaching(std::vector<Affine>& places) const;

    std::string path;
    std::vector<Bone> bones;
    std::vector<Reach> reaches;
    std::vector<Sway> sways;
    std::vector<AimShare> aim;
    std::map<std::string, Point, std::less<>> points;
    std::map<std::string, SkeletonAnimation, std::less<>> animations;
    std::map<std::string, SkeletonEvent, std::less<>> events;
    std::vector<std::string> slots, variants, skins;  // variant 0 is the plain one
    float size = 1;                                   // against the rig's own figure
    Vec2 ground;                                      // where the figure stands
    SkeletonArt art;
    std::vector<SkeletonArt::Colors> skinColors;
    std::vector<int> partOf;  // by slot, variant and skin

private:
    struct PartPicture {
        bool made = false;
        SpriteRef sprite;
    };
    mutable std::vector<PartPicture> mPictures;          // by skin and part
    mutable std::map<std::string, SpriteRef> mSpriteOf;  // by text: skins share what they leave as it is
    mutable std::set<std::string> mMissing;
    void PlaceBone(size_t bone, const SkeletonPose& pose, std::vector<Affine>& places) const;
};

template <>
struct JsonValue<SkeletonRef> {
    static void Read(const Json& json, SkeletonRef& value, const JsonPlace& place);
    static Json Write(const SkeletonRef& value);
};

}  // namespace engine
