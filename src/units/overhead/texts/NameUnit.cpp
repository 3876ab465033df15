#include "units/overhead/texts/NameUnit.h"

#include "engine/scene/RegisterComponent.h"

void NameUnit::SetInfo(const std::string& name, engine::Object* target) {
    txtName->text = name;
    trTarget = target;
    isActive = true;
}

void NameUnit::Update() {
    if (!isActive) return;
    if (!trTarget || !trTarget->ActiveInHierarchy()) return Hide();
    GetObject()->SetPosition(trTarget->Position() + engine::Vec3{0, addHeight, -0.01f});
}

void NameUnit::Hide() {
    isActive = false;
    GetObject()->SetActive(false);
}

REGISTER_COMPONENT(NameUnit)
