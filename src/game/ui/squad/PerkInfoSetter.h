#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

/// A perk of a unit, as a line of its card: what it gives, from which level on, and whether it works already.
class PerkInfoSetter final : public Component {
public:
    void InitSkill(int level, const Perk& perk, bool isOpened);

    void OnWake() override;

private:
    Ref<BaseButton> _button;
    PulseAnimPreset _clickPreset;
    Ref<Label> _levelLabel;
    Ptr<LocalizationTextFormatToLocalizationText> _levelText;
    Ref<Label> _mainLabel;
    Ref<Label> _valueLabel;
    Ref<SceneObject> _locked;
    Ref<SceneObject> _unlockedInfo;
    Ref<SceneObject> _extraInfo;  // for perks of one resource
    Ref<Image> _extraIcon;
    PulseAnimator _pulser;
    DECLARE_REFLECTION(PerkInfoSetter)
};

}  // namespace game
