/*
 * Runs a particle simulation inside a canvas element and paints its particles as turned squares.
 * AdvanceAll steps the enabled effects on the unscaled clock and marks them for redrawing, after
 * which Draw reads the particles. The simulation gets the identity matrix, so positions stay in
 * the element's own space.
 */
#include "engine/animation/particles/InterfaceParticles.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "engine/interface/graphics/Painter.h"
#include "engine/objects/PassList.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(InterfaceParticles, Graphic, AS(_simulation.Settings, "Effect"), _sprite, _playOnActivate)
REGISTER_TYPE(InterfaceParticles);

namespace {

PassList& AtWork() {
    static PassList& effects = *new PassList;
    return effects;
}

}  // namespace

// Defaulted here, where Sprite is a complete type; the header only declares it.
InterfaceParticles::InterfaceParticles() = default;
InterfaceParticles::~InterfaceParticles() = default;

void InterfaceParticles::Play() {
    if (IsActiveAndEnabled()) _simulation.Play();
}
void InterfaceParticles::Stop() { _simulation.Stop(); }

void InterfaceParticles::Clear() {
    _simulation.Clear();
    MarkForRedraw();
}

void InterfaceParticles::Simulate(float seconds) {
    if (!IsActiveAndEnabled()) return;
    // The simulation hands over the particles that ran out; nothing here uses them.
    std::vector<Particle> expired;
    _simulation.Simulate(seconds, Matrix4::Identity, expired);
    MarkForRedraw();
}

void InterfaceParticles::OnEnable() {
    AtWork().Add(*this, _place);
    if (_playOnActivate) Play();
}

// Particles are cleared too, so none from before show up when it is enabled again.
void InterfaceParticles::OnDisable() {
    AtWork().Remove(_place);
    _simulation.Stop();
    _simulation.Clear();
}

void InterfaceParticles::AdvanceAll() {
    const float delta = Clock::UnscaledDelta();
    if (delta == 0) return;
    AtWork().ForEach([&](Component& component) {
        auto& effect = static_cast<InterfaceParticles&>(component);
        // An effect with nothing alive is neither stepped nor redrawn.
        if (!effect._simulation.IsAlive()) return;
        std::vector<Particle> expired;
        effect._simulation.Step(delta, Matrix4::Identity, expired);
        effect.MarkForRedraw();
    });
}

void InterfaceParticles::Draw(Painter& painter) const {
    if (!_sprite || !_sprite->Texture()) return;
    for (const Particle& particle : _simulation.Particles()) {
        const float angle = particle.Rotation * static_cast<float>(M_PI) / 180;
        const float half = _simulation.SizeOf(particle) / 2;
        // Half an edge, turned by the angle; up is the same at a right angle. With 90 degrees and
        // half 5, right is (0, 5) and up (-5, 0).
        const Vector2 right{std::cos(angle) * half, std::sin(angle) * half};
        const Vector2 up{-right.Y, right.X};
        const Vector2 place = particle.Position.XY();
        painter.Add({place - right - up, place - right + up, place + right + up, place + right - up}, {{0, 0}, {1, 1}},
                    _simulation.ColorOf(particle) * Color(), _sprite->Texture());
    }
}

}  // namespace engine
