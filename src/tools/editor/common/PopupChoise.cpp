/*
 * Turns an offer into a window of tiles and calls back with the id of the one that is pressed.
 * SetInfo stores the offer and the callback before Show, which builds at once. The picker of
 * backgrounds makes its offer from the list of prefabs and then goes the same way.
 */
#include "tools/editor/common/PopupChoise.h"

#include "engine/draw/components/SpriteRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "model/art/GPAssetsCollection.h"

void PopupChoise::SetInfo(Offer offer, Picked compSelect) {
    mOffer = std::move(offer);
    mCompSelect = std::move(compSelect);
    Show();
}

void PopupChoise::Build() {
    // About as wide as the screen's shape asks for.
    float count = float(mOffer.kinds.size());
    // Up to 6 kinds stand in one row, and 7 to 9 in rows of 3. For 20 the root of 40 is about 6.3,
    // so 7 stand across in 3 rows.
    float across = count <= 6 ? count : count <= 9 ? 3 : std::ceil(std::sqrt(2 * count));
    Form form = Begin(mOffer.title, std::max(across * mOffer.tileSpan, 2.f));
    for (const Choice& kind : mOffer.kinds) {
        std::string id = std::to_string(kind.id);
        form.Tile("choice" + id, kind, mOffer.mark + id,
                  [this, picked = kind.id] {
                      // Called before Hide, whose refresh of the popup below then shows the pick
                      // already.
                      mCompSelect(picked);
                      Hide();
                  })
            .Span(mOffer.tileSpan);
    }
}

void PopupChoiseBG::SetInfo(Picked compSelect) {
    Offer offer{"Background", {}, "Bg", 2};
    for (const engine::Object* land : GPAssetsCollection::instance().prefabBg) {
        Choice& kind = offer.kinds.emplace_back();
        // The new entry is counted already, so ids start at 1 and follow the order of prefabBg.
        kind.id = int(offer.kinds.size());
        kind.name = land->Name();
        if (!kind.name.empty()) kind.name[0] = char(std::toupper(kind.name[0]));
        for (auto* layer : land->GetComponentsInChildren<engine::SpriteRenderer>())
            if (layer->GetObject()->Name() == "middle") kind.layers.push_back(layer->sprite);
    }
    PopupChoise::SetInfo(std::move(offer), std::move(compSelect));
}

REGISTER_COMPONENT(PopupChoise)
REGISTER_COMPONENT(PopupChoiseBG)
