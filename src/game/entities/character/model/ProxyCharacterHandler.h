#pragma once

#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

/// The hero, for code that nobody can give her to.
struct ProxyCharacterHandler {
    static inline Ref<::game::PlayerCharacterController> PlayerCharacterController;
    static void Initialize(::game::PlayerCharacterController& controller) {
        PlayerCharacterController = Ref(controller);
    }
};

}  // namespace game
