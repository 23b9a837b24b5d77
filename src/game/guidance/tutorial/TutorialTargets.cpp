/*
 * Marks scene elements as tutorial parts and reports them to the registry when they wake or when
 * code binds them, until they are destroyed. The kinds differ in the element they name and fall
 * back on their own when none is set.
 */
#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

DEFINE_REFLECTION(TutorialPartBase, NoBase, AS(_id, "ID"))
DEFINE_REFLECTION(TutorialPointerTarget, TutorialPartBase, _pointerTarget)
REGISTER_TYPE(TutorialPointerTarget);
DEFINE_REFLECTION(TutorialMaskTarget, TutorialPartBase, _maskTarget, _useTransparentBackground,
                  _transparentBackgroundAlpha)
REGISTER_TYPE(TutorialMaskTarget);
DEFINE_REFLECTION(TutorialSwipeTarget, TutorialPartBase, _swipeFromTarget)
REGISTER_TYPE(TutorialSwipeTarget);
DEFINE_REFLECTION(MaskTargetLifecycleRelay, NoBase)
REGISTER_TYPE(MaskTargetLifecycleRelay);

void TutorialPartBase::ManualRegister(std::string id, ITutorialRegistry& registry) {
    // The id has to be set before Register, because the registry files the part under it.
    _id = std::move(id);
    _tutorialRegistry = Ref<ITutorialRegistry>(registry);
    if (Owner().IsActive()) Register();  // else it wakes later, or never: then nobody would tell of its end
}
void TutorialPartBase::Register() {
    // Waking and ManualRegister both lead here. The flag lets only the first with a registry
    // through.
    if (_isRegistered || !_tutorialRegistry) return;
    _isRegistered = true;
    _tutorialRegistry->Register(*this);
}
void TutorialPartBase::OnDestroy() {
    // A part that never registered has nothing to take back, and the registry may already be gone.
    if (_isRegistered && _tutorialRegistry) _tutorialRegistry->Unregister(*this);
    _isRegistered = false;
}
Ref<RectTransform> TutorialPartBase::OrOwn(const Ref<RectTransform>& target) const {
    return target ? target : Ref<RectTransform>(RectOf(*this));
}

// By default the mask gets 0.8; with the transparent background switched on and its alpha
// untouched, 0.15.
float TutorialMaskTarget::MaskBackgroundAlpha() const {
    return _useTransparentBackground ? _transparentBackgroundAlpha : OpaqueBackgroundAlpha;
}
void TutorialMaskTarget::InitializeBackgroundMode(bool useTransparentBackground, float transparentBackgroundAlpha) {
    _useTransparentBackground = useTransparentBackground;
    // Out of range values are cut: 1.5 becomes 1.
    _transparentBackgroundAlpha = std::clamp(transparentBackgroundAlpha, 0.f, 1.f);
}

// Two components are needed, because the service shows a single kind for each part. Both share the
// id, so one request brings hand and mask together. The given alpha counts only with the
// transparent background.
ITutorialPart& BindPointerAndMask(SceneObject& target, const std::string& id, ITutorialRegistry& registry,
                                  bool useTransparentBackground, float transparentBackgroundAlpha) {
    const auto pointer = target.Add<TutorialPointerTarget>();
    const auto mask = target.Add<TutorialMaskTarget>();
    // Comes before registering: if the id is already requested, registering shows the mask at once
    // and reads its alpha then.
    if (useTransparentBackground) mask->InitializeBackgroundMode(true, transparentBackgroundAlpha);
    pointer->ManualRegister(id, registry);
    mask->ManualRegister(id, registry);
    return *pointer;
}

}  // namespace game
