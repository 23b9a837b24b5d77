#pragma once

#include "engine/interface/layout/GridLayout.h"
#include "game/economy/resources/ResourceData.h"
#include "game/ui/toolkit/buttons/ButtonBounce.h"

namespace game {

class DefaultResourceCounter;
class ResourcePileRequester;

/// What something costs and how much of that she has, with the button that orders it. Who can't pay hears what is
/// missing, and is led there; later she may find a pile of it. It takes nothing from the store: that is up to whoever
/// delivers.
class PricedOrder final : public Component {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<UIInformer> Informer;
        Ref<IMessagingService> Messages;
        Optional<ResourcePileRequester> Piles;
    };
    void Construct(Services services) { _services = std::move(services); }

    Event<> OnOrdered;

    /// False when she can't pay it now. Call it again when the store has changed. `what` names the thing that is sold.
    bool Show(const std::string& what, std::vector<ResourceCapacity> price);

    void OnWake() override;
    void OnDisable() override { Invite(false); }
    DECLARE_REFLECTION(PricedOrder)

private:
    void Arrange();
    void Press();
    /// The button breathes while she can pay.
    void Invite(bool isInviting);

    Services _services;
    std::vector<ResourceCapacity> _price;
    std::optional<ButtonBounce> _breath;
    bool _isInviting = false;

    Ref<GridLayout> _grid;
    std::vector<Ref<DefaultResourceCounter>> _counters;
    Ref<BaseButton> _button;
    Ref<Image> _buttonImage;
    Color _payColor = Color::White;
    Color _searchColor = Color::White;
};

}  // namespace game
