#pragma once

#include "engine/animation/particles/ParticleSimulation.h"
#include "engine/events/Event.h"
#include "engine/objects/Component.h"

namespace engine {

enum class StopMode {
    Emitting,  // living particles finish
    Clear
};

/// An effect of many small things. Systems on objects below it are its children. The game hangs on it: resources are
/// paid particle by particle, so all of this runs off screen and without a display too. Calls on an inactive object do
/// nothing, and deactivating removes all particles.
class ParticleSystem : public Component {
public:
    /// Emits from the beginning of the duration; living particles stay.
    void Play(bool withChildren = true);
    void Stop(bool withChildren = true, StopMode mode = StopMode::Emitting);
    /// Without OnExpired. Who counts on that pays out Particles and WaitingCount before.
    void Clear(bool withChildren = true);
    /// At the object's present place, also without Play. None is refused: those that find no room wait for it.
    void Emit(int count);
    /// Runs it ahead at once, emission included.
    void Simulate(float seconds);

    bool IsPlaying() const { return _simulation.IsPlaying(); }
    /// Plays or holds particles, the children too.
    bool IsAlive() const;
    /// Holds until the system changes.
    std::span<const Particle> Particles() const { return _simulation.Particles(); }
    float SizeOf(const Particle& particle) const { return _simulation.SizeOf(particle); }
    Color ColorOf(const Particle& particle) const { return _simulation.ColorOf(particle); }
    int WaitingCount() const { return _simulation.WaitingCount(); }
    int MaxParticles() const { return Settings().MaxParticles; }
    float Duration() const { return Settings().Duration; }
    float MaxLifetime() const { return Settings().Lifetime.Max; }
    void SetStartColor(const ColorSource& color) { _simulation.Settings.StartColor = color; }

    const ParticleSettings& Settings() const { return _simulation.Settings; }
    void SetSettings(ParticleSettings settings) { _simulation.Settings = std::move(settings); }
    bool PlayOnActivate() const { return _playOnActivate; }
    void SetPlayOnActivate(bool play) { _playOnActivate = play; }
    bool Unscaled() const { return _unscaled; }
    void SetUnscaled(bool unscaled) { _unscaled = unscaled; }

    /// Once for each particle whose life has ended, with its last place. Handlers may do anything.
    Event<const Particle&> OnExpired;
    /// Each time that the whole effect, children included, is over.
    Event<> OnStopped;

    DECLARE_REFLECTION(ParticleSystem)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct Particles;
    template <class Call>
    void ForAll(bool withChildren, const Call& call);
    /// Nothing that expired may be lost on the way, whatever a handler does.
    void Pay(const std::vector<Particle>& expired);
    void Advance();
    void NoteLife();
    void TellEnd();

    ParticleSimulation _simulation;
    bool _playOnActivate = true;
    bool _unscaled = false;
    bool _wasAlive = false;
    int _place = -1;  // among all systems
};

/// All particle systems at work.
struct Particles {
    /// The frame loop's call.
    static void Advance();
};

}  // namespace engine
