#include "game/scenes/level/LevelStates.h"

#include "game/core/InputEvents.h"
#include "game/core/LevelEvents.h"
#include "game/core/UIEvents.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/publisher/QuorvelHandler.h"

namespace game {

void StartLevelState::Enter() {
    EventHolder<LevelEvents::OnLevelStart>::CallEvent({});
    levelController->SetState(LevelType::Process);
}

void ProcessLevelState::Enter() {
    subscriptions.Hear<CharacterEvents::OnCharacterHealthOver>(Bind<&ProcessLevelState::OnHealthOver>(this));
}

void LoseLevelState::Enter() {
    QuorvelHandler::DeadEvent();
    EventHolder<InputEvents::OnDeactivateInput>::CallEvent({});
    EventHolder<UIEvents::OnJoysticHide>::CallEvent({});
    EventHolder<UIEvents::OnFadeIn>::CallEvent({Bind<&LoseLevelState::OnFadedIn>(this)});
}

void LoseLevelState::OnFadedIn() {
    EventHolder<UIEvents::OnFadeOut>::CallEvent(
        {Bind([] { EventHolder<InputEvents::OnActivateInput>::CallEvent({}); })});
    EventHolder<LevelEvents::OnRestart>::CallEvent({.IsReviev = false});
    levelController->SetState(LevelType::Process);
}

}  // namespace game
