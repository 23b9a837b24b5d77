#pragma once

#include "game/economy/stats/AttributeCounter.h"

namespace game {

class IBigNumberFormatter;
class IMessagingService;
class IResourcesService;
class ResourceData;
struct ResourceAddedMessage;
struct ResourceValueUpdatedMessage;

/// Shows how much the player has of one resource or money. While there is none, it hides if the resource allows that.
class ResourceCounter : public AttributeCounter {
public:
    void Construct(IResourcesService& resources, IMessagingService& messages, IBigNumberFormatter& formatter);

    void SetNumber(int current) override;
    /// Bounces when something was gained.
    void SetNumber(int previous, int current) override;

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override;

    DECLARE_REFLECTION(ResourceCounter, AttributeCounter)

protected:
    std::string Text(int number) const;

private:
    void Follow(const ResourceValueUpdatedMessage& message);
    void CountLanded(const ResourceAddedMessage& message);

    Ptr<ResourceData> _resource;
    Ref<Image> _icon;
    int _shown = 0;
    IResourcesService* _resources = nullptr;
    IMessagingService* _messages = nullptr;
    IBigNumberFormatter* _formatter = nullptr;
};

}  // namespace game
