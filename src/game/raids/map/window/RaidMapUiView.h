#pragma once

namespace game {

class FullscreenBackgroundHelper;
class ITutorialRegistry;
class RaidMapBlurHandler;
class RaidMapCloseButtonPointerHintHelper;
class RaidMapPlanetRotationController;
class RaidMapPlanetSelectionView;
class RaidMapRaidInfoPanelView;
class RaidMapRaidMarkerController;
class TutorialPointerTarget;

/// What lies over the planet besides its markers: the ways out, back to the present raid and to the other planets, how
/// far she is, and, while the map comes and goes, the last picture of the camp.
class RaidMapUiView final : public Component {
public:
    RaidMapUiView();
    ~RaidMapUiView() override;
    void Construct(Ref<FullscreenBackgroundHelper> camp, Optional<ITutorialRegistry> tutorials) {
        _camp = std::move(camp);
        _tutorials = tutorials;
    }

    Event<> ClosePressed;

    /// With what its camera sees now.
    void CoverWithCamp();
    // That picture goes and comes back, in real time.
    Task<> AnimateBlurInAsync(CancelToken token);
    Task<> AnimateBlurOutAsync(float duration, CancelToken token);

    /// Nothing can be pressed before it is there in full.
    void FadeInteraction(bool isVisible, bool isInstant);
    /// Ends when she has chosen her planet.
    Task<> ShowPlanetSelectionAsync(CancelToken token);
    void RefreshPlanetProgress(int completedCount, int totalCount);
    /// A hand on the button that closes the map, if she needs that.
    void ShowWayOut();

    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(RaidMapUiView)

private:
    void SetInteractionEnabled(bool isEnabled);

    Ref<BaseButton> _closeButton;
    Ref<CanvasGroup> _interactionCanvasGroup;
    Ref<RawImage> _blurImage;
    float _blurStrengthTarget = 3;
    float _blurDuration = 0.3f;
    float _interactionFadeDuration = 0.12f;
    Curve _blurInCurve = Curve::EaseInOut(0, 0, 1, 1);
    Curve _blurOutCurve = Curve::EaseInOut(0, 0, 1, 1);
    Ref<RaidMapCloseButtonPointerHintHelper> _closeButtonPointerHintHelper;
    Ref<BaseButton> _returnToRaidButton;
    Ref<RaidMapPlanetRotationController> _rotationController;
    Ref<RaidMapPlanetSelectionView> _planetSelectionView;
    Ref<BaseButton> _galaxyButton;
    Ref<Image> _progressFill;
    Ref<Label> _progressLabel;
    Ref<RaidMapRaidMarkerController> _markers;
    Ref<RaidMapRaidInfoPanelView> _towerDefensePanel;
    Ref<RaidMapRaidInfoPanelView> _lootPanel;

    Ref<FullscreenBackgroundHelper> _camp;
    Ref<ITutorialRegistry> _tutorials;
    Ref<TutorialPointerTarget> _returnTarget;  // for lessons
    Ptr<RaidMapBlurHandler> _blurHandler;
    Tween _interactionFadeTween;
};

}  // namespace game
