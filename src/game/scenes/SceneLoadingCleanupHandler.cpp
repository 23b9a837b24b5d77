/*
 * Listens for the unloading of a scene from Initialize until Dispose, and clears away running
 * tweens and pooled objects each time.
 */
#include "game/scenes/SceneLoadingCleanupHandler.h"

#include "engine/animation/Tweens.h"
#include "engine/objects/Pool.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

void SceneLoadingCleanupHandler::Initialize() {
    _messaging.Subscribe<SceneUnloadingMessage>(Bind<&SceneLoadingCleanupHandler::HandleSceneUnloading>(this),
                                                SubscriptionType::Permanent);
}

void SceneLoadingCleanupHandler::Dispose() {
    _messaging.Unsubscribe<SceneUnloadingMessage>(Bind<&SceneLoadingCleanupHandler::HandleSceneUnloading>(this));
}

void SceneLoadingCleanupHandler::HandleSceneUnloading() {
    // Tweens end first, so that none is still moving an object that has already gone back to the
    // pool.
    KillAll();
    Pool::ReturnAll();
}

}  // namespace game
