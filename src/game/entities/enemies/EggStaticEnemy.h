#pragma once

#include "game/entities/enemies/StaticEnemyBase.h"

namespace game {

/// The egg itself. Blows go through it while those who came out of it first still live.
class EggStaticEnemy final : public StaticEnemyBase {
public:
    void SetDamageBlocked(bool isBlocked);
    void ApplyDamage(const DamageInfo& info) override;
    REFLECT_DERIVED(EggStaticEnemy, StaticEnemyBase)

protected:
    void HandleDead() override;

private:
    bool _isDamageBlocked = false;
};

}  // namespace game
