#pragma once

#include "game/localization/LocalizationSettings.h"

namespace game {

struct LanguageOverride {
    GameLanguage LanguageToChange = GameLanguage::English;
    GameLanguage LanguageSet = GameLanguage::English;
    REFLECT(LanguageOverride, LanguageToChange, LanguageSet)
};

/// The language that the game speaks, and its texts. Before the start it is English.
class LocalizationService final : public Asset {
public:
    using Listener = Delegate<void(const LocalizationSetData&)>;

    /// Once, in the start. The player's own choice comes before the system's language. Without a provider the game's
    /// texts stay as they are.
    void OnServiceCreated(GameLanguage systemLanguage, Ref<ILocalizationRemoteProvider> remoteProvider);
    /// Remote texts have come, or none will. Only then is the language certain.
    bool IsSetuped() const { return _isSetup; }
    Event<> OnSetup;

    GameLanguage CurrentLanguage() const { return IsNeedOvverideLanguage ? OvverideLanguage : _currentLanguage; }
    /// Everything on the screen changes inside the call. Not saved.
    void SetLanguages(GameLanguage language);
    void SaveCurrentLanguage() const;
    /// The next start takes the system's language again.
    void ClearSavedLanguage() const;

    /// The listener, if any, hears of the same text again whenever the language changes. An unknown code gives the
    /// default value.
    LocalizationSetData GetText(std::string_view code, std::string_view defaultValue, std::string_view fontTag,
                                const Listener& onLanguageChange = {});
    void SubscribeToLanguageChangeEvent(std::string_view code, std::string_view defaultText, std::string_view fontTag,
                                        const Listener& onLanguageChange);
    void UnsubscribeToLanguageChangeEvent(const Listener& onLanguageChange);

    const LocalizationSettings& Settings() const { return *_localizationSettings; }
    /// Null when the language isn't offered.
    const LocalizationLanguageSettings* GetLanguageSettings(GameLanguage language) const;
    /// There are letters for it.
    bool CanDraw(GameLanguage language) const;
    /// For a text in this language, or one that stands in for it. Null: the label keeps its own.
    const FontPreset* GetFont(GameLanguage language, std::string_view fontTag, bool isDefaultText) const;
    std::string_view GetFontTag(const Label& label) const;

    void OnLoaded() override;

    bool IsNeedOvverideLanguage = false;
    GameLanguage OvverideLanguage = GameLanguage::English;

private:
    struct Subscription {
        std::string Code;
        std::string DefaultText;
        std::string FontTag;
        Listener OnChange;
    };

    GameLanguage StartLanguage(GameLanguage systemLanguage) const;
    /// For labels that code writes to: they keep their font, whatever the language.
    void LendLetters() const;
    Task<> WaitPublisherInitialize(Ref<ILocalizationRemoteProvider> provider);

    Ptr<LocalizationSettings> _localizationSettings;
    std::vector<LanguageOverride> _languageOverrides;
    bool _isNeedOverrideLanguageBuildIn = false;
    GameLanguage _overrideLanguageBuildIn = GameLanguage::English;

    GameLanguage _currentLanguage = GameLanguage::English;
    bool _isSetup = true;
    std::vector<Subscription> _subscriptions;
    DECLARE_REFLECTION(LocalizationService)
};

class Localization {
public:
    /// content/LocalizationService.json; an empty one where there is no such file.
    static Ref<LocalizationService> Instance();
    /// What stands in the table under the code, in the player's language. A code without a row is an error, told once,
    /// and gives the default text.
    static std::string Text(std::string_view code, std::string_view defaultText);
    /// With values for {0}, {1} and so on. A text whose placeholders are broken is shown as it is.
    template <class... Values>
    static std::string Text(std::string_view code, std::string_view defaultText, const Values&... values) {
        return Fill(Text(code, defaultText), {Format("{0}", values)...});
    }
    /// What people read where content or code has a plain text: it may be the code of one in the table.
    static std::string Text(std::string_view codeOrText);

private:
    static std::string Fill(std::string text, const std::vector<std::string>& values);
};

}  // namespace game
