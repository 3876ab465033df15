/*
 * Looks up the figure on first use, hooks into its player once, and passes the player's events on
 * to the callbacks kept for each track. Nearly every method goes through Player(), which triggers
 * that lookup and gives null without a figure, so no separate setup call is needed. Playing or
 * clearing a track drops its callbacks, so they have to be set after PlayAnim.
 */
#include "framework/skeleton/ManagerSpine.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"

namespace CoreGameBase::UI {

REGISTER_COMPONENT(ManagerSpine)

ManagerSpine::Kind ManagerSpine::Status() {
    // Both outcomes are remembered, None too: a figure that is added after the first call is not
    // found. It also keeps the two listeners below from being added twice, which would raise each
    // callback twice.
    if (status != Kind::NotLookedUp) return status;
    auto* figure = GetComponent<engine::SkeletonFigure>();
    if (!figure) return status = Kind::None;
    figure->Player().keyEvent.Add({this, &ManagerSpine::RaiseAnimEvent});
    figure->Player().completed.Add({this, &ManagerSpine::RaiseDoneEvent});
    return status = GetComponent<engine::SkeletonRenderer>() ? Kind::InWorld : Kind::OnScreen;
}

engine::SkeletonPlayer* ManagerSpine::Player() {
    auto* figure = Status() == Kind::None ? nullptr : GetComponent<engine::SkeletonFigure>();
    return figure ? &figure->Player() : nullptr;
}

float ManagerSpine::TimeScale() { return Player() ? Player()->timeScale : 1; }

void ManagerSpine::TimeScale(float scale) {
    if (Player()) Player()->timeScale = scale;
}

// ---- tracks

void ManagerSpine::PlayAnim(std::string_view name, bool loop, bool playAgain, int track) {
    // An empty track has the name "", so a first animation gets past the comparison.
    if (!Player() || !IsTrack(track) || (!playAgain && AnimName(track) == name)) return;
    SetActive(true);
    Player()->Set(track, name, loop);
    // The old callbacks belonged to the animation that was replaced and must not be raised by the
    // new one.
    mCallbacks[size_t(track)] = {};
}

std::string ManagerSpine::AnimName(int track) {
    engine::TrackEntry* entry = Player() && IsTrack(track) ? Player()->Current(track) : nullptr;
    return entry ? std::string(entry->Name()) : "";
}

void ManagerSpine::Clear(int track) {
    for (int i = 0; i < kTracks && Player(); ++i) {
        if (track >= 0 && i != track) continue;
        mCallbacks[size_t(i)] = {};
        Player()->SetEmpty(i);
    }
}

void ManagerSpine::SetTime(int track, float seconds) {
    // A name that is not empty proves that there are a figure, a valid track and a current entry,
    // so Current needs no check of its own.
    if (!AnimName(track).empty()) Player()->Current(track)->SetTrackTime(seconds);
}

void ManagerSpine::SetDoneEvent(engine::Delegate<void()> callback, int track) {
    if (Player() && IsTrack(track)) mCallbacks[size_t(track)].done = std::move(callback);
}

void ManagerSpine::SetAnimEvent(engine::Delegate<void(const std::string&)> callback, int track) {
    if (Player() && IsTrack(track)) mCallbacks[size_t(track)].event = std::move(callback);
}

void ManagerSpine::RaiseDoneEvent(engine::TrackEntry& entry) {
    // An entry whose name differs from the animation now on the track is ignored, so a replaced
    // animation does not raise the callback of its successor.
    if (entry.Name() == AnimName(entry.track)) mCallbacks[size_t(entry.track)].done();
}

void ManagerSpine::RaiseAnimEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event) {
    mCallbacks[size_t(entry.track)].event(event.name);
}

int ManagerSpine::GetNumOfEvent(std::string_view name, int track) {
    return Player() ? int(Player()->EventTimes(AnimName(track), name).size()) : -1;
}

float ManagerSpine::GetTimeOfEvent(std::string_view name, int track) {
    // The count must be above 0 before front() may be used; this covers both the -1 for no figure
    // and the 0 for no such event.
    return GetNumOfEvent(name, track) > 0 ? Player()->EventTimes(AnimName(track), name).front() : -1;
}

// ---- looks

void ManagerSpine::SetSkin(std::string_view name) {
    if (!Player()) return;
    Player()->SetSkin(name);
    Player()->ResetAttachments();
}

void ManagerSpine::SetAttachment(std::string_view slot, std::string_view attachment) {
    if (Player()) Player()->SetAttachment(slot, attachment);
}

}  // namespace CoreGameBase::UI
