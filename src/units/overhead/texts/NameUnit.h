#pragma once
#include "engine/draw/components/TextRenderer.h"

// A name that follows a unit, and hides when the unit is gone.
class NameUnit : public engine::Component {
public:
    FIELDS(NameUnit, txtName, addHeight)

    engine::Ref<engine::TextRenderer> txtName;
    float addHeight = 2.4f;

    void SetInfo(const std::string& name, engine::Object* trTarget);
    void Hide();

    void Update() override;

private:
    engine::Ref<engine::Object> trTarget;
    bool isActive = false;
};
