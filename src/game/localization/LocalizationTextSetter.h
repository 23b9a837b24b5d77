#pragma once

#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace engine {
class Label;
}

namespace game {

/// What stands for a placeholder of a text.
class FormatObject final : public Object {
public:
    int Index = 0;
    std::string TextToField;
    REFLECT(FormatObject, Index, TextToField)
};

/// A text in the player's language.
class LocalizationTextSetter : public Object {
public:
    /// Writes it onto the label, which follows the language from then on.
    virtual void SetupText(const Ref<Label>&) {}
    REFLECT(LocalizationTextSetter)
};

/// A text with placeholders: {0} is the first of the list.
class LocalizationTextFormatToLocalizationText : public LocalizationTextSetter {
public:
    std::vector<Ptr<FormatObject>> AdditionalFormatObjectsToText;
    REFLECT_DERIVED(LocalizationTextFormatToLocalizationText, LocalizationTextSetter, AdditionalFormatObjectsToText)
};

}  // namespace game
