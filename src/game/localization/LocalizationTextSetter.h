#pragma once

#include "game/localization/LocalizationSettings.h"

namespace game {

/// What stands for a placeholder: a plain text, or one in the player's language.
class FormatObject final : public Object {
public:
    FormatObject() = default;
    explicit FormatObject(std::string text) : TextToField(std::move(text)) {}
    explicit FormatObject(Ptr<::game::LocalizationObject> text) : LocalizationObject(std::move(text)) {}

    int Index = 0;  // only for the designer's eyes: the place in the list counts
    std::string TextToField;
    Ptr<::game::LocalizationObject> LocalizationObject;  // if set, instead of the plain text

    LocalizationTextData GetString(GameLanguage language) const;
    DECLARE_REFLECTION(FormatObject)
};

struct FormatOverride {
    GameLanguage Languages = GameLanguage::English;
    std::string Format;
    REFLECT(FormatOverride, Languages, Format)
};
/// The first of the player's language, else the common one.
const std::string& FormatInForce(const std::string& format, const std::vector<FormatOverride>& overrides);

/// A text in the player's language, as content gives it to panels and things:
///
///     "Title": { "LocalizationObject": "@Texts/common.start", "Format": "<b>{0}</b>" }
class LocalizationTextSetter : public Object {
public:
    Ptr<::game::LocalizationObject> LocalizationObject;
    std::string Format;  // {0} is the text
    std::vector<FormatOverride> FormatOverrides;

    /// Writes the text onto the label, which follows the language from then on, until the setter gets another label.
    virtual void SetupText(const Ref<Label>& label) { SetupText(label, GameLanguage::Unknown); }
    /// In a language of its own, until the next change.
    void SetupText(const Ref<Label>& label, GameLanguage targetLanguage);
    /// Without format or values.
    std::string SimpleText() const;
    /// There is nothing that it could show.
    bool IsLocalizationTextNull() const { return !LocalizationObject && EmptyText().empty(); }

    DECLARE_REFLECTION(LocalizationTextSetter)

protected:
    using Values = std::vector<Ptr<FormatObject>>;

    /// Shown when there is no text object.
    virtual std::string EmptyText() const { return {}; }
    /// Else its letters are English.
    virtual bool IsEmptyTextTranslated() const { return false; }
    /// For the placeholders within the text.
    virtual Values PlaceholdersOfText() { return {}; }
    /// For the placeholders of the format, from {1} on.
    virtual Values PlaceholdersOfFormat() { return {}; }
    /// Where the designer gave none.
    virtual std::string StandardFormat(size_t /*valueCount*/) const { return "{0}"; }

private:
    void OnLanguageChange();
    void Write(GameLanguage language) const;

    Ref<Label> _label;
    // A change of language shows what was shown last, not what came in meanwhile.
    Values _inText;
    Values _inFormat;
};

/// For texts that are in no table.
class EmptyLocalizationTextSetter final : public LocalizationTextSetter {
public:
    EmptyLocalizationTextSetter() = default;
    explicit EmptyLocalizationTextSetter(std::string defaultText) : DefaultText(std::move(defaultText)) {}
    std::string DefaultText;
    DECLARE_REFLECTION(EmptyLocalizationTextSetter, LocalizationTextSetter)

protected:
    std::string EmptyText() const override { return DefaultText; }
};

/// For texts that code makes of others, and makes anew whenever the language changes.
class MadeTextSetter final : public LocalizationTextSetter {
public:
    explicit MadeTextSetter(Delegate<std::string()> make) : _make(std::move(make)) {}

protected:
    std::string EmptyText() const override { return _make(); }
    bool IsEmptyTextTranslated() const override { return true; }

private:
    Delegate<std::string()> _make;
};

/// Values beside the text: the format's {1} is the first of the list.
class LocalizationTextFormatObjects final : public LocalizationTextSetter {
public:
    std::vector<Ptr<FormatObject>> AdditionalFormatObjects;
    DECLARE_REFLECTION(LocalizationTextFormatObjects, LocalizationTextSetter)

protected:
    Values PlaceholdersOfFormat() override { return AdditionalFormatObjects; }
    std::string StandardFormat(size_t valueCount) const override;
};

/// Values within the text: its {0} is the first of the list.
class LocalizationTextFormatToLocalizationText : public LocalizationTextSetter {
public:
    std::vector<Ptr<FormatObject>> AdditionalFormatObjectsToText;

    /// Takes the place of the list: texts of the table, or whatever has a text form.
    template <class... Values>
    void SetMoreToLocalizationTextFormat(const Values&... values) {
        AdditionalFormatObjectsToText = {New<FormatObject>(values)...};
    }
    DECLARE_REFLECTION(LocalizationTextFormatToLocalizationText, LocalizationTextSetter)

protected:
    Values PlaceholdersOfText() override { return AdditionalFormatObjectsToText; }
};

/// Texts behind the localized one, each for a single SetupText.
class SimpleFormatSet final : public LocalizationTextSetter {
public:
    void SetObject(std::string objectToSet) { _objectsToAdd.push_back(New<FormatObject>(std::move(objectToSet))); }
    DECLARE_REFLECTION(SimpleFormatSet, LocalizationTextSetter)

protected:
    Values PlaceholdersOfFormat() override { return std::exchange(_objectsToAdd, {}); }
    std::string StandardFormat(size_t) const override { return "{0}{1}"; }

private:
    Values _objectsToAdd;
};

}  // namespace game
