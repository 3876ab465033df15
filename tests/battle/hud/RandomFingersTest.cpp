#include <random>

#include "battle/hud/HudRun.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "battle/steering/JoystickBase.h"
#include "engine/draw/Screen.h"
#include "engine/ui/controls/Button.h"

namespace {

// Two fingers that come down on buttons, heroes and anywhere, wander and lift; now and then the back key.
class RandomFingers {
public:
    RandomFingers(HudRun& battle, unsigned seed) : mBattle(battle), mChance(seed) {}

    void Frame() {
        using Phase = HudRun::Phase;
        for (int finger = 0; finger < 2; ++finger) {
            if (!OneIn(mDown[finger] ? 3 : 6 + 20 * finger)) continue;
            Phase phase = !mDown[finger] ? Phase::Began
                          : OneIn(2)     ? Phase::Moved
                          : OneIn(10)    ? Phase::Cancelled
                                         : Phase::Ended;
            if (phase == Phase::Began || phase == Phase::Moved) mPlaces[finger] = SomePlace();
            mDown[finger] = phase == Phase::Began || phase == Phase::Moved;
            engine::Input::FeedTouch(finger, phase, mPlaces[finger]);
        }
        if (OneIn(300)) mBattle.Do("key Escape");
        mBattle.Step();
    }

    bool AreLifted() const { return !mDown[0] && !mDown[1]; }

private:
    bool OneIn(int count) { return Below(size_t(count)) == 0; }
    size_t Below(size_t count) { return mChance() % count; }

    engine::Vec2 SomePlace() {
        auto buttons = mBattle.Hud().GetObject()->GetComponentsInChildren<engine::Button>();
        if (!buttons.empty() && OneIn(2))
            return mBattle.PlaceOnScreen(*buttons[Below(buttons.size())]->GetObject());
        if (auto heroes = mBattle.Units(mBattle.kHeroes); !heroes.empty() && OneIn(2))
            return engine::Camera::Main()->WorldToScreen(engine::Vec2{0, 0.6f} +
                                                         heroes[Below(heroes.size())]->baseUnitData.position);
        engine::Vec2 screen = engine::Screen::Size();
        return {float(Below(size_t(screen.x))), float(Below(size_t(screen.y)))};
    }

    HudRun& mBattle;
    std::mt19937 mChance;
    bool mDown[2]{};
    engine::Vec2 mPlaces[2];
};

// What a player would find wrong with the screen just now; empty when all is well.
std::string Complaint(bool fingersAreLifted) {
    const MainGamePlay& game = HudRun::Game();
    const ControlUIGamePlay& hud = HudRun::Hud();
    bool waitsForPlayer = hud.IsPopupShown() || HudRun::Shows("btnTalkOk");
    if (engine::Time::Scale() == 0 && !waitsForPlayer) return "the battle stands still for no reason";
    if (game.countEnergy < 0 || game.countRage < 0) return "something was bought on credit";
    if (hud.isControlUnit != bool(game.GetUnitDic(game.keyUnitControl))) return "the HUD steers nobody";
    if (fingersAreLifted && game.joystickInput->touchStart) return "the stick is stuck";
    if (fingersAreLifted && game.targetPosDrag->IsRunning()) return "the drop marker is left lying";
    return "";
}

}  // namespace

// LONG_RUN=200 plays so many battles.
TEST(BattleHud, StaysSoundUnderRandomFingers) {
    const char* longRun = std::getenv("LONG_RUN");
    const BattleSetup setups[] = {
        {.stage = "106", .won = 5, .team = {{1, 9, 4}, {2, 9, 4}, {4, 9, 2}}, .items = {1, 3, 8}},
        {.stage = "101", .lessons = true},
        {.stage = "102", .won = 1, .team = {{1, 20, 4}, {2, 20, 4}}, .lessons = true},
        {.stage = "56001", .won = 20, .team = {{1}, {2}}}};
    HudRun battle;
    for (unsigned seed = 0; seed < unsigned(longRun ? std::atoi(longRun) : 2); ++seed) {
        ASSERT_TRUE(battle.Start(setups[seed % std::size(setups)]));
        RandomFingers fingers(battle, seed);
        engine::Ref<MainGamePlay> game = &battle.Game();
        for (int frame = 0; frame < (longRun ? 9000 : 1500) && game; ++frame) {
            if (frame % 200 == 0) game->AddEnergy(30), game->AddRage(30);
            fingers.Frame();
            if (game) {
                ASSERT_EQ(Complaint(fingers.AreLifted()), "") << "seed " << seed << ", frame " << frame;
            }
        }
        for (int finger : {0, 1}) engine::Input::FeedTouch(finger, HudRun::Phase::Cancelled, {});
        battle.Step(10);
        ASSERT_EQ(battle.Errors(), "") << "seed " << seed;
    }
}
