#pragma once
#include <string>

#include "engine/skeleton/SkeletonFigure.h"
#include "engine/time/Routine.h"

namespace Utilities::Common {

// Plays one animation of a figure, in the world or on a screen, on its lowest track. An animation that the
// figure lacks changes nothing. The name is remembered as the figure's own, with which it begins anew.
class SkeletonExtensions {
public:
    using OnCompleted = engine::Delegate<void(engine::TrackEntry&)>;
    using OnEvent = engine::Delegate<void(engine::TrackEntry&, const engine::SkeletonEvent&)>;

    // The one that plays already is not interrupted, but comes once more.
    static void Play(engine::SkeletonFigure& figure, const std::string& name, bool loop,
                     OnCompleted onCompleted = {}, OnEvent onEvent = {});
    static void PlayFromStart(engine::SkeletonFigure& figure, const std::string& name, bool loop,
                              OnCompleted onCompleted = {}, OnEvent onEvent = {});
    // Play for routines. It goes on in the next frame; the end of the animation is told by the callback.
    static engine::Routine IEPlay(engine::SkeletonFigure& figure, std::string name, bool loop,
                                  OnCompleted onCompleted = {}, OnEvent onEvent = {});

    static float GetDuration(engine::SkeletonFigure& figure, std::string_view name) {
        return figure.Player().Duration(name);
    }
    static bool ContainSkin(const engine::SkeletonData& data, std::string_view name) {
        return data.FindSkin(name) >= 0;
    }
    static bool ContainAnim(const engine::SkeletonData& data, std::string_view name) {
        return data.FindAnimation(name);
    }
};

}  // namespace Utilities::Common
