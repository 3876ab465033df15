/*
 * Plays entries on stacked tracks and turns them into bone places and a list of shown parts.
 * Advance moves the time of the tracks, raises events and completions and lets queued entries take
 * over. Set, Queue and SetEmpty hand entries to Begin, which keeps the pose seen so far as the
 * start of a fade. The final pose is worked out late: changes set mChanged, and BonePlaces,
 * ShownParts or Point run Update, which mixes the tracks from the lowest up and then adds aim,
 * sway and parts. Begin uses mPose as scratch room, so it must leave mChanged set.
 */
#include "engine/skeleton/SkeletonPlayer.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {
constexpr double kShortestPass = 1 / 60.0;  // a pose of no length can be looped too
constexpr float kMostAim = 75;
}  // namespace

// An entry without an animation lasts as long as its fade, so what is queued behind SetEmpty
// begins when the fade is done. The lower bound keeps divisions by this length from dividing by
// zero.
double TrackEntry::PassLength() const {
    return std::max(double(animation ? animation->duration : mix), kShortestPass);
}

// A loop of 1 s at 2.5 s gives 0.5; without a loop the last moment is held.
float TrackEntry::AnimationTime() const {
    if (!animation) return 0;
    if (loop) return float(mTime - std::floor(mTime / PassLength()) * PassLength());
    return float(std::min(mTime, double(animation->duration)));
}

// Sets the counters as if the time had been played: in a loop of 1 s, 2.5 gives two passes and
// skips the events before 0.5. One exactly at 0.5 is still raised by the next Advance. Without a
// loop, a jump past the end leaves the completion to be raised.
void TrackEntry::SetTrackTime(float seconds) {
    mTime = std::max(0.0f, seconds);
    mPasses = loop ? int(mTime / PassLength()) : 0;
    double inPass = mTime - mPasses * PassLength();
    mNextEvent = 0;
    while (animation && mNextEvent < animation->events.size() && animation->events[mNextEvent].time < inPass)
        ++mNextEvent;
}

void SkeletonPlayer::SetData(SkeletonRef data) {
    mData = std::move(data);
    mTracks = {};
    mSway.Rest();
    mAttachments.assign(mData ? mData->slots.size() : 0, SkeletonPose::kPlain);
    mSkin = mData ? std::max(0, mData->FindSkin("skin1")) : 0;
    // -1 agrees with the empty mShownParts, so Update sees a difference once a slot has a part,
    // and builds the list.
    mSlotParts.assign(mAttachments.size(), -1);
    mShownParts.clear();
    mAim = 0;
    mChanged = true;
    if (mData) MakeRoom();
}

// For all that the first track usually needs, so that no animation allocates when it is played.
void SkeletonPlayer::MakeRoom() {
    constexpr size_t kEntries = 4;  // one that ends, its successor, one queued and one being made
    mEntries.reserve(kEntries);
    while (mEntries.size() < kEntries) mEntries.push_back(std::make_shared<TrackEntry>());
    mTracks[0].queue.reserve(1);
    // Mixing no tracks gives the figure as drawn, at full size; the copy then gives `from` its
    // room.
    Mix(0, mPose);
    mTracks[0].from = mPose;
}

// Entries are used again, since a crowd changes its animations in every frame.
std::shared_ptr<TrackEntry> SkeletonPlayer::FreshEntry() {
    // A count of one means that just this pool holds the entry; tracks, queues, mNoEntry and a
    // running AdvanceTrack each add to it. A reference from Set or Queue may therefore come to
    // mean another animation once its entry has left the track.
    auto spent = std::ranges::find_if(mEntries, [](const auto& entry) { return entry.use_count() == 1; });
    if (spent == mEntries.end()) return mEntries.emplace_back(std::make_shared<TrackEntry>());
    **spent = {};
    return *spent;
}

// Returns null when the name or the track does not fit. The entry is then parked in mNoEntry, so
// that the caller has something alive to return while the track stays untouched.
std::shared_ptr<TrackEntry> SkeletonPlayer::MakeEntry(int track, std::string_view animation, bool loop) {
    const SkeletonAnimation* found = mData ? mData->FindAnimation(animation) : nullptr;
    if (mData && !found) mData->LogMissing("animation", animation);
    auto entry = FreshEntry();
    entry->animation = found;
    entry->track = track;
    entry->loop = loop;
    entry->mix = defaultMix;
    bool fits = found && track >= 0 && track < kTracks;
    if (!fits) mNoEntry = entry;
    return fits ? entry : nullptr;
}

