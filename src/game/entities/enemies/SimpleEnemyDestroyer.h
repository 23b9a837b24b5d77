#pragma once

#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

class EnemyColliderResolver;

/// Beside a trigger collider: no ordinary enemy walks in there and lives.
class SimpleEnemyDestroyer final : public Component {
public:
    void Construct(Ref<EnemyColliderResolver> colliderResolver) { _colliderResolver = std::move(colliderResolver); }

    void OnTriggerEnter(Collider& other) override;
    REFLECT(SimpleEnemyDestroyer)

private:
    Ref<EnemyColliderResolver> _colliderResolver;
};

}  // namespace game
