#pragma once

#include "game/progression/choices/ChoiceCard.h"
#include "game/progression/choices/ChoicePanel.h"

namespace game {

/// A perk that can be chosen.
class PerkChoiceCard final : public ChoiceCard {
public:
    DECLARE_REFLECTION(PerkChoiceCard, ChoiceCard)

protected:
    bool Show(const ChoiceCardData& data) override;

private:
    Ref<Label> _descriptionText;
    Ref<Label> _valueText;
    Ref<Image> _icon;
    bool _hasValueColor = false;
    Color _valueColor{1, 235 / 255.f, 4 / 255.f, 1};
};

/// Tells which level was reached, and what the selected perk does.
class PerkChoicePanel final : public ChoicePanel {
public:
    DECLARE_REFLECTION(PerkChoicePanel, ChoicePanel)

protected:
    void OnPanelShown() override;
    void UpdatePreview(const std::string& optionId) override;

private:
    Ref<Label> _previewDescriptionText;
    Ref<Label> _levelNumberText;
    Color _premiumValueColor{1, 235 / 255.f, 4 / 255.f, 1};
    Ptr<LocalizationTextSetter> _preview;
};

}  // namespace game
