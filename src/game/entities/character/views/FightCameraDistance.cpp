#include "game/entities/character/views/FightCameraDistance.h"

#include "engine/cameras/VirtualCamera.h"
#include "engine/drawing/RenderSettings.h"
#include "game/core/MathHelpers.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/rendering/cameras/CameraController.h"

namespace game {

REGISTER_TYPE(FightCameraDistance);

void FightCameraDistance::Construct(Optional<CameraContainer> cameras, Optional<IEnemyRegistry> enemies) {
    _enemies = enemies;
    if (!cameras) return;
    for (const Ref<CameraController>& rig : {cameras->FollowingCamera, cameras->AttackCamera}) {
        const Ref<CameraFollowBody> body = rig ? rig->Owner().Get<CameraFollowBody>() : nullptr;
        if (body) _rigs.push_back({body, body->Offset()});
    }
}

float FightCameraDistance::InFights() {
    const Ref<Camera> camera = Camera::Main();
    return camera ? std::clamp(0.85f / camera->Aspect(), 1.f, 1.7f) : 1;
}

// Those who come are seen from afar, those who stand guard before she or her crew shoots at them.
bool FightCameraDistance::IsEnemyNear() const {
    if (!_enemies) return false;
    const Vector3 here = Owner().Transform().Position();
    return std::ranges::any_of(_enemies->Enemies(), [&](const Ref<IEnemyDamageable>& enemy) {
        if (!enemy || !enemy->IsActivated()) return false;
        const float sight = enemy->GetAimVelocity().Length() < 1 ? 12 : 24;
        return HorizontalDistance(enemy->GetPosition(), here) < sight;
    });
}

/// Soon when a fight begins, and slowly afterwards: the next ones may come at any moment.
void FightCameraDistance::OnLateUpdate() {
    if (_rigs.empty()) return;
    const bool isFight = IsEnemyNear();
    const float pace = isFight ? 1.5f : 0.4f;  // 1/s
    _stepBack = Lerp(isFight ? 1.f : 0.f, _stepBack, std::exp(-pace * Clock::Delta()));
    const float distance = Lerp(1.f, InFights(), _stepBack);
    for (const Rig& rig : _rigs) {
        if (rig.Body) rig.Body->SetOffset(rig.Offset * distance);
    }
    // Else a storm would hide the fight.
    RenderSettings::Current().FogOffset = _rigs.front().Offset.Length() * (distance - 1);
}

}  // namespace game
