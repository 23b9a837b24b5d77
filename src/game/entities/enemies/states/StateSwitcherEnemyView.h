#pragma once

#include "game/core/StateSwitcherView.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"
#include "game/entities/enemies/states/BaseEnemyState.h"

namespace game {

class PathController;

/// Decides what an enemy is doing. A dead one does nothing else until its next life begins.
class StateSwitcherEnemyView final : public StateSwitcherView<GeneralEnemyView, BaseEnemyState, EnemyState> {
public:
    void Construct(IMessagingService& messagingService, Optional<PathController> pathController,
                   Optional<PlayerCharacterController> player);

    void SetState(EnemyState match) override;
    /// For who was switched off in the middle of something: its clips and ways have ended there.
    void BeginAnew();
    void OnSubscribeEvents() override;
    REFLECT(StateSwitcherEnemyView)

protected:
    void AddStates() override;

private:
    void Follow(Event<>& event, EnemyState state);

    IMessagingService* _messagingService = nullptr;
    Ref<PathController> _pathController;
    Ref<PlayerCharacterController> _player;
};

}  // namespace game
