#pragma once
#include "tools/editor/common/PopupChoise.h"

// What the pickers and drop-down lists of the stage editor offer.
struct Offers {
    static PopupChoise::Offer Units();
    static PopupChoise::Offer Barriers();
    static PopupChoise::Offer Skills();
    static PopupChoise::Offer Emitters();
    static PopupChoise::Offer Doors();
    static PopupChoise::Offer Surfaces();
    static PopupChoise::Offer Weathers();

    static Options PositionTypes();
};
