/*
 * Shows one category's values now and after its next step, with the progress within this level,
 * and sells that step. TransportOffer calls Refresh and Apply; both ask the service about
 * _category, so the same class serves each category. When no step is left, the bar is full and the
 * max button stands in for the offer, pointing the player to the next level.
 */
#include "game/ui/transport/TransportUpgradeCardView.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/home/stations/ITransportService.h"
#include "game/ui/toolkit/buttons/CostButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(TransportUpgradeCardView, TransportOffer, _category, _fromValueText, _toValueText, _progressFillImage,
                  _maxButton, _notMaxed, _upgradeSuccessParticles, _upgradeSuccessPulsePreset, _maxButtonPulsePreset)
REGISTER_TYPE(TransportUpgradeCardView);

void TransportUpgradeCardView::OnWake() {
    TransportOffer::OnWake();
    _maxButton->Subscribe(Bind<&TransportUpgradeCardView::HandleMaxPressed>(this));
}

std::string TransportUpgradeCardView::ValueText(const TransportStats& stats) const {
    switch (_category) {
        case TransportUpgradeCategory::FuelCapacity:
            return std::to_string(stats.MaxFuel);
        case TransportUpgradeCategory::Engine:
            // The share is worked out by the service from the given stats, so the same call serves
            // the current and the next value.
            return Format("{0}%", Transport().GetRefuelSpeedPercent(stats));
        case TransportUpgradeCategory::Trunk:
            return std::to_string(stats.TrunkStackCapacity);
    }
    return "";
}

void TransportUpgradeCardView::Refresh() {
    const ITransportService& transport = Transport();
    const auto next = transport.TryGetNextCategoryStats(_category);
    _fromValueText->SetText(ValueText(transport.CurrentStats()));
    _toValueText->SetText(next ? ValueText(*next) : "");
    // At least 1, so that a level without steps of this category doesn't divide by zero.
    const int count = std::max(1, transport.GetCurrentLevelStepCount(_category));
    const int taken = transport.GetCurrentLevelStepProgress(_category);
    // With 2 of 4 steps taken the bar is half full.
    _progressFillImage->SetFillAmount(next ? static_cast<float>(taken) / static_cast<float>(count) : 1);
    for (const Ref<SceneObject>& each : _notMaxed) each->SetActive(next.has_value());
    _maxButton->Owner().SetActive(!next);
    if (const auto cost = transport.TryGetCategoryUpgradeCost(_category)) {
        Button().SetPrice(*cost);
    } else {
        Button().NonInteractable();
    }
}

bool TransportUpgradeCardView::Apply() {
    // False goes back to Sell, which returns the price; the effects below belong to a real
    // purchase.
    if (!Transport().ApplyPaidCategoryUpgrade(_category)) return false;
    _pulser.Pulse(_upgradeSuccessPulsePreset);
    // Cleared first, so that a quick second purchase starts the burst afresh.
    _upgradeSuccessParticles->Clear();
    _upgradeSuccessParticles->Play();
    return true;
}

void TransportUpgradeCardView::HandleMaxPressed() {
    _pulser.Pulse(_maxButtonPulsePreset);
    if (_informer) _informer->ShowMessage(UIInformerMessageType::IncreaseTransportLevel);
}

}  // namespace game
