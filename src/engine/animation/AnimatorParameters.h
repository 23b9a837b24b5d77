#pragma once

#include "engine/animation/AnimatorGraph.h"

namespace engine {

/// The values of one animator's parameters.
class AnimatorParameters {
public:
    /// Those of the graph at their defaults.
    void Reset(const AnimatorGraph& graph);
    /// The same, but what both graphs declare alike keeps its value. Triggers are off.
    void Change(const AnimatorGraph& from, const AnimatorGraph& to);
    void ClearTriggers(const AnimatorGraph& graph);

    double Get(int parameter) const { return _values[parameter]; }
    void Set(int parameter, double value) { _values[parameter] = value; }

    bool Meets(const GraphTransition& transition) const;
    /// A transition was taken. Its triggers stay set until all layers had their turn.
    void UseTriggers(const GraphTransition& transition, const AnimatorGraph& graph);
    void ClearUsed();

private:
    std::vector<double> _values;
    std::vector<int> _used;
};

}  // namespace engine
