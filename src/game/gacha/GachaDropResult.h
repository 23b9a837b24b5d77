#pragma once

namespace game {

struct CardDropSquad {
    Ref<const UnitSquadData> UnitData;
    int CardCount = 0;
};

/// What a call brings.
struct GachaDropResult {
    CardDropSquad CardSquadDrop;
    CardDropSquad CardSquadBonus;
    int GachaResourceCount = 0;  // coins
};

/// Shows what calls bring, and gives it to the player.
class ISquadGachaController {
public:
    virtual ~ISquadGachaController() = default;
    /// Out of a box, and then back to where the player was.
    virtual void OpenChest(const GachaDropResult& result) = 0;
    /// Without a box to open.
    virtual void SimpleOpenChest(const GachaDropResult& result) = 0;
};

}  // namespace game
