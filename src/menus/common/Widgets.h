#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {
class Image;
class SkeletonGraphic;
class Text;
}  // namespace engine
class CharacterData;

// What all panels do with their widgets.
namespace Widgets {

inline constexpr engine::Color kWarningColor{1, 0.42f, 0.42f,
                                             1};  // of refusals, and prices that are too high

// A widget that the template leaves out is skipped.
inline void SetShown(engine::Object* widget, bool shown) {
    if (widget) widget->SetActive(shown);
}
inline void SetShown(const engine::Component* widget, bool shown) {
    if (widget) widget->GetObject()->SetActive(shown);
}

// A short swell, where the scene has a SimpleLeanFX.
void Pop(engine::Object* widget, float seconds);
// Makes the fill of a bar so wide, and keeps its height.
void SetWidth(engine::Image* fill, float width);
// The label of a button that sells the next level for gold; red while the player lacks it.
void ShowUpgradePrice(engine::Text& label, int gold);

// The label of any other price, red in the same way.
void ShowPrice(engine::Text& label, int currency, int price);
// What a hero costs in a battle, which is food for most and rage for some.
void ShowCallPrice(engine::Text& amount, engine::Image& icon, const CharacterData& hero);
// On a button that costs a video: its icon, or the other label for whoever has bought free videos.
void ShowVideoPrice(engine::Object* icon, engine::Object* freeLabel);

// Says at the button why its press did nothing. Only in the home scene.
void Refuse(const engine::Component* button, std::string why, engine::Vec2 size = {600, 160});
inline constexpr const char* kNotEnoughGold = "Not enough gold";
inline constexpr const char* kNotEnoughGems = "Not enough Gem";
inline constexpr const char* kNoVideo = "Ads is not available yet!";

using Animations = std::initializer_list<std::string_view>;
// The first of them that the figure has; empty when it has none.
std::string_view FirstAnimation(engine::SkeletonGraphic& model, Animations names);
// Shows the hero in the skin of its rank, or in the given one, looping the first of the animations that it
// has. The model of somebody without a figure is hidden.
void ShowHero(engine::SkeletonGraphic& model, const CharacterData& hero, Animations names = {"idle1"},
              const std::string& skin = {});
inline const Animations kCheer{"victory", "victory1", "idle1"};

bool HasTouchSkill(const CharacterData& hero);  // which a tap on the hero sets off in a battle

// The face for a TYPE_MOOD_UI_UNIT_ of TypeManager, as a mark for a text.
const char* MoodEmoji(int mood);

}  // namespace Widgets
