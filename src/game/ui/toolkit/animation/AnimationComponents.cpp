#include "engine/interface/Canvas.h"
#include "game/ui/toolkit/animation/AnimationPresets.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"

// The animations that designers put on an element, beside the helper of their kind or below it: seven forms, each for
// showing, for hiding and as a loop. Only content names them; code shows and hides whole objects
// (SimpleAnimationExtensions.h).

namespace game {

namespace {

template <class Kind>
constexpr bool Shows = std::is_same_v<Kind, OnEnableAnimationBase>;
template <class Kind>
constexpr bool Hides = std::is_same_v<Kind, OnDisableAnimationBase>;

/// Of the canvas group beside it; an element without one gets it.
template <class Kind, class Preset>
class CanvasGroupFade final : public Kind {
public:
    CanvasGroupFade() {
        if (Shows<Kind>) _settings.TargetAlpha = 1;
        if (Hides<Kind>) _settings.StartAlpha = 1;
    }
    void StopAnimation() override {
        Kind::StopAnimation();
        GiveBackInput();
    }
    void OnAllEnded() override {
        GiveBackInput();
        if (Hides<Kind> && _workGroup) _workGroup->SetAlpha(_settings.StartAlpha);  // whoever activates it sees it
    }

private:
    void Prepare() override {
        if (!_workGroup) _workGroup = this->Owner().template GetOrAdd<CanvasGroup>();
        if (Shows<Kind> || Hides<Kind>) _workGroup->SetAlpha(_settings.StartAlpha);
        if (Shows<Kind>) {
            _workGroup->SetBlocksRaycasts(false);
            if (_settings.InteractiveDisabledOnStart) _workGroup->SetInteractable(false);
        }
        if (Hides<Kind>) {
            GiveBackInput();
            _wasInteractable = _workGroup->Interactable();
            _workGroup->SetInteractable(false);
        }
    }
    Tween CreateTween() override {
        // What is on its way out takes no second press, so there the preset has no say over the input.
        return Hides<Kind> ? _settings.CreateFade(*_workGroup) : _settings.CreateTween(*_workGroup);
    }
    void GiveBackInput() {
        if (_wasInteractable && _workGroup) _workGroup->SetInteractable(*_wasInteractable);
        _wasInteractable.reset();
    }

    Preset _settings;
    Ref<CanvasGroup> _workGroup;
    std::optional<bool> _wasInteractable;  // while it hides

public:
    REFLECT_DERIVED(CanvasGroupFade, Kind, _settings)
};

template <class Kind, class Preset>
class GraphicFade final : public Kind {
public:
    GraphicFade() {
        if (Shows<Kind>) _settings.TargetAlpha = 1;
        if (Hides<Kind>) _settings.StartAlpha = 1;
    }
    void OnAllEnded() override {
        if (Hides<Kind> && _workGraphic) _workGraphic->SetAlpha(_settings.StartAlpha);
    }

private:
    void Prepare() override {
        if (!_workGraphic) _workGraphic = this->Owner().template Get<Graphic>();
        if (!_workGraphic) {
            Log::Error(this->Owner().Name() + " has no picture or text to fade", *this);
        } else if (Shows<Kind> || Hides<Kind>) {
            _workGraphic->SetAlpha(_settings.StartAlpha);
        }
    }
    Tween CreateTween() override { return _workGraphic ? _settings.CreateTween(*_workGraphic) : Tween(); }

    Preset _settings;
    Ref<Graphic> _workGraphic;

public:
    REFLECT_DERIVED(GraphicFade, Kind, _settings)
};

/// Where an element stands while nothing moves it: all of its animations go out from there and come back to it.
class RestingPlace final : public Component {
public:
    static Vector3 Of(SceneObject& element, const MovePreset& preset) {
        return PlaceOf(element)._positions[static_cast<size_t>(preset.MoveType)];
    }
    static Vector3 Of(SceneObject& element, const RotatePreset& preset) {
        return PlaceOf(element)._rotations[static_cast<size_t>(preset.RotateSpace)];
    }
    REFLECT(RestingPlace)

private:
    static RestingPlace& PlaceOf(SceneObject& element) {
        if (const Ref<RestingPlace> known = element.Get<RestingPlace>()) return *known;
        Canvas::ForceUpdateAll();  // a layout may not have placed it yet
        RestingPlace& place = *element.Add<RestingPlace>();
        MovePreset move;
        for (const MoveType type : {MoveType::Local, MoveType::World, MoveType::Anchored}) {
            move.MoveType = type;
            place._positions[static_cast<size_t>(type)] = move.Read(element.Transform());
        }
        RotatePreset turn;
        for (const RotateSpace space : {RotateSpace::Local, RotateSpace::World}) {
            turn.RotateSpace = space;
            place._rotations[static_cast<size_t>(space)] = turn.Read(element.Transform());
        }
        return place;
    }

