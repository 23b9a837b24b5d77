#pragma once

#include "engine/animation/Pose.h"
#include "engine/data/OrderedMap.h"

namespace engine {

// What an animator plays, as files say it. The fields behind REFLECT are found when a graph is loaded.

/// The names that code and transitions use, with their values at the start.
struct GraphParameters {
    OrderedMap<std::string, bool> Bools;
    OrderedMap<std::string, float> Floats;
    OrderedMap<std::string, int> Ints;
    std::vector<std::string> Triggers;
    REFLECT(GraphParameters, Bools, Floats, Ints, Triggers)
};

struct BlendClip {
    std::vector<float> At;  // one number for each parameter of the blend
    Ptr<AnimationClip> Clip;
    REFLECT(BlendClip, At, Clip)

    AnimatorId OverriddenBy;  // the name by which an OverrideGraph replaces it
    std::vector<uint16_t> Slots;
};

inline constexpr size_t MostBlendClips = 16;

/// Several clips at once, by one or two float parameters. All run at one pace; variants need equal lengths and event
/// times.
struct GraphBlend {
    std::vector<std::string> By;
    std::vector<BlendClip> Clips;
    /// Two distances from the middle. Between them the clips of the outer one play, slower in proportion: who goes
    /// slowly takes slower steps, while a mix of walking and standing would drag its feet. Within the inner one she
    /// comes to rest.
    std::vector<float> SlowDown;
    REFLECT(GraphBlend, By, Clips, SlowDown)
};

/// Plays a clip or a blend; one without either lets the lower layers through.
struct GraphState {
    std::string Name;
    Ptr<AnimationClip> Clip;
    GraphBlend Blend;
    std::string SpeedBy;  // a float that multiplies the speed
    std::string PhaseBy;  // a float that is added to the place in the clip
    REFLECT(GraphState, Name, Clip, Blend, SpeedBy, PhaseBy)

    AnimatorId Id;
    std::vector<BlendClip> Motions;  // the clip or the blend's
    std::array<int, 2> BlendParameters{-1, -1};
    int SpeedParameter = -1;
    int PhaseParameter = -1;
};

struct GraphCondition {
    enum class Test : uint8_t { IsSet, IsNotSet, Less, LessOrEqual, Greater, GreaterOrEqual, Equal, NotEqual };
    int Parameter;
    Test Is;
    double Value;
};

struct GraphTransition {
    std::string From;  // empty: from any state
    std::string To;
    std::vector<std::string> When;  // all of "Motion", "!Motion", "Speed > 0.5", a trigger's name
    std::optional<float> At;        // the place in the state's clip that must be passed, in each pass of a loop
    float Fade = 0;                 // seconds
    bool Again = false;             // from any state: also from the one that it leads to
    REFLECT(GraphTransition, From, To, When, At, Fade, Again)

    int FromState = -1;
    int ToState = -1;
    std::vector<GraphCondition> Conditions;
};

struct GraphLayer {
    std::string Name;
    float Weight = 1;
    std::vector<std::string> Mask;  // nodes with all below them; empty: everything
    std::string Entry;
    std::vector<GraphState> States;
    std::vector<GraphTransition> Transitions;
    REFLECT(GraphLayer, Name, Weight, Mask, Entry, States, Transitions)

    int EntryState = -1;
    int FindState(AnimatorId name) const;
};

enum class ParameterKind : uint8_t { Bool, Float, Int, Trigger };

/// States, what they play, and how one leads to another. Shared by all animators that use it.
class AnimatorGraph : public Asset {
public:
    struct Parameter {
        AnimatorId Id;
        ParameterKind Kind;
        double Default;
    };

    /// Throws on a graph that doesn't fit together, like a file.
    static Ptr<AnimatorGraph> Make(GraphParameters parameters, std::vector<GraphLayer> layers);

    const std::vector<Parameter>& Parameters() const { return _list; }
    /// -1 when there is none of this name and kind.
    int FindParameter(AnimatorId id, ParameterKind kind) const;
    const std::vector<GraphLayer>& Layers() const { return _layers; }
    const PoseLayout& Layout() const { return _layout; }
    /// A clip of the lowest layer animates the slot.
    bool IsInBase(size_t slot) const { return slot < _isInBase.size() && _isInBase[slot]; }
    /// True once for each name.
    bool IsFirstMiss(AnimatorId id) const;

    void OnLoaded() override;

    DECLARE_REFLECTION(AnimatorGraph)

protected:
    /// Takes over everything but the names.
    void Copy(const AnimatorGraph& other);
    void SetMotion(BlendClip& motion, Ptr<AnimationClip> clip, bool isInBase);

    std::vector<GraphLayer> _layers;

private:
    void ListParameters();
    void Prepare(GraphState& state, bool isInBase);
    void Prepare(GraphTransition& transition, const GraphLayer& layer) const;
    GraphCondition ReadCondition(std::string_view text) const;
    int NeedFloat(const std::string& name) const;

    GraphParameters _parameters;
    std::vector<Parameter> _list;
    PoseLayout _layout;
    std::vector<bool> _isInBase;
    mutable std::vector<AnimatorId> _missed;
};

/// Another graph with clips of its own: looks and kinds of enemies that move in the same way. The slot is the name of a
/// clip in that graph. Replacing one disturbs nothing else, also while it plays.
class OverrideGraph final : public AnimatorGraph {
public:
    OverrideGraph();
    explicit OverrideGraph(Ptr<AnimatorGraph> base);

    /// None: the other graph's own again. False when it has no such clip.
    bool SetClip(AnimatorId slot, const Ptr<AnimationClip>& clip);

    void OnLoaded() override;

    DECLARE_REFLECTION(OverrideGraph)

private:
    Ptr<AnimatorGraph> _base;
    OrderedMap<std::string, Ptr<AnimationClip>> _clips;
};

}  // namespace engine
