#include "model/GameData.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "framework/time/TimerTaskManager.h"
#include "model/gifts/ChestData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"

using Utilities::Pattern::Data::DataSaverContainer;

REGISTER_COMPONENT(GameData)

static engine::Ref<GameData> sInstance;

GameData* GameData::Instance() { return sInstance; }

void GameData::OnCreate() {
    if (sInstance) {
        GetObject()->Destroy();
        return;
    }
    sInstance = this;
    engine::World::KeepAcrossScenes(GetObject());
    Init();
}

void GameData::Init() {
    encryption = std::make_shared<Utilities::Common::Encryption>();
    auto* saver = DataSaverContainer::CreateSaver("quarnfell");
    // The numbers are the first part of the keys in the save.
    auto add = [&]<class T>(T*& group, int id) { group = AddMainDataGroup(std::make_unique<T>(id), saver); };
    add(mUnitsGroup, 0);
    add(mVehicleData, 1);
    add(mFoodGuyData, 2);
    add(mMissionsGroup, 3);
    add(mCurrenciesGroup, 4);
    add(mGameConfigGroup, 5);
    add(mTutorialsGroup, 6);
    add(mItemsGroup, 7);
    add(mWheelData, 8);
    add(mNormalChestData, 9);
    add(mPremiumChestData, 10);
    add(mSafeData, 11);
    DataManager::Init();
    mGameConfigGroup->AddCountOpenGame();
    SaveGame();
}

int GameData::GetSecondTimeNewDay() {
    using namespace std::chrono;
    auto now = Utilities::Common::TimerTaskManager::instance().GetNow();
    return 86400 - int(floor<seconds>(now - floor<days>(now)).count());
}

void GameData::OnFocus(bool focused) {
    if (!focused) SaveGame();
}
