#pragma once

#include "game/entities/squad/SquadTypes.h"
#include "game/home/repairs/RepairableModel.h"

namespace game {

class ISquadGachaController;
struct ApeRescueCageInfo;

/// The repair of a rescue cage takes as long as the rarity of who is in it says.
class ApeRepairableData final : public RepairableData {
public:
    SquadUnitRarity Rarity = SquadUnitRarity::Common;
    Ref<PerksBonusProvider> Perks;  // shorten it

    TimeSpan Duration() const override;
    REFLECT_DERIVED(ApeRepairableData, RepairableData, Rarity)
};

/// Makes a repair the cage of one of the crew, who is free when the repair is claimed.
class RescueCageView final : public RepairableView {
public:
    struct Services : Dependencies {
        Ref<IResourceDataRepository> Resources;
        Ref<::game::PerksBonusProvider> PerksBonusProvider;
        Ref<::game::SquadService> SquadService;
        Optional<ISquadGachaController> Gacha;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// While the cage is still inactive: its price and state belong to this id from the beginning.
    void Fill(const UnitSquadData& unit, const ApeRescueCageInfo& info, int cageId);
    void GiveCards();
    void OnSubscribeEvents() override;

private:
    /// How a cage looks and sounds.
    struct Look {
        SquadUnitRarity Rare = SquadUnitRarity::Common;
        Ptr<Mesh> Shape;
        Ptr<AudioClip> CageAudioClip;
        DECLARE_REFLECTION(Look)
    };
    void Free();

    Ptr<ApeRepairableData> _template;
    std::vector<Look> _cageByRare;
    Ref<MeshRenderer> _shape;
    Ref<AudioSource> _cageAudioSource;
    Ref<SceneObject> _broken;
    Ref<Animator> _prisoner;  // moves whoever stands below it
    Services _services;
    Ref<const UnitSquadData> _unit;
    int _cardCount = 0;

public:
    DECLARE_REFLECTION(RescueCageView)
};

}  // namespace game
