/*
 * Fills a bar with a stat's share of an expected maximum. OnEnable sets it at once and subscribes
 * to the stat; later changes move it with a tween, until OnDisable ends both.
 */
#include "game/economy/stats/ICharacterStatsProvider.h"

namespace game {

/// A stat of hers as a part of the most that is expected.
class InventoryStatProgressBar final : public Component {
public:
    void Construct(ICharacterStatsProvider& stats) { _stats = &stats; }

    void OnEnable() override {
        _progressBar->SetFillAmount(Share());
        if (const Ref<Stat> stat = _stats->GetStat(_statID)) {
            _subscriptions.Add(stat->OnValueChanged, Bind<&InventoryStatProgressBar::Fill>(this));
        }
    }
    void OnDisable() override {
        _subscriptions.Clear();
        _filling.Kill();
    }

private:
    float Share() const {
        const Ref<Stat> stat = _stats->GetStat(_statID);
        // With a maximum of 100, a stat of 40 gives 0.4 and one of 130 is cut to 1. A stat that
        // isn't there gives an empty bar.
        return stat ? Clamp(stat->TotalFloatValue() / _predictedMaxValue, 0.f, 1.f) : 0;
    }
    void Fill() {
        // The old tween goes first, so two never pull at the same bar.
        _filling.Kill();
        _filling = Tween::Fill(_progressBar, Share(), _fillTweenDuration).SetEase(Ease::InQuad).SetUnscaled();
    }

    StatID _statID = StatID::None;
    Ref<Image> _progressBar;
    float _predictedMaxValue = 100;
    float _fillTweenDuration = 0.5f;

    ICharacterStatsProvider* _stats = nullptr;
    Tween _filling;
    Subscriptions _subscriptions;

public:
    REFLECT(InventoryStatProgressBar, _statID, _progressBar, _predictedMaxValue, _fillTweenDuration)
};
REGISTER_TYPE(InventoryStatProgressBar);

}  // namespace game
