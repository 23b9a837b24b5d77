#pragma once

#include "engine/animation/particles/ParticleSimulation.h"
#include "engine/interface/graphics/Graphic.h"

namespace engine {

class Sprite;

/// Particles as an element of a canvas, drawn at its place in the order. Lengths are units of the canvas, and they go
/// with the element. Unscaled, because the windows that use them stop the game.
class InterfaceParticles final : public Graphic {
public:
    InterfaceParticles();
    ~InterfaceParticles() override;

    void Play();
    /// Living particles finish.
    void Stop();
    void Clear();
    /// Runs it ahead at once.
    void Simulate(float seconds);
    bool IsPlaying() const { return _simulation.IsPlaying(); }
    std::span<const Particle> Particles() const { return _simulation.Particles(); }

    void SetSettings(ParticleSettings settings) { _simulation.Settings = std::move(settings); }
    void SetSprite(Ptr<::engine::Sprite> sprite) { _sprite = std::move(sprite); }

    void Draw(Painter& painter) const override;

    DECLARE_REFLECTION(InterfaceParticles, Graphic)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct Particles;
    static void AdvanceAll();

    ParticleSimulation _simulation;
    Ptr<::engine::Sprite> _sprite;
    bool _playOnActivate = true;
    int _place = -1;  // among all of them
};

}  // namespace engine
