#pragma once

#include "engine/events/Delegate.h"
#include "engine/navigation/Path.h"
#include "engine/navigation/WalkableGround.h"

namespace engine {
class AvoidanceAgent;
class NavigationGraph;
class PathAgent;
}  // namespace engine

namespace engine::detail {

/// The living members of navigation, and what happens to them in their phase of the frame.
class NavigationWorld {
public:
    void Join(NavigationGraph& graph);
    void Leave(const NavigationGraph& graph);
    void Join(PathAgent& agent) { _agents.push_back(&agent); }
    void Leave(const PathAgent& agent) { std::erase(_agents, &agent); }
    void Join(AvoidanceAgent& agent) { _avoiding.push_back(&agent); }
    void Leave(const AvoidanceAgent& agent) { std::erase(_avoiding, &agent); }

    WalkableGround Ground;
    const WalkableSurface* Surface() const { return Ground.Surface(); }
    float MaxSnap() const { return _maxSnap; }
    static constexpr float UsualHeight = 1.8f;
    float AgentHeight() const { return _agentHeight; }

    void RequestPath(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer);
    void ScanIfNew();
    void Advance();

private:
    struct Request {
        Vector3 From;
        Vector3 To;
        Delegate<void(const Path&)> Answer;
        int Frame;
        bool IsLost;  // its graph is gone
        Path Result;
    };

    /// Oldest first, as far as this frame's share of time goes. Says how many requests can be answered.
    size_t Search();
    void AnswerRequests(size_t count);
    Path FindPath(const Request& request) const;
    void MoveAgents(float seconds);

    Ref<NavigationGraph> _graph;
    bool _isNew = false;
    float _maxSnap = 0;
    float _agentHeight = UsualHeight;
    std::vector<Request> _requests;
    std::vector<PathAgent*> _agents;
    std::vector<AvoidanceAgent*> _avoiding;
};

}  // namespace engine::detail
