#pragma once

#include "game/entities/enemies/EffectFX.h"
#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

/// What burns and freezes shows it.
class VFXEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(VFXEnemyView)

private:
    struct EffectEntry {
        EffectFX Effect = EffectFX::None;
        Ptr<ParticleSystem> Template;
        Optional<SceneObject> AttachPoint;  // none: the enemy
        Ref<ParticleSystem> Shown;
        DECLARE_REFLECTION(EffectEntry)
    };
    void Show(EffectFX effect);
    void Hide(EffectFX effect);
    void Return(EffectEntry& entry, float afterSeconds);

    std::vector<EffectEntry> _effects;
    float _despawnDelay = 0.2f;  // until the last particles have gone
};

}  // namespace game
