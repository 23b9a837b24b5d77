#pragma once

#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"

namespace engine {

class RectTransform;

/// A value between two limits, from left to right: for the player to set, and for every kind of bar.
///
/// The value is clamped; while Min is above Max it is Min, so the two can be set one after the other.
class Slider final : public Component, public IPointerDown, public IDrag {
public:
    float Min() const { return _min; }
    void SetMin(float min);
    float Max() const { return _max; }
    void SetMax(float max);
    float Value() const { return _value; }
    void SetValue(float value);
    void SetSilently(float value);
    /// Off: the player can't move it; code can.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    /// The right edge of the fill follows the value; a filled image is cut instead.
    void SetFill(const Ref<RectTransform>& fill);
    /// Stands at the value.
    void SetHandle(const Ref<RectTransform>& handle);
    /// Only when the value really changes, by the player or by code, inside the write.
    Event<float> OnChanged;

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEnable() override { ShowValue(); }
    void OnLoaded() override { SetSilently(_value); }

    DECLARE_REFLECTION(Slider)

private:
    float Clamped(float value) const;
    void ShowValue() const;
    /// What the player moves the handle along.
    const RectTransform* Way() const;
    void Follow(Vector2 pixels);

    float _min = 0;
    float _max = 1;
    float _value = 0;
    bool _interactable = true;
    Ref<RectTransform> _fill;
    Optional<RectTransform> _handle;
    float _grip = 0;  // from the middle of the handle to where it was taken
};

}  // namespace engine
