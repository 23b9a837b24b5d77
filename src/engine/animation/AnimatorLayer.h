#pragma once

#include "engine/animation/AnimatorParameters.h"
#include "engine/animation/ClipEventQueue.h"

namespace engine {

/// One layer of an animator at work: which state it is in, how far, and what fades out below it.
class AnimatorLayer {
public:
    float Weight = 1;

    /// At the entry state, without a fade.
    void Begin(const AnimatorGraph& graph, int layer, const AnimatorParameters& parameters);
    /// Moves on, by one transition at most. What it passes on its way goes into the queue.
    void Update(float seconds, AnimatorParameters& parameters, ClipEventQueue& events);
    /// No fade; an unfinished one ends.
    void Enter(int state, float place, const AnimatorParameters& parameters);
    void JumpTo(float place);

    /// Adds the pose of this moment; where the layer has nothing to say, the weights stay below 1.
    void AddTo(Pose& pose, const AnimatorParameters& parameters) const;

    /// -1 in a layer without states.
    int State() const { return _current.State; }
    /// 1 or more: a single clip is over.
    double Place() const { return _current.Place; }

private:
    /// A state with the place in its clips, counted in passes.
    struct Playback {
        int State = -1;
        double Place = 0;
        double Phase = 0;     // what PhaseBy added to it
        bool IsFresh = true;  // events at this very place are still to come
    };

    const GraphLayer& Graph() const { return _graph->Layers()[_layer]; }
    const GraphState& StateOf(const Playback& playback) const { return Graph().States[playback.State]; }
    bool IsFading() const { return _fade > 0; }
    void EndFade();

    Playback Start(int state, const AnimatorParameters& parameters) const;
    void ShiftPhase(Playback& playback, const AnimatorParameters& parameters) const;
    double Pace(const Playback& playback, const AnimatorParameters& parameters) const;
    void Move(Playback& playback, double place, const AnimatorParameters& parameters, ClipEventQueue* events) const;
    /// The place is given, since events may lie exactly there: it must not suffer from rounding.
    void Advance(double seconds, double place, const AnimatorParameters& parameters, ClipEventQueue& events);

    bool LeavesFrom(const GraphTransition& transition) const;
    const GraphTransition* FindDue(AnimatorParameters& parameters) const;
    /// The transition that the state meets first on its way, with the place where.
    const GraphTransition* FindAhead(double& end, const AnimatorParameters& parameters) const;
    void Take(const GraphTransition& transition, AnimatorParameters& parameters);
    void AddTo(Pose& pose, const Playback& playback, float weight, const AnimatorParameters& parameters) const;

    const AnimatorGraph* _graph = nullptr;  // the animator owns it
    int _layer = 0;
    Playback _current;
    Playback _former;  // fades out
    Pose _frozen;      // or this does: the pose in which a fade was interrupted
    double _fade = 0;  // seconds
    double _faded = 0;
};

}  // namespace engine
