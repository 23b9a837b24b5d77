/*
 * Switches between automatic quality and a step chosen by hand. The level lives in
 * AdaptivePerformanceController: the view asks for a change, then reads back the level to draw it.
 */
#include "game/ui/settings/GraphicGameSettingsView.h"

#include "engine/interface/controls/Toggle.h"
#include "game/device/quality/AdaptivePerformanceController.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(GraphicGameSettingsView::QualityModePreset, NoBase, AS(LocalizationText, "Text"),
                  AS(QualityColor, "Color"), AS(QualityIndicator, "Indicator"))
DEFINE_REFLECTION(GraphicGameSettingsView, NoBase, _auto, _up, _down, _name, _presets)
REGISTER_TYPE(GraphicGameSettingsView);

void GraphicGameSettingsView::OnWake() {
    _auto->OnChanged.Add(Bind(this, [this](bool isOn) { _quality->SetAutoQuality(isOn); }));
    _up->Subscribe(Bind(this, [this] { Step(1); }));
    _down->Subscribe(Bind(this, [this] { Step(-1); }));
}

void GraphicGameSettingsView::OnEnable() {
    _auto->SetSilently(_quality->IsAutoQuality());
    Refresh();
}

void GraphicGameSettingsView::Step(int levels) {
    // SetOn, unlike SetSilently, lets the handler from OnWake run, so automatic quality is off
    // before a level is set by hand.
    if (_auto->IsOn()) _auto->SetOn(false);
    _quality->SetQualityLevelSettings(_quality->CurrentQualityLevel() + levels);
    Refresh();
}

void GraphicGameSettingsView::Refresh() {
    const auto level = static_cast<size_t>(_quality->CurrentQualityLevel());
    // Fills up like a bar: at level 2 of four presets, indicators 0 to 2 are on and 3 is off.
    for (size_t i = 0; i < _presets.size(); ++i) _presets[i].QualityIndicator->Owner().SetActive(i <= level);
    // A level without a preset leaves the last name and colour standing.
    if (level >= _presets.size()) return;
    _presets[level].LocalizationText->SetupText(_name);
    _name->SetColor(_presets[level].QualityColor);
}

}  // namespace game
