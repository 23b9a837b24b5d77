#pragma once

#include "game/progression/PerkType.h"

namespace game {

/// Whether a perk gives a flat amount or a share.
enum class Bonus { Value, Percentage };
REFLECT_ENUM(Bonus, Value, Percentage);

/// What all perks of a kind have in common.
class GeneralPerk final : public Asset {
public:
    ::game::PerkType PerkType = ::game::PerkType::GunDamage;
    Ptr<Sprite> Icon;
    /// Its placeholders are what the perk is about, and its value.
    Ptr<LocalizationTextFormatToLocalizationText> LocalizationDescription;
    DECLARE_REFLECTION(GeneralPerk)
};

/// One that a level offers, or that a unit of the crew brings.
class Perk : public Asset {
public:
    /// Within its level. Stored in saves: it never changes, and another perk gets another one.
    int ID() const { return _id; }
    const Ptr<GeneralPerk>& General() const { return _generalPerk; }
    ::game::PerkType PerkType() const { return _generalPerk->PerkType; }
    ::game::Bonus Bonus() const { return _bonus; }
    int BonusValue() const { return _bonusValue; }
    float BonusPercentage() const { return _bonusPercentage; }  // 10 means 10 %

    /// "+8%", for cards.
    std::string ValueText(std::optional<Color> color = {}) const;
    /// What it does, with the value in it. Shared: whoever wants to change it takes a copy.
    Ptr<LocalizationTextFormatToLocalizationText> GetTextSetter(std::optional<Color> color = {}) const;

protected:
    /// What it is about, for the first placeholder of its text. Empty for those that are about everything.
    virtual std::string Subject() const { return {}; }

private:
    Ptr<GeneralPerk> _generalPerk;
    int _id = 0;
    bool _isPositiveAffect = true;  // only the sign that players see
    ::game::Bonus _bonus = ::game::Bonus::Percentage;
    int _bonusValue = 0;
    float _bonusPercentage = 0;
    mutable Ptr<LocalizationTextFormatToLocalizationText> _text;
    mutable std::string _textValue;
    DECLARE_REFLECTION(Perk)
};

/// Only for one resource.
class ResourcePerk final : public Perk {
public:
    bool IsResource(const Ptr<ResourceData>& resource) const { return _resource == resource; }

protected:
    std::string Subject() const override;

private:
    Ptr<ResourceData> _resource;
    DECLARE_REFLECTION(ResourcePerk, Perk)
};

/// Only for one recipe.
class CraftSpeed final : public Perk {
public:
    /// Empty without a recipe.
    std::string_view CraftId() const;

protected:
    std::string Subject() const override;

private:
    Ptr<CraftData> _craftData;
    DECLARE_REFLECTION(CraftSpeed, Perk)
};

}  // namespace game
