#include "engine/time/Tween.h"

#include <memory>

#include "engine/base/Log.h"
#include "engine/time/Time.h"

namespace engine {

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    for (size_t i = 1; i < keys.size(); ++i) {
        if (time >= keys[i].time) continue;
        const Key &a = keys[i - 1], &b = keys[i];
        float t = (time - a.time) / (b.time - a.time);
        return Lerp(a.value, b.value, t * t * (3 - 2 * t));
    }
    return keys.back().value;
}

namespace {

struct RunningTween {
    Tween::Settings settings;
    Ref<Referable> owner;
    double elapsed = 0;
    bool ended = false;

    bool IsSilent() const { return ended || (settings.owner && !owner); }
};

std::vector<std::shared_ptr<RunningTween>>& All() {
    static auto* all = new std::vector<std::shared_ptr<RunningTween>>;
    return *all;
}
int sLastTweenId = 1 << 30;  // far from the object ids that callers use

void Call(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        Log::Exception(std::string("A tween failed: ") + error.what());
    }
}

void Show(RunningTween& tween, float share) {
    const auto& s = tween.settings;
    if (s.update) Call([&] { s.update(share >= 1 ? s.to : Lerp(s.from, s.to, s.ease(share))); });
}

void Finish(RunningTween& tween) {
    Show(tween, 1);
    if (tween.IsSilent()) return;
    tween.ended = true;  // first, since the completion may start the next one under the same id
    if (tween.settings.complete) Call(tween.settings.complete);
}

template <class Act>
void ForId(int id, Act act) {
    for (size_t i = 0, count = All().size(); i < count; ++i) {
        std::shared_ptr<RunningTween> tween = All()[i];
        if (!tween->ended && tween->settings.id == id) act(*tween);
    }
}

}  // namespace

int Tween::Start(Settings settings) {
    auto tween = std::make_shared<RunningTween>();
    if (!settings.id) settings.id = ++sLastTweenId;
    tween->owner = const_cast<Referable*>(settings.owner);
    tween->settings = std::move(settings);
    All().push_back(tween);
    return tween->settings.id;
}

void Tween::Cancel(int id) {
    ForId(id, [](RunningTween& tween) { tween.ended = true; });
}
void Tween::Complete(int id) {
    ForId(id, [](RunningTween& tween) { Finish(tween); });
}
bool Tween::IsRunning(int id) {
    bool found = false;
    ForId(id, [&](RunningTween& tween) { found |= !tween.IsSilent(); });
    return found;
}

void Tween::Advance() {
    for (size_t i = 0, count = All().size(); i < count; ++i) {
        std::shared_ptr<RunningTween> tween = All()[i];
        if (tween->IsSilent()) {
            tween->ended = true;
            continue;
        }
        const Settings& s = tween->settings;
        tween->elapsed += s.unscaled ? Time::UnscaledDelta() : Time::Delta();
        double time = tween->elapsed - s.delay;
        if (time < 0) continue;
        if (time >= s.seconds)
            Finish(*tween);
        else
            Show(*tween, float(time / s.seconds));
    }
    std::erase_if(All(), [](const auto& tween) { return tween->ended; });
}

void Tween::Clear() { All().clear(); }

}  // namespace engine
