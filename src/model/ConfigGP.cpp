#include "model/ConfigGP.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "framework/common/Text.h"
#include "model/design/TypeManager.h"
#include "model/heroes/CharacterInfoCloud.h"

std::filesystem::path ConfigGP::GetFileTool(const char* folder, const char* name, int id) {
    namespace fs = std::filesystem;
    using Utilities::Common::ToLower;
    fs::path file =
        engine::Files::DataFolder() / NAME_PROEJCT / folder / (name + std::to_string(id) + ".json");
    std::error_code error;
    if (fs::exists(file, error)) return file;
    // One that is there in other letter case is the same file.
    std::string wanted = ToLower(file.filename().string());
    for (fs::directory_iterator at(file.parent_path(), error), end; !error && at != end; at.increment(error))
        if (ToLower(at->path().filename().string()) == wanted) return at->path();
    return file;
}

int ConfigGP::CalculatePower(const std::vector<CharacterInfoCloud>& characters,
                             const std::vector<int>& slotChoosing) {
    int power = 0;
    for (const CharacterInfoCloud& character : characters)
        if (std::ranges::count(slotChoosing, character.m_Id))
            power += character.m_Level * 10 + std::max(character.m_Rank - 1, 0) * 240;
    return power;
}

int ConfigGP::GetTypeRangeUnit(int idUnit, int combatType) {
    return idUnit == ID_CB_UNIT_WATER_WITCH ? TypeManager::TYPE_COMBAT_MID_RANGE : combatType;
}

namespace {

// Each level adds a twentieth of the value, each rank as much as 24 levels.
float Growth(float value, int rank, int level) {
    return value * 0.05f * float(level - 1 + (rank >= 2 ? 24 * (rank - 1) : 0));
}
float AttackSpeedGrowth(int rank, int level) { return 0.025f * float(rank >= 2 ? 24 : level - 1); }

}  // namespace

int ConfigGP::CalculateHPPVP(int, float baseValue, int rank, int level) {
    float hp = baseValue * 50;
    return int(hp + Growth(hp, rank, level));
}

int ConfigGP::CalculateDMGPVP(int id, float baseValue, int rank, int level) {
    float damage = baseValue * 10;
    if (id == 3) damage *= 5;
    if (id == 1 || id == 5 || id == 6 || id == 9) damage *= 2;
    return int(damage + Growth(damage, rank, level));
}

float ConfigGP::CalculateATKSpeedPVP(int, float baseValue, int rank, int level) {
    return std::max(baseValue * (1 - AttackSpeedGrowth(rank, level)), maxSpeedAtk);
}

float ConfigGP::CalculateHPBonusPVP(int, float baseValue, int rank, int level) {
    return Growth(baseValue, rank, level);
}
float ConfigGP::CalculateDMGBonusPVP(int, float baseValue, int rank, int level) {
    return Growth(baseValue, rank, level);
}
float ConfigGP::CalculateATKSpeedBonusPVP(int, float baseValue, int rank, int level) {
    return baseValue * AttackSpeedGrowth(rank, level);
}
