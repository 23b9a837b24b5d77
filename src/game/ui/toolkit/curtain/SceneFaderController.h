#pragma once

#include "game/scenes/ISceneCurtain.h"

namespace game {

class BaseSceneFaderAnimation;
class ILoadingHintService;

/// The loading curtain: covers the whole screen, takes all input, and shows how far the load is and a hint. There is
/// one for the whole run, and it is up from the start.
class SceneFaderController final : public Component, public ISceneCurtain {
public:
    void Construct(Optional<ILoadingHintService> hintService);

    /// Takes the next hint. The callback comes just before Shown turns true.
    void Show(Delegate<void()> onShown = {}) override;
    /// Shown, and the input blocked, until it has gone; then the callback comes.
    void Hide(Delegate<void()> onHidden = {}) override;
    bool Shown() const override { return _shown; }
    bool HidesHero() const override;
    /// Only while it is fully shown, and only upwards.
    void SetLoadPercent(int percent) override;
    /// By now the game knows the player's language.
    void OnStart() override { SetPercent(_currentPercent); }
    void OnDestroy() override;

    // These leave Shown and the hint as they are.
    void ShowImmediately();
    void HideImmediately();

private:
    void Play(void (BaseSceneFaderAnimation::*change)(Callback), Callback onEnd);
    void SetPercent(int percent);
    void BlockInput(bool blocks);

    Ref<BaseSceneFaderAnimation> _fader;
    Ref<CanvasGroup> _rayCastBlockCanvasGroup;
    Ref<Slider> _sliderLoad;
    Ref<Label> _loadingText;
    Ref<Label> _hintText;
    Ref<ILoadingHintService> _hintService;
    int _currentPercent = 0;
    bool _shown = false;
    bool _isLeaving = false;

public:
    DECLARE_REFLECTION(SceneFaderController)
};

}  // namespace game
