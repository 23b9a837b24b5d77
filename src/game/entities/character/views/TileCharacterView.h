#pragma once

#include "game/core/Throttle.h"
#include "game/entities/character/model/CharacterView.h"

namespace game {

class RoundAttackZone;

/// While it fights, a ring under the character shows how far its weapon reaches. It jumps when the character is hit.
class TileCharacterView final : public CharacterView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(TileCharacterView)

private:
    void TileEnable();
    void OnAttackEnded();
    void OnTileDisable();
    void TileBounce();

    Ref<RoundAttackZone> _tile;
    Tween _bounce;
    Throttle _bounces;
    float _currentHitPower = 0;
};

}  // namespace game
