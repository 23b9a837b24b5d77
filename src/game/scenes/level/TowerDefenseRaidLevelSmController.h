#pragma once

#include "game/scenes/level/GeneralLevelSMController.h"

namespace game {

class TowerDefenseRaidHandler;

/// A defense raid. Whoever builds its ground places the hero and her crew.
class TowerDefenseRaidLevelSmController final : public GeneralLevelSMController {
public:
    void Construct(Ref<TowerDefenseRaidHandler> raid) { _raid = std::move(raid); }
    void Init() override;

    DECLARE_REFLECTION(TowerDefenseRaidLevelSmController, GeneralLevelSMController)

protected:
    void CreateStateMachine() override;
    BackgroundMusicTypes Music() const override { return BackgroundMusicTypes::Raid; }

private:
    Ref<TowerDefenseRaidHandler> _raid;
};

}  // namespace game
