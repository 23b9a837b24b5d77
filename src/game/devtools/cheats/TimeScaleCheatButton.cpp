/*
 * Steps through fixed game speeds with two buttons and shows the present one by its label and
 * colour. Turn moves _currentIndex, hands the scale on and calls Show, while OnStart only shows
 * the default and sets no speed.
 */
#include "game/core/PauseService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {
namespace {

struct TimeScalePreset {
    float Scale;
    std::string_view Label;
};
constexpr std::array<TimeScalePreset, 6> PRESETS{
    {{0.25f, "x0.25"}, {0.5f, "x0.5"}, {1, "x1"}, {2, "x2"}, {3, "x3"}, {3.5f, "x3.5"}}};
// Points at x1 in PRESETS; it has to move if a preset is put in before that one.
constexpr int DEFAULT_INDEX = 2;
constexpr Color SLOW_COLOR{0.2f, 0.5f, 1, 1};
constexpr Color DEFAULT_COLOR{0.25f, 0.25f, 0.25f, 1};
constexpr Color FAST_COLOR{1, 0.6f, 0.1f, 1};

/// How fast the game runs.
class TimeScaleCheatButton final : public Component {
public:
    void Construct(Optional<PauseService> pauseService) { _pauseService = pauseService; }
    void OnStart() override {
        _currentIndex = DEFAULT_INDEX;
        Show();
    }
    void OnEnable() override {
        _subscriptions.Add(_previousButton->OnPressOut, Bind(this, [this] { Turn(-1); }));
        _subscriptions.Add(_nextButton->OnPressOut, Bind(this, [this] { Turn(1); }));
    }
    void OnDisable() override { _subscriptions.Clear(); }

private:
    const TimeScalePreset& Preset() const { return PRESETS[static_cast<size_t>(_currentIndex)]; }
    void Turn(int step) {
        // The row is a ring: a step on from x3.5 gives 6, which Wrap takes to 0, x0.25.
        _currentIndex = Wrap(_currentIndex + step, static_cast<int>(PRESETS.size()));
        // The pause service, if there is one, is told the scale as its default; the clock is set
        // directly only without it.
        if (_pauseService) {
            _pauseService->SetDefaultTimescale(Preset().Scale);
        } else {
            Clock::SetTimeScale(Preset().Scale);
        }
        Show();
    }
    void Show() {
        const float scale = Preset().Scale;
        _label->SetText(std::string(Preset().Label));
        _background->SetColor(scale < 1 ? SLOW_COLOR : scale > 1 ? FAST_COLOR : DEFAULT_COLOR);
    }

    Ref<BaseButton> _previousButton;
    Ref<BaseButton> _nextButton;
    Ref<Label> _label;
    Ref<Image> _background;
    Ref<PauseService> _pauseService;
    int _currentIndex = DEFAULT_INDEX;
    Subscriptions _subscriptions;
    REFLECT(TimeScaleCheatButton, _previousButton, _nextButton, _label, _background)
};
REGISTER_TYPE(TimeScaleCheatButton);

}  // namespace
}  // namespace game
