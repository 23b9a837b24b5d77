/*
 * Keeps a number between two limits and shows it through the anchors of a fill and a handle, or
 * through the amount of a filled image. New limits and the pointer write through SetValue, which
 * lets SetSilently clamp and show the value and then raises OnChanged if it differs. A press sets
 * the grip, and Follow uses it to turn pointer positions into values along the rectangle that Way
 * finds.
 */
#include "engine/interface/controls/Slider.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Image.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(Slider, NoBase, _min, _max, _value, _interactable, _fill, _handle)
REGISTER_TYPE(Slider);
PROPERTY(Slider, Value, SetValue);

float Slider::Clamped(float value) const { return _min > _max ? _min : Clamp(value, _min, _max); }

void Slider::SetMin(float min) {
    _min = min;
    // Writes the value again, so that it obeys the new limit at once; OnChanged is raised if that
    // moves it.
    SetValue(_value);
}

void Slider::SetMax(float max) {
    _max = max;
    SetValue(_value);
}

void Slider::SetValue(float value) {
    // Compared after clamping: at a maximum of 1, writing 5 over 1 raises nothing.
    const float before = _value;
    SetSilently(value);
    if (_value != before) OnChanged(_value);
}

void Slider::SetSilently(float value) {
    // NaN differs even from itself, so once stored it would make SetValue raise OnChanged on each
    // write.
    if (std::isnan(value)) return;
    _value = Clamped(value);
    ShowValue();
}

void Slider::SetFill(const Ref<RectTransform>& fill) {
    _fill = fill;
    ShowValue();
}

void Slider::SetHandle(const Ref<RectTransform>& handle) {
    _handle = handle;
    ShowValue();
}

void Slider::ShowValue() const {
    // From 10 to 20, a value of 15 gives 0.5. Limits that are equal or crossed give 0 instead of a
    // division by zero.
    const float share = _max > _min ? (_value - _min) / (_max - _min) : 0;
    const Ref<Image> picture = _fill ? _fill->Owner().Get<Image>() : Ref<Image>();
    if (picture && picture->Type() == ImageType::Filled) {
        picture->SetFillAmount(share);
    } else if (_fill) {
        _fill->SetAnchors({0, _fill->AnchorMin().Y}, {share, _fill->AnchorMax().Y});
    }
    if (_handle) _handle->SetAnchors({share, _handle->AnchorMin().Y}, {share, _handle->AnchorMax().Y});
}

// Anchors are shares of the parent, so the pointer is measured along the parent of the handle, or
// else of the fill; failing both, along the slider itself.
const RectTransform* Slider::Way() const {
    const RectTransform* moving = _handle ? _handle.Get() : _fill.Get();
    const RectTransform* around = moving ? moving->ParentRect() : nullptr;
    return around ? around : RectOf(*this);
}

void Slider::Follow(Vector2 pixels) {
    const RectTransform* way = Way();
    const Canvas* canvas = way ? way->Canvas() : nullptr;
    Vector2 point;
    if (!canvas || !ToLocal(*way, pixels, canvas->CameraInUse(), point)) return;
    const Rect area = way->LocalRect();
    // With limits 0 and 10, a width of 200 and a grip of 5, a point 105 from the left edge gives
    // 0.5 and so the value 5.
    if (area.Size.X > 0) SetValue(_min + (_max - _min) * Clamp01((point.X - _grip - area.Min.X) / area.Size.X));
}

void Slider::OnPointerDown(const PointerEvent& event) {
    if (!_interactable) return;
    // The grip of an earlier drag must not shift a press beside the handle.
    _grip = 0;
    if (_handle) {
        // Taken by its handle it doesn't jump; pressed anywhere else it comes to the pointer.
        const Canvas* canvas = _handle->Canvas();
        Vector2 point;
        if (canvas && ToLocal(*_handle, event.Position, canvas->CameraInUse(), point) &&
            _handle->LocalRect().Contains(point)) {
            _grip = point.X - _handle->LocalRect().Center().X;
            return;
        }
    }
    Follow(event.Position);
}

void Slider::OnDrag(const PointerEvent& event) {
    if (_interactable) Follow(event.Position);
}

}  // namespace engine
