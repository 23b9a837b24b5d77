#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/economy/resources/ResourceData.h"

namespace engine {
class Image;
}

namespace game {

class BaseButton;
class DefaultResourceCounter;
class IResourcesService;
class UIInformer;

/// What something costs, with the button that orders it. Who can't pay hears what is missing, and is led there. It
/// takes nothing from the store: that is up to whoever delivers.
class PricedOrder final : public Component {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<UIInformer> Informer;
    };
    void Construct(Services services) { _services = std::move(services); }

    Event<> OnOrdered;

    /// False when she can't pay it now. Call it again when the store has changed.
    bool Show(std::vector<ResourceCapacity> price);

    void OnWake() override;
    DECLARE_REFLECTION(PricedOrder)

private:
    void Press();

    Services _services;
    std::vector<ResourceCapacity> _price;

    std::vector<Ref<DefaultResourceCounter>> _counters;
    Ref<BaseButton> _button;
    Ref<Image> _buttonImage;
    Color _payColor = Color::White;
    Color _searchColor = Color::White;
};

}  // namespace game
