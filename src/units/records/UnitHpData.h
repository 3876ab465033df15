#pragma once

// A unit's health.
struct UnitHpData {
    int maxHp = 0;
    float inverseMaxHP = 0;
    int hp = 0;
    bool isChangeHp = false;  // by the hits of this step

    void SetMax(int max) {
        maxHp = max;
        inverseMaxHP = max > 0 ? 1.f / float(max) : 0;
    }
    void SetFull(int max) {
        SetMax(max);
        hp = max;
    }
    float Share() const { return inverseMaxHP * float(hp); }
};

// What hits have made of a unit (trang thai: state).
struct TrangThaiBeHitData {
    bool isDie = false;
};
