/*
 * Turns a graph that is written in names into indices that an animator can follow without
 * searching, and refuses one that doesn't fit together by throwing std::invalid_argument. OnLoaded
 * works in a fixed order, parameters, then the states of a layer, then its transitions, since the
 * later steps look up what the earlier ones listed. On the way the clips get their slots in one
 * pose layout. An OverrideGraph copies the finished result of its base and exchanges single clips
 * in it, so the base has to be loaded first.
 */
#include "engine/animation/AnimatorGraph.h"

#include "engine/data/TypeRegistry.h"
#include "engine/math/Parse.h"

namespace engine {

// The parameter list, the layout and the flags of the base layer aren't reflected: OnLoaded
// derives them from these two.
DEFINE_REFLECTION(AnimatorGraph, NoBase, _parameters, _layers)
REGISTER_TYPE(AnimatorGraph);

namespace {

[[noreturn]] void Refuse(const std::string& problem) { throw std::invalid_argument(problem); }

}  // namespace

Ptr<AnimatorGraph> AnimatorGraph::Make(GraphParameters parameters, std::vector<GraphLayer> layers) {
    auto graph = New<AnimatorGraph>();
    graph->_parameters = std::move(parameters);
    graph->_layers = std::move(layers);
    // Fills in ids, indices and slots, and throws before the caller gets hold of a graph that
    // fails the checks.
    graph->OnLoaded();
    return graph;
}

// Works only after Prepare has set the ids. OnLoaded refuses namesakes, so the first match is the
// sole one.
int GraphLayer::FindState(AnimatorId name) const {
    const auto state = std::ranges::find(States, name, &GraphState::Id);
    return state == States.end() ? -1 : static_cast<int>(state - States.begin());
}

// The kind has to match too: asking for an Int by the name of a Float gives -1.
int AnimatorGraph::FindParameter(AnimatorId id, ParameterKind kind) const {
    for (size_t i = 0; i < _list.size(); ++i) {
        if (_list[i].Id == id && _list[i].Kind == kind) return static_cast<int>(i);
    }
    return -1;
}

// The list of misses belongs to the graph, not to an animator. Copy leaves it out, so an
// OverrideGraph keeps its own.
bool AnimatorGraph::IsFirstMiss(AnimatorId id) const {
    if (std::ranges::find(_missed, id) != _missed.end()) return false;
    _missed.push_back(id);
    return true;
}

// The slots within the copied layers are indices into the layout, so layers, layout and flags have
// to travel together.
void AnimatorGraph::Copy(const AnimatorGraph& other) {
    _layers = other._layers;
    _list = other._list;
    _layout = other._layout;
    _isInBase = other._isInBase;
}

void AnimatorGraph::OnLoaded() {
    // First, because blends, speeds, phases and conditions look up their parameters in this list.
    ListParameters();
    _layout = {};
    _isInBase.clear();
    for (GraphLayer& layer : _layers) {
        for (GraphState& state : layer.States) {
            // States are found by name alone, so a second one of the same name would stay hidden
            // behind the first.
            const auto namesakes = std::ranges::count(layer.States, state.Name, &GraphState::Name);
            if (namesakes > 1) Refuse("Two states are named " + state.Name);
            Prepare(state, &layer == &_layers.front());
        }
        // The states have their ids by now. A layer without states keeps -1 and plays nothing.
        layer.EntryState = layer.FindState(layer.Entry);
        if (layer.EntryState < 0 && !layer.States.empty()) Refuse("The layer " + layer.Name + " lacks its entry state");
        for (GraphTransition& transition : layer.Transitions) Prepare(transition, layer);
        // Those from any state are tried first.
        std::ranges::stable_partition(layer.Transitions,
                                      [](const auto& transition) { return transition.From.empty(); });
    }
}

void AnimatorGraph::ListParameters() {
    _list.clear();
    const auto add = [&](const std::string& name, ParameterKind kind, double value) {
        // Compares names whatever the kind, so a Bool and a Float can't share one. ReadCondition
        // relies on that.
        const auto known = std::ranges::find(_list, AnimatorId(name), &Parameter::Id);
        if (known != _list.end()) Refuse("Two parameters are named " + name);
        _list.push_back({AnimatorId(name), kind, value});
    };
    for (const auto& [name, value] : _parameters.Bools) add(name, ParameterKind::Bool, value);
    for (const auto& [name, value] : _parameters.Floats) add(name, ParameterKind::Float, value);
    for (const auto& [name, value] : _parameters.Ints) add(name, ParameterKind::Int, value);
    for (const std::string& name : _parameters.Triggers) add(name, ParameterKind::Trigger, 0);
}

int AnimatorGraph::NeedFloat(const std::string& name) const {
    const int parameter = FindParameter(AnimatorId(name), ParameterKind::Float);
    if (parameter < 0) Refuse("There is no float " + name);
    return parameter;
}

// Brings a single clip and a blend into the same form, a list of motions, so that playback treats
// them alike.
void AnimatorGraph::Prepare(GraphState& state, bool isInBase) {
    state.Id = AnimatorId(state.Name);
    if (!state.SpeedBy.empty()) state.SpeedParameter = NeedFloat(state.SpeedBy);
    if (!state.PhaseBy.empty()) state.PhaseParameter = NeedFloat(state.PhaseBy);

    state.Motions = state.Blend.Clips;
    // A single clip has no coordinates, which agrees with its empty list of blend parameters in
    // the checks below.
    if (state.Clip) state.Motions.push_back({.At = {}, .Clip = state.Clip, .OverriddenBy = {}, .Slots = {}});
    const std::vector<std::string>& by = state.Blend.By;
    if (state.Motions.empty()) return;
    if (state.Clip ? !by.empty() || state.Motions.size() > 1 : by.empty() || by.size() > 2) {
        Refuse("The state " + state.Name + " needs either a clip or a blend by one or two floats");
    }
    // AnimatorLayer keeps the shares of the clips in an array of this size.
    if (state.Motions.size() > MostBlendClips) Refuse("The blend " + state.Name + " has too many clips");
    const std::vector<float>& slowDown = state.Blend.SlowDown;
    // The inner distance must be above 0, since MixOf may divide by it.
    if (!slowDown.empty() && !(slowDown.size() == 2 && 0 < slowDown[0] && slowDown[0] <= slowDown[1])) {
        Refuse("The blend " + state.Name + " slows down between two distances, the smaller one first");
    }
    for (size_t i = 0; i < by.size(); ++i) state.BlendParameters[i] = NeedFloat(by[i]);
    for (size_t i = 0; i < state.Motions.size(); ++i) {
        BlendClip& motion = state.Motions[i];
        if (!motion.Clip || motion.At.size() != by.size()) {
            Refuse("Each clip of the blend " + state.Name + " needs a number for each of its floats");
        }
        // On a line the places must strictly rise, for WeighAlongLine searches them in this order
        // and divides by the gap between neighbours: 0, 2, 6 passes, 0, 6, 2 doesn't.
        const bool follows = by.size() != 1 || i == 0 || state.Motions[i - 1].At[0] < motion.At[0];
        // Two clips at one point would make WeighInPlane divide by a squared distance of 0.
        const bool isAlone = std::ranges::count(state.Motions, motion.At, &BlendClip::At) == 1;
        if (!follows || !isAlone) Refuse("The clips of the blend " + state.Name + " must stand in order and apart");
        // IsLoop in AnimatorLayer asks the first motion and answers for the whole state.
        if (motion.Clip->Loop() != state.Motions[0].Clip->Loop()) {
            Refuse("Either all clips of the blend " + state.Name + " are loops, or none is");
        }
        SetMotion(motion, motion.Clip, isInBase);
    }
}

void AnimatorGraph::SetMotion(BlendClip& motion, Ptr<AnimationClip> clip, bool isInBase) {
    motion.Clip = std::move(clip);
    motion.Slots = _layout.Add(*motion.Clip);
    // A new clip may have brought new slots, so the flags grow to the layout's size before they
    // are indexed.
    _isInBase.resize(_layout.Slots().size());
    if (!isInBase) return;
    for (const uint16_t slot : motion.Slots) _isInBase[slot] = true;
}

void AnimatorGraph::Prepare(GraphTransition& transition, const GraphLayer& layer) const {
    transition.ToState = layer.FindState(transition.To);
    transition.FromState = transition.From.empty() ? -1 : layer.FindState(transition.From);
    // An index of -1 means any state, so a From that isn't found must be refused here, or it would
    // pass for that.
    if (transition.ToState < 0 || (transition.FromState < 0 && !transition.From.empty())) {
        Refuse("There is no way from \"" + transition.From + "\" to \"" + transition.To + "\"");
    }
    if (transition.When.empty() && !transition.At) Refuse("Nothing holds the state " + transition.From + " back");
    transition.Conditions.clear();
    for (const std::string& condition : transition.When) transition.Conditions.push_back(ReadCondition(condition));
}

// "Speed > 0.5" is split at the sign with its spaces into "Speed" and 0.5. If the name is no Float
// or Int, or the number can't be read, the search goes on, and in the end the whole text counts as
// the name of a Bool or Trigger, after an optional "!".
GraphCondition AnimatorGraph::ReadCondition(std::string_view text) const {
    using Test = GraphCondition::Test;
    constexpr std::pair<std::string_view, Test> Signs[] = {{" <= ", Test::LessOrEqual}, {" >= ", Test::GreaterOrEqual},
                                                           {" == ", Test::Equal},       {" != ", Test::NotEqual},
                                                           {" < ", Test::Less},         {" > ", Test::Greater}};
    for (const auto& [sign, test] : Signs) {
        const size_t place = text.find(sign);
        if (place == std::string_view::npos) continue;
        const AnimatorId name(text.substr(0, place));
        const std::optional<float> value = ParseFloat(text.substr(place + sign.size()));
        // Names are unique across kinds, so at most one of the two results isn't -1, and max picks
        // it.
        const int parameter =
            std::max(FindParameter(name, ParameterKind::Float), FindParameter(name, ParameterKind::Int));
        if (parameter >= 0 && value) return {parameter, test, *value};
    }
    const bool isNegated = text.starts_with('!');
    const AnimatorId name(text.substr(isNegated ? 1 : 0));
    const int parameter =
        std::max(FindParameter(name, ParameterKind::Bool), FindParameter(name, ParameterKind::Trigger));
    if (parameter < 0) Refuse("The condition \"" + std::string(text) + "\" can't be read");
    return {parameter, isNegated ? Test::IsNotSet : Test::IsSet, 0};
}

// Overrides

DEFINE_REFLECTION(OverrideGraph, NoBase, _base, _clips)
REGISTER_TYPE(OverrideGraph);

OverrideGraph::OverrideGraph() = default;
OverrideGraph::OverrideGraph(Ptr<AnimatorGraph> base) : _base(std::move(base)) { OverrideGraph::OnLoaded(); }

void OverrideGraph::OnLoaded() {
    if (!_base) Refuse("A graph of other clips needs the one that it changes");
    Copy(*_base);
    for (GraphLayer& layer : _layers) {
        for (GraphState& state : layer.States) {
            // Named before the exchange below, so a slot keeps the name of the base's clip
            // whatever plays in it, and later calls of SetClip still find it.
            for (BlendClip& motion : state.Motions) motion.OverriddenBy = AnimatorId(motion.Clip->Name());
        }
    }
    for (const auto& [slot, clip] : _clips) {
        if (!SetClip(AnimatorId(slot), clip)) Refuse("The other graph has no clip " + slot);
    }
}

// One clip may stand in several states or blends: each motion with the slot's name is changed.
bool OverrideGraph::SetClip(AnimatorId slot, const Ptr<AnimationClip>& clip) {
    bool isKnown = false;
    for (size_t layer = 0; layer < _layers.size(); ++layer) {
        for (size_t state = 0; state < _layers[layer].States.size(); ++state) {
            std::vector<BlendClip>& motions = _layers[layer].States[state].Motions;
            for (size_t i = 0; i < motions.size(); ++i) {
                if (motions[i].OverriddenBy != slot) continue;
                isKnown = true;
                // Copy kept the order of layers, states and motions, so the same indices lead to
                // the base's clip.
                const Ptr<AnimationClip>& own = _base->Layers()[layer].States[state].Motions[i].Clip;
                SetMotion(motions[i], clip ? clip : own, layer == 0);
            }
        }
    }
    return isKnown;
}

}  // namespace engine
