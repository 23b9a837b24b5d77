#pragma once

#include "game/localization/LocalizationTextSetter.h"

namespace game {

/// Keeps the label beside it in the player's language. Without a text, or with one that isn't in the table, the label's
/// own text stays.
class LocalizationSelfInitializer final : public Component {
public:
    void OnWake() override;
    void FillUnset() override;

private:
    void SetUp();
    void Redraw(const LocalizationSetData& data);

    Ref<Label> _textToSet;
    Ptr<LocalizationObject> _localization;
    std::string _key;  // instead, for texts that only come from afar
    std::string _format;
    std::vector<FormatOverride> _formatOverrides;
    DECLARE_REFLECTION(LocalizationSelfInitializer)
};

/// The same for a text with values.
class LocalizationSelfInitializerWithTextFormats final : public Component {
public:
    void OnWake() override;
    void FillUnset() override;

private:
    void SetUp();

    Ref<Label> _textToSet;
    Ptr<LocalizationTextFormatToLocalizationText> _localization;
    DECLARE_REFLECTION(LocalizationSelfInitializerWithTextFormats)
};

}  // namespace game
