#pragma once
#include <random>

#include "engine/draw/Drawable.h"

namespace engine {

// Many short-lived copies of a picture: smoke, sparks, a shower of coins. They move in the plane of their
// object, and all lengths are in its units (pixels below a canvas).
class ParticleSystem : public Drawable {
public:
    // Each particle draws its own value from the range.
    struct Span {
        float from = 0, to = 0;
        FIELDS(Span, from, to)
    };
    struct Burst {
        float time = 0;  // since the start, or the last repetition
        int count = 10;
        FIELDS(Burst, time, count)
    };

    FIELDS_WITH_BASE(ParticleSystem, Drawable, sprite, playsOnEnable, loops, unscaled, duration, rate, bursts,
                     area, life, speed, direction, size, sizeAtEnd, angle, spin, gravity, colors)
    SpriteRef sprite;
    bool playsOnEnable = true;
    bool loops = false;
    bool unscaled = false;  // goes on while the game stands still
    float duration = 1;     // of one repetition, in seconds
    float rate = 0;         // particles in a second
    std::vector<Burst> bursts;
    Vec2 area;  // in which they appear, round the object
    Span life{0.5f, 1};
    Span speed{1, 2};
    Span direction{0, 360};  // in degrees; 90 is up
    Span size{0.3f, 0.5f};   // height of the picture
    float sizeAtEnd = 1;     // share of the first size
    Span angle, spin;        // in degrees, and degrees in a second
    Vec2 gravity;
    std::vector<Color> colors;  // over the life, evenly

    void Play();  // from the start
    void Stop();  // no new ones; the living go on
    void Clear() { mParticles.clear(); }
    bool IsPlaying() const { return mPlaying || !mParticles.empty(); }

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void Draw(Painter& painter) override;
    Rect WorldBounds() const override;
    void Prepare(Painter& painter, float pixelsPerUnit) override;

private:
    struct Particle {
        Vec2 place, speed;
        float age, life, size, angle, spin;
    };
    void Emit(float from, float to);
    void Add(int count);
    float Pick(const Span& span);

    std::vector<Particle> mParticles;
    bool mPlaying = false;
    float mTime = 0, mDue = 0;
    // Its own, so that what is only seen does not change what happens.
    std::minstd_rand mRandom;
};

}  // namespace engine
