#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "model/economy/RewardInfo.h"

class ControlUIGamePlay;

// What the popups of a won and of a lost battle share. The rewards were paid when the battle was decided;
// what counts up here is only shown, on real time. An amount's parent is its box, which is hidden when there
// is nothing of that kind. The buttons lie where the cards lay, and come when all is counted: a finger that
// still sends heroes must not take the reward.
class ResultPopup : public engine::Component {
public:
    FIELDS(ResultPopup, fxModel, txtGoldRW, txtMedalRW, efectStar1, buttons, btnMenu, timeBeforeShow)
    engine::Ref<engine::SkeletonGraphic> fxModel;  // the crest
    engine::Ref<engine::Text> txtGoldRW, txtMedalRW;
    engine::Ref<engine::Object> efectStar1;
    engine::Ref<engine::Object> buttons;
    engine::Ref<engine::Button> btnMenu;
    float timeBeforeShow = 0;  // of a victory: the player watches the last blow for so long

protected:
    engine::Routine LetWatchLastBlow();
    static int Total(const std::vector<RewardInfo>& rewards, int currency);
    static void Play(engine::SkeletonGraphic& figure, const char* once, const char* loop);
    static void ShowBox(engine::Text& amount, const std::string& text, bool shown);
    void ShowMedals(int medals);
    void CountGold(int from, int to, float seconds, float delay = 0, std::function<void()> then = {});
    // Jumps to the end of the running count, and of those that follow from it.
    void FinishCounting();

    int totalGold = 0;

private:
    int tweenNow = 0;
};
