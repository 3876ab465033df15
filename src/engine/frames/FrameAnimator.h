#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/frames/FrameStates.h"
#include "engine/scene/Object.h"

namespace engine {

// Animates the objects below its own by keys: pictures that follow each other, things that move, fade or come
// and go. It shows one state of its file at a time (one on each layer), beginning with the first. A state
// that ends leaves the objects as they were authored.
class FrameAnimator : public Component {
public:
    FIELDS(FrameAnimator, states, unscaledTime)
    std::string states;  // path of the FrameStates
    bool unscaledTime = false;
    float speed = 1;

    // Names as numbers, for those who keep them.
    static int Hash(std::string_view state);

    // From its start, at once. A state that is not there is logged once; an empty name plays nothing.
    void Play(std::string_view state);
    void Play(int hash);
    bool HasState(std::string_view state);
    const std::string& CurrentState(int layer = 0) const;

    // What the changes of the file wait for; they are looked at in the next update. A trigger that no change
    // waits for by then is forgotten.
    void SetTrigger(const std::string& name) { mTriggers.push_back(name); }
    void SetBool(const std::string& name, bool value) { mValues[name] = value; }
    void SetInt(const std::string& name, int value) { mValues[name] = value; }

    // The operations that the states call, with their number.
    Event<const std::string&, int> called;

    void OnCreate() override;
    void Update() override;

private:
    struct Row {
        Ref<Object> object;
        const FrameKeys* keys;
        FrameKeys authored;  // how the object was before
    };
    struct State {
        const std::string* name;
        const FrameState* file;
        std::vector<Row> rows;
    };
    struct Layer {
        const State* state = nullptr;
        float time = 0;
        bool over = false;
        int begun = 0;  // counts the states, since a called operation may change them
    };

    void Begin(const State& state);
    void Change();
    void Advance(Layer& layer, float seconds);
    bool CallBetween(Layer& layer, float from, float to);
    bool Fits(const FrameChange& change) const;

    const FrameStates* mFile = nullptr;
    std::map<int, State> mStates;
    std::map<int, Layer> mLayers;
    std::map<std::string, int> mValues;
    std::vector<std::string> mTriggers;
    std::set<int> mMissing;
    bool mReady = false;
};

}  // namespace engine
