/*
 * Runs a cage from its offer to its opening. OnStart picks the box, fills the roulette from it and
 * shows either the free button or the paid ones. Whichever button is used, the way ends in
 * OpenCage, which lets the drop be resolved from that same box and takes the panel away. The cards
 * that glide past have no say in the drop.
 */
#include "game/gacha/cages/SimpleCageOpener.h"

#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/SquadGachaController.h"
#include "game/gacha/cages/RouletteController.h"
#include "game/loot/observers/SearchObservers.h"
#include "game/publisher/PublisherTuning.h"
#include "game/raids/RaidEvents.h"
#include "game/ui/panels/StationPlace.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(SimpleCageOpener, NoBase, _observerById, _openParticle, _holder, _rouletteController,
                  _tutorFirstFreeOpen, _oneRewOpen, _staticGemPrice, _panelPlace, _panelPoint, _gachaBoxData)
REGISTER_TYPE(SimpleCageOpener);

std::string SimpleCageOpener::ObservableID() const { return _observerById->ID(); }

void SimpleCageOpener::OnStart() {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    // The box gets another id below, so this cage needs a copy of its own: otherwise the shared
    // data would change for whoever else uses it.
    _gachaBoxData = Clone(*_gachaBoxData);
    _gachaBoxData->BoxId = remote.ApeRaidSimpleCageChanceBoxId;
    _rouletteController->Initialize(_gachaBoxData->BoxId);
    _panelPlace->JumpBeside();
    _positioner.Start(Bind(this, [this] { _panelPlace->Follow(_panelPoint->Position()); }));

    // The flag is true once the first cage has been opened, hence the negation.
    const bool isFree = !_services.Saves->IsFirstSimpleRaidCageOpen();
    _tutorFirstFreeOpen->Owner().SetActive(isFree);
    _oneRewOpen->Owner().SetActive(!isFree);
    _tutorFirstFreeOpen->Subscribe(Bind<&SimpleCageOpener::OpenFirstCage>(this));
    _oneRewOpen->Initialize("rew_cage_raid_open");
    _oneRewOpen->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { OpenCage(); }));
    // Gems are offered only beside a video button that costs something; when that one is free, a
    // price would be pointless.
    _staticGemPrice->Owner().SetActive(!isFree && !_oneRewOpen->CostsNothing());
    _staticGemPrice->SetPlace("cage_open");
    _staticGemPrice->Initialize(remote.ApeSimpleRaidCageGemPrice);
    _staticGemPrice->OnSucceeded.Add(Bind(this, [this](BasePayButton&) { OpenCage(); }));
}

void SimpleCageOpener::OpenFirstCage() {
    _services.Saves->SetFirstSimpleRaidCageOpen();
    OpenCage();
}

void SimpleCageOpener::OpenCage() {
    // Several buttons lead here, and a second call must not give a second drop. The flag also
    // makes IsAvailable false before the waypoint is told below.
    if (std::exchange(_isOpened, true)) return;
    _staticGemPrice->BlockPressEvent();
    _services.Calls->SimpleOpenChest(_services.Calls->ResolveDropResult(_gachaBoxData, {}));
    _positioner.Stop();
    _holder->SetActive(false);
    _openParticle->Play();
    OnDeactivateAsWaypointTarget(*this);
}

}  // namespace game
