/*
 * Checks the keyboard at every update and completes the current task when N goes down, provided
 * the publisher's debug flag is on.
 */
#include "game/devtools/KeyboardCheating.h"

#include "engine/input/Input.h"
#include "game/publisher/PublisherSdk.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

REGISTER_TYPE(KeyboardCheating);

void KeyboardCheating::OnUpdate() {
    constexpr Key ForceCompleteTaskKey = Key::N;
    const Input* input = Input::Current();
    if (PublisherSdk::debug && input && input->KeyDown(ForceCompleteTaskKey)) _taskProvider->ForceCompleteCurrentTask();
}

}  // namespace game
