/*
 * Checks the shapes laid around pictures by comparing them with the pixels, one by one. For
 * outlines of real figures, the triangles between hull and hole must cover what shows beside the
 * part itself, and no place twice. For a drawn bar, the hull must hold each pixel that shows, and
 * the opaque core none that lets something through. Limits on area and counts keep a useless shape
 * from passing.
 */
#include "engine/draw/pixels/Hull.h"

#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/draw/pixels/SpritePixels.h"
#include "engine/skeleton/SkeletonData.h"

using namespace engine;

namespace {

// Counts the ring's triangles around a place. A place inside a triangle lies on the same side of
// its three edges, so `toTheLeft` ends as 3 or 0, depending on which way the corners run; 1 or 2
// means outside. A ring between `count` outer and `holeCount` inner corners takes as many
// triangles as it has corners, each with three entries in `ring`.
int TrianglesOfTheRingAt(const Hull& hull, Vec2 place) {
    int found = 0;
    for (size_t first = 0; first < 3 * size_t(hull.count + hull.holeCount); first += 3) {
        int toTheLeft = 0;
        for (size_t i = 0; i < 3; ++i) {
            Vec2 from = hull.corners[hull.ring[first + i]];
            Vec2 edge = hull.corners[hull.ring[first + (i + 1) % 3]] - from, way = place - from;
            toTheLeft += double(edge.x) * way.y > double(edge.y) * way.x;
        }
        found += toTheLeft % 3 == 0;
    }
    return found;
}

}  // namespace

TEST(Hull, AnOutlineIsFilledOnceWhereverItsPartDoesNotHideIt) {
    TestRun run;
    int rings = 0, wrongPixels = 0;
    for (const char* name : {"characters/guard", "characters/cook"}) {
        SkeletonRef figure = SkeletonData::Load(name);
        for (int part = 0; part < int(figure->art.parts.size()); ++part) {
            const Sprite* sprite = figure->PartSprite(part, 0);
            if (!sprite) continue;
            auto own = sprite->pixels->Draw(0.5f);
            auto outline = sprite->pixels->As(Look::Outline, own, 1024);
            if (outline.hull.holeCount == 0) continue;
            ++rings;
            const Picture& picture = outline.drawing.picture;
            for (int y = 0; y < picture.height; ++y)
                for (int x = 0; x < picture.width; ++x) {
                    // The uneven offsets keep the place off edges that two triangles share, where
                    // it could count for both or neither. Adding the corner turns a place in the
                    // outline's picture into one in the part's own.
                    Vec2 place{float(x) + 0.503f, float(y) + 0.507f}, inOwn = place + outline.drawing.corner;
                    Picture above = own.picture.Part({inOwn, inOwn + Vec2{1, 1}});
                    // The part's own pixel hides the outline only if it is nearly opaque. Where
                    // its picture has no such pixel, `above` is empty and must not be read.
                    bool shows = picture.At(x, y)[3] > 0 && !(above && above.At(0, 0)[3] > 250);
                    int filled = TrianglesOfTheRingAt(outline.hull, place);
                    wrongPixels += filled > 1 || (shows && filled == 0);
                }
        }
    }
    // Without this, figures whose outlines have no holes would pass with nothing checked.
    EXPECT_GT(rings, 5);
    EXPECT_EQ(wrongPixels, 0);
}

// A slanted bar with a knob: long, uneven, and not convex.
TEST(Hull, HoldsAllThatShowsAndItsCoreNothingThatLetsThrough) {
    SvgDrawing bar(R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="160">
        <path d="M30 130L170 30" stroke="#f00" stroke-width="30" stroke-linecap="round"/>
        <circle cx="60" cy="108" r="30" fill="#f00"/></svg>)");
    const Picture picture = bar.Draw(bar.View(), 1);
    const Hull hull = Hull::Of(picture, true);
    const std::vector<Vec2> core = Hull::OpaqueCore(picture);
    // Works for convex shapes whose corners run so that the inside is on the positive side of each
    // edge; a point on an edge is held. An empty shape holds everything, so an empty core would
    // fail below at the first clear pixel.
    auto holds = [](std::span<const Vec2> shape, Vec2 point) {
        for (size_t i = 0; i < shape.size(); ++i) {
            Vec2 edge = shape[(i + 1) % shape.size()] - shape[i], way = point - shape[i];
            if (edge.x * way.y < edge.y * way.x) return false;
        }
        return true;
    };
    int shown = 0, inCore = 0;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const Vec2 middle{float(x) + 0.5f, float(y) + 0.5f};
            const int opacity = picture.At(x, y)[3];
            shown += opacity > 0, inCore += holds(core, middle);
            ASSERT_TRUE(opacity == 0 || holds({hull.corners.data(), size_t(hull.count)}, middle))
                << x << ", " << y;
            ASSERT_TRUE(opacity > 250 || !holds(core, middle)) << x << ", " << y;
        }
    // A hull as large as the whole picture or a tiny core would pass the loop above; these two
    // limits rule that out.
    EXPECT_LT(hull.Area(), 1.4f * float(shown));
    EXPECT_GT(inCore, shown / 2);
}
