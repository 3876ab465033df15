#pragma once
#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "framework/data/DataManager.h"

class CurrenciesGroup;
class FoodGuyData;
class GameConfigGroup;
class ItemsGroup;
class MissionsGroup;
class NormalChestData;
class PremiumChestData;
class SafeData;
class TutorialsGroup;
class UnitsGroup;
class VehicleData;
class WheelData;
struct ComparisonData;
struct StorageGameData;
struct UserData;

// The player's save: all progress that survives a run, in twelve groups, for every screen, the battle and the
// online services. The object of the first scene lives through all later ones; another one destroys itself.
class GameData : public Utilities::Pattern::Data::DataManager {
public:
    FIELDS(GameData)

    static GameData* Instance();  // none before the first scene
    // The cipher that the game server speaks, from Init on. The save itself is not enciphered.
    static inline std::shared_ptr<const Utilities::Common::IEncryption> encryption;

    ::UnitsGroup* UnitsGroup() const { return mUnitsGroup; }
    ::VehicleData* VehicleData() const { return mVehicleData; }
    ::FoodGuyData* FoodGuyData() const { return mFoodGuyData; }
    ::MissionsGroup* MissionsGroup() const { return mMissionsGroup; }
    ::CurrenciesGroup* CurrenciesGroup() const { return mCurrenciesGroup; }
    ::GameConfigGroup* GameConfigGroup() const { return mGameConfigGroup; }
    ::TutorialsGroup* TutorialsGroup() const { return mTutorialsGroup; }
    ::ItemsGroup* ItemsGroup() const { return mItemsGroup; }
    ::WheelData* WheelData() const { return mWheelData; }
    ::NormalChestData* NormalChestData() const { return mNormalChestData; }
    ::PremiumChestData* PremiumChestData() const { return mPremiumChestData; }
    ::SafeData* SafeData() const { return mSafeData; }

    void Init() override;
    void SaveGame() { Save(); }        // a frame later
    static int GetSecondTimeNewDay();  // seconds until midnight

    // The profile that the cloud keeps, out of the save and back into it.
    void GetDataMyLocal(UserData& record);
    void LoadDataFromFirebase(const UserData& record);
    void TakePurchases(const UserData& record);  // nobody loses what was bought in either game
    // The same for a player who comes back on this device: whoever has a profile knows the tutorials.
    void LoadDataFromFirebaseOnServer(const UserData& record);

    // Takes the text of a whole save into the running game. Where the cloud holds another one, the player is
    // asked which goes on.
    void ImportData(const std::string& text);
    StorageGameData BuildStorageData();  // saves first
    ComparisonData BuildComparisonData() const;
    // Somebody won something worth a backup; the home screen sees to it.
    bool WaitingForAutoBackup() const { return mWaitingForBackup; }
    void WaitForAutoBackup(bool wait) { mWaitingForBackup = wait; }

    static std::string GetTextContent(const std::string& path) { return DataManager::LoadFile(path); }
    // The rows of a design table, in the order of the file or of one of their fields. Without a table the
    // save is mended against what is missing: heroes leave the team, missions are skipped. Such a run stores
    // nothing. But a game may do without boss missions, say: that table is there, and empty.
    template <class Row>
    static std::vector<Row> GetTable(const std::string& path, int Row::*order = nullptr,
                                     bool mayBeEmpty = true) {
        std::vector<Row> rows;
        const engine::JsonPlace place{path};
        const engine::Json json = engine::ParseJson(GetTextContent(path), place);
        if (!json.is_null()) engine::ReadJson(json, rows, place);
        if (order) std::ranges::stable_sort(rows, {}, order);
        if (rows.empty() && !(mayBeEmpty && json == engine::Json::array())) {
            engine::Log::Error("Nothing is saved, for want of the table " + path);
            engine::Preferences::StopSaving(engine::Preferences::Obstacle::BrokenAssets);
        }
        return rows;
    }

    void OnCreate() override;
    void OnFocus(bool focused) override;

private:
    ::UnitsGroup* mUnitsGroup = nullptr;
    ::VehicleData* mVehicleData = nullptr;
    ::FoodGuyData* mFoodGuyData = nullptr;
    ::MissionsGroup* mMissionsGroup = nullptr;
    ::CurrenciesGroup* mCurrenciesGroup = nullptr;
    ::GameConfigGroup* mGameConfigGroup = nullptr;
    ::TutorialsGroup* mTutorialsGroup = nullptr;
    ::ItemsGroup* mItemsGroup = nullptr;
    ::WheelData* mWheelData = nullptr;
    ::NormalChestData* mNormalChestData = nullptr;
    ::PremiumChestData* mPremiumChestData = nullptr;
    ::SafeData* mSafeData = nullptr;
    bool mWaitingForBackup = false;
};
