#pragma once
#include <chrono>
#include <cstdint>
#include <memory>

// The clocks of the game. What the device's clocks say comes through Clock, so that a test can set them.
namespace engine {

class Clock {
public:
    virtual ~Clock() = default;
    // Seconds from any start; goes on in the background.
    virtual double Steady() const = 0;
    // Since the device started, sleep included; nobody can set it.
    virtual int64_t BootMilliseconds() const = 0;
    // Another number after each start of the device; 0 where it does not tell.
    virtual int64_t BootId() const = 0;
    // What the user may set.
    virtual std::chrono::system_clock::time_point Wall() const = 0;
    // Seconds east of UTC.
    virtual int UtcOffset(std::chrono::system_clock::time_point when) const = 0;
};

class SystemClock : public Clock {
public:
    double Steady() const override;
    int64_t BootMilliseconds() const override;
    int64_t BootId() const override;
    std::chrono::system_clock::time_point Wall() const override;
    int UtcOffset(std::chrono::system_clock::time_point when) const override;
};

// Stands still until told otherwise.
class ManualClock : public Clock {
public:
    double Steady() const override { return steady; }
    int64_t BootMilliseconds() const override { return boot; }
    int64_t BootId() const override { return bootId; }
    std::chrono::system_clock::time_point Wall() const override { return wall; }
    int UtcOffset(std::chrono::system_clock::time_point) const override { return utcOffset; }
    // All three go on together, as they do on a device that nobody touches.
    void Advance(double seconds);

    double steady = 0;
    int64_t boot = 1'000'000, bootId = 1;
    std::chrono::system_clock::time_point wall{std::chrono::seconds(1'700'000'000)};
    int utcOffset = 0;
};

// The frame's view of time. Scaled time stops and slows with the game; unscaled time does not.
class Time {
public:
    static constexpr float kFixedStep = 0.02f;

    static float Delta() { return sState.delta; }
    static float UnscaledDelta() { return sState.unscaledDelta; }
    static double Scaled() { return sState.scaled; }  // sum of the scaled frame times
    static double SinceStart();                       // real seconds, background included; read at each call
    static int64_t FrameCount() { return sState.frames; }
    static float Scale() { return sState.scale; }
    static void SetScale(float scale) { sState.scale = scale; }
    static const Clock& Device();

    // For the main loop: begins a run with this clock, and each frame. A frame after a long stop counts as at
    // most a third of a second, so that the game does not jump.
    static void Begin(std::shared_ptr<const Clock> clock);
    static void NextFrame();

private:
    struct State {
        float delta = 0, unscaledDelta = 0, scale = 1;
        double scaled = 0, start = 0, last = 0;
        int64_t frames = 0;
    };
    static State sState;
};

}  // namespace engine
