/*
 * Shows a countdown to the next wave with a label, a running bar and a button to start at once.
 * ShowCountdown opens the panel and sets both time displays; SetWaveNumber fills the caption and
 * leaves visibility alone. Both ShowCountdown and Hide go through Show, which keeps the state in
 * _isShown.
 */
#include "game/economy/timers/TimerTextConverter.h"
#include "game/localization/LocalizationService.h"
#include "game/raids/IRaidHud.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

class WaveAutoStartView final : public Component, public IWaveAutoStartView {
public:
    void ShowCountdown(float remainingSeconds, float totalSeconds) override {
        Show(true);
        _countdownLabel->SetText(TimerTextConverter().GetFormatedText(TimeSpan::FromSeconds(remainingSeconds)));
        // The bar takes the total first, the reverse of this method's own order. Swapping the two
        // floats would still compile.
        _progressBar->SetReversedProgressionTimer(totalSeconds, remainingSeconds);
    }
    void SetWaveNumber(int waveNumber, int /*totalWaves*/) override {
        _waveLabel->SetText(Localization::Text("hud.wave_in", "Wave {0} in:", waveNumber));
    }
    void Hide() override { Show(false); }

    void OnWake() override {
        // Keeps the content on if a countdown was asked for before waking.
        if (!_isShown) _content->SetActive(false);
        _startNowButton->Subscribe(Bind(this, [this] { OnStartNowPressed(); }));
    }

private:
    void Show(bool isShown) {
        // Countdown calls may repeat while the panel is open; without this each would restart the
        // opening animation.
        if (std::exchange(_isShown, isShown) == isShown) return;
        isShown ? SetActiveWithAnimation(_content) : SetInactiveWithAnimation(_content);
    }

    Ref<SceneObject> _content;
    Ref<Label> _countdownLabel;
    Ref<Label> _waveLabel;
    Ref<BaseProgressBar> _progressBar;
    Ref<BaseButton> _startNowButton;
    bool _isShown = false;

public:
    REFLECT(WaveAutoStartView, _content, _countdownLabel, _waveLabel, _progressBar, _startNowButton)
};
REGISTER_TYPE(WaveAutoStartView);

}  // namespace game
