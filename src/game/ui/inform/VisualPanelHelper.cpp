/*
 * Fills the inform panel from a place's data, using the layout that matches its type. SetVisual
 * swaps the visible layout, writes image and texts, and sets up the one button that the layouts
 * share. The chosen layout is remembered, so that others can reach its description and pulser.
 */
#include "game/ui/inform/VisualPanelHelper.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/rendering/PulseAnimator.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(PresetByInformType, NoBase, Type, Visual, Header, Description, Image, Pulser)
DEFINE_REFLECTION(VisualPanelHelper, NoBase, _presets, _button, _buttonText)
REGISTER_TYPE(VisualPanelHelper);

namespace {

void Write(const Ptr<LocalizationTextSetter>& text, const Ref<Label>& label) {
    // Layouts may lack a header or description.
    if (!label) return;
    text ? text->SetupText(label) : label->SetText("");
    // An empty label is switched off, not just blanked, and comes back once it has text.
    label->Owner().SetActive(!label->Text().empty());
}

}  // namespace

void VisualPanelHelper::OnWake() {
    // Each preset needs a Visual; its other references are checked before use.
    for (const PresetByInformType& preset : _presets) preset.Visual->SetActive(false);
}

void VisualPanelHelper::SetVisual(const InformTriggerData& data) {
    const auto preset = std::ranges::find(_presets, data.InformType, &PresetByInformType::Type);
    // For an unknown type the former layout, texts and button stay as they were.
    if (preset == _presets.end())
        return Log::Error("The inform panel has no layout " + std::string(NameOf(data.InformType)));
    if (_current && _current != &*preset) _current->Visual->SetActive(false);
    // Points into _presets, so that vector must not grow or shrink afterwards.
    _current = &*preset;
    if (_current->Image) {
        _current->Image->SetSprite(data.MainSprite);
        _current->Image->Owner().SetActive(data.MainSprite != nullptr);
    }
    _current->Visual->SetActive(true);
    Write(data.Description, _current->Description);
    Write(data.Header, _current->Header);

    _button->Owner().SetActive(data.IsButtonEnabled);
    _button->SetInteractable(data.IsButtonInteractive);
    if (data.IsButtonEnabled) Write(data.ButtonText, _buttonText);
}

}  // namespace game