TrackEntry& SkeletonPlayer::Set(int track, std::string_view animation, bool loop) {
    auto entry = MakeEntry(track, animation, loop);
    if (!entry) return *mNoEntry;
    mTracks[size_t(track)].queue.clear();
    Begin(mTracks[size_t(track)], entry);
    return *entry;
}

TrackEntry& SkeletonPlayer::Queue(int index, std::string_view animation, bool loop, float delay) {
    auto entry = MakeEntry(index, animation, loop);
    if (!entry) return *mNoEntry;
    Track& track = mTracks[size_t(index)];
    entry->mDelay = delay;
    if (!track.current) {
        Begin(track, entry);
    } else {
        track.queue.push_back(entry);
        // A start is reckoned from the entry before, so later ones get theirs when Begin makes
        // their predecessor current.
        if (track.queue.size() == 1) SetStart(track);
    }
    return *entry;
}

// With no animation Mix applies nothing for this track, so the fade runs from the old pose to that
// of the tracks below.
TrackEntry& SkeletonPlayer::SetEmpty(int index, float mix) {
    auto entry = FreshEntry();
    entry->track = index;
    entry->mix = mix;
    if (index < 0 || index >= kTracks) return *(mNoEntry = entry);
    mTracks[size_t(index)].queue.clear();
    Begin(mTracks[size_t(index)], entry);
    return *entry;
}

void SkeletonPlayer::Clear(int track) {
    if (track < 0 || track >= kTracks) return;
    mTracks[size_t(track)] = {};
    mChanged = true;
}

TrackEntry* SkeletonPlayer::Current(int track) {
    return track >= 0 && track < kTracks ? mTracks[size_t(track)].current.get() : nullptr;
}

void SkeletonPlayer::Begin(Track& track, std::shared_ptr<TrackEntry> entry) {
    auto bonesOf = [](const TrackEntry& e) { return e.animation ? e.animation->bones : 0; };
    if (mData && track.current) {
        bool fading = track.fadeTime < track.current->mix;
        // The fade covers what the old entry moved, what the new one moves and what an unfinished
        // fade was still moving: 0b0011 and 0b0110 give 0b0111. A bone left out would jump.
        uint64_t bones = bonesOf(*track.current) | bonesOf(*entry) | (fading ? track.fadeBones : 0);
        // Has to come before `current` is replaced: it catches this track and those below as they
        // look now, a half-done fade included.
        Mix(entry->track + 1, mPose);
        track.from = mPose;
        track.fadeBones = bones;
    } else {
        track.fadeBones = 0;
    }
    track.fadeTime = 0;
    mTracksInUse = std::max(mTracksInUse, size_t(entry->track) + 1);
    track.current = std::move(entry);
    if (!track.queue.empty()) SetStart(track);
    mChanged = true;
}

// A loop at 2.3 s with passes of 1 s is in its third, so the next entry starts at 3. A positive
// delay counts from the beginning of the current entry instead; if that moment is past, the next
// Advance begins it at once.
void SkeletonPlayer::SetStart(Track& track) {
    const TrackEntry& current = *track.current;
    TrackEntry& next = *track.queue.front();
    double passes = current.loop ? std::floor(current.mTime / current.PassLength()) + 1 : 1;
    next.mStart = next.mDelay > 0 ? next.mDelay : passes * current.PassLength();
}

void SkeletonPlayer::Advance(float seconds) {
    double scaled = double(seconds) * timeScale;
    // Written so that NaN fails too, while 0 goes through to pose the figure anew.
    if (!mData || !(scaled >= 0) || !std::isfinite(scaled)) return;
    SkeletonRef data = mData;  // a listener may set another
    mChanged = true;
    mSway.Advance(float(scaled));
    for (size_t i = 0; i < mTracksInUse; ++i) AdvanceTrack(mTracks[i], scaled);
}

