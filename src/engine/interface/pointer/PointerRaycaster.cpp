/*
 * Finds the graphic that a pixel hits by asking the canvases from front to back, and the hit areas
 * of each likewise. An area counts only if its graphic passes StandsInTheWay at that moment;
 * otherwise the search goes on behind it.
 */
#include "engine/interface/pointer/PointerRaycaster.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/objects/SceneObject.h"
#include "engine/screen/Screen.h"

namespace engine {

DEFINE_REFLECTION(PointerRaycaster, NoBase)
REGISTER_TYPE(PointerRaycaster);

namespace {

bool StandsInTheWay(const Graphic& graphic) {
    if (!graphic.RaycastTarget()) return false;
    const Canvas* canvas = graphic.Element().Canvas();
    // Only the raycaster on the graphic's own canvas is asked, so one further up doesn't help a
    // nested canvas.
    const PointerRaycaster* raycaster = canvas ? canvas->Element().Parts().Raycaster : nullptr;
    if (!raycaster || !raycaster->Enabled()) return false;
    // One enabled group that doesn't block is enough, at any height: groups further in can't undo
    // it.
    for (const RectTransform* rect = &graphic.Element(); rect; rect = rect->RectAbove()) {
        const CanvasGroup* group = rect->Parts().Group;
        if (group && group->Enabled() && !group->BlocksRaycasts()) return false;
    }
    return true;
}

Ref<Graphic> HitOn(Canvas& canvas, Vector2 pixels) {
    Vector2 point;
    if (!ToLocal(canvas.Element(), pixels, canvas.CameraInUse(), point)) return {};
    const std::vector<HitArea>& areas = canvas.Picture().HitAreas;
    // Backwards, as the last area lies in front. Targets that are null are passed over.
    for (auto area = areas.rbegin(); area != areas.rend(); ++area) {
        if (area->Contains(point) && area->Target && StandsInTheWay(*area->Target)) return area->Target;
    }
    return {};
}

}  // namespace

Ref<Graphic> PointerRaycaster::Hit(Vector2 pixels) {
    if (Screen::Current()) {
        const Vector2 size(Screen::Current()->Size());
        if (pixels.X < 0 || pixels.Y < 0 || pixels.X > size.X || pixels.Y > size.Y) return {};
    }
    const Ref<Camera> camera = Camera::Main();
    // Without a main camera the canvases in the scene are ordered as seen from the origin.
    const Vector3 viewpoint = camera ? camera->Owner().Transform().Position() : Vector3::Zero;
    for (std::vector<Ref<Canvas>> canvases : {Canvas::Stack(), Canvas::InScene(viewpoint)}) {
        for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
            if (const Ref<Graphic> hit = HitOn(**canvas, pixels)) return hit;
        }
    }
    return {};
}

}  // namespace engine
