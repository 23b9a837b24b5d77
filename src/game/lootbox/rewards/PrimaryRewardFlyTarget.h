#pragma once

#include "game/economy/resources/IFlyTargetFallbackProvider.h"

namespace game {

class PrimaryRewardFlyTargetMarker;

class PrimaryRewardFlyTargetConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "PrimaryRewardFlyTargetConfig";

    float ShowDuration = 0.2f;
    float ShowScale = 1.1f;  // it pops up to this, and then goes back to 1
    Ease ShowEase = Ease::OutBack;
    float HideDuration = 0.25f;
    Ease HideEase = Ease::InBack;
    Vector2 IconSize{80, 80};
    DECLARE_REFLECTION(PrimaryRewardFlyTargetConfig)
};

/// Where rewards land that have no counter on the screen: on the marker of the scene's display, or on whatever lies
/// over it and wants them.
class PrimaryRewardFlyTargetService final : public Object, public IFlyTargetFallbackProvider {
public:
    explicit PrimaryRewardFlyTargetService(ISOLoader& loader) : _loader(loader) {}
    const PrimaryRewardFlyTargetConfig& Config() const;

    /// In place of an earlier one.
    void RegisterPrimary(const Ref<PrimaryRewardFlyTargetMarker>& marker) { _primaryMarker = marker; }
    void PushOverride(const Ref<Transform>& place) { _overrides.push_back(place); }
    void PopOverride(const Ref<Transform>& place) { std::erase(_overrides, place); }

    Ref<Transform> FallbackPlace() const override;
    Vector2 FallbackIconSize() const override { return Config().IconSize; }
    void OnAnimationStarted() override;
    void OnAnimationCompleted() override;

private:
    ISOLoader& _loader;
    mutable Ptr<PrimaryRewardFlyTargetConfig> _config;
    Ref<PrimaryRewardFlyTargetMarker> _primaryMarker;
    Ref<PrimaryRewardFlyTargetMarker> _shown;
    std::vector<Ref<Transform>> _overrides;  // the latest counts
};

/// Pops up while rewards fly to it.
class PrimaryRewardFlyTargetMarker final : public Component {
public:
    void Construct(PrimaryRewardFlyTargetService& flyTargetService) { _flyTargetService = &flyTargetService; }
    void FillUnset() override;
    void OnWake() override { SnapHidden(); }
    void OnStart() override { _flyTargetService->RegisterPrimary(this); }
    void OnDestroy() override { _tween.Kill(); }
    void Show();
    void Hide();

private:
    void SnapHidden();

    Ref<CanvasGroup> _canvasGroup;
    PrimaryRewardFlyTargetService* _flyTargetService = nullptr;
    Tween _tween;
    DECLARE_REFLECTION(PrimaryRewardFlyTargetMarker)
};

/// While it is enabled, those rewards land on its icon.
class PrimaryRewardFlyTargetOverrideMarker final : public Component {
public:
    void Construct(PrimaryRewardFlyTargetService& flyTargetService) { _flyTargetService = &flyTargetService; }
    void FillUnset() override;
    void OnEnable() override { _flyTargetService->PushOverride(_targetIcon); }
    void OnDisable() override { _flyTargetService->PopOverride(_targetIcon); }

private:
    Ref<Transform> _targetIcon;
    PrimaryRewardFlyTargetService* _flyTargetService = nullptr;
    DECLARE_REFLECTION(PrimaryRewardFlyTargetOverrideMarker)
};

}  // namespace game
