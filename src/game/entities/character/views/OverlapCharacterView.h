#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Finds whom to fight and what to break.
class OverlapCharacterView : public CharacterView {
public:
    void SetOverlapActive(bool isActive) { _isOverlapActive = isActive; }

    DECLARE_REFLECTION(OverlapCharacterView)

private:
    bool _isOverlapActive = true;
};

}  // namespace game
