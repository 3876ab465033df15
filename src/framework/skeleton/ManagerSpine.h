#pragma once
#include <array>
#include <string>

#include "engine/skeleton/SkeletonFigure.h"

namespace CoreGameBase::UI {

// Gives the figure on its object one callback for the end and one for the events of each track. Without a
// figure it does nothing.
//
//     spine->PlayAnim("open", false);
//     spine->SetDoneEvent({this, &Chest::Pay});  // afterwards, since playing forgets the callbacks
class ManagerSpine : public engine::Component {
public:
    enum class Kind { None = -1, NotLookedUp, InWorld, OnScreen };

    FIELDS(ManagerSpine)

    Kind Status();  // of its figure, which is looked up once
    void SetActive(bool on) { GetObject()->SetActive(on); }
    float TimeScale();
    void TimeScale(float scale);

    // Without playAgain, the animation that is on the track goes on and keeps its callbacks.
    void PlayAnim(std::string_view name, bool loop, bool playAgain = false, int track = 0);
    std::string AnimName(int track = 0);
    void Clear(int track);  // below 0: all of them
    void SetTime(int track, float seconds);
    void SetDoneEvent(engine::Delegate<void()> callback, int track = 0);
    void SetAnimEvent(engine::Delegate<void(const std::string&)> callback, int track = 0);

    void SetSkin(std::string_view name);
    void SetAttachment(std::string_view slot, std::string_view attachment);

    // Of the animation on the track. Both give -1 without a figure, and the time also without such an event.
    int GetNumOfEvent(std::string_view name, int track = 0);
    float GetTimeOfEvent(std::string_view name, int track = 0);

private:
    struct Callbacks {
        engine::Delegate<void()> done;
        engine::Delegate<void(const std::string&)> event;
    };
    static constexpr int kTracks = engine::SkeletonPlayer::kTracks;
    static bool IsTrack(int track) { return track >= 0 && track < kTracks; }

    engine::SkeletonPlayer* Player();  // none without a figure
    void RaiseDoneEvent(engine::TrackEntry& entry);
    void RaiseAnimEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);

    Kind status = Kind::NotLookedUp;
    std::array<Callbacks, kTracks> mCallbacks;
};

}  // namespace CoreGameBase::UI
