#pragma once

#include "engine/animation/particles/ParticleSettings.h"
#include "engine/math/Matrix4.h"

namespace engine {

struct Particle {
    uint32_t Seed = 0;  // its own among the living ones of an effect
    Vector3 Position;   // in the world
    float Age = 0;
    float Lifetime = 1;
    Vector3 Place;  // in the space of the effect
    Vector3 Velocity;
    float Size = 1;
    float Rotation = 0;
    float Spin = 0;
    ::engine::Color Color;
    bool IsFresh = false;  // emitted since the last step
};

/// The particles of one effect, in the order in which they were emitted.
class ParticleSimulation {
public:
    ParticleSettings Settings;

    /// What was asked for is never refused: where the effect is full, the rest waits, with its place.
    void Emit(int count, const Matrix4& place);
    /// From the beginning of the duration.
    void Play();
    void Stop() { _isPlaying = false; }
    void Clear();

    /// Moves all on that were there before, hands over those whose life has ended, and emits what is due. The effect's
    /// own emission pauses while it is full.
    void Step(float seconds, const Matrix4& place, std::vector<Particle>& expired);
    /// Many steps at once, emission included.
    void Simulate(float seconds, const Matrix4& place, std::vector<Particle>& expired);

    bool IsPlaying() const { return _isPlaying; }
    bool IsAlive() const { return _isPlaying || !_particles.empty() || !_waiting.empty(); }
    std::span<const Particle> Particles() const { return _particles; }
    int WaitingCount() const;
    /// Brings the places in the world up to date, for an effect that goes with its object.
    void Follow(const Matrix4& place);

    float SizeOf(const Particle& particle) const;
    Color ColorOf(const Particle& particle) const;

private:
    struct Order {
        int Count;
        Matrix4 Place;
    };
    void EmitOwn(float seconds, const Matrix4& place);
    void Fill(bool isFresh);
    void Add(const Matrix4& place, bool isFresh);
    int Room() const;

    std::vector<Particle> _particles;
    std::vector<Order> _waiting;
    float _time = 0;
    float _owed = 0;  // parts of a particle that the rate has gathered
    uint32_t _latestSeed = 0;
    bool _isPlaying = false;
};

}  // namespace engine
