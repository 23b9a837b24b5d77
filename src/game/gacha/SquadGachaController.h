#pragma once

#include "game/entities/squad/SquadTypes.h"
#include "game/gacha/GachaBannerContext.h"
#include "game/gacha/GachaDropResult.h"
#include "game/lootbox/rewards/IRewardData.h"

namespace game {

class CardDropVisualizer;
class ChancesService;
class GachaResultHelper;
class GachaStage;
class IIAPRewardMap;
class SquadGachaEventSender;

/// Makes calls: who answers is decided and saved at once, and then shown on a stage of its own, which is made when it
/// is first needed. What comes in while it shows something joins the row.
class SquadGachaController final : public Component, public ISquadGachaController {
public:
    struct Services : Dependencies {
        Ref<GachaResultHelper> Results;
        Ref<ChancesService> Chances;
        Ref<SquadGachaEventSender> Analytics;
        Ref<CardDropVisualizer> Flights;
        Ref<UISMController> Screens;
        Ref<IMessagingService> Messages;
        Ref<SoundHandler> Sounds;
        Ref<SquadService> Squad;
        Ref<IIAPRewardMap> Purchases;
    };
    void Construct(Services services, Container& container) {
        _services = std::move(services);
        _container = &container;
    }

    /// The price has been taken. Several are one session, shown one after another; none is nothing.
    void OpenChest(const Ptr<const BoxData>& box, const GachaBannerContext& context);
    void OpenChest(const std::vector<Ptr<const BoxData>>& boxes, const GachaBannerContext& context);
    void OpenChest(const GachaDropResult& result) override;
    void SimpleOpenChest(const GachaDropResult& result) override;
    /// Somebody who was bought, and given already.
    void ShowArrival(const GachaDropResult& result, GachaBoxType box);

    /// Counted like any other call, but not given yet. For SimpleOpenChest.
    GachaDropResult ResolveDropResult(const Ptr<const BoxData>& box, const GachaBannerContext& context);
    /// Cards that come with one of this rarity.
    int ResolveCardCount(SquadUnitRarity rarity) const;

    bool IsOpen() const { return _isActive; }

    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(SquadGachaController)

private:
    struct Opening {
        std::vector<Ptr<const BoxData>> Boxes;
        GachaBannerContext Context;
    };
    struct Shown {
        GachaDropResult Drop;
        std::optional<GachaBoxType> Pod;  // none: only the cards
    };
    void Roll();
    void ShowBought(const RewardList& rewards);
    Task<> ShowWhenSheLooks(GachaDropResult result);
    void Join(Shown shown);
    void Begin();
    Task<> Show();
    Task<> ShowOne(Shown shown, bool isFirst);
    Task<> Darken();
    Task<bool> OfferOneMore();
    std::optional<SquadUnitRarity> FindLikelier(const BoxData& box) const;
    void BuyBonus();
    void End();

    Ref<SceneObject> _shield;  // takes the presses until the stage is there
    std::string _stageKey;

    Services _services;
    Container* _container = nullptr;
    Ref<GachaStage> _stage;
    std::deque<Shown> _queue;
    std::optional<Opening> _opening;  // of which one more is offered
    GachaDropResult _current;
    bool _isActive = false;
    bool _isDark = false;
    bool _isOneMore = false;  // she has just paid for the next one: it comes without a dark screen
};

}  // namespace game
