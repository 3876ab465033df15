#pragma once

// The stamina of one unit. Once it is used up the unit is exhausted and regains it point by point; from
// staminaActive points on it may act again.
struct InfoStaminaUnit {
    bool isUseStamina = false;
    int maxStamina = 0, staminaActive = 0;
    float timeRegen1Stamina = 0;  // seconds for one point
    int staminaUseAttack = 0, staminaUseSkill = 0, staminaUseRun = 0, staminaUseBeHit = 0;
    float countTimeRegenStamina = 0;  // gathered towards the next point
    bool isRegenStamina = false;
    int staminaNow = 0;
    bool canStopRegen = false;  // the unit may act

    void Reset() {
        ActiveStopRegen();
        ActiveCanStopRegen();
        countTimeRegenStamina = 0;
    }
    // A cost is negative, and may leave less than nothing.
    void AddStamina(int value) {
        staminaNow += value;
        if (isRegenStamina) {
            if (staminaNow >= maxStamina) ActiveStopRegen();
            if (staminaNow >= staminaActive) ActiveCanStopRegen();
        } else if (staminaNow <= 0) {
            ActiveRegenStamina();
        }
    }
    void ActiveStopRegen() {
        isRegenStamina = false;
        staminaNow = maxStamina;
    }
    void ActiveCanStopRegen() { canStopRegen = true; }
    void ActiveRegenStamina() {
        canStopRegen = false;
        isRegenStamina = true;
        countTimeRegenStamina = 0;
    }
};
