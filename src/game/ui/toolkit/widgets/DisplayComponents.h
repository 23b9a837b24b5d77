#pragma once

#include "game/ui/toolkit/widgets/PanelTransitions.h"

// Small components that designers put on things that are seen.

namespace game {

/// Lets its panel appear whenever that is switched on.
class SmoothUIFader final : public Component {
public:
    void Appear();
    void DisappearWithDeactivation(Callback onComplete = {});

    void FillUnset() override;
    void OnWake() override;
    void OnEnable() override { Appear(); }

private:
    bool _isScale = true;
    float _scale = 0.83f;
    float _duration = 0.2f;
    Ease _curve = Ease::InSine;
    Ref<RectTransform> _panelRT;
    Ref<CanvasGroup> _panelFader;
    std::optional<PanelAppearance> _panelAppearance;  // once it woke

public:
    DECLARE_REFLECTION(SmoothUIFader)
};

/// Makes its element wider on wider screens.
class ImageWidthAdjuster final : public Component {
public:
    void AdjustWidth();
    void OnWake() override;

private:
    float _baseWidth = 100;  // on a screen with the sides of the reference
    Vector2 _referenceResolution{1920, 1080};

public:
    REFLECT(ImageWidthAdjuster, _baseWidth, _referenceResolution)
};

/// On what isn't always there in a row: its parent has a place in the row only while this is shown. That begins with
/// "IgnoreLayout" in the parent's layout element.
class TakesPlaceWhileShown final : public Component {
public:
    void OnEnable() override { Take(true); }
    void OnDisable() override { Take(false); }

private:
    void Take(bool hasPlace);

public:
    REFLECT(TakesPlaceWhileShown)
};

/// Lets the texture of the raw image beside it wander without end.
class RawImageScroller final : public Component {
public:
    void StartScrolling();
    void StopScrolling() { _scrollRoutine.Stop(); }

    void OnEnable() override { StartScrolling(); }
    void OnDisable() override { StopScrolling(); }

private:
    Routine Scroll();

    float _scrollSpeed = 0.1f;  // textures per second
    float _xDirection = 1;
    float _yDirection = 1;
    bool _useUnscaledTime = false;
    RoutineHandle _scrollRoutine;

public:
    REFLECT(RawImageScroller, _scrollSpeed, _xDirection, _yDirection, _useUnscaledTime)
};

/// Hides an object until the player has completed a task; without a task for good. For fields of components, which lend
/// it their life.
class ActivateAfterTask {
public:
    void Initialize(Component& owner, ITaskProvider& taskController);
    bool ShouldActivate() const;
    bool IsActivated() const { return _isActivated; }

private:
    void TryActivate();

    Ptr<TaskData> _activateAfterTask;
    Ref<SceneObject> _targetObject;
    Ref<ITaskProvider> _taskController;
    bool _isActivated = false;

public:
    DECLARE_REFLECTION(ActivateAfterTask)
};

class SimpleActivateAfterTask final : public Component {
public:
    void Construct(ITaskProvider& taskController);
    void OnWake() override;

private:
    ActivateAfterTask _activateAfterTask;
    Ref<ITaskProvider> _taskController;

public:
    REFLECT(SimpleActivateAfterTask, _activateAfterTask)
};

}  // namespace game
