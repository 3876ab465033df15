#pragma once
#include <vector>

// A sound effect by its number. Authored files call it by its name in "sound/sounds": "cry": "dog_hit".
enum class Sfx : int { Silence };
std::vector<const char*> EnumNames(Sfx);
