#pragma once

#include "game/assets/ConfigRepository.h"
#include "game/core/BaseController.h"
#include "game/economy/resources/ResourceData.h"
#include "game/loot/SourceInterfaces.h"

namespace game {

class IPickUpSaveHandler;
class PickUpConfig;

struct PickUpModel final : BaseModel {
    std::string ID;             // never changes: it is remembered under it. Empty for those that are made at run time
    ResourceCapacity Resource;  // what a bundle of a resource holds
    Event<> OnPickedUp;
    Event<> OnResourceChange;
    Event<> OnObserve;
    REFLECT(PickUpModel, ID, Resource)
};
using PickUpView = Initiable<PickUpModel>;

/// For tasks that ask for a certain one.
class IItemPickUp {
public:
    virtual ~IItemPickUp() = default;
    virtual const std::string& ID() const = 0;
    Event<> OnPickUp;
};

/// Lies in the world until the hero walks over it, and never comes back if it has an ID. What it holds is hers before
/// it is remembered as taken.
class PickUpController : public BaseController<PickUpModel, PickUpView>, public IItemPickUp {
public:
    struct Services : Dependencies {
        Ref<IPickUpSaveHandler> SaveHandler;
        Ref<ConfigRepository<PickUpConfig>> Config;
        Optional<::game::SoundHandler> SoundHandler;
        Optional<::game::ResourcesHandler> ResourcesHandler;
    };
    void Construct(Services services) { this->services = std::move(services); }
    const std::string& ID() const override { return model.ID; }

protected:
    void OnControllerEnable() override;
    void OnControllerStart() override;
    virtual void HandlePickedUp();
    virtual bool IsTaken() const;

    Services services;

public:
    REFLECT_DERIVED(PickUpController, ControllerBase)
};

/// The hero's first tool. It lies there until she has one, whatever is remembered: there is no other way to it.
class ToolPickUpController final : public PickUpController {
public:
    void Construct(Services services, IToolProgressService& toolProgress) {
        PickUpController::Construct(std::move(services));
        _toolProgress = &toolProgress;
    }

private:
    void HandlePickedUp() override;
    bool IsTaken() const override;

    IToolProgressService* _toolProgress = nullptr;
    REFLECT_DERIVED(ToolPickUpController, PickUpController)
};

/// A bundle of a resource, to which the player can be led.
class ResourcePickUpController final : public PickUpController, public IObserveable, public IWaypointTarget {
public:
    const Ptr<ResourceData>& GetResource() const { return model.Resource.Data; }
    /// For those that are made from a template: it holds nothing yet.
    void SetResourceType(const Ptr<ResourceData>& resource);

    void Observe() override;
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }
    bool IsAvailable() const override { return !_isPickedUp; }

private:
    void OnControllerStart() override;
    void HandlePickedUp() override;

    bool _isPickedUp = false;
    REFLECT_DERIVED(ResourcePickUpController, PickUpController)
};

}  // namespace game
