/*
 * Gives things in a scene their targets for camera, path and pointer, and makes them glow on
 * request. OnWake registers the object and prepares the glow, which Show then plays.
 */
#include "game/tasks/TaskObject.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/audio/SoundHandler.h"

namespace game {

DEFINE_REFLECTION(TaskObject, NoBase, _cameraTarget, _pathTarget, _pointerTarget, _highlightEffect)

void TaskObject::FillUnset() {
    // Only empty fields are filled, so what designers chose stays.
    if (!_highlightEffect) _highlightEffect = Owner().GetBelow<HighlightEffect>(Inactive::Include);
    if (_pointerTarget) return;
    if (const Ref<SceneObject> point = Owner().FindBelow("ArrowPoint", Inactive::Include)) {
        _pointerTarget = Ref<Transform>(point->Transform());
    }
}

Ref<Transform> TaskObject::TargetOrSelf(const Ref<Transform>& target) const {
    return target ? target : Ref<Transform>(Owner().Transform());
}

void TaskObject::OnWake() {
    // Comes before the early return, so that a thing without a highlight effect is registered too.
    Register();
    if (!_highlightEffect || !services.HighlightConfig) return;
    _highlightController.Initialize(_highlightEffect, services.HighlightConfig->Config());
    if (services.HighlightWarmup) services.HighlightWarmup->Enqueue(_highlightEffect);
}

void TaskObject::Show() {
    if (IsDoomed()) return;
    // A chest may have been opened, and be gone, before its task shows it.
    if (!_highlightEffect) Log::Warning(Owner().Name() + " can't glow for its task: no HighlightEffect is below it");
    _highlightController.HighlightAction();
    if (services.Sound) services.Sound->PlayHighlight();
}

}  // namespace game
