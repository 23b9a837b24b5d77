#pragma once

#include "game/interaction/inform/InformTriggerData.h"

namespace game {

class PulserMonoObject;

/// One layout of the panel.
struct PresetByInformType {
    InformType Type = InformType::DefaultInfo;
    Ref<SceneObject> Visual;
    Ref<Label> Header;
    Ref<Label> Description;
    Ref<::engine::Image> Image;
    Ref<PulserMonoObject> Pulser;
    DECLARE_REFLECTION(PresetByInformType)
};

/// Fills the panel, in the layout that the place asks for.
class VisualPanelHelper final : public Component {
public:
    void SetVisual(const InformTriggerData& data);
    /// None until the first place has spoken.
    const PresetByInformType* CurrentInformType() const { return _current; }

    void OnWake() override;
    DECLARE_REFLECTION(VisualPanelHelper)

private:
    std::vector<PresetByInformType> _presets;
    Ref<BaseButton> _button;
    Ref<Label> _buttonText;
    const PresetByInformType* _current = nullptr;
};

}  // namespace game
