#pragma once

#include "game/home/stations/TransportStats.h"
#include "game/rendering/PulseAnimator.h"
#include "game/ui/transport/TransportOffer.h"

namespace game {

/// One category: what the next step brings, how many of this level are taken, and what it costs.
class TransportUpgradeCardView final : public TransportOffer {
public:
    void Construct(Optional<UIInformer> informer) { _informer = informer; }
    void OnWake() override;
    DECLARE_REFLECTION(TransportUpgradeCardView, TransportOffer)

private:
    bool Apply() override;
    void Refresh() override;
    std::string ValueText(const TransportStats& stats) const;
    /// The next steps come with the next level.
    void HandleMaxPressed();

    Ref<UIInformer> _informer;
    TransportUpgradeCategory _category = TransportUpgradeCategory::FuelCapacity;
    Ref<Label> _fromValueText;
    Ref<Label> _toValueText;
    Ref<Image> _progressFillImage;
    Ref<BaseButton> _maxButton;
    std::vector<Ref<SceneObject>> _notMaxed;  // what there is only while a step is left
    Ref<InterfaceParticles> _upgradeSuccessParticles;
    PulseAnimPreset _upgradeSuccessPulsePreset;
    PulseAnimPreset _maxButtonPulsePreset;
    PulseAnimator _pulser;
};

}  // namespace game
