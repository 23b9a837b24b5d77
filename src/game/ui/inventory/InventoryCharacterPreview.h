#pragma once

#include "engine/interface/pointer/PointerEvents.h"
#include "game/ui/toolkit/animation/AnimationPresets.h"

namespace game {

class IEquipService;

/// Shows Juno as she looks now, and turns her under the finger. She stands far below the ground, with a camera of her
/// own, for as long as she is looked at.
class InventoryCharacterPreview final : public Component, public IDrag {
public:
    void Construct(Container& container, IEquipService& equipService);
    /// Ahead of the first look at her, which would pay for it.
    void Prepare();
    void OnDrag(const PointerEvent& event) override;

    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(InventoryCharacterPreview)

private:
    void Build();
    /// She has something else on.
    void Start();
    /// All else is on her figure already.
    void HoldGun();

    Ptr<SceneObject> _stage;  // with a camera, and her in an object "Figure"
    Ref<RawImage> _previewImage;
    float _resolutionScale = 1;         // from 128 to 1024 pixels
    float _rotationSensitivity = 0.5f;  // degrees per pixel
    Vector3 _initialRotation;
    PunchPreset _punchPreset;

    Container* _container = nullptr;
    IEquipService* _equipService = nullptr;
    Ref<SceneObject> _standing;
    Ref<Transform> _character;
    Ref<SceneObject> _gun;
    Tween _punch;
    Subscriptions _subscriptions;
};

}  // namespace game