// Cuts the time where the queued entry starts: with 0.25 s to go, the current one at 0.9 and the
// next due at 1, the current one gets 0.1 and the next 0.15. The copied pointer keeps the entry
// from being reused while listeners change the track.
void SkeletonPlayer::AdvanceTrack(Track& track, double seconds) {
    while (auto entry = track.current) {
        double until = entry->mTime + seconds;
        if (!track.queue.empty())
            until = std::min(until, std::max(entry->mTime, track.queue.front()->mStart));
        double step = until - entry->mTime;
        seconds -= step;
        track.fadeTime += float(step);
        entry->mTime = until;
        if (!Raise(track, entry, until)) return;
        // Looked at anew, since listeners may have queued or cleared entries.
        if (track.queue.empty() || track.queue.front()->mStart > entry->mTime) return;
        // Taken out first, because Begin sets the start of whatever then heads the queue.
        auto next = std::move(track.queue.front());
        track.queue.erase(track.queue.begin());
        Begin(track, std::move(next));
    }
}

// False when a listener has put something else on the track.
bool SkeletonPlayer::Raise(Track& track, const std::shared_ptr<TrackEntry>& entry, double until) {
    // An empty entry raises nothing, not even its completion.
    if (!entry->animation) return true;
    const auto& events = entry->animation->events;
    double length = entry->PassLength();
    // One round for each pass that the step touches. A loop of 1 s going from 0 to 2.25 has 2.25,
    // 1.25 and 0.25 as inPass, thus two completions and then the events up to 0.25.
    while (entry->loop || entry->mPasses == 0) {
        double inPass = until - entry->mPasses * length;
        while (entry->mNextEvent < events.size() && events[entry->mNextEvent].time <= inPass) {
            // The index moves on before listeners are called, so that an Advance from within does
            // not raise the event again.
            const SkeletonEvent& event = *events[entry->mNextEvent++].event;
            entry->keyEvent(*entry, event);
            keyEvent(*entry, event);
            // Setting the same animation again makes another entry, so that is noticed as well.
            if (track.current != entry) return false;
        }
        if (inPass < length) break;
        ++entry->mPasses;
        entry->mNextEvent = 0;
        entry->completed(*entry);
        completed(*entry);
        if (track.current != entry) return false;
        if (inPass == length) break;  // the next pass begins with the next step
    }
    return true;
}

void SkeletonPlayer::SetSkin(std::string_view name) {
    if (!mData) return;
    int skin = mData->FindSkin(name);
    if (skin < 0) return mData->LogMissing("skin", name);
    mSkin = skin;
    mChanged = true;
}

const std::string& SkeletonPlayer::Skin() const {
    static const std::string none;
    return mData ? mData->skins[size_t(mSkin)] : none;
}

void SkeletonPlayer::SetAttachment(std::string_view slot, std::string_view variant) {
    if (!mData) return;
    int index = mData->FindSlot(slot);
    if (index < 0) return mData->LogMissing("part", slot);
    const auto& parts = mData->art.parts;
    bool known = variant.empty() || variant == "none" ||
                 std::any_of(parts.begin(), parts.end(),
                             [&](const auto& p) { return p.slotIndex == index && p.variant == variant; });
    if (!known) return mData->LogMissing("part", std::string(slot) + '.' + std::string(variant));
    mAttachments[size_t(index)] = mData->FindVariant(variant);
    mChanged = true;
}

void SkeletonPlayer::ResetAttachments() {
    std::fill(mAttachments.begin(), mAttachments.end(), SkeletonPose::kPlain);
    mChanged = true;
}

void SkeletonPlayer::SetAim(float degrees) {
    // Giving the same angle in every frame costs no new pose.
    mChanged |= mAim != degrees;
    mAim = degrees;
}

float SkeletonPlayer::AimAt(Vec2 place) const {
    if (!mData || mData->aim.empty()) return 0;
    auto most = std::max_element(mData->aim.begin(), mData->aim.end(),
                                 [](const auto& a, const auto& b) { return a.share < b.share; });
    Vec2 pivot = mData->bones[size_t(most->bone)].joint, way = place - pivot;
    const SkeletonData::Point* muzzle = mData->FindPoint("muzzle");
    // The barrel lies beside the line from the pivot.
    float beside = muzzle && way.Length() > 0 ? (muzzle->place.y - pivot.y) / way.Length() : 0;
    // Measured in the drawing, where y grows downwards, hence the minus. With the place 100 to the
    // right and the muzzle 10 above the pivot, `beside` is -0.1 and the angle about -5.7 degrees.
    // The clamp keeps asin defined for places nearer than the barrel's offset.
    float angle = std::atan2(-way.y, way.x) + std::asin(std::clamp(beside, -1.0f, 1.0f));
    return std::clamp(angle * kRadiansToDegrees, -kMostAim, kMostAim);
}

