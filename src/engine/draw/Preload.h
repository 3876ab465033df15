#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Pictures are drawn from their SVG when they are first shown, which stops the frame: a figure for 10 ms, a
// land for half a second. Whoever knows what will be shown says so beforehand, for instance in
// Component::OnLoading, and they are drawn on other threads while the loading screen goes on moving.
class Preload {
public:
    static bool IsWanted();  // not while nothing is drawn at all, as in most tests
    // Before the pictures of another scene are asked for: drops what earlier ones left. Large pictures
    // stay if they are the first that are asked for again.
    static void MakeRoom(float pixelsPerCanvas);  // of that scene
    // All that the object and those below it can show, active or not, in a template or in a scene, at so many
    // pixels of the window for a unit of the world. Figures that have the skin wear it in place of their own.
    static void Pictures(Object* object, float pixelsPerUnit, const std::string& skin = {});
    static bool IsDone();
    static bool IsUnderWay();  // not done, and frames are being drawn, so that it is worth waiting for
    // For a Drawable::Prepare with much to do. If told so it returns, and is called again in the next frame.
    static bool MustPause();
    static const std::string& Skin();  // for a Drawable::Prepare: the one that was given to Pictures

    // For the screen: takes up as much of the work as fits into a frame, or forgets it.
    static void Continue();
    static void Clear();

private:
    static void TakeTurn();
};

}  // namespace engine
