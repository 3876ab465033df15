/*
 * Dresses a bouncing piece in a given sprite and launches it. After the last landing the same
 * timer serves the rest on the ground and then the fade.
 */
#include "units/effects/debris/DropItemDie.h"

#include "engine/scene/RegisterComponent.h"

void DropItemDie::SetInfo(const engine::SpriteRef& imgSprite, bool hasShadow, const Throw& flight) {
    img->sprite = imgSprite;
    shadow->GetObject()->SetActive(hasShadow);
    // The shadow follows the sprite's size in world units; without a sprite it keeps the size it
    // had.
    if (imgSprite) shadow->size = imgSprite->size / engine::kPixelsPerUnit + engine::Vec2{0.01f, -0.01f};
    // A piece from the pool may have faded to 0, so both alphas are set back before the flight.
    fadeOutUpdate(1);
    Launch(flight);
}

void DropItemDie::Settle() { mTimer.Start(7, {this, &DropItemDie::fadeOutItem}); }

void DropItemDie::fadeOutItem() {
    mTimer.Start(1, {this, &DropItemDie::GoBack}, {this, &DropItemDie::fadeOutUpdate});
}

void DropItemDie::fadeOutUpdate(float rest) { img->color.a = shadow->color.a = rest; }

REGISTER_COMPONENT(DropItemDie)
