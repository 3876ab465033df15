/*
 * Turns a table of keys into one animation: cubic pieces for bones, timed variants for slots, and
 * events. Build checks the moments, AddRow matches each row to the figure, Keys pairs numbers with
 * moments, and AddCurve makes pieces of them. Rows, curves and pieces refer to each other by begin
 * and end indices into shared vectors, so a range must be finished before the next one is begun.
 * Build moves mResult away at its end, so a builder serves for one animation.
 */
#include "engine/skeleton/reader/SkeletonAnimationBuilder.h"

#include <sstream>

namespace engine {
namespace {

// The comparison is negated so that NaN fails. As the moments rise, a finite last one vouches for
// those before it.
bool Rises(const std::vector<float>& moments) {
    for (size_t i = 1; i < moments.size(); ++i)
        if (!(moments[i] > moments[i - 1])) return false;
    return !moments.empty() && moments[0] >= 0 && std::isfinite(moments.back());
}

// The named ways from one key to the next, as cubics from 0 to 1.
struct KeyEase {
    const char* name;
    float c1, c2, c3;
};
constexpr KeyEase kEases[] = {
    {"line", 1, 0, 0},           {"in", 0, 1, 0},      {"out", 2, -1, 0},
    {"over", 4.7f, -6.4f, 2.7f}, {"smooth", 0, 3, -2}, {"hold", 0, 0, 0},
};
const KeyEase* FindEase(const std::string& name) {
    for (const KeyEase& ease : kEases)
        if (name == ease.name) return &ease;
    return nullptr;
}

}  // namespace

void SkeletonAnimationBuilder::Build(const std::string& name) {
    if (!Rises(mTable.t)) return mPlace.Member("t").Expected("moments that rise from 0 on");
    mResult.name = name;
    mResult.duration = mTable.t.back();
    mResult.loops = mTable.loop;
    mResult.travel = mTable.travel;
    if (mTable.loop && mResult.duration <= 0) return mPlace.Member("t").Expected("a loop that takes time");
    // One string may name several events, parted by blanks. They land in order of time, which the
    // player's mNextEvent relies on.
    for (size_t i = 0; i < std::min(mTable.event.size(), mTable.t.size()); ++i) {
        std::istringstream events(mTable.event[i]);
        for (std::string event; events >> event;)
            mResult.events.push_back(
                {mTable.t[i], &mData.events.try_emplace(event, SkeletonEvent{event}).first->second});
    }
    for (const auto& [row, values] : mTable.rows) AddRow(row, values);
    mData.animations[name] = std::move(mResult);
}

void SkeletonAnimationBuilder::AddRow(const std::string& name, const skeletonfile::Row& row) {
    JsonPlace place = mPlace.Member(name);
    const skeletonfile::Row* source = &row;
    SkeletonAnimation::Row result;
    result.late = row.late;
    // Borrows the numbers of another row and adds up both `late` values: 0.1 and 0.2 make 0.3. A
    // source that itself borrows is refused, so there are no chains or circles to follow.
    if (!row.like.empty()) {
        auto found = mTable.rows.find(row.like);
        if (found == mTable.rows.end() || !found->second.like.empty())
            return place.Member("like").Expected("a row with numbers of its own");
        source = &found->second;
        result.late += source->late;
    }
    const std::vector<float>& moments = source->t.empty() ? mTable.t : source->t;
    if (!Rises(moments) || (mTable.loop && moments.back() <= 0))
        return place.Member("t").Expected("moments that rise from 0 on");
    result.length = moments.back();
    result.slot = mData.FindSlot(name);
    for (size_t i = 0; i < mData.bones.size(); ++i)
        if (mData.bones[i].name == name) result.bone = int(i);
    // A shared row may be of a bone that this figure lacks.
    if (result.slot < 0 && result.bone < 0) return;
    // One bit for each bone, so the index must stay below 64. The player picks the bones of a fade
    // by this mask.
    if (result.bone >= 0) mResult.bones |= uint64_t(1) << result.bone;

    result.curvesBegin = int(mResult.mCurves.size());
    struct Column {
        int value;
        const char* name;
        skeletonfile::Numbers skeletonfile::Row::*numbers;
    };
    constexpr Column kColumns[] = {{SkeletonPose::kTurn, "r", &skeletonfile::Row::r},
                                   {SkeletonPose::kX, "x", &skeletonfile::Row::x},
                                   {SkeletonPose::kY, "y", &skeletonfile::Row::y},
                                   {SkeletonPose::kScaleX, "sx", &skeletonfile::Row::sx},
                                   {SkeletonPose::kScaleY, "sy", &skeletonfile::Row::sy}};
    for (const Column& column : kColumns) {
        if (result.bone < 0) break;
        bool shifts = column.value == SkeletonPose::kX || column.value == SkeletonPose::kY;
        // The numbers come from the source, but `added` from the row itself, so a borrowing row
        // can be shifted on its own.
        AddCurve(column.value, Keys(*source, (source->*column.numbers).keys, place.Member(column.name)),
                 shifts ? mData.size : 1, (row.*column.numbers).added);
    }
    result.curvesEnd = int(mResult.mCurves.size());

    result.shownBegin = int(mResult.mShown.size());
    const auto& variants = source->show.variants;
    for (size_t i = 0; i < std::min(variants.size(), moments.size()); ++i)
        mResult.mShown.push_back({moments[i], mData.FindVariant(variants[i])});
    result.shownEnd = int(mResult.mShown.size());
    mResult.mRows.push_back(result);
}

std::vector<SkeletonAnimationBuilder::Key> SkeletonAnimationBuilder::Keys(const skeletonfile::Row& row,
                                                                          const std::vector<float>& numbers,
                                                                          const JsonPlace& place) const {
    std::vector<Key> keys;
    if (numbers.empty()) return keys;
    const std::vector<float>& moments = row.t.empty() ? mTable.t : row.t;
    // The table's eases go by the table's moments, so a row with moments of its own cannot use
    // them.
    const std::vector<std::string>& eases = row.t.empty() && row.ease.empty() ? mTable.ease : row.ease;
    // A loop may leave out its last number, which is the first again.
    bool closes = mTable.loop && numbers.size() + 1 == moments.size();
    if (numbers.size() != moments.size() && !closes)
        place.Expected(std::to_string(moments.size()) + " numbers");
    for (size_t i = 0; i < moments.size(); ++i) {
        if (i >= numbers.size() && !closes) break;
        // With 5 moments and 4 numbers in a loop, the fifth key takes numbers[0].
        float number = numbers[i < numbers.size() ? i : 0];
        std::string ease = i < eases.size() ? eases[i] : "";
        if (!ease.empty() && !FindEase(ease)) place.Expected("a known ease instead of \"" + ease + '"');
        // NaN leaves the moment without a key, and the curve runs on to the next one.
        if (!std::isnan(number)) keys.push_back({moments[i], number, std::move(ease)});
    }
    return keys;
}

// A curve begins at 0 with a constant piece, has a cubic for each gap and, given two keys or more,
// ends with a constant one. Without keys, `added` alone makes a constant; with neither there is no
// curve.
void SkeletonAnimationBuilder::AddCurve(int value, const std::vector<Key>& keys, float factor, float added) {
    if (keys.empty() && added == 0) return;
    auto& pieces = mResult.mPieces;
    SkeletonAnimation::Curve curve{value, int(pieces.size()), 0};
    auto stand = [&](float start, float number) { pieces.push_back({start, 0, number}); };
    stand(0, keys.empty() ? 0 : keys[0].value);

    size_t last = keys.empty() ? 0 : keys.size() - 1;
    auto slope = [&](size_t i) {
        return (keys[i + 1].value - keys[i].value) / (keys[i + 1].time - keys[i].time);
    };
    // Flat at turning points, flowing through the others.
    auto tangent = [&](size_t i) {
        if (!mTable.loop && (i == 0 || i == last)) return 0.0f;
        // The last key of a loop stands for the first again, so each end takes its missing slope
        // from the other and the seam is smooth.
        float before = slope(i == 0 ? last - 1 : i - 1), after = slope(i == last ? 0 : i);
        // Slopes of 1 and 3 give 1.5, nearer to the flatter one; 2 and -1 give 0, so the curve
        // does not overshoot a turning point.
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    };
    for (size_t i = 0; i < last; ++i) {
        const Key &from = keys[i], &to = keys[i + 1];
        float length = to.time - from.time, way = to.value - from.value;
        SkeletonAnimation::Piece piece{from.time, 1 / length, from.value};
        // The ease belongs to the key that is arrived at.
        if (const KeyEase* ease = FindEase(to.ease)) {
            piece.c1 = way * ease->c1, piece.c2 = way * ease->c2, piece.c3 = way * ease->c3;
        } else {
            // Slopes become those of a piece that runs from 0 to 1. If both equal `way`, c2 and c3
            // vanish and a line is left.
            float m0 = tangent(i) * length, m1 = tangent(i + 1) * length;
            piece.c1 = m0, piece.c2 = 3 * way - 2 * m0 - m1, piece.c3 = m0 + m1 - 2 * way;
        }
        pieces.push_back(piece);
    }
    // After a "hold" this is also where the last number appears.
    if (last > 0) stand(keys[last].time, keys[last].value);

    for (size_t i = size_t(curve.begin); i < pieces.size(); ++i) {
        SkeletonAnimation::Piece& piece = pieces[i];
        // Added before scaling, so it is in the units of the numbers: 0.5 and 0.1 with a factor of
        // 100 give 60.
        piece.c0 = (piece.c0 + added) * factor;
        piece.c1 *= factor, piece.c2 *= factor, piece.c3 *= factor;
    }
    curve.end = int(pieces.size());
    mResult.mCurves.push_back(curve);
}

}  // namespace engine
