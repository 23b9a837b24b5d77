#pragma once

#include "engine/physics/Physics.h"

namespace game {

/// Shows rays in the scene for a moment, red where they hit something. Only while the publisher's debug flag is on.
class RaycastDebugger final : public Component {
public:
    /// Made at the first use, and kept over scene changes.
    static RaycastDebugger& Instance();
    void DebugRaycast(Vector3 origin, Vector3 direction, float distance, const std::optional<RayHit>& hit);
    static std::string LayerMaskToString(LayerMask mask);

    void OnWake() override;
    void OnDestroy() override;

private:
    struct Line {
        Vector3 From, To;
        bool IsHit;
        double Until;  // unscaled seconds
    };
    void Draw(const Camera& camera, QuadBatch& batch);

    std::vector<Line> _lines;
    bool showDebugInfo = true;
    float debugDrawDuration = 0.5f;

public:
    REFLECT(RaycastDebugger, AS(showDebugInfo, "ShowDebugInfo"), AS(debugDrawDuration, "DebugDrawDuration"))
};

}  // namespace game
