#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// The tool with which the character breaks things.
class ToolCharacterView : public CharacterView {
public:
    /// For a while it hits harder.
    bool IsToolMultiply() const { return false; }

    DECLARE_REFLECTION(ToolCharacterView)
};

}  // namespace game
