#pragma once
#include "tools/editor/common/EditorPopup.h"

// Lets the author pick one kind from tiles, which are named "choice" and the id. A pick calls back and closes
// it; going back only closes it.
class PopupChoise : public EditorPopup {
public:
    FIELDS(PopupChoise)
    using Picked = std::function<void(int id)>;

    struct Offer {
        std::string title;
        std::vector<Choice> kinds;
        std::string mark;  // stands before each id
        float tileSpan = 1;
    };
    void SetInfo(Offer offer, Picked compSelect);

private:
    void Build() override;

    Offer mOffer;
    Picked mCompSelect;
};

// The backgrounds of the battle.
class PopupChoiseBG : public PopupChoise {
public:
    FIELDS(PopupChoiseBG)
    void SetInfo(Picked compSelect);
};
