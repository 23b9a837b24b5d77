#pragma once

#include "game/loot/SourceInterfaces.h"

// Places that searches send the camera to.

namespace game {

class SimpleHighlightHelper;

/// Found by its id.
class SimpleObserverById : public Component, public IObserveable {
public:
    void Construct(Optional<ResourcesHandler> resourcesHandler, Optional<SoundHandler> soundHandler);

    const std::string& ID() const { return _id; }
    void Observe() override;
    Ref<Transform> GetTransform() const override;

    /// The highlight beside it, if designers set none.
    void FillUnset() override;

private:
    std::string _id;
    Ref<SimpleHighlightHelper> _simpleHighlightHelper;
    Ref<SoundHandler> _soundHandler;

public:
    DECLARE_REFLECTION(SimpleObserverById)
};

/// A group of things that come and go: the camera is sent to the one nearest to the hero.
class WayPointSimpleObserverById final : public SimpleObserverById {
public:
    void Construct(Optional<ResourcesHandler> resourcesHandler, Optional<SoundHandler> soundHandler,
                   Optional<PlayerCharacterController> player);
    Ref<Transform> GetTransform() const override;

private:
    Ref<PlayerCharacterController> _player;

public:
    DECLARE_REFLECTION(WayPointSimpleObserverById, SimpleObserverById)
};

/// Stands for resources that are to be had there.
class SimpleResourceObserver final : public Component, public IObserveable {
public:
    void Construct(Optional<ResourcesHandler> resourcesHandler, Optional<SoundHandler> soundHandler);

    std::vector<Ptr<ResourceData>> ResourcesForObserve;

    /// Searches leave it out while it isn't.
    bool IsInteractable() const;
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    void Observe() override;
    Ref<Transform> GetTransform() const override;

private:
    Ref<SimpleHighlightHelper> _simpleHighlightHelper;
    Ref<SoundHandler> _soundHandler;
    bool _isInteractable = true;

public:
    DECLARE_REFLECTION(SimpleResourceObserver)
};

}  // namespace game
