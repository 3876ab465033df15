#pragma once
#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/SkeletonSway.h"

namespace engine {

// One animation on a track, from when it is set until another takes its place.
struct TrackEntry {
    const SkeletonAnimation* animation = nullptr;  // none shows what the tracks below show
    int track = 0;
    bool loop = false;
    float mix = 0;                 // seconds in which it takes over from what the track showed before
    Event<TrackEntry&> completed;  // at the end of each pass
    Event<TrackEntry&, const SkeletonEvent&> keyEvent;

    std::string_view Name() const { return animation ? std::string_view(animation->name) : ""; }
    float TrackTime() const { return float(mTime); }  // since it began
    float AnimationTime() const;                      // within its animation
    // Jumps there; what lies between is not raised. Seen after the next Advance, even by 0.
    void SetTrackTime(float seconds);

private:
    friend class SkeletonPlayer;
    double PassLength() const;
    double mTime = 0, mStart = 0;  // mStart: when it is queued, the time of the one before at which it begins
    float mDelay = 0;
    int mPasses = 0;
    size_t mNextEvent = 0;
};

// Plays the animations of a figure. Tracks lie on top of each other: the rows of a higher one win. Draws
// nothing itself; a renderer asks for the places of the parts.
//
// A name that the figure lacks is logged once and changes nothing. What Set and Queue return then belongs to
// no track, so that callers need no check.
class SkeletonPlayer {
public:
    static constexpr int kTracks = 5;

    SkeletonPlayer() = default;
    explicit SkeletonPlayer(SkeletonRef data) { SetData(std::move(data)); }
    SkeletonPlayer(const SkeletonPlayer&) = delete;
    SkeletonPlayer& operator=(const SkeletonPlayer&) = delete;

    // Begins anew with this figure, or with none: no animations, the first skin.
    void SetData(SkeletonRef data);
    const SkeletonRef& Data() const { return mData; }

    // Begins at once, and again if it already plays.
    TrackEntry& Set(int track, std::string_view animation, bool loop);
    // Begins so many seconds after the last one of the track began; with 0 when that one has finished its
    // pass.
    TrackEntry& Queue(int track, std::string_view animation, bool loop, float delay = 0);
    // Fades to what the tracks below show.
    TrackEntry& SetEmpty(int track, float mix = 0);
    void Clear(int track);           // at once, with all that is queued
    TrackEntry* Current(int track);  // none when nothing was set
    float timeScale = 1, defaultMix = 0.1f;

    // Raises the key events and completions that the time passes, in order, inside the call. Listeners may do
    // anything, setting another animation included. By 0 it only poses the figure anew.
    void Advance(float seconds);
    Event<TrackEntry&> completed;
    Event<TrackEntry&, const SkeletonEvent&> keyEvent;

    void SetSkin(std::string_view name);
    const std::string& Skin() const;
    // Shows a variant of a part in place of the plain one, or "none"; an empty name shows the plain one
    // again.
    void SetAttachment(std::string_view slot, std::string_view variant);
    void ResetAttachments();

    // Turns the bones that aim, in degrees above the level.
    void SetAim(float degrees);
    // The angle that points the barrel at a place of the drawing.
    float AimAt(Vec2 place) const;
    // The figure went so far over the field, in pixels of the drawing; loose parts lag behind.
    void MoveBy(Vec2 way) { mSway.MoveBy(way); }
    // Loose parts hang still again, as after a jump.
    void Rest() { mSway.Rest(); }

    // Queries; 0 or nothing for a name that is not there.
    bool HasAnimation(std::string_view name) const { return mData && mData->FindAnimation(name); }
    float Duration(std::string_view animation) const;
    std::vector<float> EventTimes(std::string_view animation, std::string_view event) const;

    // The pose as it stands now. Places are those of the drawing.
    std::span<const Affine> BonePlaces();
    std::span<const int> ShownParts();  // in drawing order
    int SkinIndex() const { return mSkin; }
    Vec2 Point(std::string_view name);  // the ground below the figure when there is no such point

private:
    struct Track {
        std::shared_ptr<TrackEntry> current;
        std::vector<std::shared_ptr<TrackEntry>> queue;
        float fadeTime = 0;
        uint64_t fadeBones = 0;  // those that the fade is about
        SkeletonPose from;       // what it showed when the current entry began
    };

    void MakeRoom();
    std::shared_ptr<TrackEntry> FreshEntry();
    std::shared_ptr<TrackEntry> MakeEntry(int track, std::string_view animation, bool loop);
    void Begin(Track& track, std::shared_ptr<TrackEntry> entry);
    void SetStart(Track& track);
    void AdvanceTrack(Track& track, double seconds);
    bool Raise(Track& track, const std::shared_ptr<TrackEntry>& entry, double until);
    void Mix(int tracks, SkeletonPose& pose) const;
    void Update();

    SkeletonRef mData;
    bool mChanged = true;
    size_t mTracksInUse = 0;  // those above have never played
    SkeletonSway mSway;
    std::array<Track, kTracks> mTracks;
    std::shared_ptr<TrackEntry> mNoEntry;
    std::vector<std::shared_ptr<TrackEntry>> mEntries;  // all that were made
    std::vector<int> mAttachments;                      // a variant for each slot
    int mSkin = 0;
    float mAim = 0;

    SkeletonPose mPose;
    std::vector<Affine> mPlaces;
    std::vector<int> mSlotParts, mShownParts;
};

}  // namespace engine
