#include "engine/skeleton/SkeletonAnimation.h"

#include "engine/base/Prefetch.h"

namespace engine {

void SkeletonAnimation::Apply(double time, SkeletonPose& pose) const {
    // In a crowd they have left the cache since the last frame; so they come back together, not one by one.
    for (const Curve& curve : mCurves) Prefetch(&mPieces[size_t(curve.begin)]);
    for (const Row& row : mRows) {
        double own = time - row.late;
        if (loops) own -= std::floor(own / row.length) * row.length;
        float t = float(own);
        if (row.bone >= 0) {
            auto& bone = pose.bones[size_t(row.bone)];
            bone = SkeletonPose::kAsDrawn;
            for (int i = row.curvesBegin; i < row.curvesEnd; ++i) {
                const Curve& curve = mCurves[size_t(i)];
                const Piece* piece = &mPieces[size_t(curve.begin)];
                const Piece* end = mPieces.data() + curve.end;
                while (piece + 1 != end && piece[1].start <= t) ++piece;
                float u = (t - piece->start) * piece->perSecond;
                bone[size_t(curve.value)] = ((piece->c3 * u + piece->c2) * u + piece->c1) * u + piece->c0;
            }
        }
        if (row.slot >= 0) {
            int variant = SkeletonPose::kPlain;
            for (int i = row.shownBegin; i < row.shownEnd && mShown[size_t(i)].start <= t + 1e-6f; ++i)
                variant = mShown[size_t(i)].variant;
            pose.shown[size_t(row.slot)] = variant;
        }
    }
}

}  // namespace engine
