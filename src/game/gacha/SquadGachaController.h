#pragma once

#include "game/gacha/GachaBannerContext.h"
#include "game/gacha/GachaDropResult.h"
#include "game/entities/squad/SquadTypes.h"

namespace game {

/// Makes calls: who answers is decided and saved at once, and then shown in a scene of its own.
class SquadGachaController final : public Component, public ISquadGachaController {
public:
    /// The price has been taken. Several are one session, shown one after another; none is nothing.
    void OpenChest(const Ptr<const BoxData>& box, const GachaBannerContext& context);
    void OpenChest(const std::vector<Ptr<const BoxData>>& boxes, const GachaBannerContext& context);
    void OpenChest(const GachaDropResult& result) override;
    void SimpleOpenChest(const GachaDropResult& result) override;

    /// Counted like any other call, but not given yet. For SimpleOpenChest.
    GachaDropResult ResolveDropResult(const Ptr<const BoxData>& box, const GachaBannerContext& context);
    /// Cards that come with one of this rarity.
    int ResolveCardCount(SquadUnitRarity rarity) const;

    DECLARE_REFLECTION(SquadGachaController)
};

}  // namespace game
