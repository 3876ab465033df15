#pragma once
#include <optional>
#include <utility>

#include "engine/base/Math.h"
#include "engine/time/Time.h"

namespace engine {

// The screen shows more frames than there are steps, and all that runs would halt in the frames between. So
// the picture of what a step has moved glides after it, and arrives when the next step is due.
class Glide {
public:
    // Marks a step of Time::kFixedStep that was due so many seconds ago: objects moved while it lives glide.
    class Step {
    public:
        explicit Step(float secondsAgo) { sDue = Time::Scaled() - secondsAgo; }
        ~Step() { sDue = kNever; }
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;
    };

    // For each object, which is about to leave its place, or has just appeared.
    void Leave(Vec2 place) {
        if (sDue == kNever || std::exchange(mDue, sDue) == sDue) return;
        mFrom = place;
    }
    void Appear() {
        mDue = sDue;
        mFrom.reset();
    }
    // From the object's place back to its picture. Within a step both are in one place, so no rule learns of
    // it.
    Vec2 Lag(Vec2 place) const { return mFrom && sDue == kNever ? LagOf(*mFrom - place) : Vec2{}; }

private:
    static constexpr double kNever = -1;
    static inline double sDue = kNever;

    Vec2 LagOf(Vec2 way) const;

    double mDue = kNever;
    std::optional<Vec2> mFrom;
};

}  // namespace engine
