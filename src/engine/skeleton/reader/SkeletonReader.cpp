#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/skeleton/reader/SkeletonAnimationBuilder.h"

namespace engine {
namespace {

// A figure with what stands below its path, so that Resources keeps it.
struct Asset {
    SkeletonRef skeleton;
};

// Puts a rig and the differences of one character together.
class Reader {
public:
    Reader(const skeletonfile::Skeleton& own, const JsonPlace& place) : mOwn(own), mPlace(place) {}

    SkeletonRef Read() {
        std::string path(mPlace.name);
        std::string folder = path.substr(0, path.find_last_of('/') + 1);
        mRigPath = folder + mOwn.rig + ".rig";
        if (!mOwn.rig.empty()) {
            auto* rig = Resources::Load<skeletonfile::Skeleton>(mRigPath);
            if (!rig) return nullptr;
            mRig = *rig;
        }
        mData->path = path;
        const std::string drawing = folder + mOwn.art;
        auto svg = Resources::ReadFile(Resources::Root() / drawing);
        if (!svg || !mData->art.Read(*svg)) {
            mPlace.Member("art").Expected(svg ? "a drawing with parts"
                                              : "a drawing, and there is no " + drawing);
            return nullptr;
        }
        if (!ReadBones() || !ReadParts() || !ReadHolds()) return nullptr;
        ReadAnimations();
        return mData;
    }

private:
    // The rig's entries with this character's in their place.
    template <class T>
    std::map<std::string, T> Joined(std::map<std::string, T> skeletonfile::Skeleton::*field) const {
        std::map<std::string, T> joined = mOwn.*field;
        joined.insert((mRig.*field).begin(), (mRig.*field).end());
        return joined;
    }
    int FindBone(const std::string& name, const char* field, const std::string& entry) {
        for (size_t i = 0; i < mData->bones.size(); ++i)
            if (mData->bones[i].name == name) return int(i);
        mPlace.Member(field).Member(entry).Expected("a bone instead of \"" + name + '"');
        mGood = false;
        return 0;
    }
    static int Index(std::vector<std::string>& names, const std::string& name) {
        auto found = std::find(names.begin(), names.end(), name);
        if (found == names.end()) found = names.insert(names.end(), name);
        return int(found - names.begin());
    }

    bool ReadBones() {
        auto bones = Joined(&skeletonfile::Skeleton::bones);
        auto height = [&] {
            return bones.contains("body") ? bones["root"].place.y - bones["body"].place.y : 0;
        };
        if (!bones.contains("root")) {
            mPlace.Member("bones").Expected("a bone \"root\" on the ground");
            return false;
        }
        float rigHeight = height();
        for (const auto& [name, joint] : mOwn.joints) {
            if (!bones.contains(name)) {
                mPlace.Member("joints").Member(name).Expected("the name of a bone");
                return false;
            }
            bones[name].place = joint;
        }
        mData->size = rigHeight != 0 ? height() / rigHeight : 1;
        mData->ground = bones["root"].place;

        // Parents first.
        while (mData->bones.size() < bones.size()) {
            size_t before = mData->bones.size();
            for (const auto& [name, bone] : bones) {
                auto find = [&](const std::string& wanted) {
                    return std::find_if(mData->bones.begin(), mData->bones.end(),
                                        [&](const auto& other) { return other.name == wanted; });
                };
                if (find(name) != mData->bones.end()) continue;
                auto parent = find(bone.bone);
                if (!bone.bone.empty() && parent == mData->bones.end()) continue;
                int index = bone.bone.empty() ? -1 : int(parent - mData->bones.begin());
                mData->bones.push_back({name, index, bone.place, false});
            }
            if (mData->bones.size() == before || mData->bones.size() > 64) {
                mPlace.Member("bones").Expected("at most 64 bones that all hang on \"root\"");
                return false;
            }
        }
        return true;
    }

    bool ReadParts() {
        auto& slots = mSlots = Joined(&skeletonfile::Skeleton::slots);
        mData->variants = {""};
        auto skins = Joined(&skeletonfile::Skeleton::skins);
        for (const auto& [name, colors] : skins) Index(mData->skins, name);
        for (auto& part : mData->art.parts) {
            part.slotIndex = Index(mData->slots, part.slot);
            auto bone = slots.find(part.slot);
            part.bone = FindBone(bone == slots.end() ? part.slot : bone->second, "slots", part.slot);
            Index(mData->variants, part.variant);
            if (!part.skin.empty()) Index(mData->skins, part.skin);
        }
        if (mData->skins.empty()) mData->skins = {"skin1"};
        for (const std::string& skin : mData->skins) mData->skinColors.push_back(skins[skin]);
        for (const std::string& slot : mData->slots)
            for (const std::string& variant : mData->variants)
                for (const std::string& skin : mData->skins) {
                    int part = FindPart(slot, variant, skin);
                    mData->partOf.push_back(part >= 0 ? part : FindPart(slot, variant, ""));
                }
        return mGood;
    }

