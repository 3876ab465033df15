#pragma once

// Of two trigger plans that are both called for, the one with the lower value starts; of equals, the first.
int GetValueTypeTrigger(int typeKH);
