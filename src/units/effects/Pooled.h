#pragma once
#include <vector>

#include "engine/scene/Component.h"

class MainGamePlay;

// What pooled things ask of the battle. Outside one, as in a gallery of effects, they get by without it.
namespace Pooled {

// Back to its pool. What came from none is only switched off.
void GiveBack(engine::Component& component);

MainGamePlay* Battle();  // none outside a battle

// Enters one of the lists that the battle's step walks: Join(&MainGamePlay::listPartDrop, this).
template <class Owner, class T>
void Join(std::vector<T*> Owner::*list, T* member) {
    if (Owner* battle = Battle()) (battle->*list).push_back(member);
}

}  // namespace Pooled
