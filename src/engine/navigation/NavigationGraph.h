#pragma once

#include "engine/data/Reflect.h"
#include "engine/math/Bounds.h"
#include "engine/objects/Component.h"
#include "engine/scene/LayerMask.h"

namespace engine {

/// Says where in its scene one can walk, and who does. A scene has at most one. What is set here holds from the next
/// scan of the whole area on: at the beginning of the scene, or when the component is enabled again.
class NavigationGraph final : public Component {
public:
    /// In the world. What lies outside is neither ground nor obstacle.
    const Bounds& Area() const { return _area; }
    void SetArea(const Bounds& area) { _area = area; }
    /// The layers whose colliders are looked at. Triggers never count.
    LayerMask Solid() const { return _solid; }
    void SetSolid(LayerMask layers) { _solid = layers; }
    /// How finely the ground is looked at; edges are right to about this length.
    float CellSize() const { return _cellSize; }
    void SetCellSize(float metres) { _cellSize = metres; }
    float AgentRadius() const { return _agentRadius; }
    void SetAgentRadius(float metres) { _agentRadius = metres; }
    float AgentHeight() const { return _agentHeight; }
    void SetAgentHeight(float metres) { _agentHeight = metres; }
    float MaxSlope() const { return _maxSlope; }
    void SetMaxSlope(float degrees) { _maxSlope = degrees; }
    float MaxStep() const { return _maxStep; }
    void SetMaxStep(float metres) { _maxStep = metres; }
    /// How far from the surface a position may lie and still stand for its nearest point.
    float MaxSnap() const { return _maxSnap; }
    void SetMaxSnap(float metres) { _maxSnap = metres; }

    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(NavigationGraph)

private:
    Bounds _area;
    LayerMask _solid;
    float _cellSize = 0.2f;
    float _agentRadius = 0.35f;
    float _agentHeight = 1.8f;
    float _maxSlope = 45;
    float _maxStep = 0.4f;
    float _maxSnap = 5;
};

}  // namespace engine
