#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Curve.h"
#include "engine/math/FloatRange.h"
#include "engine/math/Gradient.h"
#include "engine/math/Vector3.h"

namespace engine {

/// The colour of new particles: the same for all, one that changes over the effect's duration, or for each something
/// between two such ones. In files a colour, a gradient, or a list of two of them.
class ColorSource {
public:
    /// White.
    ColorSource() = default;
    ColorSource(const Color& color);
    ColorSource(const Gradient& overDuration) : _first(overDuration), _second(overDuration) {}
    ColorSource(const ColorSource& first, const ColorSource& second) : _first(first._first), _second(second._first) {}

    /// Both from 0 to 1: how much of the duration has passed, and where between the two.
    Color At(float time, float between) const { return Lerp(_first.Evaluate(time), _second.Evaluate(time), between); }

private:
    friend struct CustomValue<ColorSource>;
    Gradient _first;
    Gradient _second;
};

template <>
struct CustomValue<ColorSource> {
    static const CustomOperations Operations;
};

/// Where particles begin, and which way they go: from a point anywhere, off the middle of a sphere, up out of a cone,
/// or straight up out of a box.
enum class ParticleShape : uint8_t { Point, Sphere, Cone, Box };
REFLECT_ENUM(ParticleShape, Point, Sphere, Cone, Box)

/// In the world they stay behind when the object moves on.
enum class ParticleSpace : uint8_t { Local, World };
REFLECT_ENUM(ParticleSpace, Local, World)

struct ParticleBurst {
    float At = 0;  // seconds after the beginning of the duration, and before its end
    int Count = 10;
    REFLECT(ParticleBurst, At, Count)
};

/// What designers say about an effect. Seconds, degrees, and the units of where it stands: metres or those of a canvas.
struct ParticleSettings {
    float Duration = 5;  // of the emission; a loop then begins again
    bool Loop = false;
    FloatRange Lifetime = 1;
    FloatRange Speed = 1;
    FloatRange Size = 0.2f;
    FloatRange Rotation;
    FloatRange Spin;  // degrees a second
    ColorSource StartColor;
    float Gravity = 0;  // the world's is 9.81
    float Rate = 0;     // particles a second
    std::vector<ParticleBurst> Bursts;
    ParticleShape Shape = ParticleShape::Point;
    float Radius = 0.5f;         // of the sphere, and of the cone's narrow end
    float Angle = 25;            // of the cone, to either side
    Vector3 Box = Vector3::One;  // its size
    ParticleSpace Space = ParticleSpace::World;
    Curve SizeOverLife;  // factors; none: always the same
    Gradient ColorOverLife;
    int MaxParticles = 1000;

    REFLECT(ParticleSettings, Duration, Loop, Lifetime, Speed, Size, Rotation, Spin, StartColor, Gravity, Rate, Bursts,
            Shape, Radius, Angle, Box, Space, SizeOverLife, ColorOverLife, MaxParticles)
};

}  // namespace engine
