#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// A moment that an animation names, such as the one at which a blow lands. One object for each name of a
// skeleton, so that they can be compared.
struct SkeletonEvent {
    std::string name;
};

// What an animation says of a figure: for each bone its turn, shift and scale beside the drawing, and for
// each slot which variant of the part it shows.
struct SkeletonPose {
    enum Value { kTurn, kX, kY, kScaleX, kScaleY };
    using Bone = std::array<float, 5>;
    static constexpr Bone kAsDrawn{0, 0, 0, 1, 1};
    static constexpr int kPlain = 0, kHidden = -1;  // variants

    std::vector<Bone> bones;
    std::vector<int> shown;
};

// One animation of one skeleton, ready to be played: every number over time is a row of cubic pieces, and all
// names are resolved.
class SkeletonAnimation {
public:
    struct Moment {
        float time;
        const SkeletonEvent* event;
    };

    std::string name;
    float duration = 0;
    bool loops = false;  // drawn as a loop: its rows may go round at lengths of their own
    float travel = 0;    // drawing pixels that the figure covers in a loop
    std::vector<Moment> events;
    uint64_t bones = 0;  // a bit for each bone that it moves

    // The rows of this animation replace what the pose holds for the same bones and slots.
    void Apply(double time, SkeletonPose& pose) const;

private:
    friend class SkeletonAnimationBuilder;
    struct Piece {  // from its start on: a cubic of the share of the piece that has passed
        float start, perSecond;
        float c0, c1 = 0, c2 = 0, c3 = 0;
    };
    struct Curve {
        int value;  // of a bone
        int begin, end;
    };
    struct Shown {
        float start;
        int variant;
    };
    struct Row {
        int bone = -1, slot = -1;
        float late = 0, length = 0;
        int curvesBegin, curvesEnd, shownBegin, shownEnd;
    };

    std::vector<Row> mRows;
    std::vector<Curve> mCurves;
    std::vector<Piece> mPieces;
    std::vector<Shown> mShown;
};

}  // namespace engine
