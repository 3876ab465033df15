/*
 * Starts animations on track 0 and hangs the caller's callbacks on the track entry that this
 * yields, not on the player. Play chooses between queueing a repeat and starting afresh through
 * PlayFromStart.
 */
#include "framework/skeleton/SkeletonExtensions.h"

namespace Utilities::Common {

static void Listen(engine::TrackEntry& entry, SkeletonExtensions::OnCompleted onCompleted,
                   SkeletonExtensions::OnEvent onEvent) {
    // Empty callbacks are not added, so the entry holds no listeners without a target.
    if (onEvent) entry.keyEvent.Add(std::move(onEvent));
    if (onCompleted) entry.completed.Add(std::move(onCompleted));
}

void SkeletonExtensions::Play(engine::SkeletonFigure& figure, const std::string& name, bool loop,
                              OnCompleted onCompleted, OnEvent onEvent) {
    engine::TrackEntry* current = figure.Player().Current(0);
    // The same name is queued behind the running entry, and the callbacks go to the queued one:
    // they tell of the repeat, not of the run under way.
    if (current && current->Name() == name)
        Listen(figure.Player().Queue(0, name, loop), std::move(onCompleted), std::move(onEvent));
    else
        PlayFromStart(figure, name, loop, std::move(onCompleted), std::move(onEvent));
}

void SkeletonExtensions::PlayFromStart(engine::SkeletonFigure& figure, const std::string& name, bool loop,
                                       OnCompleted onCompleted, OnEvent onEvent) {
    // Checked before anything is touched, so an unknown name leaves both the remembered animation
    // and the track as they were.
    if (!figure.Player().HasAnimation(name)) return;
    figure.animation = name;
    figure.Player().Clear(0);
    Listen(figure.Player().Set(0, name, loop), std::move(onCompleted), std::move(onEvent));
}

engine::Routine SkeletonExtensions::IEPlay(engine::SkeletonFigure& figure, std::string name, bool loop,
                                           OnCompleted onCompleted, OnEvent onEvent) {
    Play(figure, name, loop, std::move(onCompleted), std::move(onEvent));
    co_await engine::NextFrame();
}

}  // namespace Utilities::Common
