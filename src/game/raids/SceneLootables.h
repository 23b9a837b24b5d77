#pragma once

#include "game/loot/ISceneLootables.h"

namespace game {

class ILootableSaveService;
class TowerDefenseRaidSaveHandler;

/// At home things stay as she left them, in a defense raid until the visit ends, and loot raids remember none.
class SceneLootables final : public Object, public ISceneLootables {
public:
    struct Services : Dependencies {
        Ref<ILootableSaveService> Home;
        Optional<RaidSessionController> Session;
        Optional<TowerDefenseRaidSaveHandler> DefenseRaid;
    };
    explicit SceneLootables(Services services) : _services(std::move(services)) {}

    std::optional<int> TryGetHealth(uint32_t id) const override;
    void Save(uint32_t id, int health) override;

private:
    bool IsAtHome() const;
    bool IsOnDefenseRaid() const;

    Services _services;
};

}  // namespace game
