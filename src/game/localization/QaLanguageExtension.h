#pragma once

#include "game/localization/Languages.h"

namespace game {

/// The testers' switch of languages, among the developers' tools.
class QaLanguageExtension final : public Component {
public:
    void OnWake() override;

private:
    void OnSelectAtDropDown(int selectedValue);
    void SaveCurrentSelectedLanguage();
    void ClearCurrentSavedSelectedLanguage();

    Ref<DropDown> _dropdown;
    Ref<Button> _saveSelectBtn;
    Ref<Button> _clearSaveSelectBtn;
    DECLARE_REFLECTION(QaLanguageExtension)
};

}  // namespace game
