/*
 * Keeps apart what the rules say of a raid (_currentState) and what the player has been shown
 * (_displayedState, which is also saved). When a raid is open but was last shown locked, _reveal
 * leads from one to the other: RefreshState sets AwaitsLook, AllowReveal AwaitsSight,
 * RevealInSight Running, and Open ends it with None. RegisterUnlockDependency has to come before
 * the first RefreshState, since the state rests on the raids before this one.
 */
#include "game/raids/map/RaidMapRaidPoint.h"

#include "engine/audio/AudioClip.h"
#include "engine/objects/Pool.h"
#include "game/audio/SoundHandler.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/raids/map/RaidMapSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(RaidMapConnector, NoBase, ToRaid, HorizontalFirst)
DEFINE_REFLECTION(RaidMapRaidPoint, NoBase, _raidConfig, _isManualOpen, _uiAnchor, _cameraAnchor, _lockedVisual,
                  _openVisual, _completedVisual, _completedObjects, _unlockEffect, _lineSound, _unlockSound,
                  _lineSeconds, _connectors)
REGISTER_TYPE(RaidMapRaidPoint);

using State = RaidMapRaidState;

const std::string& RaidMapRaidPoint::RaidId() const {
    static const std::string none;
    return _raidConfig ? _raidConfig->RaidId : none;
}

RaidMapRaidType RaidMapRaidPoint::RaidType() const {
    if (!_raidConfig) return RaidMapRaidType::None;
    switch (_raidConfig->RaidType()) {
        case ::game::RaidType::TowerDefense:
            return RaidMapRaidType::TowerDefense;
        case ::game::RaidType::LootRaid:
            return RaidMapRaidType::LootRaid;
        case ::game::RaidType::OtherSceneType:
            return RaidMapRaidType::None;
    }
    return RaidMapRaidType::None;
}

Ref<Transform> RaidMapRaidPoint::UiAnchor() const {
    return _uiAnchor ? Ref<Transform>(_uiAnchor) : Ref<Transform>(Owner().Transform());
}
Ref<Transform> RaidMapRaidPoint::CameraAnchor() const {
    return _cameraAnchor ? Ref<Transform>(_cameraAnchor) : UiAnchor();
}

void RaidMapRaidPoint::Initialize() { _services->Registry->Register(*this); }

void RaidMapRaidPoint::OnDestroy() {
    if (_services && _services->Registry) _services->Registry->Unregister(*this);
}

// What the rules say

void RaidMapRaidPoint::RegisterUnlockDependency(const Ref<RaidMapRaidPoint>& fromRaid) {
    _unlockDependencies.push_back(fromRaid);
}

bool RaidMapRaidPoint::IsWon() const {
    // Loot raids never count as won here, so they neither reach Completed nor open the raids
    // behind them.
    return RaidType() == RaidMapRaidType::TowerDefense && _services->DefenseSave.GetCompletedCount(RaidId()) > 0;
}

RaidMapRaidState RaidMapRaidPoint::ResolveState() const {
    if (IsWon()) return State::Completed;
    const bool isOpen = _isManualOpen || _isForcedOpen ||
                        std::ranges::any_of(_unlockDependencies, [](const Ref<RaidMapRaidPoint>& before) {
                            return before && before->IsWon();
                        });
    return isOpen ? State::Opened : State::Locked;
}

void RaidMapRaidPoint::RefreshState() {
    const State before = std::exchange(_currentState, ResolveState());
    // The saved state is the one last shown, not the one last resolved, so an opening counts as
    // news until Open has shown it.
    const bool isNews =
        _currentState == State::Opened && _services->MapSave.GetVisualizedState(RaidId()) == State::Locked;
    if (!isNews) {
        _reveal = Reveal::None;
        Show(_currentState, false);
    } else if (_reveal == Reveal::None) {
        // Shown as locked for now, which also keeps the saved state at Locked. If a reveal is
        // already under way neither branch applies, so another refresh doesn't start it over.
        _reveal = Reveal::AwaitsLook;
        Show(State::Locked, false);
    }
    if (_currentState != before) StateChanged(*this);
}

void RaidMapRaidPoint::ForceOpen() {
    _isForcedOpen = true;
    // Has to come before AllowReveal, which moves on only a reveal that already stands at
    // AwaitsLook.
    RefreshState();
    AllowReveal();
}

// What the player sees

State RaidMapRaidPoint::StateForLines() const { return _reveal == Reveal::Running ? _currentState : _displayedState; }

void RaidMapRaidPoint::AllowReveal() {
    if (_reveal == Reveal::AwaitsLook) _reveal = Reveal::AwaitsSight;
}

void RaidMapRaidPoint::RevealInSight() {
    if (_reveal != Reveal::AwaitsSight) return;
    // From here StateForLines gives the new state, while the marker itself still looks locked
    // until Open.
    _reveal = Reveal::Running;
    const bool hasLine = !_unlockDependencies.empty();
    if (hasLine && _services->Sounds) _services->Sounds->PlayUI(_lineSound);
    // Unscaled, since the game waits while the map is shown. With no raid before this one there is
    // no line to wait for, and the delay is 0.
    _opening = After(hasLine ? _lineSeconds : 0, Bind<&RaidMapRaidPoint::Open>(this), ClockKind::Unscaled);
}

void RaidMapRaidPoint::Open() {
    _reveal = Reveal::None;
    Show(_currentState, true);
    if (_unlockEffect) {
        const Transform& place = Owner().Transform();
        Pool::Take(*_unlockEffect, place.Position(), place.Rotation(), Ref<SceneObject>(Owner()));
    }
    if (_services->Sounds) _services->Sounds->PlayUI(_unlockSound);
    // Raised although _currentState is the same, since the shown state has only now followed it.
    StateChanged(*this);
}

/// She closed the map before it was open: it opens at her next look.
void RaidMapRaidPoint::OnDisable() {
    _opening.Cancel();
    // The saved state is still Locked, so it takes a new AllowReveal and a new sight before it
    // opens.
    if (_reveal != Reveal::None) _reveal = Reveal::AwaitsLook;
}

void RaidMapRaidPoint::Show(State state, bool isAnimated) {
    _displayedState = state;
    _services->MapSave.SaveVisualizedState(RaidId(), state);
    // A loot raid never gets the state Completed, so whether it is done is asked of its own
    // service.
    const bool isDone = state == State::Completed ||
                        (RaidType() == RaidMapRaidType::LootRaid && _services->LootRaids.IsCompletedById(RaidId()));
    for (const Ref<SceneObject>& object : _completedObjects) {
        if (object) object->SetActive(isDone);
    }
    const auto show = [&](const Ref<SceneObject>& visual, State when) {
        if (!visual) return;
        if (!isAnimated) return visual->SetActive(state == when);
        state == when ? SetActiveWithAnimation(visual) : SetInactiveWithAnimation(visual);
    };
    show(_lockedVisual, State::Locked);
    show(_openVisual, State::Opened);
    show(_completedVisual, State::Completed);
}

}  // namespace game
