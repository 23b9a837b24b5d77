#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/core/Subscriptions.h"
#include "game/economy/resources/ResourceData.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class BaseButton;
class DefaultResourceCounter;
class IMessagingService;
class IResourcesService;
class ISOLoader;
class IToolProgressService;
class ToolData;
class UIInformer;

/// Shows the next level of the hero's tool with its price, and orders it. Who can't pay hears what is missing, and is
/// led there.
class ToolUpgradeController final : public Component {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<IMessagingService> Messages;
        Ref<IToolProgressService> ToolProgress;
        Ref<ISOLoader> Loader;
        Ref<UIInformer> Informer;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// None when there is nothing better.
    Ptr<ToolData> NextLevel() const;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(ToolUpgradeController)

private:
    void ShowPrice();
    void Press();

    Services _services;
    Subscriptions _subscriptions;
    Ptr<ToolData> _next;

    Ref<Label> _name;
    Ref<Image> _icon;
    Ref<Label> _levels;
    std::vector<Ref<DefaultResourceCounter>> _counters;
    Ref<BaseButton> _apply;
    Ref<Image> _applyImage;
    Color _payColor = Color::White;
    Color _searchColor = Color::White;
};

}  // namespace game
