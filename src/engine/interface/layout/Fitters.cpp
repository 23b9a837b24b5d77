/*
 * Setters ask for a new layout only when the value differs. The size fitter merely holds its
 * wishes, which the layout tree reads; the aspect fitter works out and sets its own rectangle.
 */
#include "engine/interface/layout/Fitters.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/RectTransform.h"

namespace engine {

DEFINE_REFLECTION(SizeFitter, NoBase, _width, _height)
REGISTER_TYPE(SizeFitter);
DEFINE_REFLECTION(AspectFitter, NoBase, _ratio)
REGISTER_TYPE(AspectFitter);

void SizeFitter::SetWidth(Fit fit) {
    if (std::exchange(_width, fit) != fit) MarkForLayout();
}

void SizeFitter::SetHeight(Fit fit) {
    if (std::exchange(_height, fit) != fit) MarkForLayout();
}

void AspectFitter::SetRatio(float ratio) {
    if (std::exchange(_ratio, ratio) != ratio) MarkForLayout();
}

bool AspectFitter::Apply() {
    RectTransform& rect = Element();
    const RectTransform* parent = rect.ParentRect();
    // Written so that a ratio that is not a number is turned away too.
    if (!parent || !(_ratio > 0)) return false;
    const Vector2 room = parent->Size();
    const Vector2 before = rect.Size();
    const float width = std::min(room.X, room.Y * _ratio);
    // A room of 200 x 100 and a ratio of 1 give 100 x 100, so delta is (-100, 0).
    const Vector2 delta = Vector2{width, width / _ratio} - room;
    // Tied to all corners, so that it hears when the parent gets another size.
    rect.SetAnchors(Vector2::Zero, Vector2::One);
    rect.SetSizeDelta(delta);
    // Keeps it centred for any pivot: with pivot (0, 0) that delta gives (50, 0).
    rect.SetAnchoredPosition(delta * (rect.Pivot() - Vector2{0.5f, 0.5f}));
    return rect.Size() != before;
}

}  // namespace engine
