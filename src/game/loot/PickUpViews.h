#pragma once

#include "game/loot/PickUpController.h"

namespace game {

class IFlickToUIMotionPlayer;
class IHighlightTaskConfigProvider;
class IPurchaseExploseMotionPlayer;

/// The hero picks it up by walking over it, once.
class TriggerPickUpView final : public PickUpView {
public:
    void OnSubscribeEvents() override;

private:
    void PickUp();

    Ref<BaseInteractionTrigger> _trigger;
    bool _isTriggered = false;

public:
    DECLARE_REFLECTION(TriggerPickUpView)
};

/// What is seen of it goes at once, and bursts into sparks.
class ObjectPickUpView final : public PickUpView {
public:
    void OnSubscribeEvents() override;

private:
    void Vanish();

    Ref<SceneObject> _object;
    Ref<ParticleSystem> _pickedUpEffect;

public:
    DECLARE_REFLECTION(ObjectPickUpView)
};

/// Shows what a bundle holds.
class IconPickUpView final : public PickUpView {
public:
    void OnSubscribeEvents() override;

private:
    void Show();

    Ref<SpriteRenderer> _icon;

public:
    DECLARE_REFLECTION(IconPickUpView)
};

/// Pays the bundle unit by unit, each with an icon that flies to the counter.
class ResourceCollectPickUpView final : public PickUpView {
public:
    void Construct(IResourcesService& resources, Optional<IFlickToUIMotionPlayer> flights) {
        _resources = &resources;
        _flights = std::move(flights);
    }
    void OnSubscribeEvents() override;

private:
    void Collect();

    IResourcesService* _resources = nullptr;
    Ref<IFlickToUIMotionPlayer> _flights;
    REFLECT(ResourceCollectPickUpView)
};

/// Pays a basic draw token.
class DrawTokenPickUpView final : public PickUpView {
public:
    void Construct(IHardCurrencyService& currency, Optional<IPurchaseExploseMotionPlayer> flights) {
        _currency = &currency;
        _flights = std::move(flights);
    }
    void OnSubscribeEvents() override;

private:
    void Collect();

    IHardCurrencyService* _currency = nullptr;
    Ref<IPurchaseExploseMotionPlayer> _flights;
    REFLECT(DrawTokenPickUpView)
};

/// Glows when the camera was sent to it.
class HighlightPickUpView final : public PickUpView {
public:
    void Construct(Optional<IHighlightTaskConfigProvider> config) { _config = std::move(config); }
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _glow.Kill(); }

private:
    void Glow();

    Ref<HighlightEffect> _highlight;
    Ref<IHighlightTaskConfigProvider> _config;
    Tween _glow;

public:
    DECLARE_REFLECTION(HighlightPickUpView)
};

}  // namespace game
