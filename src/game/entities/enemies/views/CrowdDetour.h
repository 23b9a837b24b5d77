#pragma once

namespace game {

/// Leads one out of a queue: who is held up by others on the way to somebody tries another side of him.
class CrowdDetour final {
public:
    void Init(Ref<PathAgent> agent, Ref<AvoidanceAgent> avoidance, LayerMask others);
    void Stop() { _side = {}; }
    /// In each frame, as long as the target stands. The speed is the one at which it really gets on; the reach says how
    /// near it wants to come.
    void Tick(float seconds, float speed, Vector3 target, float reach);

private:
    void Begin(Vector3 target, float reach);
    bool IsFree(Vector3 place) const;

    Ref<PathAgent> _agent;
    Ref<AvoidanceAgent> _avoidance;
    LayerMask _others;
    float _heldUpTime = 0;
    std::optional<Vector3> _side;  // to which it is on its way
    float _timeLeft = 0;           // to get out of the crowd
};

}  // namespace game