    std::array<Vector3, 3> _positions;
    std::array<Vector3, 2> _rotations;
};
REGISTER_TYPE(RestingPlace);

/// Moves or turns: away from where the element was before its first play, or back to there.
template <class Kind, class Preset>
class OffsetAnimation final : public Kind {
public:
    void OnAllEnded() override {
        if (_rest && _settings.IsResetValuesOnCompleted) _settings.Write(this->Owner().Transform(), *_rest);
    }

private:
    void Prepare() override {
        Transform& target = this->Owner().Transform();
        if (!_rest) _rest = RestingPlace::Of(this->Owner(), _settings);
        if (_settings.SetStartValues == SetStartValuesType::OnAnimationStart) {
            _settings.Write(target, _settings.StartFrom(*_rest));
        }
    }
    Tween CreateTween() override { return _settings.CreateTween(this->Owner().Transform(), *_rest); }

    Preset _settings;
    std::optional<Vector3> _rest;

public:
    REFLECT_DERIVED(OffsetAnimation, Kind, _settings)
};

template <class Kind, class Preset>
class TransformAnimation final : public Kind {
    static constexpr bool Scales = std::is_base_of_v<ScalePreset, Preset>;

public:
    void OnAllEnded() override {
        if constexpr (Scales && Hides<Kind>) this->Owner().Transform().SetLocalScale(_settings.StartScale);
    }

private:
    void Prepare() override {
        // A swing goes around the place where it was built, and the element may have another one by now.
        if constexpr (!Scales && (Shows<Kind> || Hides<Kind>)) {
            if (!this->IsPlaying()) this->RefreshCreatedTween();
        }
    }
    Tween CreateTween() override { return _settings.CreateTween(this->Owner().Transform()); }

    Preset _settings;

public:
    REFLECT_DERIVED(TransformAnimation, Kind, _settings)
};

/// Plays what shows its object whenever that is activated, by whatever means.
class OnEnableAutoStarter final : public Component {
public:
    void OnEnable() override { SetActiveWithAnimation(*this); }
    REFLECT(OnEnableAutoStarter)
};
REGISTER_TYPE(OnEnableAutoStarter);

#define ANIMATION(Name, ...)  \
    using Name = __VA_ARGS__; \
    REGISTER_TYPE(Name)

ANIMATION(OnEnableCanvasGroupFadeAnimation, CanvasGroupFade<OnEnableAnimationBase, FadePreset>);
ANIMATION(OnDisableCanvasGroupFadeAnimation, CanvasGroupFade<OnDisableAnimationBase, FadePreset>);
ANIMATION(LoopCanvasGroupFadeAnimation, CanvasGroupFade<LoopAnimationBase, LoopFadePreset>);
ANIMATION(OnEnableFadeAnimation, GraphicFade<OnEnableAnimationBase, FadePreset>);
ANIMATION(OnDisableFadeAnimation, GraphicFade<OnDisableAnimationBase, FadePreset>);
ANIMATION(LoopFadeAnimation, GraphicFade<LoopAnimationBase, LoopFadePreset>);
ANIMATION(OnEnableMoveAnimation, OffsetAnimation<OnEnableAnimationBase, MovePreset>);
ANIMATION(OnDisableMoveAnimation, OffsetAnimation<OnDisableAnimationBase, MovePreset>);
ANIMATION(LoopMoveAnimation, OffsetAnimation<LoopAnimationBase, LoopMovePreset>);
ANIMATION(OnEnableRotateAnimation, OffsetAnimation<OnEnableAnimationBase, RotatePreset>);
ANIMATION(OnDisableRotateAnimation, OffsetAnimation<OnDisableAnimationBase, RotatePreset>);
ANIMATION(LoopRotateAnimation, OffsetAnimation<LoopAnimationBase, LoopRotatePreset>);
ANIMATION(OnEnableScaleAnimation, TransformAnimation<OnEnableAnimationBase, ScalePreset>);
ANIMATION(OnDisableScaleAnimation, TransformAnimation<OnDisableAnimationBase, ScalePreset>);
ANIMATION(LoopScaleAnimation, TransformAnimation<LoopAnimationBase, LoopScalePreset>);
ANIMATION(OnEnablePunchAnimation, TransformAnimation<OnEnableAnimationBase, PunchPreset>);
ANIMATION(OnDisablePunchAnimation, TransformAnimation<OnDisableAnimationBase, PunchPreset>);
ANIMATION(LoopPunchAnimation, TransformAnimation<LoopAnimationBase, LoopPunchPreset>);
ANIMATION(OnEnableShakeAnimation, TransformAnimation<OnEnableAnimationBase, ShakePreset>);
ANIMATION(OnDisableShakeAnimation, TransformAnimation<OnDisableAnimationBase, ShakePreset>);
ANIMATION(LoopShakeAnimation, TransformAnimation<LoopAnimationBase, LoopShakePreset>);

}  // namespace

}  // namespace game
