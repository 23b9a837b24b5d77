/*
 * Sets up the place of a boss and keeps its progress in the save. Waking hides the triggers, fills
 * both plates and readies the enemy group. Starting hands a completed copy of the parts to a state
 * machine that begins in the saved state; later changes are stored under the zone's number and
 * then told to listeners. Construct has to come before OnWake, which already reads the saves.
 */
#include "game/entities/enemies/bosses/EnemyBossZone.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/enemies/bosses/BossForceInteractionTrigger.h"
#include "game/entities/enemies/bosses/BossZoneSaveHandler.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/entities/squad/SquadService.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/interaction/inform/InformTriggerObjectController.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/publisher/PublisherTuning.h"
#include "game/story/cutscenes/CutsceneTriggers.h"

namespace game {

DEFINE_REFLECTION(EnemyBossZone, NoBase, _id, _spawner, _cutsceneOnUndiscover,
                  AS(_parts.CutsceneTrigger, "CutsceneTrigger"), AS(_parts.NotReadyInfoTrigger, "NotReadyInfoTrigger"),
                  AS(_parts.StartFightInfoTrigger, "StartFightInfoTrigger"),
                  AS(_parts.ForceInteractionTrigger, "BossForceInteractionTrigger"), _targetPower)
REGISTER_TYPE(EnemyBossZone);

void EnemyBossZone::Construct(Services services) {
    _parts.Hero = services.Hero;
    _parts.Squad = services.Squad;
    _parts.Sounds = services.Sounds;
    _parts.TotalPower = services.TotalPower;
    _saves = &services.Saves;
}

void EnemyBossZone::PrepareSpawner() {
    _spawner->SetAsBoss();
    _spawner->SetEnemyHpMultiplier(PublisherTuning::remoteConfig.Current().BossHpMultiplierById[_id]);
    _spawner->EnableGameObject(false);
    _spawner->SetOnSpawnActive(false);
    // Number 3 gives "BOSS_ZONE_SPAWNER_3", so groups of different zones keep apart in the save.
    // Another _id means another key, and what was stored under the old one is no longer found.
    _spawner->ChangeSaveKey("BOSS_ZONE_SPAWNER_" + std::to_string(_id));
}

void EnemyBossZone::WritePlates() {
    const Ptr<InformTriggerData> notReady = _parts.NotReadyInfoTrigger->GetInformData();
    const Ptr<InformTriggerData> start = _parts.StartFightInfoTrigger->GetInformData();
    start->MainSprite = notReady->MainSprite;
    start->Header = notReady->Header;
    // The power goes only into a description of the formatted kind, such as "250" for the default.
    // Another kind of text stays as it is.
    const auto text = Cast<LocalizationTextFormatToLocalizationText>(notReady->Description);
    if (text) text->SetMoreToLocalizationTextFormat(std::to_string(_targetPower));
}

void EnemyBossZone::OnWake() {
    const auto hide = [](const Component& part) { part.Owner().SetActive(false); };
    if (_parts.CutsceneTrigger) hide(*_parts.CutsceneTrigger);
    hide(*_parts.NotReadyInfoTrigger);
    hide(*_parts.StartFightInfoTrigger);
    hide(*_parts.ForceInteractionTrigger);
    WritePlates();
    PrepareSpawner();
    // A beaten boss switches his place off before OnStart, so no state machine is made for him.
    if (_saves->GetZoneState(_id) == BossZoneState::Done) Owner().SetActive(false);
}

void EnemyBossZone::OnStart() {
    BossZoneParts parts = _parts;
    parts.Group = _spawner;
    parts.Place = Owner().Transform();
    parts.TargetPower = _targetPower;
    // Who has seen the scene already, here or at another place that shows the same one, has discovered him.
    const bool isUnseen = parts.CutsceneTrigger && parts.CutsceneTrigger->IsCutsceneAvailable();
    // The states take a missing trigger as "no discovery needed", so both reasons to skip the
    // scene end in the same empty reference. Only the copy loses it; _parts keeps the trigger.
    if (!_cutsceneOnUndiscover || !isUnseen) parts.CutsceneTrigger = {};
    _stateMachine = New<BossZoneStateMachine>(std::move(parts));
    _stateMachine->SetState(_saves->GetZoneState(_id));
    // Where it begins is known already; only what follows is stored.
    _stateMachine->OnStateStart.Add(Bind(this, [this](BossZoneState state) {
        _saves->SaveZoneState(_id, state);
        OnStateChanged(_id, state);
    }));
}

void EnemyBossZone::OnDestroy() {
    // Its music would play on in the next scene.
    if (_stateMachine) _stateMachine->Stop();
}

}  // namespace game
