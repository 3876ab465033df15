#include "menus/common/rewards/UIStreakBar.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(UIStreakBar)

static constexpr int kWinsPerMark = 3;

float UIStreakBar::FillOf(int count) const {
    constexpr float kAtMarks[]{0.21f, 0.47f, 0.73f, 1};
    int mark = count / kWinsPerMark;
    if (count % kWinsPerMark == 0 && mark >= 1 && mark <= int(std::size(kAtMarks))) return kAtMarks[mark - 1];
    return std::min(float(count) / float(amountStreak), 1.f);
}

void UIStreakBar::Setup(int streakCount) {
    using Placement = STREAK_BAR_PLACEMENT;
    StopRoutines();
    m_StreakCountText->text = "x" + std::to_string(streakCount);
    m_StreakProgressImage->amount = FillOf(streakCount);
    m_StreakProgressImage->SetEnabled(true);
    for (size_t i = 0; i < m_RewardImages.size(); ++i) {
        float opacity = streakCount >= kWinsPerMark * int(i + 1) ? 1 : 0.5f;
        m_RewardImages[i]->color.a = m_RewardTexts.at(i)->color.a = opacity;
    }
    if (placement != Placement::PREPLAY && placement != Placement::QUIT) StartRoutine(FadeIn());
    if (placement == Placement::CONTINUE) StartRoutine(Blink());
    if (placement == Placement::WIN) StartRoutine(FillUp(streakCount));
}

engine::Routine UIStreakBar::FadeIn() {
    for (float opacity = 0; opacity < 1; opacity += engine::Time::Delta()) {
        m_CanvasGroup->opacity = opacity;
        co_await engine::NextFrame();
    }
    m_CanvasGroup->opacity = 1;
}

engine::Routine UIStreakBar::Blink() {
    co_await engine::Seconds(1);
    while (true) {
        m_StreakProgressImage->SetEnabled(!m_StreakProgressImage->IsEnabled());
        co_await engine::Seconds(0.2f);
    }
}

engine::Routine UIStreakBar::FillUp(int count) {
    float fill = float(count - 1) / float(amountStreak);
    m_StreakProgressImage->amount = fill;
    co_await engine::Seconds(1);
    for (; fill < FillOf(count); fill += 0.5f * engine::Time::Delta()) {
        m_StreakProgressImage->amount = fill;
        co_await engine::NextFrame();
    }
    m_StreakProgressImage->amount = FillOf(count);
}
