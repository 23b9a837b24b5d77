#pragma once

#include "engine/interface/RectTransform.h"

namespace engine {

/// A rectangle in a content file: "rect": { "at": "FillTop", "position": [0, -20], "size": [-40, 80] }. What isn't said
/// stays as it is; along an axis that is filled, the size counts from the parent's.
struct RectRecord {
    std::optional<RectPlace> At;  // anchors and pivot; the three below override it
    std::optional<Vector2> AnchorMin;
    std::optional<Vector2> AnchorMax;
    std::optional<Vector2> Pivot;
    std::optional<Vector2> Position;
    std::optional<Vector2> Size;

    void ApplyTo(RectTransform& rect) const;

    REFLECT(RectRecord, AS(At, "at"), AS(AnchorMin, "anchorMin"), AS(AnchorMax, "anchorMax"), AS(Pivot, "pivot"),
            AS(Position, "position"), AS(Size, "size"))
};

}  // namespace engine
