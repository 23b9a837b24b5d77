/*
 * Asks after a defeat in a defense raid whether to go on, and says how far the wave had come. Ask
 * chooses the picture for her or the ship, lets the base class ask, and then writes the text that
 * Question builds. The save decides whether a revival is free and how many there were. The answers
 * leave as published events.
 */
#include "game/ui/raids/TowerDefenseLoseUIController.h"

#include "game/localization/LocalizationService.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/IWaveProgressSource.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseLoseUIController, LoseUIController, _playerDeadRoot, _transportDeadRoot, _standingText)
REGISTER_TYPE(TowerDefenseLoseUIController);

void TowerDefenseLoseUIController::OnWake() {
    LoseUIController::OnWake();
    _services.Raid->OnCompleted.Add(Bind(this, [this] { Close(); }));
}

bool TowerDefenseLoseUIController::IsRevivalFree() const { return _services.Save->IsTutorRaid(); }
int TowerDefenseLoseUIController::RevivalCount() const { return _services.Save->Data().RevivalCount; }

void TowerDefenseLoseUIController::Ask() {
    // No transport is treated like one that still stands: the question is then about her.
    const bool isTransportDead = _services.Raid->Transport() && _services.Raid->Transport()->IsDead();
    _playerDeadRoot->SetActive(!isTransportDead);
    _transportDeadRoot->SetActive(isTransportDead);
    LoseUIController::Ask();
    // Written after the base class has asked, so this text is the one that stays.
    _standingText->SetText(Question(isTransportDead));
}

std::string TowerDefenseLoseUIController::Question(bool isForShip) const {
    const IWaveProgressSource& waves = *_services.Waves;
    // Between waves there are no kills to count, so the plain question is used.
    if (!waves.IsWaveInProgress()) {
        return isForShip ? Localization::Text("raid.repair_info", "Repair her and go on?")
                         : Localization::Text("raid.revive_info", "Get up beside the Magpie and go on?");
    }
    const int wave = waves.CurrentWaveNumber();
    // In wave 3 of 10 with 12 of 20 enemies killed, the fallback text reads "Wave 3/10, 12/20
    // beaten. Go on?".
    return Localization::Text(isForShip ? "raid.defense_ship_standing" : "raid.defense_standing",
                              "Wave {0}/{1}, {2}/{3} beaten. Go on?", wave, _services.Raid->TotalWaves(),
                              waves.CurrentWaveKilledEnemyCount(), waves.GetWaveEnemyCount(wave));
}

void TowerDefenseLoseUIController::Revive() { _services.Messages->Publish(TowerDefenseRaidEvents::OnTDRevive()); }
void TowerDefenseLoseUIController::GiveUp() { _services.Messages->Publish(TowerDefenseRaidEvents::OnTDReset()); }

}  // namespace game
