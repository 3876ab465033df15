#pragma once
#include "engine/data/Fields.h"

// One hero of a player's cloud profile.
struct CharacterInfoCloud {
    int m_Id = 0;
    int m_Unlocked = 0;
    int m_Level = 0;
    int m_Rank = 0;  // 1 for a hero that never ranked up
    FIELDS(CharacterInfoCloud, m_Id, m_Unlocked, m_Level, m_Rank)
};
