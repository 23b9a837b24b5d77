#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipEventQueue.h"
#include "engine/animation/Pose.h"
#include "engine/objects/Component.h"

namespace engine {

/// One clip of a player, and how far it is.
class ClipState {
public:
    explicit ClipState(Ptr<AnimationClip> clip) : _clip(std::move(clip)) {}

    float Time = 0;   // seconds
    float Speed = 1;  // below 0 it plays backwards
    bool Enabled = false;

    const Ptr<AnimationClip>& Clip() const { return _clip; }
    float Length() const { return _clip->Length(); }
    float NormalizedTime() const { return Time / Length(); }
    void SetNormalizedTime(float time) { Time = time * Length(); }

private:
    friend class ClipPlayer;
    Ptr<AnimationClip> _clip;
    std::vector<uint16_t> _slots;
    double _place = 0;     // the exact one behind Time, in passes
    float _timeThere = 0;  // another Time was set by somebody
    bool _isFresh = true;  // events at this very place are still to come
};

/// Plays single clips without a graph: doors, gates, bridges. One at a time, on the game clock. A clip that has ended
/// leaves its last pose.
class ClipPlayer : public Component {
public:
    const Ptr<AnimationClip>& DefaultClip() const { return _defaultClip; }
    void SetDefaultClip(Ptr<AnimationClip> clip) { _defaultClip = std::move(clip); }
    const std::vector<Ptr<AnimationClip>>& Clips() const { return _clips; }
    void SetClips(std::vector<Ptr<AnimationClip>> clips) { _clips = std::move(clips); }

    /// Goes on from where the clip is; at the end that it runs towards, it starts from the other one.
    void Play();
    void Play(std::string_view clip);
    /// Leaves pose and time.
    void Stop();
    /// Shows the playing clip at its present time, at once and without events.
    void Sample();

    /// Of the default clip, or of the first one. Null when there is none.
    ClipState* FirstState();
    ClipState* State(std::string_view clip);

    DECLARE_REFLECTION(ClipPlayer)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend struct ClipPlayers;
    ClipState* StateOf(const Ptr<AnimationClip>& clip);
    ClipState* Playing();
    void Play(ClipState* state);
    void Advance(float delta);

    Ptr<AnimationClip> _defaultClip;
    std::vector<Ptr<AnimationClip>> _clips;
    std::vector<std::unique_ptr<ClipState>> _states;  // of the clips that somebody asked for
    PoseLayout _layout;
    PoseTargets _targets;
    ClipEventQueue _events;
    int _place = -1;  // among all players
};

/// All clip players at work.
struct ClipPlayers {
    /// The frame loop's call.
    static void Advance();
};

}  // namespace engine
