/*
 * Fits the lose window to a defense raid: it picks the picture for who fell and turns the answer
 * into a message. Ask sets the picture and leaves the rest to the base class. Revive and GiveUp
 * change nothing here themselves; they publish an event for others to act on.
 */
#include "game/ui/raids/TowerDefenceLoseUIController.h"

#include "game/messaging/IMessagingService.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"

namespace game {

DEFINE_REFLECTION(TowerDefenceLoseUIController, LoseUIController, _playerDeadRoot, _transportDeadRoot)
REGISTER_TYPE(TowerDefenceLoseUIController);

void TowerDefenceLoseUIController::Construct(Ref<TowerDefenseRaidHandler> raid, Ref<TowerDefenceRaidSaveHandler> save,
                                             Ref<IMessagingService> messages) {
    _raid = std::move(raid);
    _save = std::move(save);
    _messages = std::move(messages);
}

void TowerDefenceLoseUIController::OnWake() {
    LoseUIController::OnWake();
    // A raid that completes while the question is open takes the question away.
    _raid->OnCompleted.Add(Bind(this, [this] { Close(); }));
}

bool TowerDefenceLoseUIController::IsRevivalFree() const { return _save->IsTutorRaid(); }

void TowerDefenceLoseUIController::Ask() {
    // A raid without a transport counts as her own fall, so one of the two roots is shown in
    // either case.
    const bool isTransportDead = _raid->Transport() && _raid->Transport()->IsDead();
    _playerDeadRoot->SetActive(!isTransportDead);
    _transportDeadRoot->SetActive(isTransportDead);
    LoseUIController::Ask();
}

void TowerDefenceLoseUIController::Revive() { _messages->Publish(TowerDefenseRaidEvents::OnTDRevive()); }
void TowerDefenceLoseUIController::GiveUp() { _messages->Publish(TowerDefenseRaidEvents::OnTDReset()); }

}  // namespace game
