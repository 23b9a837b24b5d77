/*
 * Moves a level through its states: Start announces the beginning and goes on to Process, Process
 * waits until the hero's health is over and goes to Lose, and Lose returns to Process by way of a
 * fade.
 */
#include "game/scenes/level/LevelStates.h"

#include "game/core/LevelEvents.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/localization/LocalizationService.h"
#include "game/publisher/PublisherLink.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

void StartLevelState::Enter() {
    EventHolder<LevelEvents::OnLevelStart>::CallEvent({});
    levelController->SetState(LevelType::Process);
}

void ProcessLevelState::Enter() {
    subscriptions.Hear<CharacterEvents::OnCharacterHealthOver>(Bind<&ProcessLevelState::OnHealthOver>(this));
}

void LoseLevelState::Enter() {
    PublisherLink::DeadEvent();
    // Held until the callback of the fade-out in OnFadedIn releases it, so it spans the whole
    // restart.
    _control.Take();
    // The restart waits in the callback, so that it happens once the screen is dark.
    EventHolder<UIEvents::OnFadeIn>::CallEvent({Bind<&LoseLevelState::OnFadedIn>(this)});
}

void LoseLevelState::OnFadedIn() {
    EventHolder<UIEvents::OnFadeOut>::CallEvent({Bind(this, [this] { _control.Release(); })});
    EventHolder<LevelEvents::OnRestart>::CallEvent({.IsReviev = false});
    levelController->SetState(LevelType::Process);
    if (!_informer) return;
    // Where she stands now, she wonders why.
    _informer->ShowOnContextPanel(UIInformerMessageType::SquadDead,
                                  Localization::Text("raid.hero_down", "You went down"));
}

}  // namespace game
