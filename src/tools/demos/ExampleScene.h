#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace Utilities::Demo {

// Starts the scene Example, which shows the framework at work: saved values, panels, pools and waits.
class ExampleScene : public engine::Component {
public:
    FIELDS(ExampleScene)
    void OnStart() override;
};

}  // namespace Utilities::Demo

// Makes the button on its object lead to another demo.
class LoadExamples : public engine::Component {
public:
    FIELDS(LoadExamples, scene)
    std::string scene;

    static void LoadExample(const std::string& level);
    void OnStart() override;
};
