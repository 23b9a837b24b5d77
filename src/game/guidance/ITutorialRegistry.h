#pragma once

namespace game {

/// Something on screen that a tutorial can show, known under the tutorial's id. Several parts may share one. What kind
/// it is of say the interfaces below.
class ITutorialPart {
public:
    virtual ~ITutorialPart() = default;
    /// Stays the same while the part is registered.
    virtual std::string ID() const = 0;
};

/// A hand taps on it.
class IPointerTutorial {
public:
    virtual ~IPointerTutorial() = default;
    virtual Ref<RectTransform> PointerTarget() const = 0;
};
/// A hand swipes on it.
class ISwipeTutorial {
public:
    virtual ~ISwipeTutorial() = default;
    virtual Ref<RectTransform> SwipeFromTarget() const = 0;
};
/// It alone stays bright.
class IMaskTutorial {
public:
    virtual ~IMaskTutorial() = default;
    virtual Ref<RectTransform> MaskTarget() const = 0;
    /// How dark the rest becomes, 0 to 1.
    virtual float MaskBackgroundAlpha() const = 0;
};
/// Shows itself.
class IActivatableTutorial {
public:
    virtual ~IActivatableTutorial() = default;
    virtual void OnTutorialShow() = 0;
    virtual void OnTutorialHide() = 0;
};

/// Knows what is there to be shown. Parts come and go with their panels.
class ITutorialRegistry {
public:
    virtual ~ITutorialRegistry() = default;

    virtual void Register(ITutorialPart& part) = 0;
    virtual void Unregister(ITutorialPart& part) = 0;
    /// In the order of their registration.
    virtual std::vector<ITutorialPart*> Get(std::string_view id) const = 0;

    Event<ITutorialPart&> TutorialPartRegistered;
    Event<ITutorialPart&> TutorialPartUnregistered;
    Event<const std::string&> TutorialPartsCleared;  // the last one of an id has left
};

}  // namespace game