float SkeletonPlayer::Duration(std::string_view animation) const {
    const SkeletonAnimation* found = mData ? mData->FindAnimation(animation) : nullptr;
    return found ? found->duration : 0;
}

std::vector<float> SkeletonPlayer::EventTimes(std::string_view animation, std::string_view event) const {
    std::vector<float> times;
    if (const SkeletonAnimation* found = mData ? mData->FindAnimation(animation) : nullptr)
        for (const auto& moment : found->events)
            if (moment.event->name == event) times.push_back(moment.time);
    return times;
}

// The span looks into mPlaces, so it is good until the pose is next worked out.
std::span<const Affine> SkeletonPlayer::BonePlaces() {
    Update();
    return mPlaces;
}
std::span<const int> SkeletonPlayer::ShownParts() {
    Update();
    return mShownParts;
}

Vec2 SkeletonPlayer::Point(std::string_view name) {
    if (!mData) return {};
    const SkeletonData::Point* point = mData->FindPoint(name);
    if (!point) {
        mData->LogMissing("point", name);
        return mData->ground;
    }
    return BonePlaces()[size_t(point->bone)] * point->place;
}

// What the lowest tracks show together.
void SkeletonPlayer::Mix(int tracks, SkeletonPose& pose) const {
    pose.bones.assign(mData->bones.size(), SkeletonPose::kAsDrawn);
    pose.shown.assign(mData->slots.size(), SkeletonPose::kPlain);
    for (int i = 0; i < tracks; ++i) {
        const Track& track = mTracks[size_t(i)];
        if (!track.current) continue;
        const TrackEntry& entry = *track.current;
        // The rows of a loop may have lengths of their own, so they see the whole time.
        if (entry.animation)
            entry.animation->Apply(entry.loop && entry.animation->loops ? entry.mTime : entry.AnimationTime(),
                                   pose);
        // This also keeps a mix of 0 from the division below.
        if (track.fadeBones == 0 || track.fadeTime >= entry.mix) continue;
        float share = track.fadeTime / entry.mix;
        for (size_t bone = 0; bone < pose.bones.size(); ++bone) {
            if (!(track.fadeBones >> bone & 1)) continue;
            auto& to = pose.bones[bone];
            const auto& from = track.from.bones[bone];
            // The short way round: from 350 to 10 is +20, not -340, so halfway gives 360 rather
            // than 180. Taken before the loop overwrites the target's turn.
            float turn = std::remainder(to[SkeletonPose::kTurn] - from[SkeletonPose::kTurn], 360.0f);
            for (size_t value = 0; value < to.size(); ++value)
                to[value] = Lerp(from[value], to[value], share);
            to[SkeletonPose::kTurn] = from[SkeletonPose::kTurn] + turn * share;
        }
    }
}

void SkeletonPlayer::Update() {
    if (!mChanged || !mData) return;
    mChanged = false;
    Mix(kTracks, mPose);
    // Upwards is against the clock, and the drawing's angles go with it.
    if (mAim != 0)
        for (const auto& aim : mData->aim)
            mPose.bones[size_t(aim.bone)][SkeletonPose::kTurn] -= mAim * aim.share;
    mData->Place(mPose, mPlaces);
    if (!mData->sways.empty()) {
        // Needs the places without sway to find where the tips would rest; the changed turns are
        // then placed again. PlaceReaching comes after both, so that it starts from the swaying
        // places.
        mSway.Apply(*mData, mPlaces, mPose);
        mData->PlaceSwaying(mPose, mPlaces);
    }
    mData->PlaceReaching(mPlaces);

    bool showsOthers = false;
    for (size_t slot = 0; slot < mSlotParts.size(); ++slot) {
        int variant = mPose.shown[slot], own = mAttachments[slot];
        // A variant from an animation wins over the attachment, unless the attachment hides the
        // slot.
        if (variant == SkeletonPose::kPlain || own == SkeletonPose::kHidden) variant = own;
        int part = mData->PartOf(int(slot), variant, mSkin);
        // With || the parts of the slots after the first difference would not be stored.
        showsOthers |= std::exchange(mSlotParts[slot], part) != part;
    }
    if (!showsOthers) return;
    mShownParts.clear();
    const auto& parts = mData->art.parts;
    // Going through the parts, not the slots, keeps the order of the art.
    for (size_t i = 0; i < parts.size(); ++i)
        if (mSlotParts[size_t(parts[i].slotIndex)] == int(i)) mShownParts.push_back(int(i));
}

}  // namespace engine
