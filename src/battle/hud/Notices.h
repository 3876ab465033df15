#pragma once
#include <string>
#include <vector>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "units/effects/KeyedTimer.h"

// A text with a picture that rises a little from where it was put, fades, and goes back to its pool. It runs
// on battle time.
class RisingNotice : public engine::Component {
public:
    FIELDS(RisingNotice, txtValue, icon, arrSprites, timeMove, yTang)
    engine::Ref<engine::Text> txtValue;
    engine::Ref<engine::Image> icon;
    std::vector<engine::SpriteRef> arrSprites;  // by id
    float timeMove = 1;
    float yTang = 0.3f;  // how far it rises

    void Hide();

protected:
    void Rise();

private:
    void UpdateMove(float rest);

    engine::Vec3 posOld;
    KeyedTimer ect;
};

// Tells at a button why it refuses, or what to do.
class TextNoice : public RisingNotice {
public:
    FIELDS_WITH_BASE(TextNoice, RisingNotice)
    static constexpr int kNoIcon = -1, kEnergy = 0, kRage = 1, kHand = 2;
    static constexpr float kAbove = 0.7f, kBelow = 1.7f;  // the middle of its widget; it rises

    void SetInfo(int id, const std::string& content);
    // Takes one from the pool and shows it above a widget, or below one at the upper edge.
    static void ShowAt(const engine::Object& widget, int id, const std::string& content);
};

// Shows what a bar has gained.
class ValueAddIcon : public RisingNotice {
public:
    FIELDS_WITH_BASE(ValueAddIcon, RisingNotice)

    void SetInfo(int id, int value);
};
