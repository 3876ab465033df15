#pragma once
#include <cmath>

namespace Utilities::Common {

// Makes a frame rate of the frame times that it is fed, once a second.
class FPSCounter {
public:
    void Update(float pDeltaTime) {
        ++mCountFrame;
        mTimeEslap += pDeltaTime;
        updated = mTimeEslap >= 1;
        if (!updated) return;
        fps = int(std::lrint(float(mCountFrame) / mTimeEslap));
        Restart();
    }
    // Forgets the second that has begun.
    void Restart() {
        mTimeEslap = 0;
        mCountFrame = 0;
    }

    int fps = 0;           // 0 until the first second is full
    bool updated = false;  // by the last frame
    int id = 0;            // for its owner

private:
    float mTimeEslap = 0;
    int mCountFrame = 0;
};

}  // namespace Utilities::Common
