#pragma once

#include "game/guidance/ITutorialRegistry.h"

namespace game {

/// Marks an element for the tutorials with its id, for as long as it exists:
///
///     { "type": "TutorialPointerTarget", "ID": "tutorial_craft" }, { "type": "TutorialMaskTarget", "ID":
///     "tutorial_craft" }
///
/// Without a target of its own it is about the element that it lies on.
class TutorialPartBase : public Component, public ITutorialPart {
public:
    void Construct(Optional<ITutorialRegistry> registry) { _tutorialRegistry = registry; }
    std::string ID() const override { return _id; }
    /// For parts that code adds.
    void ManualRegister(std::string id, ITutorialRegistry& registry);

    void OnWake() override { Register(); }
    void OnDestroy() override;
    DECLARE_REFLECTION(TutorialPartBase)

protected:
    Ref<RectTransform> OrOwn(const Ref<RectTransform>& target) const;

private:
    void Register();

    std::string _id;
    Ref<ITutorialRegistry> _tutorialRegistry;
    bool _isRegistered = false;
};

class TutorialPointerTarget final : public TutorialPartBase, public IPointerTutorial {
public:
    Ref<RectTransform> PointerTarget() const override { return OrOwn(_pointerTarget); }

private:
    Optional<RectTransform> _pointerTarget;
    DECLARE_REFLECTION(TutorialPointerTarget, TutorialPartBase)
};

class TutorialMaskTarget final : public TutorialPartBase, public IMaskTutorial {
public:
    Ref<RectTransform> MaskTarget() const override { return OrOwn(_maskTarget); }
    float MaskBackgroundAlpha() const override;
    void InitializeBackgroundMode(bool useTransparentBackground, float transparentBackgroundAlpha);

private:
    static constexpr float OpaqueBackgroundAlpha = 0.8f;
    Optional<RectTransform> _maskTarget;
    bool _useTransparentBackground = false;
    float _transparentBackgroundAlpha = 0.15f;
    DECLARE_REFLECTION(TutorialMaskTarget, TutorialPartBase)
};

class TutorialSwipeTarget final : public TutorialPartBase, public ISwipeTutorial {
public:
    Ref<RectTransform> SwipeFromTarget() const override { return OrOwn(_swipeFromTarget); }

private:
    Optional<RectTransform> _swipeFromTarget;
    DECLARE_REFLECTION(TutorialSwipeTarget, TutorialPartBase)
};

/// For elements that are made while the game runs: a hand on it, and all else dark.
ITutorialPart& BindPointerAndMask(SceneObject& target, const std::string& id, ITutorialRegistry& registry,
                                  bool useTransparentBackground = false, float transparentBackgroundAlpha = 0.15f);

/// Tells those who show something on an element when it comes and goes.
class MaskTargetLifecycleRelay final : public Component {
public:
    Event<> OnEnabled;
    Event<> OnDisabled;
    void OnEnable() override { OnEnabled(); }
    void OnDisable() override { OnDisabled(); }
    DECLARE_REFLECTION(MaskTargetLifecycleRelay)
};

}  // namespace game
