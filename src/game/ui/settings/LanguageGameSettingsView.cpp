/*
 * Leafs through the languages and applies one. Move, Refresh and Apply share _index, the place in
 * the list that is looked at; the language in use changes only in Apply. OnEnable puts _index
 * back, so a language that was looked at but not applied is forgotten.
 */
#include "game/ui/settings/LanguageGameSettingsView.h"

#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(LanguageGameSettingsView, NoBase, _forward, _back, _apply, _flag, _name, _preview, _previewLabel)
REGISTER_TYPE(LanguageGameSettingsView);

namespace {

const std::vector<LocalizationLanguageSettings>& Languages() {
    return Localization::Instance()->Settings().LanguageSettings;
}

}  // namespace

void LanguageGameSettingsView::OnWake() {
    _forward->Subscribe(Bind(this, [this] { Move(1); }));
    _back->Subscribe(Bind(this, [this] { Move(-1); }));
    _apply->Subscribe(Bind<&LanguageGameSettingsView::Apply>(this));
}

// One that isn't offered gives way to the first.
void LanguageGameSettingsView::OnEnable() {
    // Move divides by the size of the list and Refresh reads an entry from it, so an empty one
    // must not get that far.
    if (Languages().empty() || Localization::Instance()->IsNeedOvverideLanguage) return Owner().SetActive(false);
    const auto current = std::ranges::find(Languages(), Localization::Instance()->CurrentLanguage(),
                                           &LocalizationLanguageSettings::Language);
    _index = current == Languages().end() ? 0 : static_cast<int>(current - Languages().begin());
    Refresh();
}

void LanguageGameSettingsView::Move(int step) {
    const int count = static_cast<int>(Languages().size());
    // The count is added since % keeps a minus sign. Of five languages, back from 0 gives (0 - 1 +
    // 5) % 5 = 4, and forward from 4 gives 0.
    _index = (_index + step + count) % count;
    Refresh();
}

void LanguageGameSettingsView::Refresh() {
    const LocalizationLanguageSettings& shown = Languages()[static_cast<size_t>(_index)];
    _flag->SetSprite(shown.LanguageFlagSprite);
    _name->SetText(shown.LanguageName);
    _preview->SetupText(_previewLabel, shown.Language);
    _apply->Owner().SetActive(shown.Language != Localization::Instance()->CurrentLanguage());
}

void LanguageGameSettingsView::Apply() {
    Localization::Instance()->SetLanguages(Languages()[static_cast<size_t>(_index)].Language);
    Localization::Instance()->SaveCurrentLanguage();
    // Drawn again to hide the apply button, as the language shown is now the one in use.
    Refresh();
}

}  // namespace game
