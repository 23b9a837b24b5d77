#pragma once

namespace game {

class RaidMapElementsController;
class RaidMapPlanetRotationController;
class RaidMapSaveHandler;
class RaidMapTransitionController;
class RaidMapUiView;
class SceneContentReadyGate;

/// The map in its scene, switched off until the player looks at it. It is prepared behind the curtain, so that no look
/// has to wait, as soon as she has the button for it: new players start without.
class RaidMapWindowView final : public Component {
public:
    void Construct(SceneContentReadyGate& curtain, RaidMapSaveHandler& save);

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
    SceneContentReadyGate* _curtain = nullptr;  // waits for it
};

}  // namespace game
