#pragma once

// The three speeds at which time passes in a battle. The AI is told that more time has passed than has, and a
// plan counts it twice, so the times in plan files are longer than what the player sees by these factors.
struct BattleClock {
    static constexpr float kStepSeconds = 0.02f;    // battle time of one step
    static constexpr float kAiTickSeconds = 0.05f;  // what the AI is handed in that step
    static constexpr float kActionSpeed = 2.5f;
    static constexpr float kPlanSpeed = 2 * kActionSpeed;

    // For a time of an action that is handed to an animation.
    static constexpr float ToBattleSeconds(float actionSeconds) { return actionSeconds / kActionSpeed; }
};