    int FindPart(const std::string& slot, const std::string& variant, const std::string& skin) const {
        const auto& parts = mData->art.parts;
        auto found = std::find_if(parts.begin(), parts.end(), [&](const auto& part) {
            return part.slot == slot && part.variant == variant && part.skin == skin;
        });
        return found == parts.end() ? -1 : int(found - parts.begin());
    }

    bool ReadHolds() {
        for (const auto& [name, entry] : Joined(&skeletonfile::Skeleton::reach)) {
            int bone = FindBone(name, "reach", name);
            Vec2 way = entry.place - mData->bones[size_t(bone)].joint;
            if (way.Length() == 0) {
                mPlace.Member("reach").Member(name).Expected("a place away from the joint");
                return false;
            }
            mData->reaches.push_back(
                {bone, FindBone(entry.bone, "reach", name), entry.place, way / way.Length(), way.Length()});
        }
        for (const auto& [name, entry] : Joined(&skeletonfile::Skeleton::points))
            mData->points[name] = {FindBone(entry.bone, "points", name), entry.place};
        for (const auto& [name, entry] : Joined(&skeletonfile::Skeleton::sway)) {
            int bone = FindBone(name, "sway", name);
            if (!(entry.z >= 0.1f)) {
                mPlace.Member("sway").Member(name).Expected("[x, y, seconds per swing], 0.1 or more");
                return false;
            }
            mData->sways.push_back({bone, entry, entry.z});
            mData->bones[size_t(bone)].sways = true;
        }
        for (auto& bone : mData->bones)
            if (bone.parent >= 0) bone.sways |= mData->bones[size_t(bone.parent)].sways;
        for (const auto& [name, share] : mOwn.aim.empty() ? mRig.aim : mOwn.aim)
            mData->aim.push_back({FindBone(name, "aim", name), share});
        return mGood;
    }

    void ReadAnimations() {
        for (const auto* file : mFiles)
            for (const auto& [name, json] : file->animations.items()) Table(name);
        JsonPlace animations = mPlace.Member("animations");
        for (const auto& [name, table] : mTables)
            SkeletonAnimationBuilder(*mData, table, animations.Member(name)).Build(name);
    }
    // The rig's table with this character's rows. Where one of them only names another animation, that is
    // taken as this character plays it.
    const skeletonfile::Animation& Table(const std::string& name) {
        auto [found, isNew] = mTables.try_emplace(name);
        skeletonfile::Animation& table = found->second;
        if (!isNew) return table;
        JsonPlace rigPlace{mRigPath};
        for (const auto* file : mFiles) {
            auto json = file->animations.find(name);
            if (json == file->animations.end()) continue;
            JsonPlace animations = (file == &mRig ? rigPlace : mPlace).Member("animations");
            JsonPlace place = animations.Member(name);
            if (json->is_string()) {
                std::string other = json->get<std::string>();
                if (mRig.animations.contains(other) || mOwn.animations.contains(other))
                    table = Table(other);
                else
                    place.Expected("the name of an animation");
                continue;
            }
            if (json->contains("t")) table = {};
            ReadJson(*json, table, place);
            if (file == &mRig) continue;  // whose rows may be of bones that this figure lacks
            for (const auto& [row, values] : json->items())
                if (values.is_object() && !IsKnownRow(row))
                    place.Member(row).Expected("a bone or a part of the drawing");
        }
        return table;
    }
    bool IsKnownRow(const std::string& name) const {
        return mSlots.contains(name) || mData->FindSlot(name) >= 0 ||
               std::any_of(mData->bones.begin(), mData->bones.end(),
                           [&](const auto& bone) { return bone.name == name; });
    }

    const skeletonfile::Skeleton& mOwn;
    const JsonPlace& mPlace;
    skeletonfile::Skeleton mRig;
    const skeletonfile::Skeleton* const mFiles[2] = {&mRig, &mOwn};
    std::string mRigPath;
    std::map<std::string, std::string> mSlots;
    std::map<std::string, skeletonfile::Animation> mTables;
    std::shared_ptr<SkeletonData> mData = std::make_shared<SkeletonData>();
    bool mGood = true;
};

}  // namespace

template <>
struct JsonValue<Asset> {
    static void Read(const Json& json, Asset& value, const JsonPlace& place) {
        skeletonfile::Skeleton file;
        ReadJson(json, file, place);
        value.skeleton = Reader(file, place).Read();
    }
};

SkeletonRef SkeletonData::Load(const std::string& path) {
    auto* asset = Resources::Load<Asset>(path);
    return asset ? asset->skeleton : nullptr;
}

void JsonValue<SkeletonRef>::Read(const Json& json, SkeletonRef& value, const JsonPlace& place) {
    if (!json.is_string()) return place.Expected("the path of a figure");
    value = SkeletonData::Load(json.get<std::string>());
}
Json JsonValue<SkeletonRef>::Write(const SkeletonRef& value) { return value ? value->path : ""; }

}  // namespace engine
