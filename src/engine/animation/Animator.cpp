/*
 * Plays an AnimatorGraph on the nodes below an object. Animators::Advance calls Update on each
 * enabled animator: the layers move on by the parameters and queue events, Compose mixes their
 * poses, WriteNodes sets the nodes, and the events go out last. The state for all this lives in
 * Running, which Run makes on first need, so parameters can be set before the first frame.
 * FindNodes ties the slots of the graph's layout to nodes, and ForgetNodes must undo that before
 * graph or avatar lead elsewhere.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatorLayer.h"
#include "engine/animation/Avatar.h"
#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/objects/PassList.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(Animator, NoBase, _graph, _avatar, _unscaled)
REGISTER_TYPE(Animator);

namespace {

PassList& AtWork() {
    // Never deleted, so that an animator that goes away while the program ends still finds the
    // list.
    static PassList& animators = *new PassList;
    return animators;
}

}  // namespace

struct Animator::Running {
    AnimatorParameters Parameters;
    std::vector<AnimatorLayer> Layers;
    ClipEventQueue Events;
    uint32_t Activation = 0;  // of the object, for which the states hold

    PoseTargets Targets;
    std::vector<std::vector<bool>> Masks;  // for each layer its slots; none: all of them
    std::vector<Vector4> Pose;
    std::vector<bool> IsMoved;  // slots that a clip moves now
    std::vector<bool> IsHeld;   // slots that still have to get their default back
    int Binding = 0;            // changes with the nodes

    void SetWeights(const AnimatorGraph& graph, size_t first = 0);
    void ForgetNodes();
    void Compose(const AnimatorGraph& graph);
    void WriteNodes();
};

// Defined here because deleting a Running needs its full type, which only this file has.
Animator::Animator() = default;
Animator::~Animator() = default;

// What the names lead to

Animator::Running* Animator::Run() const {
    if (!_graph) return nullptr;
    // Also reached from const getters: asking for a value is enough to start the graph.
    if (!_running) {
        _running = std::make_unique<Running>();
        Begin();
    } else if (_running->Activation < Owner().Activations()) {
        // The object was switched off while this component was disabled, and didn't hear of it.
        _running->Events.Clear();
        BeginStates();
    }
    return _running.get();
}

void Animator::Begin() const {
    // Parameters first, since the layers begin with them; weights last, since the layers must
    // exist.
    _running->Parameters.Reset(*_graph);
    BeginStates();
    _running->SetWeights(*_graph);
}

void Animator::BeginStates() const {
    Running& run = *_running;
    // While the object is off, the states already count for its next activation. With a count of
    // 3, 4 is stored, so Run doesn't begin them a second time when the object comes back.
    run.Activation = Owner().Activations() + (Owner().IsActive() ? 0 : 1);
    run.Parameters.ClearTriggers(*_graph);
    run.Layers.resize(_graph->Layers().size());
    for (size_t i = 0; i < run.Layers.size(); ++i) {
        run.Layers[i].Begin(*_graph, static_cast<int>(i), run.Parameters);
    }
}

// All setters end here. Without a graph nothing happens, and a name the graph lacks is logged only
// at its first miss. A double holds every int and float exactly, so one type serves all kinds.
void Animator::Set(AnimatorId name, ParameterKind kind, double value) {
    Running* run = Run();
    if (!run) return;
    const int parameter = _graph->FindParameter(name, kind);
    if (parameter >= 0) {
        run->Parameters.Set(parameter, value);
    } else if (_graph->IsFirstMiss(name)) {
        Log::Debug("The graph " + _graph->Key() + " has no such parameter: " + std::string(name.Name()), Ref(this));
    }
}

// Gives 0 without a graph or for an unknown name, which GetBool turns into false.
double Animator::Get(AnimatorId name, ParameterKind kind) const {
    const Running* run = Run();
    const int parameter = run ? _graph->FindParameter(name, kind) : -1;
    return parameter < 0 ? 0 : run->Parameters.Get(parameter);
}

void Animator::SetFloat(AnimatorId name, float value) {
    if (std::isfinite(value)) Set(name, ParameterKind::Float, value);
}
void Animator::SetInt(AnimatorId name, int value) { Set(name, ParameterKind::Int, value); }
void Animator::SetBool(AnimatorId name, bool value) { Set(name, ParameterKind::Bool, value); }
void Animator::SetTrigger(AnimatorId name) {
    // A trigger for an object that's off is dropped, not kept for its return.
    if (Owner().IsActive()) Set(name, ParameterKind::Trigger, 1);
}
void Animator::ResetTrigger(AnimatorId name) { Set(name, ParameterKind::Trigger, 0); }
float Animator::GetFloat(AnimatorId name) const { return static_cast<float>(Get(name, ParameterKind::Float)); }
int Animator::GetInt(AnimatorId name) const { return static_cast<int>(Get(name, ParameterKind::Int)); }
bool Animator::GetBool(AnimatorId name) const { return Get(name, ParameterKind::Bool) != 0; }

namespace {
bool Has(const std::vector<AnimatorLayer>& layers, int layer) {
    return layer >= 0 && layer < static_cast<int>(layers.size());
}
}  // namespace

float Animator::LayerWeight(int layer) const {
    const Running* run = Run();
    return run && Has(run->Layers, layer) ? run->Layers[layer].Weight : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
    Running* run = Run();
    // Clamping can't mend NaN, so it leaves the weight as it was.
    if (run && Has(run->Layers, layer) && !std::isnan(weight)) run->Layers[layer].Weight = Clamp01(weight);
}

AnimatorState Animator::CurrentState(int layer) const {
    const Running* run = Run();
    // An empty state stands for no graph, no such layer, or a layer that has no state.
    if (!run || !Has(run->Layers, layer) || run->Layers[layer].State() < 0) return {};
    const AnimatorLayer& playing = run->Layers[layer];
    return {_graph->Layers()[layer].States[playing.State()].Id, static_cast<float>(playing.Place())};
}

void Animator::JumpTo(float normalizedTime, int layer) {
    Running* run = Run();
    if (run && Has(run->Layers, layer) && std::isfinite(normalizedTime)) run->Layers[layer].JumpTo(normalizedTime);
}

void Animator::Enter(AnimatorId state, float normalizedTime, int layer) {
    Running* run = Run();
    if (!run || !Has(run->Layers, layer) || !std::isfinite(normalizedTime)) return;
    const int found = _graph->Layers()[layer].FindState(state);
    // With an unknown name the layer plays on as before.
    if (found >= 0) {
        run->Layers[layer].Enter(found, normalizedTime, run->Parameters);
    } else if (_graph->IsFirstMiss(state)) {
        Log::Debug("The graph " + _graph->Key() + " has no such state: " + std::string(state.Name()), Ref(this));
    }
}

// Graph and nodes

void Animator::Running::SetWeights(const AnimatorGraph& graph, size_t first) {
    for (size_t i = first; i < Layers.size(); ++i) Layers[i].Weight = graph.Layers()[i].Weight;
}

void Animator::Running::ForgetNodes() {
    // Restored first, because Clear lets go of the nodes. The new Binding number tells a
    // WriteNodes that is still running to stop.
    Targets.Restore();
    Targets.Clear();
    IsHeld.clear();
    ++Binding;
}

// From one graph to another, parameters are carried over by Change and the states begin anew. From
// or to no graph, nothing is carried over. The local `old` keeps the former graph alive while
// Change reads it.
void Animator::SetGraph(Ptr<AnimatorGraph> graph) {
    if (graph == _graph) return;
    const Ptr<AnimatorGraph> old = std::exchange(_graph, std::move(graph));
    if (_running) {
        _running->ForgetNodes();
        if (_graph && old) {
            _running->Parameters.Change(*old, *_graph);
            // Counted before BeginStates resizes the layers. Going from 2 layers to 3, the first
            // two keep the weights they had, and only the third takes the graph's.
            const size_t known = _running->Layers.size();
            BeginStates();
            _running->SetWeights(*_graph, known);
        } else {
            _running->Events.Clear();
            _running->Layers.clear();
            if (_graph) Begin();
        }
    }
    if (_graph && Owner().IsInScene()) FindNodes();
}

// Names may now lead to other nodes, so the old ones are let go and found anew. States, parameters
// and weights stay.
void Animator::SetAvatar(Ptr<Avatar> avatar) {
    _avatar = std::move(avatar);
    if (!_running) return;
    _running->ForgetNodes();
    if (_graph) FindNodes();
}

// Starts all over, unlike SetAvatar: parameters, states and weights return to what the graph says,
// and waiting events are dropped.
void Animator::Rebind() {
    if (!Run()) return;
    _running->ForgetNodes();
    _running->Events.Clear();
    Begin();
    FindNodes();
}

// Needs a graph, which callers check. WritePose comes here each time, so the usual case ends at
// the comparison of counts; ForgetNodes empties the targets to get past it.
void Animator::FindNodes() {
    Running& run = *Run();
    const PoseLayout& layout = _graph->Layout();
    if (run.Targets.Count() == layout.Slots().size()) return;
    run.Targets.Find(Owner(), layout, _avatar.Get());
    run.IsHeld.resize(run.Targets.Count());

    run.Masks.assign(_graph->Layers().size(), {});
    for (size_t layer = 0; layer < run.Masks.size(); ++layer) {
        for (const std::string& name : _graph->Layers()[layer].Mask) {
            // Done even if the name leads to no node. The mask is then full of false and the layer
            // moves nothing; left empty, it would let the layer move everything.
            run.Masks[layer].resize(run.Targets.Count());
            const Ref<SceneObject> top = Owner().FindBelow(_avatar ? _avatar->NodeFor(name) : name, Inactive::Include);
            for (size_t slot = 0; top && slot < run.Targets.Count(); ++slot) {
                if (run.Targets.IsBelow(slot, *top)) run.Masks[layer][slot] = true;
            }
        }
    }
}

// Each frame

void Animator::Running::Compose(const AnimatorGraph& graph) {
    // One buffer for all animators, kept to save allocations. It's cleared before each layer and
    // holds nothing between calls.
    static engine::Pose& layerPose = *new engine::Pose;
    const std::vector<PoseLayout::Slot>& slots = graph.Layout().Slots();
    Pose.resize(slots.size());
    IsMoved.resize(slots.size());
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        // Each slot starts from its default, and the layers then go over it in order, each mixing
        // with what those before it left.
        Pose[slot] = Targets.Default(slot);
        IsMoved[slot] = graph.IsInBase(slot);
    }
    for (size_t i = 0; i < Layers.size(); ++i) {
        if (Layers[i].Weight <= 0) continue;
        layerPose.Clear(slots.size());
        Layers[i].AddTo(layerPose, Parameters);
        for (size_t slot = 0; slot < slots.size(); ++slot) {
            // Weights within a layer count up to 1. A slot with 0.5 in a layer of weight 0.8 gets
            // 0.4 of that layer's value.
            const float weight = std::min(layerPose.Weight(slot), 1.0f) * Layers[i].Weight;
            if (weight <= 0 || (!Masks[i].empty() && !Masks[i][slot])) continue;
            Pose[slot] = weight > 0.9999f
                             ? layerPose.Value(slot)
                             : engine::Pose::Mix(slots[slot].Kind, Pose[slot], layerPose.Value(slot), weight);
            IsMoved[slot] = true;
        }
    }
}

void Animator::Running::WriteNodes() {
    // Switching nodes on and off runs callbacks, which may do anything.
    const int binding = Binding;
    // A callback may change the graph or avatar, and ForgetNodes then empties IsHeld. The changed
    // Binding ends the loop before the next slot is looked up.
    for (size_t slot = 0; slot < Pose.size() && binding == Binding; ++slot) {
        if (!IsMoved[slot] && !IsHeld[slot]) continue;
        // Set before Write, whose callbacks may empty the list. A slot that was moved last time
        // but isn't now still gets its default written once, and is left alone afterwards.
        IsHeld[slot] = IsMoved[slot];
        Targets.Write(slot, Pose[slot]);
    }
}

void Animator::WritePose() {
    FindNodes();
    _running->Compose(*_graph);
    _running->WriteNodes();
}

void Animator::Update(float delta) {
    Running* run = Run();
    if (!run || !IsActiveAndEnabled()) return;
    for (AnimatorLayer& layer : run->Layers) layer.Update(std::max(delta, 0.0f), run->Parameters, run->Events);
    // After the loop, as the layers share one set of parameters: what the first uses must still be
    // there for the last.
    run->Parameters.ClearUsed();
    WritePose();
    // Last, so that the called see the new pose. They may do anything, and Update touches nothing
    // afterwards.
    run->Events.Send(*this, Ref<SceneObject>(Owner()));
}

void Animator::OnWake() {
    // Before anything moves: another animator may share the skeleton.
    if (_graph) FindNodes();
}

void Animator::OnEnable() {
    AtWork().Add(*this, _place);
    // Run begins the states anew if the object was switched on since they began.
    if (Run()) WritePose();  // nobody sees the pose in which a pooled figure was put away
}

void Animator::OnDisable() {
    AtWork().Remove(_place);
    // If the object is still active, only this component was disabled, and its states wait where
    // they are. If the object went off, they begin anew.
    if (!_running || !_graph || Owner().IsActive()) return;
    _running->Events.Clear();
    BeginStates();
}

void Animators::Advance() {
    AtWork().ForEach([](Component& component) {
        // The cast holds because only Animator::OnEnable adds to this list.
        auto& animator = static_cast<Animator&>(component);
        const float delta = animator.Unscaled() ? Clock::UnscaledDelta() : Clock::Delta();
        // While its clock stands still, an animator neither writes its nodes nor sends events.
        if (delta > 0) animator.Update(delta);
    });
}

}  // namespace engine
