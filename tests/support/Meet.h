#pragma once

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "support/Visit.h"

namespace game {

/// A guard stands there and looks at the hero. With so much health, and nothing to learn from its end, or as it is.
inline Ref<DefaultEnemyController> Meet(Visit& visit, std::string_view kind, Vector3 place, int health = 0) {
    const Ptr<EnemyData> data = Assets::Load<EnemyData>("Enemies/" + std::string(kind))->Clone();
    if (health > 0) data->Health = health, data->XP = 0;
    const Ref<SceneObject> post = CreateObject("Post");
    post->Transform().SetPosition(place);
    const Ref<Transform> point(post->Transform());
    return Cast<DefaultEnemyController>(visit.Get<EnemySpawnService>().SpawnGuard(
        data, point, (visit.Hero().GetPosition() - place).Normalized(), point));
}

}  // namespace game
