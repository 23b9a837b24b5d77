/*
 * Shows the level and hit points before and after the next transport level, and buys that level.
 * The base class runs Refresh on enabling and at each change of the stats, and Apply once the
 * button has been paid. Before the last level the offer shows its price; on it the button goes and
 * _lastLevel takes its place.
 */
#include "game/ui/transport/TransportBreakthroughActionView.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/home/stations/ITransportService.h"
#include "game/ui/toolkit/buttons/CostButton.h"

namespace game {

DEFINE_REFLECTION(TransportBreakthroughActionView, TransportOffer, _openSound, _levelBeforeText, _levelAfterText,
                  _hpBeforeText, _hpAfterText, _nextLevel, _lastLevel)
REGISTER_TYPE(TransportBreakthroughActionView);

void TransportBreakthroughActionView::OnWake() {
    TransportOffer::OnWake();
    // The condition asks the service itself, so the button follows the same rule as the purchase.
    Button().SetExternalInteractableCondition(
        {.Holds = Bind(this, [this] { return Transport().CanApplyBreakthrough(); })});
}

void TransportBreakthroughActionView::OnEnable() {
    TransportOffer::OnEnable();
    if (_sounds && _openSound) _sounds->PlayUI(_openSound);
}

void TransportBreakthroughActionView::Refresh() {
    const ITransportService& transport = Transport();
    const auto next = transport.TryGetNextBreakthroughStats();
    _levelBeforeText->SetText(std::to_string(transport.TransportLevel()));
    _hpBeforeText->SetText(std::to_string(transport.CurrentStats().Hp));
    // Without a next level these two labels keep their former text.
    if (next) {
        _levelAfterText->SetText(std::to_string(transport.TransportLevel() + 1));
        _hpAfterText->SetText(std::to_string(next->Hp));
    }
    for (const Ref<SceneObject>& each : _nextLevel) each->SetActive(next.has_value());
    _lastLevel->SetActive(!next);
    const auto cost = transport.TryGetBreakthroughCost();
    // A price alone isn't enough: the button needs the next stats too.
    Button().Owner().SetActive(next && cost);
    if (cost) Button().SetPrice(*cost);
}

bool TransportBreakthroughActionView::Apply() { return Transport().ApplyPaidBreakthrough(); }

}  // namespace game
