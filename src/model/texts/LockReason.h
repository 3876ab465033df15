#pragma once

enum class LockReasonType {
    None,
    NotEnoughMoney,
    NotEnoughVehicleLevel,
    NotEnoughPlayerLevel,
    NotEnoughItems,
    NotUnlocked,
    NotHired,
    FullSlot,
    Existed,
    NotEnoughFragments
};

// Why something cannot be done with a unit; the menus say it in a tooltip.
struct LockReason {
    LockReasonType lockReasonType = LockReasonType::None;
    int requiredValue = 0;
};
