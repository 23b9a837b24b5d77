/*
 * Fills a dropdown with the offered languages and passes the tester's choice on to the
 * localization service. The rows stand in the order of OfferedLanguages, so a row's index is also
 * the index of its language, both when the current one is shown and when another is picked. Two
 * buttons save the current language or clear the saved one.
 */
#include "game/localization/QaLanguageExtension.h"

#include "engine/interface/controls/Button.h"
#include "engine/interface/controls/DropDown.h"
#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(QaLanguageExtension, NoBase, _dropdown, _saveSelectBtn, _clearSaveSelectBtn)
REGISTER_TYPE(QaLanguageExtension);

void QaLanguageExtension::OnWake() {
    std::vector<std::string> names;
    for (const GameLanguage language : OfferedLanguages()) names.emplace_back(NameOf(language));
    _dropdown->Add(names);
    const auto current = std::ranges::find(OfferedLanguages(), Localization::Instance()->CurrentLanguage());
    if (current != OfferedLanguages().end()) {
        // The handler is added further down, so showing the current language here doesn't set it
        // again.
        _dropdown->SetSilently(static_cast<int>(current - OfferedLanguages().begin()));
    }
    _dropdown->OnChanged.Add(Bind<&QaLanguageExtension::OnSelectAtDropDown>(this));
    _saveSelectBtn->OnClick.Add(Bind<&QaLanguageExtension::SaveCurrentSelectedLanguage>(this));
    _clearSaveSelectBtn->OnClick.Add(Bind<&QaLanguageExtension::ClearCurrentSavedSelectedLanguage>(this));
}

void QaLanguageExtension::OnSelectAtDropDown(int selectedValue) {
    // Relies on the index being one of the rows that OnWake added.
    Localization::Instance()->SetLanguages(OfferedLanguages()[static_cast<size_t>(selectedValue)]);
}
void QaLanguageExtension::SaveCurrentSelectedLanguage() { Localization::Instance()->SaveCurrentLanguage(); }
void QaLanguageExtension::ClearCurrentSavedSelectedLanguage() { Localization::Instance()->ClearSavedLanguage(); }

}  // namespace game
