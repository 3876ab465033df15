#pragma once
#include <vector>

#include "engine/time/Routine.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// A bar of wins in a row with a mark for every third. Where it stands decides how it comes in: after a win it
// fills up, and where the streak is at stake it blinks.
class UIStreakBar : public engine::Component {
public:
    enum class STREAK_BAR_PLACEMENT { PREPLAY, WIN, LOSE, CONTINUE, QUIT };

    FIELDS(UIStreakBar, placement, m_StreakProgressImage, m_StreakCountText, m_RewardImages, m_RewardTexts,
           m_CanvasGroup, amountStreak)
    STREAK_BAR_PLACEMENT placement = STREAK_BAR_PLACEMENT::PREPLAY;
    engine::Ref<engine::Image> m_StreakProgressImage;
    engine::Ref<engine::Text> m_StreakCountText;
    std::vector<engine::Ref<engine::Image>> m_RewardImages;
    std::vector<engine::Ref<engine::Text>> m_RewardTexts;
    engine::Ref<engine::CanvasGroup> m_CanvasGroup;
    int amountStreak = 12;  // of a full bar

    void Setup(int streakCount);

private:
    float FillOf(int count) const;
    engine::Routine FadeIn();
    engine::Routine Blink();
    engine::Routine FillUp(int count);
};

constexpr auto EnumNames(UIStreakBar::STREAK_BAR_PLACEMENT) {
    return std::array{"preplay", "win", "lose", "continue", "quit"};
}
