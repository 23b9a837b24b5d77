#pragma once

#include "game/localization/Languages.h"

namespace game {

/// Goes through the languages, each in its own letters, and applies one. The texts of the game follow at once.
class LanguageGameSettingsView final : public Component {
public:
    void OnWake() override;
    /// Begins with the language in use.
    void OnEnable() override;
    DECLARE_REFLECTION(LanguageGameSettingsView)

private:
    void Move(int step);
    void Refresh();
    void Apply();

    Ref<BaseButton> _forward;
    Ref<BaseButton> _back;
    Ref<BaseButton> _apply;
    Ref<Image> _flag;
    Ref<Label> _name;
    Ptr<LocalizationTextSetter> _preview;  // in the language that is looked at
    Ref<Label> _previewLabel;
    int _index = 0;
};

}  // namespace game
