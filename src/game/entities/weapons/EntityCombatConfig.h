/*
 * Keeps two combat numbers in an asset and hands them out through IEntityCombatConfig, so that
 * callers depend neither on the asset nor on how it is loaded.
 */
#pragma once

#include "game/entities/weapons/IEntityCombatConfig.h"

namespace game {

/// "EntityCombatConfig"
class EntityCombatConfig final : public Asset {
public:
    float DeadDelay = 0;
    float EndOverlapAttackRadius = 0;
    REFLECT(EntityCombatConfig, DeadDelay, EndOverlapAttackRadius)
};

class EntityCombatConfigRepository final : public Object, public IEntityCombatConfig {
public:
    explicit EntityCombatConfigRepository(ISOLoader& loader) : _loader(loader) {}
    void Initialize() override;
    // Reads through _config, which is unset until Initialize has run.
    float DeadDelay() const override { return _config->DeadDelay; }
    float EndOverlapAttackRadius() const override { return _config->EndOverlapAttackRadius; }

private:
    // Held by reference: the loader must live at least until Initialize is done.
    ISOLoader& _loader;
    Ptr<EntityCombatConfig> _config;
};

}  // namespace game
