#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class CharacterData;

// A hero's portrait, with a lock while he is still to be won.
class HeroFace : public engine::Component {
public:
    FIELDS(HeroFace, portrait, lock, heroName)
    engine::Ref<engine::Image> portrait, lock;
    engine::Ref<engine::Text> heroName;  // may be none

    void Show(CharacterData* hero);  // nobody hides it
};
