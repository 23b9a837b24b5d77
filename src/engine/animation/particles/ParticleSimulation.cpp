/*
 * Moves the particles of one effect through their lives, from a start picked out of the shape to
 * the list of expired ones. Particles come from two sides: orders given to Emit, which wait in a
 * queue while the effect is full, and the effect's own rate and bursts, which lose what finds no
 * room. Both end in Add, which relies on its callers to have checked Room. Within a step the order
 * counts: move, update world positions, remove the dead, serve the queue, then emit.
 */
#include "engine/animation/particles/ParticleSimulation.h"

#include "engine/math/Random.h"

namespace engine {

namespace {

/// Effects never draw from the game's own source: tests rely on its order.
Random& Chance() {
    // One source for all effects with a fixed seed: what an effect draws depends on what the
    // others drew before it.
    static Random random(1);
    return random;
}

float Pick(const FloatRange& range) { return Chance().Range(range.Min, range.Max); }

struct Start {
    Vector3 Place;
    Vector3 Direction;
};

Start PickStart(const ParticleSettings& settings) {
    switch (settings.Shape) {
        case ParticleShape::Point:
            return {{}, Chance().InsideSphere().Normalized()};
        case ParticleShape::Sphere: {
            const Vector3 place = Chance().InsideSphere();
            return {place * settings.Radius, place.Normalized()};
        }
        case ParticleShape::Cone: {
            const Vector2 place = Chance().InsideCircle();
            const Vector3 out{place.X, 0, place.Y};
            // The lean grows with the distance from the middle: with an Angle of 25, a particle
            // starting halfway out leans by 12.5 degrees, and one in the middle goes straight up.
            const float lean = settings.Angle * out.Length() * static_cast<float>(M_PI) / 180;
            return {out * settings.Radius, out.Normalized() * std::sin(lean) + Vector3::Up * std::cos(lean)};
        }
        case ParticleShape::Box: {
            const float x = Chance().Range(-0.5f, 0.5f);
            const float y = Chance().Range(-0.5f, 0.5f);
            const float z = Chance().Range(-0.5f, 0.5f);
            return {Vector3{x, y, z} * settings.Box, Vector3::Up};
        }
    }
    return {};
}

}  // namespace

void ParticleSimulation::Play() {
    _isPlaying = true;
    _time = 0;
    _owed = 0;
}

void ParticleSimulation::Clear() {
    _particles.clear();
    _waiting.clear();
}

int ParticleSimulation::WaitingCount() const {
    int count = 0;
    for (const Order& order : _waiting) count += order.Count;
    return count;
}

int ParticleSimulation::Room() const {
    // At least one particle has room even if MaxParticles is 0, so orders cannot wait forever. The
    // result is negative when the limit was lowered below the number of the living; callers then
    // add none.
    return std::max(Settings.MaxParticles, 1) - static_cast<int>(_particles.size());
}

void ParticleSimulation::Emit(int count, const Matrix4& place) {
    // A count of 0 must not enter the queue: Fill subtracts before it compares with 0 and would go
    // on past it.
    if (count <= 0) return;
    _waiting.push_back({count, place});
    Fill(true);
}

void ParticleSimulation::Fill(bool isFresh) {
    // With room for 10 and an order of 25, ten appear now and the order stays at the front with
    // 15.
    for (int room = Room(); room > 0 && !_waiting.empty(); --room) {
        Add(_waiting.front().Place, isFresh);
        if (--_waiting.front().Count == 0) _waiting.erase(_waiting.begin());
    }
}

void ParticleSimulation::Add(const Matrix4& place, bool isFresh) {
    const Start start = PickStart(Settings);
    Particle& particle = _particles.emplace_back();
    particle.Seed = ++_latestSeed;
    particle.IsFresh = isFresh;
    // The lower limit keeps Age / Lifetime from dividing by zero.
    particle.Lifetime = std::max(Pick(Settings.Lifetime), 0.001f);
    particle.Velocity = start.Direction * Pick(Settings.Speed);
    // An effect that was made larger has larger particles, in either space.
    particle.Size = Pick(Settings.Size) * place.Direction(Vector3::Up).Length();
    particle.Rotation = Pick(Settings.Rotation);
    particle.Spin = Pick(Settings.Spin);
    const float passed = Settings.Duration > 0 ? Clamp01(_time / Settings.Duration) : 0;
    particle.Color = Settings.StartColor.At(passed, Chance().Range(0.0f, 1.0f));
    particle.Position = place.Point(start.Place);
    if (Settings.Space == ParticleSpace::World) {
        particle.Place = particle.Position;
        particle.Velocity = place.Direction(particle.Velocity);
    } else {
        particle.Place = start.Place;
    }
}

void ParticleSimulation::Step(float seconds, const Matrix4& place, std::vector<Particle>& expired) {
    Vector3 fall{0, -Settings.Gravity, 0};
    // Gravity points down in the world, but local particles move in the effect's space, so it has
    // to be turned into that.
    if (Settings.Space == ParticleSpace::Local && Settings.Gravity != 0) fall = place.Inverse().Direction(fall);

    for (Particle& particle : _particles) {
        // Particles from Emit sit out one step, as those born at the end of a step do, so both are
        // first seen where they start.
        if (std::exchange(particle.IsFresh, false)) continue;
        // Nobody moves beyond its death: with 0.01 s left in a step of 0.03 s it moves for 0.01 s,
        // and expires at the place where its life ended.
        const float time = std::min(seconds, particle.Lifetime - particle.Age);
        particle.Place += particle.Velocity * time + fall * (time * time / 2);
        particle.Velocity += fall * time;
        particle.Rotation += particle.Spin * time;
        particle.Age += seconds;
    }
    // Before the removal, so that expired particles are handed over with their final Position.
    Follow(place);
    std::erase_if(_particles, [&](const Particle& particle) {
        const bool isOver = particle.Age >= particle.Lifetime;
        if (isOver) expired.push_back(particle);
        return isOver;
    });
    Fill(false);
    if (_isPlaying) EmitOwn(seconds, place);
}

void ParticleSimulation::Simulate(float seconds, const Matrix4& place, std::vector<Particle>& expired) {
    constexpr float LongestStep = 1.0f / 30;
    const bool wasPlaying = _isPlaying;
    if (!wasPlaying) Play();
    // Short steps spread the emission along the time: 0.05 s runs as one step of 1/30 s and one of
    // about 0.017 s.
    for (; seconds > 0; seconds -= LongestStep) Step(std::min(seconds, LongestStep), place, expired);
    if (!wasPlaying) Stop();
}

void ParticleSimulation::EmitOwn(float seconds, const Matrix4& place) {
    const float duration = std::max(Settings.Duration, 0.001f);
    int due = 0;
    // Cuts the step where the duration ends. With a looping duration of 1, a _time of 0.9 and 0.3
    // s to go, it covers 0.9 to 1, then 0 to 0.2. Each piece excludes its end, so a burst on the
    // border is not counted twice.
    for (float left = seconds; left > 0 && _isPlaying;) {
        const float end = std::min(_time + left, duration);
        for (const ParticleBurst& burst : Settings.Bursts) {
            if (burst.At >= _time && burst.At < end) due += burst.Count;
        }
        _owed += Settings.Rate * (end - _time);
        left -= end - _time;
        _time = end;
        if (_time < duration) break;
        _time = 0;
        _isPlaying = Settings.Loop;
    }
    // Whole particles leave, the fraction stays: at a rate of 20 and steps of 0.02 s, 0.4 is
    // gathered each time, and the third step emits one and keeps 0.2.
    due += static_cast<int>(_owed);
    _owed -= std::floor(_owed);
    for (due = std::min(due, Room()); due > 0; --due) Add(place, false);
}

void ParticleSimulation::Follow(const Matrix4& place) {
    const bool isLocal = Settings.Space == ParticleSpace::Local;
    for (Particle& particle : _particles) particle.Position = isLocal ? place.Point(particle.Place) : particle.Place;
}

float ParticleSimulation::SizeOf(const Particle& particle) const {
    if (Settings.SizeOverLife.Keys().empty()) return particle.Size;
    return particle.Size * Settings.SizeOverLife.Evaluate(particle.Age / particle.Lifetime);
}

Color ParticleSimulation::ColorOf(const Particle& particle) const {
    return particle.Color * Settings.ColorOverLife.Evaluate(particle.Age / particle.Lifetime);
}

}  // namespace engine
