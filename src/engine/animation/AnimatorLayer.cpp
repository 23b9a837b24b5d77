/*
 * Plays one layer of a graph: it moves a place through the current state's clips, takes
 * transitions, and adds the resulting pose. Begin comes first, as it sets the graph that the rest
 * reads. Update goes up to the next transition, takes it, and spends the remaining time in the new
 * state, while clip events go into the queue. During a fade the old side is either a state that
 * still moves or a frozen pose, and AddTo mixes it with the current state. Blend shares are
 * computed from the parameters whenever they are needed, not stored.
 */
#include "engine/animation/AnimatorLayer.h"

#include "engine/math/Numbers.h"
#include "engine/math/Vector2.h"

namespace engine {

namespace {

using Weights = std::array<float, MostBlendClips>;

/// Linear between the two neighbours.
void WeighAlongLine(const std::vector<BlendClip>& motions, float at, Weights& weights) {
    // Becomes the first clip beyond the value. With clips at 0, 2 and 6 and a value of 3 it is 2,
    // so the last clip gets (3 - 2) / (6 - 2) = 0.25 and the middle one 0.75.
    size_t next = 0;
    while (next < motions.size() && motions[next].At[0] <= at) ++next;
    // Outside the range the clip at that end plays alone.
    if (next == 0 || next == motions.size()) {
        weights[next == 0 ? 0 : next - 1] = 1;
        return;
    }
    const float before = motions[next - 1].At[0];
    weights[next] = (at - before) / (motions[next].At[0] - before);
    weights[next - 1] = 1 - weights[next];
}

/// Each clip fades out on the way to every other one, and the nearest in that sense decides.
void WeighInPlane(const std::vector<BlendClip>& motions, Vector2 at, Weights& weights) {
    const auto placeOf = [&](size_t i) { return Vector2{motions[i].At[0], motions[i].At[1]}; };
    float sum = 0;
    for (size_t i = 0; i < motions.size(); ++i) {
        weights[i] = 1;
        for (size_t j = 0; j < motions.size(); ++j) {
            if (i == j) continue;
            const Vector2 way = placeOf(j) - placeOf(i);
            // Measures how far the point has come on the way from clip i to clip j: 1 at i, 0 at
            // j. With clips at (0, 0), (1, 0) and (0, 1), the point (0.5, 0) gives 0.5, 0.5 and 0.
            weights[i] = std::min(weights[i], Clamp01(1 - Dot(at - placeOf(i), way) / way.SqrLength()));
        }
        sum += weights[i];
    }
    // The sum can't be 0: the clip nearest to the point is at most halfway to each other one, and
    // so has at least 0.5.
    for (size_t i = 0; i < motions.size(); ++i) weights[i] /= sum;
}

/// What a state plays now: the share of each of its clips, and how fast.
struct Mix {
    // Starts at 0, since the weighing along a line writes only the shares that aren't.
    Weights Shares{};
    float Speed = 1;
};

Mix MixOf(const GraphState& state, const AnimatorParameters& parameters) {
    Mix mix;
    if (state.BlendParameters[0] < 0) {
        mix.Shares[0] = 1;
        return mix;
    }
    const bool isLine = state.BlendParameters[1] < 0;
    const auto value = [&](int i) { return static_cast<float>(parameters.Get(state.BlendParameters[i])); };
    // With Y at 0 on a line, the distance below is the value without its sign.
    Vector2 at{value(0), isLine ? 0 : value(1)};
    if (const std::vector<float>& slowDown = state.Blend.SlowDown; !slowDown.empty()) {
        const float distance = at.Length();
        // With distances 0.5 and 2, a point at 1 is moved out to 2 and plays at half speed. One at
        // 0.25 is moved to 1 only, at speed 0.25, so the middle clips gain weight as it nears 0.
        if (distance < slowDown[1]) {
            const float slowest = std::max(distance, slowDown[0]);
            at = at * (slowDown[1] / slowest);
            mix.Speed = slowest / slowDown[1];
        }
    }
    isLine ? WeighAlongLine(state.Motions, at.X, mix.Shares) : WeighInPlane(state.Motions, at, mix.Shares);
    return mix;
}

// A state without clips counts as a single one: its place stops at 1.
bool IsLoop(const GraphState& state) { return !state.Motions.empty() && state.Motions[0].Clip->Loop(); }

double PhaseOf(const GraphState& state, const AnimatorParameters& parameters) {
    return state.PhaseParameter < 0 ? 0 : parameters.Get(state.PhaseParameter);
}

}  // namespace

void AnimatorLayer::Begin(const AnimatorGraph& graph, int layer, const AnimatorParameters& parameters) {
    _graph = &graph;
    _layer = layer;
    EndFade();
    _current = Start(Graph().EntryState, parameters);
}

AnimatorLayer::Playback AnimatorLayer::Start(int state, const AnimatorParameters& parameters) const {
    if (state < 0) return {};
    const double phase = PhaseOf(Graph().States[state], parameters);
    return {.State = state, .Place = phase, .Phase = phase, .IsFresh = true};
}

void AnimatorLayer::Enter(int state, float place, const AnimatorParameters& parameters) {
    EndFade();
    _current = Start(state, parameters);
    // Replaces the place but not the noted phase: the given place already includes it, and only
    // later changes of the parameter shift it.
    JumpTo(place);
}

void AnimatorLayer::JumpTo(float place) {
    _current.Place = place;
    _current.IsFresh = true;
}

void AnimatorLayer::EndFade() {
    _fade = 0;
    _former = {};
}

void AnimatorLayer::Update(float seconds, AnimatorParameters& parameters, ClipEventQueue& events) {
    if (_current.State < 0) return;
    ShiftPhase(_current, parameters);
    if (_former.State >= 0) ShiftPhase(_former, parameters);

    double left = seconds;
    // What is due already goes first, so that the whole time falls to the new state.
    const GraphTransition* next = FindDue(parameters);
    if (!next && left > 0) {
        const double pace = Pace(_current, parameters);
        double place = _current.Place + pace * left;
        // Shortens the way to where the transition lies. From 0.8 at 0.5 passes a second, 0.5
        // seconds would lead to 1.05; a transition at 0.9 uses 0.2 of them and leaves 0.3.
        // Backwards nothing is met.
        if (pace > 0) next = FindAhead(place, parameters);
        const double used = next ? (place - _current.Place) / pace : left;
        Advance(used, place, parameters, events);
        left = std::max(left - used, 0.0);
    }
    if (!next) return;
    Take(*next, parameters);
    if (left > 0) Advance(left, _current.Place + Pace(_current, parameters) * left, parameters, events);
}

void AnimatorLayer::ShiftPhase(Playback& playback, const AnimatorParameters& parameters) const {
    const double phase = PhaseOf(StateOf(playback), parameters);
    // Adds just the change since the last time: when the parameter goes from 0.25 to 0.4, a place
    // of 1.5 becomes 1.65. No events are queued for this jump.
    playback.Place += phase - playback.Phase;
    playback.Phase = phase;
}

/// Passes in a second.
double AnimatorLayer::Pace(const Playback& playback, const AnimatorParameters& parameters) const {
    const GraphState& state = StateOf(playback);
    const Mix mix = MixOf(state, parameters);
    float length = state.Motions.empty() ? 1 : 0;
    // The clips share one place, so their lengths are averaged by share: 1 and 2 seconds at 0.75
    // and 0.25 make 1.25 seconds, or 0.8 passes a second.
    for (size_t i = 0; i < state.Motions.size(); ++i) length += mix.Shares[i] * state.Motions[i].Clip->Length();
    return mix.Speed * (state.SpeedParameter < 0 ? 1 : parameters.Get(state.SpeedParameter)) / length;
}

void AnimatorLayer::Move(Playback& playback, double place, const AnimatorParameters& parameters,
                         ClipEventQueue* events) const {
    // Standing still must not use up IsFresh, or the events at the starting place would be lost.
    if (place == playback.Place) return;
    const GraphState& state = StateOf(playback);
    const double from = std::exchange(playback.Place, IsLoop(state) ? place : std::clamp(place, 0.0, 1.0));
    const bool isFresh = std::exchange(playback.IsFresh, false);
    if (!events || state.Motions.empty()) return;
    const Weights weights = MixOf(state, parameters).Shares;
    // Only the clip with the greatest share reports events; otherwise a blend would send the same
    // step once for each clip.
    const size_t loudest = std::ranges::max_element(weights) - weights.begin();
    events->Add(state.Motions[loudest].Clip, from, playback.Place, isFresh);
}

void AnimatorLayer::Advance(double seconds, double place, const AnimatorParameters& parameters,
                            ClipEventQueue& events) {
    Move(_current, place, parameters, &events);
    if (!IsFading()) return;
    if (_former.State >= 0) {
        // The state that fades out moves on, but no longer calls events.
        Move(_former, _former.Place + Pace(_former, parameters) * seconds, parameters, nullptr);
    }
    _faded += seconds;
    if (_faded >= _fade) EndFade();
}

// Transitions

bool AnimatorLayer::LeavesFrom(const GraphTransition& transition) const {
    return transition.FromState < 0 || transition.FromState == _current.State;
}

const GraphTransition* AnimatorLayer::FindDue(AnimatorParameters& parameters) const {
    const bool isLoop = IsLoop(StateOf(_current));
    // At 2.3 a loop has passed 0.3 of its clip.
    const double passed = isLoop ? _current.Place - std::floor(_current.Place) : _current.Place;
    for (const GraphTransition& transition : Graph().Transitions) {
        if (!LeavesFrom(transition) || !parameters.Meets(transition)) continue;
        // The end of a loop's pass is met on the way only: once there, the next pass has begun.
        if (transition.At && passed < *transition.At) continue;
        const bool leadsNowhere = transition.FromState < 0 && transition.ToState == _current.State && !transition.Again;
        if (!leadsNowhere) return &transition;
        // Uses up the trigger although nothing happens; left set, it would fire as soon as another
        // state was current.
        parameters.UseTriggers(transition, *_graph);
    }
    return nullptr;
}

const GraphTransition* AnimatorLayer::FindAhead(double& end, const AnimatorParameters& parameters) const {
    const bool isLoop = IsLoop(StateOf(_current));
    const GraphTransition* first = nullptr;
    for (const GraphTransition& transition : Graph().Transitions) {
        if (!transition.At || !LeavesFrom(transition) || !parameters.Meets(transition)) continue;
        if (transition.FromState < 0 && transition.ToState == _current.State && !transition.Again) continue;
        double place = *transition.At;
        if (isLoop) place += std::floor(_current.Place);
        // A place already behind is met in the next pass: from 2.7 on, 0.2 lies at 3.2.
        if (isLoop && place <= _current.Place) place += 1;
        // The end moves closer with each find, so the nearest wins, and of two at one place the
        // one listed first.
        if (place <= _current.Place || place > end || (first && place == end)) continue;
        first = &transition;
        end = place;
    }
    return first;
}

void AnimatorLayer::Take(const GraphTransition& transition, AnimatorParameters& parameters) {
    parameters.UseTriggers(transition, *_graph);
    if (transition.Fade <= 0) {
        EndFade();
    } else if (IsFading()) {
        // Built beside the frozen pose, since AddTo may still read that one, and before the fade's
        // times and states change.
        Pose now;
        now.Clear(_graph->Layout().Slots().size());
        AddTo(now, parameters);
        _frozen = std::move(now);
        _former = {};
    } else {
        _former = _current;
    }
    _fade = std::max(transition.Fade, 0.0f);
    _faded = 0;
    _current = Start(transition.ToState, parameters);
}

// Pose

void AnimatorLayer::AddTo(Pose& pose, const AnimatorParameters& parameters) const {
    if (_current.State < 0) return;
    // After 0.1 of 0.4 seconds the new state has 0.25 and the old side 0.75. Advance ends the fade
    // before this could exceed 1.
    const float share = IsFading() ? static_cast<float>(_faded / _fade) : 1;
    if (_former.State >= 0) {
        AddTo(pose, _former, 1 - share, parameters);
    } else if (IsFading()) {
        const std::vector<PoseLayout::Slot>& slots = _graph->Layout().Slots();
        for (size_t slot = 0; slot < _frozen.Size(); ++slot) {
            // Keeps the slot's own weight, so that what was only partly covered when frozen still
            // lets lower layers through.
            const float weight = _frozen.Weight(slot) * (1 - share);
            if (weight > 0) pose.Add(slot, slots[slot].Kind, _frozen.Value(slot), weight);
        }
    }
    AddTo(pose, _current, share, parameters);
}

void AnimatorLayer::AddTo(Pose& pose, const Playback& playback, float weight,
                          const AnimatorParameters& parameters) const {
    const GraphState& state = StateOf(playback);
    const Weights weights = MixOf(state, parameters).Shares;
    // A state without clips adds nothing, so fading to it gradually uncovers the lower layers.
    for (size_t i = 0; i < state.Motions.size(); ++i) {
        const BlendClip& motion = state.Motions[i];
        const float own = weights[i] * weight;
        if (own > 0) pose.Add(*motion.Clip, motion.Slots, motion.Clip->SecondsAt(playback.Place), own);
    }
}

}  // namespace engine
