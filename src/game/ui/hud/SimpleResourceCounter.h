#pragma once

#include "game/ui/hud/ResourceCounter.h"

namespace game {

/// Has its fixed place, and rolls its number to what the player owns, also in a pause.
class SimpleResourceCounter final : public ResourceCounter {
public:
    void Construct(IResourcesService& resources, IMessagingService& messages);
    void OnEnable() override;
    void OnDisable() override;

private:
    void Follow(int id, int value);

    float _updateDuration = 0.33f;
    Ease _updateCurve = Ease::InSine;
    Tween _counterChange;
    int _target = 0;
    Subscriptions _subscriptions;
    IResourcesService* _resources = nullptr;
    IMessagingService* _messages = nullptr;

public:
    REFLECT_DERIVED(SimpleResourceCounter, ResourceCounter, _updateDuration, _updateCurve)
};

}  // namespace game
