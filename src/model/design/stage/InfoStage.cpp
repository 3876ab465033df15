/*
 * Answers what the battle asks of a stage's records: it loads a stage or the opening setup from a
 * resource, finds weather and spawn points by id, and turns a spawn point into a place. An id goes
 * through GetPosSpawnByIdPosSpawn to its row, and GetPosSpawn then picks the place there.
 */
#include "model/design/stage/InfoStage.h"

#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "framework/debug/Debug.h"
#include "model/design/Rows.h"
#include "model/design/TypeManager.h"

using Utilities::Common::Debug;

engine::Vec3 InfoPosSpawn::GetPosSpawn() const {
    if (type == TypeManager::TYPE_SPAWN_POS_RANDOM) {
        // Halved from sizeRd on the spot, never read from sizeRdHalf: pos.x 10 and sizeRd.x 4 give
        // an x from 8 to 12.
        engine::Vec2 half = sizeRd / 2;
        float x = engine::Random::Range(pos.x - half.x, pos.x + half.x);
        float y = engine::Random::Range(pos.y - half.y, pos.y + half.y);
        return {x, y, pos.z};
    }
    // An unknown kind is logged, then treated as a single point.
    if (type != TypeManager::TYPE_SPAWN_POS_SINGLE)
        Debug::Log("Get pos spawn fall : chua co type pos nay : " + std::to_string(type));
    return pos;
}

const WeatherInfo* WeatherStageInfo::GetWeather(int idWeather) const {
    return FindRow(weatherInfo, &WeatherInfo::id, idWeather);
}

std::optional<InfoStage> InfoStage::CreateFromJSON(const std::string& path) {
    return engine::Resources::Whole<InfoStage>(path);
}

int InfoStage::GetIndexPosSpawn(int idCheck) const {
    return IndexOfRow(arrInfoPosSpawn, &InfoPosSpawn::id, idCheck);
}

engine::Vec3 InfoStage::GetPosSpawnByIdPosSpawn(int idPosSpawn) const {
    const InfoPosSpawn* point = FindRow(arrInfoPosSpawn, &InfoPosSpawn::id, idPosSpawn);
    // A random point is drawn anew on each call, so keep the result if it is needed twice.
    return point ? point->GetPosSpawn() : engine::Vec3{};
}

std::optional<InfoFirstSetupGame> InfoFirstSetupGame::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<InfoFirstSetupGame>(path);
}
