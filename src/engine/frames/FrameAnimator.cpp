/*
 * Plays keyed states on the objects below its own, with one state at a time on each layer.
 * OnCreate ties the keys of the file to the objects and notes how these were authored; Begin uses
 * that to undo the old state before it applies the new one. An update first looks at the changes
 * that wait for triggers and values, then moves the layers on in time, calls the operations that
 * were passed and applies the keys.
 */
#include "engine/frames/FrameAnimator.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace engine {

int FrameAnimator::Hash(std::string_view state) {
    uint32_t hash = 2166136261u;
    for (unsigned char letter : state) hash = (hash ^ letter) * 16777619u;
    return state.empty() ? 0 : int(hash);
}

// States may be played before the object is active for the first time.
void FrameAnimator::OnCreate() {
    if (mReady) return;
    // Set before anything else, since the Play at the end comes back here.
    mReady = true;
    mFile = states.empty() ? nullptr : Resources::Load<FrameStates>(states);
    if (!mFile) return;
    for (const auto& [name, file] : mFile->states) {
        // Layers keep pointers to these states, which stay valid because a std::map does not move
        // its entries.
        State& state = mStates[Hash(name)] = {&name, &file, {}};
        for (const auto& [path, keys] : file.keys) {
            Object* object = path.empty() ? GetObject() : GetObject()->Find(path);
            JsonPlace root{states}, place = root.Member(name);
            if (!object)
                place.Member("keys").Expected("an object \"" + path + "\" below " + GetObject()->Name());
            else if (keys.t.empty())
                place.Member(path).Expected("moments \"t\"");
            else
                state.rows.push_back({object, &keys, keys.Read(*object)});
        }
    }
    // The start state begins even if a Play for another one led here; that one then replaces it,
    // or joins it if it is on another layer.
    if (mLayers.empty()) Play(mFile->start);
}

void FrameAnimator::Play(std::string_view state) {
    OnCreate();
    if (!state.empty() && !mStates.contains(Hash(state)) && mMissing.insert(Hash(state)).second)
        return Log::Warning(GetObject()->Name() + " has no state \"" + std::string(state) + '"');
    Play(Hash(state));
}

void FrameAnimator::Play(int hash) {
    OnCreate();
    if (auto found = mStates.find(hash); found != mStates.end()) Begin(found->second);
}

bool FrameAnimator::HasState(std::string_view state) {
    OnCreate();
    return mStates.contains(Hash(state));
}

const std::string& FrameAnimator::CurrentState(int layer) const {
    static const std::string none;
    auto found = mLayers.find(layer);
    return found != mLayers.end() && found->second.state ? *found->second.state->name : none;
}

void FrameAnimator::Begin(const State& state) {
    Layer& layer = mLayers[state.file->layer];
    // The old state is undone first, so that objects the new one has no keys for do not stay as
    // the old one left them.
    if (layer.state)
        for (const Row& row : layer.state->rows)
            if (row.object) row.authored.Apply(0, *row.object);
    layer.state = &state;
    layer.time = 0;
    layer.over = false;
    ++layer.begun;
    for (const Row& row : state.rows)
        if (row.object) row.keys->Apply(0, *row.object);
}

void FrameAnimator::Update() {
    if (!mFile) return;
    Change();
    float seconds = speed * (unscaledTime ? Time::UnscaledDelta() : Time::Delta());
    for (auto& [index, layer] : mLayers)
        if (layer.state && !layer.over && seconds > 0) Advance(layer, seconds);
}

bool FrameAnimator::Fits(const FrameChange& change) const {
    if (!change.trigger.empty() && !std::ranges::count(mTriggers, change.trigger)) return false;
    auto to = mStates.find(Hash(change.to));
    if (to == mStates.end()) return false;
    const std::string& shown = CurrentState(to->second.file->layer);
    // A change without a from fits whatever is shown. If it has no trigger either, it must not fit
    // its own target, or the state would start anew in each update; with a trigger, a restart is
    // allowed.
    if (change.from.empty() ? change.trigger.empty() && shown == change.to : shown != change.from)
        return false;
    for (const auto& [name, value] : change.when) {
        auto own = mValues.find(name);
        if ((own == mValues.end() ? 0 : own->second) != value) return false;
    }
    return true;
}

void FrameAnimator::Change() {
    for (const FrameChange& change : mFile->changes)
        if (Fits(change)) {
            // The trigger is used up by the first change that fits. Later changes already see the
            // state begun here, so several can follow in one update.
            std::erase(mTriggers, change.trigger);
            Play(change.to);
        }
    mTriggers.clear();
}

void FrameAnimator::Advance(Layer& layer, float seconds) {
    const State& state = *layer.state;
    float length = state.file->Length(), before = layer.time;
    layer.time += seconds;
    bool over = length <= 0 || layer.time >= length;
    // At length 2, a step from 1.9 to 2.2 first makes the calls from 1.9 on without an upper
    // bound, so one at 2 is not lost. A loop then goes back to 0.2 and makes those from 0 up to
    // there. When a call began another state, the layer is no longer this one's to move.
    if (!CallBetween(layer, before, over ? INFINITY : layer.time)) return;
    if (over && state.file->loop && length > 0) {
        layer.time = std::fmod(layer.time, length);
        if (!CallBetween(layer, 0, layer.time)) return;
    } else if (over) {
        layer.over = true;
        if (!state.file->next.empty()) return Play(state.file->next);
    }
    for (const Row& row : state.rows)
        if (row.object) row.keys->Apply(layer.time, *row.object);
}

// Those at the first moment, but not at the last. False when another state has begun meanwhile.
bool FrameAnimator::CallBetween(Layer& layer, float from, float to) {
    // The count is compared and not the state, since a call may also start the same state again.
    int begun = layer.begun;
    for (const FrameCall& call : layer.state->file->calls) {
        if (call.t < from || call.t >= to) continue;
        called(call.name, call.value);
        if (layer.begun != begun) return false;
    }
    return true;
}

REGISTER_COMPONENT(FrameAnimator)

}  // namespace engine
