#pragma once

#include "engine/animation/AnimatorId.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"

namespace engine {

class AnimatorGraph;
class Avatar;
enum class ParameterKind : uint8_t;

struct AnimatorState {
    AnimatorId Name;
    float NormalizedTime = 0;  // 1 or more: a single clip is over
};

/// Moves the nodes below its object by a state graph, and calls the events of its clips on the components beside it. It
/// works the same whether anybody sees it or not, and never moves bodies or agents.
///
/// All calls are allowed before it has woken. Names that the graph doesn't have are ignored, and read as 0.
///
/// Deactivating the object puts all layers back to their entry states and clears the triggers; other parameters and
/// layer weights stay. Disabling only the component freezes it as it is. Late updates see the finished pose and may
/// write over it.
class Animator : public Component {
public:
    Animator();
    ~Animator() override;

    void SetFloat(AnimatorId name, float value);
    void SetInt(AnimatorId name, int value);
    void SetBool(AnimatorId name, bool value);
    /// Stays set until a transition uses it. Does nothing while the object is inactive.
    void SetTrigger(AnimatorId name);
    void ResetTrigger(AnimatorId name);
    float GetFloat(AnimatorId name) const;
    int GetInt(AnimatorId name) const;
    bool GetBool(AnimatorId name) const;

    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);
    /// The one that it fades to, from the first moment on.
    AnimatorState CurrentState(int layer) const;
    void JumpTo(float normalizedTime, int layer);
    /// At once, without a fade.
    void Enter(AnimatorId state, float normalizedTime, int layer);

    const Ptr<AnimatorGraph>& Graph() const { return _graph; }
    /// Begins at the entry states. Layer weights stay, and all parameters that both graphs declare alike.
    void SetGraph(Ptr<AnimatorGraph> graph);
    void SetAvatar(Ptr<Avatar> avatar);
    /// Gives the nodes their default values back, looks them up anew, and begins with the graph's own parameters,
    /// states and layer weights. For a figure whose look was exchanged.
    void Rebind();
    /// Moves on by so many seconds, at once. With 0 it takes the transitions that are due now.
    void Update(float delta);

    bool Unscaled() const { return _unscaled; }
    void SetUnscaled(bool unscaled) { _unscaled = unscaled; }

    DECLARE_REFLECTION(Animator)

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    /// What runs of the graph.
    struct Running;

    /// Made on first use; null without a graph.
    Running* Run() const;
    void Set(AnimatorId name, ParameterKind kind, double value);
    double Get(AnimatorId name, ParameterKind kind) const;
    /// With everything as the graph says.
    void Begin() const;
    /// At the entry states, without triggers.
    void BeginStates() const;
    void FindNodes();
    void WritePose();

    Ptr<AnimatorGraph> _graph;
    Ptr<Avatar> _avatar;
    bool _unscaled = false;
    mutable std::unique_ptr<Running> _running;
    int _place = -1;  // among all animators
};

/// All animators at work.
struct Animators {
    /// The frame loop's call.
    static void Advance();
};

}  // namespace engine
