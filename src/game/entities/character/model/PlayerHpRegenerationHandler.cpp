/*
 * Runs a cancellable loop that waits, checks for full health and heals by a value that depends on
 * the kind of character. The presence of _cts marks the loop as running: Start creates it, and
 * Stop, called from outside or by the loop itself, takes it away.
 */
#include "game/entities/character/model/PlayerHpRegenerationHandler.h"

#include "game/economy/stats/ICharacterStatsProvider.h"
#include "game/entities/character/model/BaseCharacterController.h"

namespace game {

namespace {
constexpr double RecoveryIntervalSeconds = 1;
}

PlayerHpRegenerationHandler::PlayerHpRegenerationHandler(CharacterModel& model, ICharacterStatsProvider& statsProvider)
    : _model(model), _statsProvider(statsProvider) {}

void PlayerHpRegenerationHandler::Start() {
    if (_cts || IsAtMaxHealth()) return;
    _cts.emplace();
    RegenLoopAsync(_cts->Token()).Forget();
}

void PlayerHpRegenerationHandler::Stop() {
    if (!_cts) return;
    // The source is moved out before it is cancelled, so _cts is already empty if the cancellation
    // leads back into Start or Stop.
    CancelSource running = *std::exchange(_cts, {});
    running.Cancel();
}

bool PlayerHpRegenerationHandler::IsAtMaxHealth() const {
    return _model->CurrentHealth >= _model->Character->GetMaxHealth();
}

int PlayerHpRegenerationHandler::ResolveRecoverValue() const {
    if (!_model->IsPlayerCharacter) return _model->Character->HpRecoverValue();
    const Ref<Stat> regeneration = _statsProvider.GetStat(StatID::HealthRegeneration);
    return regeneration ? regeneration->TotalIntValue() : 0;
}

Task<> PlayerHpRegenerationHandler::RegenLoopAsync(CancelToken token) {
    while (true) {
        // The wait comes first, so a wound begins to heal one interval after Start, not at once.
        co_await Seconds(RecoveryIntervalSeconds).With(token);
        // Ending through Stop clears _cts; otherwise the next Start would take the loop for a
        // running one and do nothing.
        if (IsAtMaxHealth()) co_return Stop();
        const int value = ResolveRecoverValue();
        // Without regeneration the loop goes on waiting and asks again each round, so a stat that
        // rises later still takes effect.
        if (value <= 0) continue;
        const int gained = _model->RecoverHealth(value);
        if (gained > 0) _model->CallHealingVisualizeEvent(gained);
    }
}

}  // namespace game
