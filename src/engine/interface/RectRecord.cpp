#include "engine/interface/RectRecord.h"

namespace engine {

void RectRecord::ApplyTo(RectTransform& rect) const {
    if (At) {
        rect.SetPlace(*At);
        // Who fills an axis and says no size means all of it.
        const Vector2 filled = rect.AnchorMax() - rect.AnchorMin();
        rect.SetSizeDelta(rect.SizeDelta() * (Vector2::One - filled));
    }
    rect.SetAnchors(AnchorMin.value_or(rect.AnchorMin()), AnchorMax.value_or(rect.AnchorMax()));
    if (Pivot) rect.SetPivot(*Pivot);
    if (Size) rect.SetSizeDelta(*Size);
    if (Position) rect.SetAnchoredPosition(*Position);
}

}  // namespace engine
