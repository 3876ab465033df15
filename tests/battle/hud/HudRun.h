#pragma once
#include <gtest/gtest.h>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/Notices.h"
#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/player/BattleRun.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/analytics/RFirebaseAnalytics.h"
#include "services/cloud/RFirebaseManager.h"

// A battle as its player sees and touches it. None of these may log an error.
class HudRun : public BattleRun {
public:
    using BattleRun::BattleRun;
    using Phase = engine::Touch::Phase;
    static constexpr int kGuard = 2, kGunner = 14, kDevil = 1;  // by the battle's ids

    ~HudRun() { EXPECT_EQ(Errors(), ""); }

    static ControlUIGamePlay& Hud() { return *Game().controlUI; }
    static InfoBtnSpawm& Card(int idUnit) { return *Hud().GetInfoBtnSpawm(idUnit); }
    static int Gold() { return GameData::Instance()->CurrenciesGroup()->GetGold(); }
    static void SetEnergy(int energy) { Game().AddEnergy(energy - Game().countEnergy); }
    static void SetRage(int rage) { Game().AddRage(rage - Game().countRage); }
    static void CoolDown() {
        for (InfoBtnSpawm* card : Hud().listInfoBtnSpawn) card->cd->FinishCD();
    }
    static bool Shows(const std::string& name) {
        const engine::Object* object = engine::World::FindObject(name);
        return object && object->ActiveInHierarchy();
    }
    static bool Notices(const std::string& text) {
        return std::ranges::any_of(
            Hud().ParentAddValue->GetComponentsInChildren<RisingNotice>(),
            [&](const RisingNotice* notice) { return notice->txtValue->text == text; });
    }
    static bool Reported(const AnalyticEvent& event) {
        return std::ranges::count(RFirebaseManager::analytics().LastEvents(), event) > 0;
    }

    // One frame with the first finger at a place of the field, or on a widget.
    void Touch(Phase phase, engine::Vec2 place) {
        TouchPixels(phase, engine::Camera::Main()->WorldToScreen(place));
    }
    void Touch(Phase phase, const std::string& widget) {
        TouchPixels(phase, PlaceOnScreen(*engine::World::FindObject(widget)));
    }
    void TouchPixels(Phase phase, engine::Vec2 pixels) {
        engine::Input::FeedTouch(0, phase, pixels);
        Step();
    }
    void TapField(engine::Vec2 place) {
        engine::Vec2 pixels = engine::Camera::Main()->WorldToScreen(place);
        TouchPixels(Phase::Began, pixels);
        TouchPixels(Phase::Ended, pixels);
    }
    void TapUnit(const BaseUnit& unit) { TapField(engine::Vec2{0, 0.6f} + unit.baseUnitData.position); }
    bool Reaches(const std::string& scene) {
        return Until([&] { return engine::World::IsSceneLoaded(scene); }, 5);
    }
};
