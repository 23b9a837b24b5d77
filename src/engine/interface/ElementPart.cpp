/*
 * Gives each interface component a RectTransform to stand beside, and sends its marks for layout
 * and redraw by way of it.
 */
#include "engine/interface/ElementPart.h"

#include "engine/interface/RectTransform.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/objects/SceneObject.h"

namespace engine {

void ElementPart::OnAttached() {
    if (!RectOf(Owner())) Owner().Add<RectTransform>();
}

// Unchecked cast: OnAttached has to run first.
RectTransform& ElementPart::Element() const { return static_cast<RectTransform&>(Owner().Transform()); }

void ElementPart::MarkForLayout() const { LayoutPass::Mark(Element()); }
void ElementPart::MarkForRedraw() const { Element().MarkForRedraw(); }

}  // namespace engine
