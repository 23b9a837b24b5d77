/*
 * Runs a throttled search for a target: OnOverlapEnemy tries FindClosest and FindWhomHeroSees,
 * then hands the result to Engage, or calls Disengage if there is none. ForceCheck rewinds
 * _lastCheck, so the delay can't hold that search back.
 */
#pragma once

#include "game/entities/enemies/EnemyColliderResolver.h"

namespace game {

class OverlapCharacterView;

/// Picks the nearest enemy in reach that the character sees, and the weapon for that distance.
class EnemyOverlapHandler final : public Object {
public:
    EnemyOverlapHandler(OverlapCharacterView& view, Ref<CharacterModel> model, EnemyColliderResolver& resolver)
        : _view(&view), _model(std::move(model)), _resolver(&resolver) {}

    void OnOverlapEnemy();
    void ForceCheck();

private:
    float EngageRadius() const;
    Ref<IEnemyDamageable> FindClosest(float radius, bool onlyHunting = false);
    Ref<IEnemyDamageable> FindWhomHeroSees() const;
    void Engage(const Ref<IEnemyDamageable>& closest);
    void Disengage();
    bool ShouldUseMeleeWeapon(float distance) const;
    void ApplyWeapon(bool useMelee);

    Ref<OverlapCharacterView> _view;
    Ref<CharacterModel> _model;
    Ref<EnemyColliderResolver> _resolver;
    // Refilled by each FindClosest call; one search considers at most 30 colliders.
    std::array<Ref<Collider>, 30> _colliders;
    double _lastCheck = -1e9;
};

}  // namespace game
