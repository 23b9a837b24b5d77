#pragma once

namespace game {

class RaidMapElementsController;
class RaidMapPlanetRotationController;
class RaidMapTransitionController;
class RaidMapUiView;
class SceneContentReadyGate;

/// The map in its scene, switched off until the player looks at it. It is prepared behind the curtain, so that the first
/// look doesn't have to wait.
class RaidMapWindowView final : public Component {
public:
    void Construct(SceneContentReadyGate& curtain);

    void SetMapVisible(bool isVisible) { _mapRoot->SetActive(isVisible); }
    RaidMapPlanetRotationController& Planet() const { return *_rotationController; }
    RaidMapTransitionController& Flight() const { return *_transitionController; }
    RaidMapElementsController& Elements() const { return *_elementsController; }
    RaidMapUiView& Ui() const { return *_uiView; }

    void OnStart() override;
    DECLARE_REFLECTION(RaidMapWindowView)

private:
    Task<> PrewarmAsync();

    Ref<SceneObject> _mapRoot;
    Ref<RaidMapPlanetRotationController> _rotationController;
    Ref<RaidMapTransitionController> _transitionController;
    Ref<RaidMapElementsController> _elementsController;
    Ref<RaidMapUiView> _uiView;
    SceneContentReadyGate* _curtain = nullptr;
};

}  // namespace game
