/*
 * Shows and hides scene objects through the helpers they carry. A request first stops the helper
 * that works against it, then plays its own, or switches the object directly if there is none.
 * Loops are started after a show has ended and stopped before a hide begins.
 */
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"

namespace game {

namespace {

// Gives nothing for a target that is neither a component nor a scene object, and the callers then
// return without calling back.
Ref<SceneObject> ObjectOf(const Ref<Object>& target) {
    if (const auto* component = dynamic_cast<Component*>(target.Get())) return component->Owner();
    return Cast<SceneObject>(target);
}

template <class Helper>
void Stop(const SceneObject& object) {
    if (const Ref<Helper> helper = object.Get<Helper>()) helper->StopAnimation();
}

}  // namespace

void SetActiveWithAnimation(const Ref<Object>& target, Callback onAnimationEnd, bool isManualHardEnable) {
    const Ref<SceneObject> object = ObjectOf(target);
    if (!object) return;
    // A hide still running would otherwise deactivate the object at its end, in the middle of the
    // show.
    Stop<SimpleAnimationOnDisableHelper>(*object);
    const auto loops = object->Get<SimpleAnimationLoopHelper>();
    const auto show = object->Get<SimpleAnimationOnEnableHelper>();
    if (!show) {
        object->SetActive(true);
        if (loops) loops->PlayAnimation();
        return onAnimationEnd();
    }
    if (!loops) {
        show->PlayAnimation(std::move(onAnimationEnd), isManualHardEnable);
        return;
    }
    // Loops go out from where they begin, so they wait until the object stands in its place.
    const Callback onShown = Bind([loops, onAnimationEnd] {
        if (loops) loops->PlayAnimation();
        onAnimationEnd();
    });
    if (!show->PlayAnimation(onShown, isManualHardEnable)) {
        // The show was refused and the object is inactive, so this merely notes that the loops are
        // wanted.
        loops->PlayAnimation();
    } else if (show->IsProcessing()) {
        // Only while the show still runs. If it ended within the call, onShown has already started
        // the loops, and they have to go on.
        loops->StopAnimation();  // which being activated may have begun
    }
}

void SetInactiveWithAnimation(const Ref<Object>& target, Callback onAnimationEnd) {
    const Ref<SceneObject> object = ObjectOf(target);
    if (!object) return;
    Stop<SimpleAnimationLoopHelper>(*object);
    if (const auto hide = object->Get<SimpleAnimationOnDisableHelper>()) {
        Stop<SimpleAnimationOnEnableHelper>(*object);
        hide->PlayAnimation(std::move(onAnimationEnd));
    } else {
        object->SetActive(false);
        onAnimationEnd();
    }
}

void SetAnimAutoActivation(const Ref<Object>& target, bool isEnable) {
    const Ref<SceneObject> object = ObjectOf(target);
    if (!object) return;
    if (const auto show = object->Get<SimpleAnimationOnEnableHelper>()) {
        show->EnableAutoActivation(isEnable);
    } else {
        object->SetActive(true);
    }
}

void CompleteOnEnableAnimations(const Ref<Object>& target) {
    const Ref<SceneObject> object = ObjectOf(target);
    if (!object) return;
    // Brings the animations to their end although the object stays active. The show is forgotten
    // first, so its callback doesn't come.
    if (const auto show = object->Get<SimpleAnimationOnEnableHelper>()) show->OnHostDisabled();
}

void KillOnEnableAnimations(const Ref<Object>& target) {
    const Ref<SceneObject> object = ObjectOf(target);
    if (!object || !object->Get<SimpleAnimationOnEnableHelper>()) return;
    Stop<SimpleAnimationOnDisableHelper>(*object);
    Stop<SimpleAnimationLoopHelper>(*object);
}

}  // namespace game
