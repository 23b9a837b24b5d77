#pragma once

namespace game {

class AmountSlider;
class DefaultResourceCounter;
class ICraftMaxCountResolver;
class ITaskResourceNeedProvider;
class ResourcePileRequester;

/// Here the player chooses how much a station shall make, and orders it. Who has too little for one may look for more.
class CraftSwapController final : public Component {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<ICraftMaxCountResolver> MaxCounts;
        Ref<IMessagingService> Messages;
        Ref<IToolProgressService> Tool;
        Ref<UIInformer> Informer;
        Optional<ITaskResourceNeedProvider> TaskNeeds;
        Optional<ResourcePileRequester> Piles;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Init(const Ptr<CraftData>& craft);

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    DECLARE_REFLECTION(CraftSwapController)

private:
    /// As many as she can pay, within what the station takes.
    int MaxCount() const;
    /// What the present task still needs, else half.
    int ProposedCount(int max) const;
    void Setup();
    void ShowPrice();
    void HandleChoice(int count);
    void HandleStock();
    void Order();
    void Search();

    Services _services;
    Subscriptions _subscriptions;
    Ptr<CraftData> _craft;
    int _shownMax = 0;

    Ref<Label> _header;
    Ref<DefaultResourceCounter> _in;
    Ref<DefaultResourceCounter> _out;
    Ref<AmountSlider> _amount;
    Ref<BaseButton> _order;
    Ref<SceneObject> _enough;     // what is shown while she can pay for one
    Ref<SceneObject> _notEnough;  // and while she can't
    Ref<BaseButton> _search;
};

}  // namespace game
