/*
 * Keeps one double per graph parameter, at the parameter's index in the graph, and tests
 * transitions against these values. Reset or Change gives the list its size, so one of them must
 * run before an index is used. Taking a transition only notes its triggers in UseTriggers;
 * ClearUsed sets them to 0 later, so that until then other transitions can still be met by them.
 */
#include "engine/animation/AnimatorParameters.h"

namespace engine {

void AnimatorParameters::Reset(const AnimatorGraph& graph) {
    _values.clear();
    for (const AnimatorGraph::Parameter& parameter : graph.Parameters()) _values.push_back(parameter.Default);
}

void AnimatorParameters::Change(const AnimatorGraph& from, const AnimatorGraph& to) {
    // Moved out first because Reset refills _values. The old list keeps the indices of the old
    // graph.
    const std::vector<double> old = std::move(_values);
    Reset(to);
    for (size_t i = 0; i < _values.size(); ++i) {
        const AnimatorGraph::Parameter& parameter = to.Parameters()[i];
        const int known = from.FindParameter(parameter.Id, parameter.Kind);
        // Id and kind must both match, otherwise the default from Reset stays. A parameter that
        // went from index 3 to 0 gets _values[0] = old[3].
        if (known >= 0 && parameter.Kind != ParameterKind::Trigger) _values[i] = old[known];
    }
}

void AnimatorParameters::ClearTriggers(const AnimatorGraph& graph) {
    for (size_t i = 0; i < _values.size(); ++i) {
        if (graph.Parameters()[i].Kind == ParameterKind::Trigger) _values[i] = 0;
    }
}

bool AnimatorParameters::Meets(const GraphTransition& transition) const {
    // A transition without conditions is met, since all_of is true for an empty list.
    return std::ranges::all_of(transition.Conditions, [&](const GraphCondition& condition) {
        const double value = _values[condition.Parameter];
        switch (condition.Is) {
            case GraphCondition::Test::IsSet:
                return value != 0;
            case GraphCondition::Test::IsNotSet:
                return value == 0;
            case GraphCondition::Test::Less:
                return value < condition.Value;
            case GraphCondition::Test::LessOrEqual:
                return value <= condition.Value;
            case GraphCondition::Test::Greater:
                return value > condition.Value;
            case GraphCondition::Test::GreaterOrEqual:
                return value >= condition.Value;
            case GraphCondition::Test::Equal:
                return value == condition.Value;
            case GraphCondition::Test::NotEqual:
                return value != condition.Value;
        }
        return false;
    });
}

void AnimatorParameters::UseTriggers(const GraphTransition& transition, const AnimatorGraph& graph) {
    for (const GraphCondition& condition : transition.Conditions) {
        if (graph.Parameters()[condition.Parameter].Kind == ParameterKind::Trigger)
            _used.push_back(condition.Parameter);
    }
}

void AnimatorParameters::ClearUsed() {
    // An index may have been noted twice; a second 0 changes nothing.
    for (const int parameter : _used) _values[parameter] = 0;
    _used.clear();
}

}  // namespace engine
