/*
 * Declares a counter for one resource that hears of changes by message. Construct has to run
 * before OnWake, which already reads the count and subscribes.
 */
#pragma once

#include "game/economy/stats/AttributeCounter.h"
#include "game/ui/toolkit/widgets/CountUpTextAnimator.h"

namespace game {

class IBigNumberFormatter;
struct ResourceAddedMessage;

/// Counts up and down to what the player has now.
class GemsCounter final : public AttributeCounter {
public:
    void Construct(IResourcesService& resources, IMessagingService& messages, IBigNumberFormatter& formatter);

    void SetNumber(int current) override;
    /// Bounces at each change.
    void SetNumber(int previous, int current) override;

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void Follow(const ResourceValueUpdatedMessage& message);
    void CountLanded(const ResourceAddedMessage& message);

    Ptr<ResourceData> _resource;
    Ref<Image> _icon;
    // How long the text runs from the old number to the new one; the bounce takes its own duration
    // from the config.
    float _updateDuration = 0.6f;
    CountUpTextAnimator _count;
    // The number that the text shows or is running towards.
    int _shown = 0;
    // The three services are borrowed, not owned, and null until Construct.
    IResourcesService* _resources = nullptr;
    IMessagingService* _messages = nullptr;
    IBigNumberFormatter* _formatter = nullptr;

public:
    DECLARE_REFLECTION(GemsCounter, AttributeCounter)
};

}  // namespace game
