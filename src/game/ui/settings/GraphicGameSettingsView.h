#pragma once

namespace game {

class AdaptivePerformanceController;

/// The quality of the picture: automatic, or a step that the player chooses.
class GraphicGameSettingsView final : public Component {
public:
    struct QualityModePreset {
        Ptr<LocalizationTextSetter> LocalizationText;
        Color QualityColor;
        Ref<Image> QualityIndicator;  // shown from this step on
        DECLARE_REFLECTION(QualityModePreset)
    };

    void Construct(AdaptivePerformanceController& quality) { _quality = &quality; }

    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(GraphicGameSettingsView)

private:
    void Step(int levels);
    void Refresh();

    Ref<Toggle> _auto;
    Ref<BaseButton> _up;
    Ref<BaseButton> _down;
    Ref<Label> _name;
    std::vector<QualityModePreset> _presets;  // by quality level
    AdaptivePerformanceController* _quality = nullptr;
};

}  // namespace game
