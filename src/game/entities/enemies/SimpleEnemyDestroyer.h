#pragma once

namespace game {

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
