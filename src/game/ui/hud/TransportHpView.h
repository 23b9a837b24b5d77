/*
 * Lets callers report the transport's health, hide its bar and bind what the button focuses,
 * through ITransportHpView.
 */
#pragma once

#include "game/raids/IRaidHud.h"

namespace game {

class CardProgressBar;

class TransportHpView final : public Component, public ITransportHpView {
public:
    void BindTarget(const Ref<Transform>& target) override { _focusTarget = target; }
    void SetTransportHp(int currentHp, int maxHp) override;
    void Hide() override { Show(false); }

    void OnWake() override;
    DECLARE_REFLECTION(TransportHpView)

private:
    void Show(bool isShown);
    void ShowBite();
    void FocusTransport();

    Ref<SceneObject> _content;
    Ref<Image> _flashing;
    Color _biteColor;
    Ref<BaseButton> _focusButton;
    Ref<CardProgressBar> _normalProgressBar;
    Ref<CardProgressBar> _dangerProgressBar;

    Ref<Transform> _focusTarget;
    // The state last asked for, which may be set before OnWake.
    bool _isShown = false;
    // Starts at 0, so a first report of positive health isn't taken for a loss.
    int _shownHp = 0;
    Color _restColor;
    Sequence _bite;
};

}  // namespace game
