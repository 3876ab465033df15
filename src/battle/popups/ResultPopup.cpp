#include "battle/popups/ResultPopup.h"

#include "engine/frames/FrameAnimator.h"
#include "engine/time/Tween.h"
#include "model/IDs.h"

// Meanwhile the popup's own unseen area keeps the fingers off the HUD.
engine::Routine ResultPopup::LetWatchLastBlow() {
    for (const auto& child : GetObject()->Children()) child->SetActive(false);
    co_await engine::RealSeconds(timeBeforeShow);
    for (const auto& child : GetObject()->Children()) child->SetActive(true);
    GetComponent<engine::FrameAnimator>()->Play("open");
}

int ResultPopup::Total(const std::vector<RewardInfo>& rewards, int currency) {
    int total = 0;
    for (const RewardInfo& reward : rewards)
        if (reward.Type() == IDs::REWARD_TYPE_CURRENCY && reward.Id() == currency) total += reward.Value();
    return total;
}

void ResultPopup::Play(engine::SkeletonGraphic& figure, const char* once, const char* loop) {
    figure.Player().Set(0, once, false).mix = 0;
    figure.Player().Queue(0, loop, true);
    figure.Advance(0);
}

void ResultPopup::ShowBox(engine::Text& amount, const std::string& text, bool shown) {
    amount.text = text;
    amount.GetObject()->Parent()->SetActive(shown);
}

void ResultPopup::ShowMedals(int medals) { ShowBox(*txtMedalRW, "x" + std::to_string(medals), medals > 0); }

void ResultPopup::CountGold(int from, int to, float seconds, float delay, std::function<void()> then) {
    buttons->SetActive(false);
    tweenNow = engine::Tween::Start({
        .from = float(from),
        .to = float(to),
        .seconds = seconds,
        .delay = delay,
        .unscaled = true,
        .update = [this](float gold) { txtGoldRW->text = std::to_string(std::lround(gold)); },
        .complete =
            [this, to, then = std::move(then)] {
                txtGoldRW->text = std::to_string(to);
                then ? then() : buttons->SetActive(true);
            },
        .owner = this,
    });
}

void ResultPopup::FinishCounting() {
    while (int running = std::exchange(tweenNow, 0)) engine::Tween::Complete(running);
}
