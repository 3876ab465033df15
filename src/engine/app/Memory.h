#pragma once

namespace engine {

// Pictures pass through main memory by the hundred megabytes on their way to the graphics chip. Left alone,
// the C library keeps all that room, and again for each thread.
class Memory {
public:
    // All threads share one heap, and large blocks go back to the system as soon as they are freed.
    static void SetUp();
    static void ReturnUnused();  // the small ones too, which takes some milliseconds
};

}  // namespace engine
