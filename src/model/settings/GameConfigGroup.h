/*
 * Keeps the settings, purchases, counters and account data as typed entries of a DataGroup, each
 * registered under its own number. Many getters and setters pass straight through to one entry,
 * while others also call an event, save the game or cap a sum. The advert allowances rest on
 * shared state: two counts, two timers and a delay flag, which the private timer callbacks bring
 * back to their starting point. Mend corrects timers and battle slots, and PostLoad brings the
 * day, the timers and the enemy bonuses up to date.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "framework/time/TimerTask.h"
#include "model/ConfigGP.h"
#include "model/SavedTypes.h"
#include "model/economy/LogicAPI.h"

// What the save needs beside the progress itself: the player's switches, purchases, the counts of adverts
// watched and how often they can be watched again, the day of the last visit, and the accounts.
class GameConfigGroup : public DataGroup {
public:
    using TimerTask = Utilities::Common::TimerTask;
    using DateTime = Utilities::Common::DateTime;

    explicit GameConfigGroup(int id);
    void Mend() override;
    void PostLoad() override;

    // Switches of the settings screen. The first three tell whoever has set the callback.
    bool EnableSFX() const { return mEnableSFX->Value(); }
    bool EnableMusic() const { return mEnableMusic->Value(); }
    bool EnableVibration() const { return mEnableVibration->Value(); }
    bool EnableNotification() const { return mEnableNotification->Value(); }
    bool EnableHint() const { return mEnableHint->Value(); }
    // Stores the switch first and then calls onEnableSFX, so a listener that reads EnableSFX()
    // finds the new value. Music and vibration work in the same order.
    void SetEnableSFX(bool on);
    void SetEnableMusic(bool on);
    void SetEnableVibration(bool on);
    // This switch and the one for hints are only stored; no event goes with them.
    void SetEnableNotification(bool on) { mEnableNotification->SetValue(on); }
    void SetEnableHint(bool on) { mEnableHint->SetValue(on); }
    // SoundManager adds itself to the music and effects events in SetUp and removes itself in
    // OnDestroy. It uses the spelling onEnableMuisic too, so a new name has to be changed there as
    // well.
    engine::Event<bool> onEnableMuisic, onEnableSFX, onEnableVibration;

    // Battles that play themselves.
    bool EnableAuto() const { return mEnableAuto->Value(); }
    bool FirstActiveAuto() const { return mFirstActiveAuto->Value(); }  // it was on at least once
    // Switching on also sets the FirstActiveAuto mark. Switching off leaves the mark alone, so it
    // tells of past use and not of the present state.
    void SetEnableAuto(bool on);
    void SetFirstActiveAuto(bool active) { mFirstActiveAuto->SetValue(active); }

    bool HasWalked() const { return mHasWalked->Value(); }  // with a hero whom he steered
    // Can only set the mark, whereas SetHasTakenFood can also clear its own.
    void SetHasWalked() { mHasWalked->SetValue(true); }
    bool HasTakenFood() const { return mHasTakenFood->Value(); }  // that a devil had dropped
    void SetHasTakenFood(bool taken) { mHasTakenFood->SetValue(taken); }

    // Purchases.
    bool NoAds() const { return mNoAds->Value(); }
    bool FreeVideoAds() const { return mFreeVideoAds->Value(); }  // gifts for adverts come without them
    bool BuyStartPack() const { return mBuyStartPack->Value(); }
    int CountBuyGem1() const { return mCountBuyGem1->Value(); }
    int CountBuyGem2() const { return mCountBuyGem2->Value(); }
    void SetNoAds(bool bought) { mNoAds->SetValue(bought); }
    void SetFreeVideoAds(bool bought) { mFreeVideoAds->SetValue(bought); }
    void SetBuyStarterPack(bool bought) { mBuyStartPack->SetValue(bought); }
    // Raises the number of purchases and nothing more; the gems themselves are not granted here.
    void BuyGem1Active() { AddOne(mCountBuyGem1); }
    void BuyGem2Active() { AddOne(mCountBuyGem2); }

    // Gems and gold for adverts, a few in each period of eight hours.
    int CountWatchGetGem() const { return mCountWatchGetGem->Value(); }
    int CountWatchGetGold() const { return mCountWatchGetGold->Value(); }
    // Both conditions must hold: no delay in force and a count below the limit. With a limit of 5,
    // counts 0 to 4 would pass and 5 would not. The flag is asked and not the timer, so whatever
    // ends the delay has to clear the flag too.
    bool CheckCanWhatchGetGem() const {
        return !IsCountDelayWatchGem() && CountWatchGetGem() < ConfigGP::MAX_WATCH_GET_GEM;
    }
    // Gold knows no delay between two adverts, only the limit for the period.
    bool CheckCanWhatchGetGold() const { return CountWatchGetGold() < ConfigGP::MAX_WATCH_GET_GOLD; }
    // Does not check the limit itself, so CheckCanWhatchGetGem has to be asked beforehand.
    // ResetCountWatchGem puts the count back to 0.
    void WatchGetGemDone() { AddOne(mCountWatchGetGem); }
    void WatchGetGoldDone() { AddOne(mCountWatchGetGold); }
    // Seconds until the counts for both gems and gold go back to 0.
    int64_t TimeResetWatchGem() const { return mTimerResetCountWatchGem->RemainSeconds(); }
    int64_t TimeDelayWatchGem() const { return mTimerDelayCountWatchGem->RemainSeconds(); }
    bool IsCountDelayWatchGem() const { return mIsCountDelayWatchGem->Value(); }
    void AddCountWatchVR();  // any advert watched to its end; some counts are reported

    // Asking for a rating, at most once in each run of the game.
    bool Rated() const { return mRated->Value(); }
    int CountShowRate() const { return mCountShowRate->Value(); }
    bool ShowedDailyRate() const { return mShowedDailyRate->Value(); }
    void Rate() { mRated->SetValue(true); }
    void AddCountShowRate();

    // What was done so far.
    int CountOpenGame() const { return mCountOpenGame->Value(); }
    int CountTimePlayGame() const { return mCountTimePlayGame->Value(); }
    int CountGetMysteryGift() const { return mCountGetMysteryGift->Value(); }
    int PlayingBoss() const { return mPlayingBoss->Value(); }  // from 1
    bool OpenedStartBattleBox() const { return mOpenedStartBattleBox->Value(); }
    bool FirstUpgradeUnit() const { return mFirstUpgradeUnit->Value(); }
    void AddCountOpenGame() { AddOne(mCountOpenGame); }
    void AddCountTimePlayGame(int value);
    void GetMysteryGiftAdd() { AddOne(mCountGetMysteryGift); }
    void SetMysteryGift(int count) { mCountGetMysteryGift->SetValue(count); }
    // Adds one without a look at the upper bound; the range is set on the entry mPlayingBoss.
    void PlayingBossAdd() { AddOne(mPlayingBoss); }
    void SetPlayingBoss(int boss) { mPlayingBoss->SetValue(boss); }
    void SetOpenedStartBattleBox(bool opened) { mOpenedStartBattleBox->SetValue(opened); }
    void SetFirstUpgradeUnit(bool upgraded) { mFirstUpgradeUnit->SetValue(upgraded); }
    bool CheckNewDayForSpin() const;  // since the start of the game

    // Accounts and the profile in the cloud.
    const std::string& DisplayName() const { return mDisplayName->Value(); }
    const std::string& StorageUserId() const { return mStorageUserId->Value(); }
    const std::string& StorageUserName() const { return mStorageUserName->Value(); }
    DateTime LastTimeRestore() const;  // the smallest date if there was none
    int SaveCount() const { return mSaveCount->Value(); }
    const std::string& UserName() const { return mUserName->Value(); }
    const std::string& FacebookId() const { return mFacebookId->Value(); }  // "none" without an account
    // The hero in each of the five slots of battles between players; -1 for nobody.
    const std::vector<int>& PVPSlotChoosing() const { return mPVPSlotChoosing->Values(); }
    void SetDisplayName(const std::string& name) { mDisplayName->SetValue(name); }
    void SetStorageAccount(const std::string& userId, const std::string& userName);
    void LastTimeRestore(DateTime time);
    void AddSaveCount() { AddOne(mSaveCount); }
    void SetSaveCount(int count) { mSaveCount->SetValue(count); }
    // Both save the game.
    void SetFacebookName(const std::string& name);
    void SetFacebookID(const std::string& id);
    // Writes the one slot and does not look whether the hero already stands in another. Such
    // repeats are cleared by Mend.
    void AddPVPSlotChoosing(int slot, int unitId) { mPVPSlotChoosing->SetItem(slot, unitId); }

    const std::vector<std::string>& SentEvents() const { return mSentEvents->Values(); }
    // No search is made here for a name already listed, so a caller who wants an event sent once
    // has to look through SentEvents() first.
    void AddSentEvent(const std::string& name) { mSentEvents->Add(name); }

    // The enemy bonuses of LogicAPI as they were when the player began, by the missions for which they hold;
    // the first is for all beyond. Battles go by LogicAPI's own.
    float CFEnemyBonus() const { return mCFEnemyBonus->Value(); }
    // The ranges include both ends: mission 12 belongs to 11_to_19, and mission 83 lies past the
    // last range, so it falls to CFEnemyBonus().
    float CFEnemyBonus_1_to_10() const { return mCFEnemyBonus_1_to_10->Value(); }
    float CFEnemyBonus_11_to_19() const { return mCFEnemyBonus_11_to_19->Value(); }
    float CFEnemyBonus_20_to_28() const { return mCFEnemyBonus_20_to_28->Value(); }
    float CFEnemyBonus_29_to_37() const { return mCFEnemyBonus_29_to_37->Value(); }
    float CFEnemyBonus_38_to_46() const { return mCFEnemyBonus_38_to_46->Value(); }
    float CFEnemyBonus_47_to_55() const { return mCFEnemyBonus_47_to_55->Value(); }
    float CFEnemyBonus_56_to_64() const { return mCFEnemyBonus_56_to_64->Value(); }
    float CFEnemyBonus_65_to_73() const { return mCFEnemyBonus_65_to_73->Value(); }
    float CFEnemyBonus_74_to_82() const { return mCFEnemyBonus_74_to_82->Value(); }
    // The setters leave the version number alone. A value set here therefore lasts until PostLoad
    // finds a stored version below LogicAPI::VERSION_ENEMY_BONUS and resets all ten bonuses.
    void SetCFEnemyBonus(float bonus) { mCFEnemyBonus->SetValue(bonus); }
    void SetCFEnemyBonus_1_to_10(float bonus) { mCFEnemyBonus_1_to_10->SetValue(bonus); }
    void SetCFEnemyBonus_11_to_19(float bonus) { mCFEnemyBonus_11_to_19->SetValue(bonus); }
    void SetCFEnemyBonus_20_to_28(float bonus) { mCFEnemyBonus_20_to_28->SetValue(bonus); }
    void SetCFEnemyBonus_29_to_37(float bonus) { mCFEnemyBonus_29_to_37->SetValue(bonus); }
    void SetCFEnemyBonus_38_to_46(float bonus) { mCFEnemyBonus_38_to_46->SetValue(bonus); }
    void SetCFEnemyBonus_47_to_55(float bonus) { mCFEnemyBonus_47_to_55->SetValue(bonus); }
    void SetCFEnemyBonus_56_to_64(float bonus) { mCFEnemyBonus_56_to_64->SetValue(bonus); }
    void SetCFEnemyBonus_65_to_73(float bonus) { mCFEnemyBonus_65_to_73->SetValue(bonus); }
    void SetCFEnemyBonus_74_to_82(float bonus) { mCFEnemyBonus_74_to_82->SetValue(bonus); }
    // Has no setter of its own: PostLoad moves it in the same step in which it resets the bonuses,
    // so the two stay together.
    int VersionCFEnemyBonus() const { return mVersionCFEnemyBonus->Value(); }

private:
    // Reads the entry and writes back the value plus one. No bound is checked here, so a limit has
    // to come from the caller, as in AddCountWatchVR, or from the entry.
    static void AddOne(IntegerData* count) { count->SetValue(count->Value() + 1); }
    // Both callbacks get the seconds left and do nothing while any remain. They ignore the timer
    // argument, because each is attached to a single timer.
    void ResetCountWatchGem(TimerTask* timer, int64_t remainSeconds);
    void DelayCountWatchGem(TimerTask* timer, int64_t remainSeconds);

    // The number identifies the entry within this group, so a new entry needs a free one: 1 to 46
    // and 701 to 704 are taken. The second argument is the start value, here on.
    BoolData* const mEnableSFX = AddData<BoolData>(1, true);
    BoolData* const mEnableMusic = AddData<BoolData>(2, true);
    BoolData* const mEnableNotification = AddData<BoolData>(3, true);
    BoolData* const mEnableHint = AddData<BoolData>(4, true);
    StringData* const mDisplayName = AddData<StringData>(5);
    ListData<std::string>* const mSentEvents = AddData<ListData<std::string>>(6);
    StringData* const mStorageUserId = AddData<StringData>(7);
    StringData* const mStorageUserName = AddData<StringData>(8);
    BoolData* const mRated = AddData<BoolData>(9);
    // A date kept as text, written with DateTimes::ToText and read back with FromText. Text that
    // cannot be read counts as the smallest date.
    StringData* const mLastTimeRestore = AddData<StringData>(10);
    IntegerData* const mCountShowRate = AddCount(11);
    // Runs from 1 to 366 and carries no year. PostLoad writes it, and CheckNewDayForSpin compares
    // the present day with it.
    IntegerData* const mLastDay = AddCount(12);  // of the year, at the last start
    // Set by AddCountShowRate and cleared by PostLoad when the day has changed.
    BoolData* const mShowedDailyRate = AddData<BoolData>(13);
    BoolData* const mEnableVibration = AddData<BoolData>(14, true);
    BoolData* const mNoAds = AddData<BoolData>(15);
    IntegerData* const mCountWatchGetGem = AddCount(16);
    BoolData* const mBuyStartPack = AddData<BoolData>(17);
    IntegerData* const mCountGetMysteryGift = AddCount(18);
    BoolData* const mOpenedStartBattleBox = AddData<BoolData>(19);
    // Starts at 1 and has the range 1 to 9999.
    IntegerData* const mPlayingBoss = AddData<IntegerData>(20, 1)->Within(1, 9999);
    IntegerData* const mCountOpenGame = AddCount(21);
    // The upper bound matches the cap that AddCountTimePlayGame applies before it stores the sum.
    IntegerData* const mCountTimePlayGame = AddData<IntegerData>(22)->Within(0, INT32_MAX);
    IntegerData* const mCountWatchVR = AddCount(23);
    // Measures the period of the advert allowances. Its callback starts it again at the end of
    // each period, and PostLoad starts it if it is not running.
    TimerTask* const mTimerResetCountWatchGem = AddData<TimerTask>(24);
    // Its end lifts the delay. The end of the whole period stops it early.
    TimerTask* const mTimerDelayCountWatchGem = AddData<TimerTask>(25);
    // Stored apart from the timer that ends it, so the two can disagree after loading; PostLoad
    // clears the flag when that timer is not running.
    BoolData* const mIsCountDelayWatchGem = AddData<BoolData>(26);
    IntegerData* const mCountWatchGetGold = AddCount(27);
    IntegerData* const mCountBuyGem1 = AddCount(28);
    IntegerData* const mCountBuyGem2 = AddCount(29);
    BoolData* const mEnableAuto = AddData<BoolData>(30);
    BoolData* const mFirstActiveAuto = AddData<BoolData>(31);
    BoolData* const mFirstUpgradeUnit = AddData<BoolData>(32);
    // This and the nine entries below take their start values from LogicAPI's constants, which is
    // what lets PostLoad renew them with Reset.
    FloatData* const mCFEnemyBonus = AddData<FloatData>(33, LogicAPI::ENEMY_BONUS_BY_MAP);
    FloatData* const mCFEnemyBonus_1_to_10 = AddData<FloatData>(34, LogicAPI::ENEMY_BONUS_BY_MAP_1_TO_10);
    FloatData* const mCFEnemyBonus_11_to_19 = AddData<FloatData>(35, LogicAPI::ENEMY_BONUS_BY_MAP_11_TO_19);
    FloatData* const mCFEnemyBonus_20_to_28 = AddData<FloatData>(36, LogicAPI::ENEMY_BONUS_BY_MAP_20_TO_28);
    FloatData* const mCFEnemyBonus_29_to_37 = AddData<FloatData>(37, LogicAPI::ENEMY_BONUS_BY_MAP_29_TO_37);
    FloatData* const mCFEnemyBonus_38_to_46 = AddData<FloatData>(38, LogicAPI::ENEMY_BONUS_BY_MAP_38_TO_46);
    FloatData* const mCFEnemyBonus_47_to_55 = AddData<FloatData>(39, LogicAPI::ENEMY_BONUS_BY_MAP_47_TO_55);
    FloatData* const mCFEnemyBonus_56_to_64 = AddData<FloatData>(40, LogicAPI::ENEMY_BONUS_BY_MAP_56_TO_64);
    FloatData* const mCFEnemyBonus_65_to_73 = AddData<FloatData>(41, LogicAPI::ENEMY_BONUS_BY_MAP_65_TO_73);
    FloatData* const mCFEnemyBonus_74_to_82 = AddData<FloatData>(42, LogicAPI::ENEMY_BONUS_BY_MAP_74_TO_82);
    IntegerData* const mVersionCFEnemyBonus = AddCount(43);
    BoolData* const mFreeVideoAds = AddData<BoolData>(44);
    BoolData* const mHasWalked = AddData<BoolData>(45);
    BoolData* const mHasTakenFood = AddData<BoolData>(46);
    IntegerData* const mSaveCount = AddCount(701);
    // The start value also serves SetFacebookName when it is given an empty name.
    StringData* const mUserName = AddData<StringData>(702, "Guess");
    StringData* const mFacebookId = AddData<StringData>(703, "none");
    // Mend takes the number of slots from this default, so changing the 5 here changes the length
    // it enforces.
    ListData<int>* const mPVPSlotChoosing = AddData<ListData<int>>(704, std::vector<int>(5, -1));
};
