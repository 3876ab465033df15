/*
 * Emits particles over a timeline and moves, draws and measures them. Update first ages and
 * removes, then moves, and only then emits, so new particles are first drawn where they arose.
 * Places and speeds are in the object's coordinates, so the whole cloud follows the object. Stop
 * ends only the emission and lets living particles run out; disabling clears them as well.
 */
#include "engine/draw/components/ParticleSystem.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace engine {

void ParticleSystem::Play() {
    mPlaying = true;
    mTime = mDue = 0;
}
void ParticleSystem::Stop() { mPlaying = false; }

// No two look the same. Neighbouring seeds would begin alike, so the numbers of the objects are spread out.
void ParticleSystem::OnCreate() {
    mRandom.seed(unsigned(GetObject()->Id()) * 2654435761u);
    // Room for all that can live at once, so that playing allocates nothing.
    constexpr float kMostRoom = 1000;
    // At a rate of 20 and a life of up to 2 seconds, 41 and the bursts. Above the limit the list
    // simply grows while playing.
    float most = rate * life.to + 1;
    for (const Burst& burst : bursts) most += float(burst.count);
    if (most > 1) mParticles.reserve(size_t(std::min(most, kMostRoom)));
}
void ParticleSystem::OnEnable() {
    if (playsOnEnable) Play();
}
void ParticleSystem::OnDisable() {
    Stop();
    Clear();
}

float ParticleSystem::Pick(const Span& span) {
    // Brings the raw number to 0 to 1, both ends included, and so to a value within the span.
    return Lerp(span.from, span.to, float(mRandom() - mRandom.min()) / float(mRandom.max() - mRandom.min()));
}

void ParticleSystem::Add(int count) {
    for (int i = 0; i < count; ++i) {
        float turn = Pick(direction) * kDegreesToRadians;
        mParticles.push_back({.place = Vec2{Pick({-0.5f, 0.5f}), Pick({-0.5f, 0.5f})} * area,
                              .speed = Vec2{std::cos(turn), std::sin(turn)} * Pick(speed),
                              .age = 0,
                              .life = std::max(0.01f, Pick(life)),
                              .size = Pick(size),
                              .angle = Pick(angle),
                              .spin = Pick(spin)});
    }
}

// What a stretch of one repetition brings; its first moment included, its last one not.
void ParticleSystem::Emit(float from, float to) {
    for (const Burst& burst : bursts)
        if (burst.time >= from && burst.time < to) Add(burst.count);
    // Fractions are carried over: at a rate of 10 and frames of 0.016 s each adds 0.16, so the
    // seventh reaches 1.12, brings one particle and leaves 0.12.
    mDue += rate * (to - from);
    Add(int(mDue));
    mDue -= std::floor(mDue);
}

void ParticleSystem::Update() {
    float delta = unscaled ? Time::UnscaledDelta() : Time::Delta();
    std::erase_if(mParticles, [&](Particle& particle) { return (particle.age += delta) >= particle.life; });
    for (Particle& particle : mParticles) {
        particle.speed += gravity * delta;
        particle.place += particle.speed * delta;
        particle.angle += particle.spin * delta;
    }
    if (!mPlaying || delta <= 0) return;
    float end = mTime + delta;
    // Cut at the end of the repetition, so that no burst beyond it is set off.
    Emit(mTime, std::min(end, duration));
    mTime = end;
    if (mTime < duration) return;
    // The test of `duration` also keeps fmod from a division by zero.
    mPlaying = loops && duration > 0;
    // With a duration of 2, a step from 1.95 to 2.05 emits up to 2 above, and here goes on at 0.05
    // with what lies between 0 and that.
    if (mPlaying) mTime = std::fmod(mTime, duration), Emit(0, mTime);
}

void ParticleSystem::Draw(Painter& painter) {
    if (!sprite) return;
    Affine place = GetObject()->Place();
    float aspect = sprite->size.x / sprite->size.y;
    for (const Particle& particle : mParticles) {
        // Add keeps each life at 0.01 or more, so the division holds, and Update has removed what
        // reached its end, so the share stays below 1.
        float share = particle.age / particle.life, height = particle.size * Lerp(1, sizeAtEnd, share);
        Color color;
        if (!colors.empty()) {
            // With three colours a share of 0.75 gives 1.5, halfway between the second and the
            // third. A single colour is mixed with itself.
            float at = share * float(colors.size() - 1);
            auto first = size_t(at);
            color = Lerp(colors[first], colors[std::min(first + 1, colors.size() - 1)], at - float(first));
        }
        painter.DrawSprite(*sprite, place * Affine::Place(particle.place, particle.angle, {1, 1}),
                           Rect::Around({}, {height * aspect, height}), color);
    }
}

Rect ParticleSystem::WorldBounds() const {
    Rect bounds;
    for (const Particle& particle : mParticles) {
        // Twice the height, because a particle may be turned: a square one at 45 degrees already
        // needs 1.42 times its height.
        float reach = 2 * particle.size * std::max(1.f, sizeAtEnd);
        bounds = bounds.Joined(Rect::Around(particle.place, {reach, reach}));
    }
    return BoundsOf(GetObject()->Place(), bounds);
}

void ParticleSystem::Prepare(Painter& painter, float pixelsPerUnit) {
    if (!sprite) return;
    // One copy serves down to half its size.
    float largest = size.to * std::max(sizeAtEnd, 1.f), smallest = size.from * std::min(sizeAtEnd, 1.f);
    // From 8 down to 1 this prepares 8, 4, 2 and 1. The limit of a sixteenth allows four copies at
    // most, even where particles shrink to nothing.
    for (float height = largest; height > std::max(smallest / 2, largest / 16); height /= 2)
        painter.Prepare(*sprite, pixelsPerUnit * height / sprite->size.y);
}

REGISTER_COMPONENT(ParticleSystem)

}  // namespace engine
