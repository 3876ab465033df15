#pragma once
#include <string>
#include <vector>

#include "engine/scene/Object.h"

// Gets the home scene going: the land of the player's area, the panels and the tutorials. It also has the
// pictures of the closed panels drawn while the player looks at the home screen, so that none of them stops
// the game when it opens.
class HomeScene : public engine::Component {
public:
    FIELDS(HomeScene, lands)
    std::vector<std::string> lands;  // a template for each area

    void OnLoading() override;  // HomeScene.Preload.cpp
    void OnStart() override;

private:
    engine::Object* Land() const;
    void PreloadPanels();  // HomeScene.Preload.cpp
};
