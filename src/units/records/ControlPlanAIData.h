#pragma once

class BaseUnit;

// What is to become of a unit's running plan (KH, ke hoach). The battle's unit pass reads and lowers the
// first two in the step in which they are raised.
struct ControlPlanAIData {
    bool isEndKHHienTai = false;    // hien tai: current. The plan has ended and is to be forgotten.
    bool isCuongCheEndKH = false;   // cuong che: forced. The plan is to be broken off.
    bool triggerJustEndKh = false;  // a plan has just ended: time for the skills that come between two plans

    // How anybody makes a unit give up what it does: it chooses anew at the next tick, and a start that was
    // asked for is dropped. The dead are left to their last plan.
    void SetCuongCheEndKH(BaseUnit& baseUnit);
    void TriggerJustEndKh() { triggerJustEndKh = true; }
    void ResetValue() { isEndKHHienTai = isCuongCheEndKH = false; }
    void ResetPool() { *this = {}; }
};
