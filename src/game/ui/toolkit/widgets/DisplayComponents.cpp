/*
 * Small display behaviours driven by component events: waking prepares or subscribes, and enabling
 * and disabling start, stop or switch. They share no state with each other. ActivateAfterTask is
 * no component itself, so SimpleActivateAfterTask lends it an owner and passes on the task
 * provider from Construct, which has to run before OnWake.
 */
#include "game/ui/toolkit/widgets/DisplayComponents.h"

#include "engine/interface/layout/LayoutElement.h"
#include "engine/screen/Screen.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(SmoothUIFader, NoBase, _isScale, _scale, _duration, _curve, AS(_panelRT, "Panel"), _panelFader)
DEFINE_REFLECTION(ActivateAfterTask, NoBase, _activateAfterTask, _targetObject)
REGISTER_TYPE(SmoothUIFader);
REGISTER_TYPE(ImageWidthAdjuster);
REGISTER_TYPE(TakesPlaceWhileShown);
REGISTER_TYPE(RawImageScroller);
REGISTER_TYPE(SimpleActivateAfterTask);

void SmoothUIFader::FillUnset() {
    if (!_panelRT) _panelRT = RectOf(*this);
    if (!_panelFader) _panelFader = Owner().Get<CanvasGroup>();
}

void SmoothUIFader::OnWake() {
    // The appearance below takes the fader and the rect as they are now, so both have to be filled
    // in first.
    FillUnset();
    _panelAppearance.emplace(_panelFader, _panelRT);
}

void SmoothUIFader::Appear() {
    // Before OnWake has built the appearance this does nothing, and the panel stays as it is.
    if (_panelAppearance) _panelAppearance->Appear(_scale, _duration, _curve, _isScale);
}

void SmoothUIFader::DisappearWithDeactivation(Callback onComplete) {
    if (!_panelAppearance) return;
    _panelAppearance->Disappear(_isScale, Bind(this, [this, onComplete] {
                                    // The object is already off when the callback runs, so the
                                    // callback may switch it on again.
                                    Owner().SetActive(false);
                                    onComplete();
                                }));
}

void ImageWidthAdjuster::OnWake() {
    AdjustWidth();
    if (Screen* screen = Screen::Current()) screen->OnChanged.Add(Bind<&ImageWidthAdjuster::AdjustWidth>(this));
}

void ImageWidthAdjuster::AdjustWidth() {
    const Screen* screen = Screen::Current();
    // A screen without height would make the division below fail; the width then stays as it was.
    if (!screen || screen->Size().Y < 1) return;
    const float aspect = static_cast<float>(screen->Size().X) / static_cast<float>(screen->Size().Y);
    // The width grows with the ratio of the two aspects. With the default values, 1920x1080 gives
    // 100 and 2560x1080 gives about 133.
    RectOf(*this)->SetSize(Axis::X, aspect * _referenceResolution.Y / _referenceResolution.X * _baseWidth);
}

void TakesPlaceWhileShown::Take(bool hasPlace) {
    const Ref<SceneObject> parent = Owner().Parent();
    // Disabling can also come while the parent is being destroyed; its layout is then left alone.
    if (parent && !parent->IsDoomed()) parent->Get<LayoutElement>()->SetIgnoreLayout(!hasPlace);
}

void RawImageScroller::StartScrolling() {
    // Without this a second call would leave two routines moving the same texture, and only the
    // newer could be stopped.
    StopScrolling();
    _scrollRoutine = StartRoutine(Scroll());
}

Routine RawImageScroller::Scroll() {
    const Ref<RawImage> image = Owner().Get<RawImage>();
    for (;;) {
        const float way = _scrollSpeed * (_useUnscaledTime ? Clock::UnscaledDelta() : Clock::Delta());
        Rect window = image->UvRect();
        // Moving the window left makes the picture go right, hence the minus on x. At speed 0.1, a
        // frame of 0.02 seconds shifts it by 0.002 of the texture.
        window.Min += Vector2{-_xDirection, _yDirection} * way;
        image->SetUvRect(window);
        co_await NextFrame();
    }
}

void ActivateAfterTask::Initialize(Component& owner, ITaskProvider& taskController) {
    _taskController = Ref<ITaskProvider>(&taskController);
    if (_targetObject) _targetObject->SetActive(false);
    taskController.OnTaskIndexUpdate.Add(Bind(&owner, [this] { TryActivate(); }));
    // The task may have been completed before the subscription, and then no update need follow.
    TryActivate();
}

bool ActivateAfterTask::ShouldActivate() const {
    return _activateAfterTask && _taskController && _taskController->IsTaskCompleted(_activateAfterTask->Id());
}

void ActivateAfterTask::TryActivate() {
    // Activation happens once. Later task updates don't switch the object on again if something
    // else has hidden it.
    if (_isActivated || !_targetObject || !ShouldActivate()) return;
    _isActivated = true;
    _targetObject->SetActive(true);
}

void SimpleActivateAfterTask::Construct(ITaskProvider& taskController) {
    _taskController = Ref<ITaskProvider>(&taskController);
}

void SimpleActivateAfterTask::OnWake() { _activateAfterTask.Initialize(*this, *_taskController); }

}  // namespace game
