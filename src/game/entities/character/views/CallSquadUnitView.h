#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Tells a squad unit when the player calls the crew, and when that is over.
class CallSquadUnitView final : public CharacterView {
public:
    void Construct(SquadService& squadService) { _squadService = &squadService; }

    void OnSubscribeEvents() override;

private:
    void CallUnit() { Model->CallSquadActivity(); }
    void ReleaseUnit() { Model->ReleaseSquadActivity(); }

    SquadService* _squadService = nullptr;
};

}  // namespace game
