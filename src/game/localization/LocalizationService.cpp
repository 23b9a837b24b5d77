/*
 * Chooses the language of the game, finds texts and fonts for it and tells subscribers when it
 * changes. OnServiceCreated picks the start language and, with a remote provider, marks the
 * service as not set up until the provider's entries are merged into the settings; then OnSetup is
 * raised. GetText subscribes the listener, if there is one, and returns the text with its font,
 * and SetLanguages sends each subscriber a fresh one. An override language, while switched on,
 * hides the chosen one from CurrentLanguage.
 */
#include "game/localization/LocalizationService.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Prefs.h"
#include "engine/interface/Font.h"
#include "game/localization/TextFormat.h"

namespace game {

DEFINE_REFLECTION(LocalizationService, NoBase, _localizationSettings, _languageOverrides, IsNeedOvverideLanguage,
                  OvverideLanguage, _isNeedOverrideLanguageBuildIn, _overrideLanguageBuildIn)
REGISTER_TYPE(LocalizationService);

namespace {
constexpr std::string_view LanguageSaveKey = "language_key";
}

std::string Localization::Text(std::string_view code, std::string_view defaultText) {
    const LocalizationSettings& settings = Instance()->Settings();
    // An empty table stays silent, or else each code that is asked for would be logged as an
    // error.
    if (!settings.Table->Texts.empty() && !settings.Find(code)) {
        static std::set<std::string, std::less<>> told;
        if (told.emplace(code).second) Log::Error(Format("Texts.tsv has no row \"{0}\"", code));
    }
    return Instance()->GetText(code, defaultText, "").Text;
}

std::string Localization::Text(std::string_view codeOrText) {
    // The argument is its own default, so a plain text without a row comes back unchanged and
    // nothing is logged.
    return Instance()->GetText(codeOrText, codeOrText, "").Text;
}

std::string Localization::Fill(std::string text, const std::vector<std::string>& values) {
    return FillPlaceholders(text, values).value_or(text);
}

Ref<LocalizationService> Localization::Instance() {
    constexpr std::string_view Key = "LocalizationService";
    static Ref<LocalizationService> instance;
    if (instance) return instance;
    Ptr<LocalizationService> service = Assets::Load<LocalizationService>(Key);
    if (!service) {
        service = New<LocalizationService>();
        // Creates the settings, which the lookups dereference without a check.
        service->OnLoaded();
        AssetStore::Current().Put(std::string(Key), service);
        AssetStore::Current().Load(Key);
    }
    return instance = service;
}

void LocalizationService::OnLoaded() {
    if (_localizationSettings) return;
    _localizationSettings = New<LocalizationSettings>();
    _localizationSettings->OnLoaded();
}

void LocalizationService::OnServiceCreated(GameLanguage systemLanguage,
                                           Ref<ILocalizationRemoteProvider> remoteProvider) {
    _currentLanguage = LanguageOfCode(CodeOf(StartLanguage(systemLanguage)));  // one that players can choose
    Log::Info("Current language => " + std::string(NameOf(_currentLanguage)));
    LendLetters();
    if (!remoteProvider) return;
    // Must come before the task starts: the task sets the flag back to true at its end, and one
    // that finished at once would have that overwritten.
    _isSetup = false;
    WaitPublisherInitialize(std::move(remoteProvider)).Forget();
}

GameLanguage LocalizationService::StartLanguage(GameLanguage systemLanguage) const {
    // A saved choice returns before the overrides are looked at, so they never remap it. Otherwise
    // the built-in language, if switched on, or the system's is mapped once: with overrides from A
    // to B and from B to C, a start in A gives B, not C.
    if (const auto saved = ValueOf<GameLanguage>(Prefs::GetText(LanguageSaveKey))) return *saved;
    const GameLanguage start = _isNeedOverrideLanguageBuildIn ? _overrideLanguageBuildIn : systemLanguage;
    const auto found = std::ranges::find(_languageOverrides, start, &LanguageOverride::LanguageToChange);
    return found == _languageOverrides.end() ? start : found->LanguageSet;
}

void LocalizationService::LendLetters() const {
    const FontPreset* letters = GetFont(CurrentLanguage(), FontSettings::DefaultTag, false);
    Font::SetStandIn(letters && letters->Font ? letters->Font->Family() : "");
}

Task<> LocalizationService::WaitPublisherInitialize(Ref<ILocalizationRemoteProvider> provider) {
    // A provider that goes away also ends the wait. Its texts are then skipped, but the setup
    // still completes, so that whoever waits for OnSetup gets a turn.
    co_await Until([&provider] { return !provider || provider->IsReady(); });
    if (provider) {
        OvverideLanguage = Language::English;
        // When the provider has localization disabled, the game is held in English. The language
        // chosen at the start stays in _currentLanguage behind the override.
        IsNeedOvverideLanguage = !provider->IsLocalizationEnabled();
        _localizationSettings->Setup(provider->Entries());
    }
    // Done again because the override may have changed the current language since
    // OnServiceCreated.
    LendLetters();
    // Set before the event, so that a label waking inside a handler sets itself up at once instead
    // of joining an event that is already being raised.
    _isSetup = true;
    OnSetup.RaiseGuarded();
}

void LocalizationService::SetLanguages(GameLanguage language) {
    // While the override is on, the choice is stored, but the listeners below still get texts in
    // the override language.
    _currentLanguage = language;
    LendLetters();
    // A copy: whoever redraws may subscribe or go.
    for (const Subscription& subscription : std::vector(_subscriptions)) {
        // No listener is passed on, so this call only looks the text up and leaves the
        // subscriptions alone.
        subscription.OnChange(GetText(subscription.Code, subscription.DefaultText, subscription.FontTag));
    }
}

void LocalizationService::SaveCurrentLanguage() const {
    // Saves the chosen language, not an override that happens to be in force. It is the name that
    // StartLanguage reads back.
    Prefs::Set(LanguageSaveKey, NameOf(_currentLanguage));
    Prefs::Save();
}

void LocalizationService::ClearSavedLanguage() const {
    Prefs::Delete(LanguageSaveKey);
    Prefs::Save();
}

LocalizationSetData LocalizationService::GetText(std::string_view code, std::string_view defaultValue,
                                                 std::string_view fontTag, const Listener& onLanguageChange) {
    // Comes before the lookup, so that a listener whose code is unknown now still gets its text at
    // a later change of language, once the table has it.
    if (onLanguageChange) SubscribeToLanguageChangeEvent(code, defaultValue, fontTag, onLanguageChange);
    const Ptr<LocalizationObject> text = _localizationSettings->Find(code);
    if (!text) return {std::string(defaultValue), nullptr};
    LocalizationTextData found = text->TryGetLocalization();
    return {std::move(found.Text), GetFont(CurrentLanguage(), fontTag, found.IsDefault)};
}

void LocalizationService::SubscribeToLanguageChangeEvent(std::string_view code, std::string_view defaultText,
                                                         std::string_view fontTag, const Listener& onLanguageChange) {
    // A listener has one subscription at a time: asking for another text replaces the former one
    // and moves the listener to the end of the order of calls. Listeners that are no longer alive
    // are dropped on the same pass.
    std::erase_if(_subscriptions, [&](const Subscription& other) {
        return !other.OnChange.IsAlive() || other.OnChange == onLanguageChange;
    });
    _subscriptions.push_back({std::string(code), std::string(defaultText), std::string(fontTag), onLanguageChange});
}

void LocalizationService::UnsubscribeToLanguageChangeEvent(const Listener& onLanguageChange) {
    std::erase_if(_subscriptions, [&](const Subscription& other) { return other.OnChange == onLanguageChange; });
}

const LocalizationLanguageSettings* LocalizationService::GetLanguageSettings(GameLanguage language) const {
    const auto& all = _localizationSettings->LanguageSettings;
    const auto found = std::ranges::find(all, language, &LocalizationLanguageSettings::Language);
    // Points into LanguageSettings, so it holds only as long as that vector isn't changed.
    return found == all.end() ? nullptr : &*found;
}

bool LocalizationService::CanDraw(GameLanguage language) const {
    return _localizationSettings->FontSettings->GetFont(language, FontSettings::DefaultTag) != nullptr;
}

const FontPreset* LocalizationService::GetFont(GameLanguage language, std::string_view fontTag,
                                               bool isDefaultText) const {
    if (isDefaultText && _localizationSettings->IsNeedUseDefaultFont) language = Language::English;
    return _localizationSettings->FontSettings->GetFont(language, fontTag);
}

std::string_view LocalizationService::GetFontTag(const Label& label) const {
    return _localizationSettings->FontSettings->GetFontTag(label.Font(), label.FontMaterial());
}

}  // namespace game
