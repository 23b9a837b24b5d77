#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

#include <string>

namespace game {

class DialogueObject final : public Asset {
public:
    /// Stored in saves, so it never changes.
    const std::string& Id() const { return _dialogueId; }

private:
    std::string _dialogueId;
    REFLECT(DialogueObject, AS(_dialogueId, "DialogueId"))
};

}  // namespace game
