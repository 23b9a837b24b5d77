#pragma once

#include "game/localization/Languages.h"

namespace game {

/// A role that labels play, with its letters in one language: "default", "bold".
struct FontPreset {
    std::string FontTag;
    Ptr<::engine::Font> Font;
    Ptr<::engine::Material> Material;
    DECLARE_REFLECTION(FontPreset)
};

/// The letters of languages that share a script.
struct LocalizationFrontSettings {
    std::vector<GameLanguage> Languages;
    FontPreset DefaultFontToUse;
    std::vector<FontPreset> FontVariants;

    /// The plain font for a tag that it lacks.
    const FontPreset& GetFont(std::string_view fontTag) const;
    DECLARE_REFLECTION(LocalizationFrontSettings)
};

/// Which font a label gets when the language changes: the one of the same tag.
class FontSettings final : public Asset {
public:
    static constexpr std::string_view DefaultTag = "default";

    /// Null: there are no letters for the language.
    const FontPreset* GetFont(GameLanguage language, std::string_view fontTag) const;
    std::string_view GetFontTag(const Ptr<Font>& font, const Ptr<Material>& material) const;

private:
    std::vector<LocalizationFrontSettings> _fontSettings;
    DECLARE_REFLECTION(FontSettings)
};

}  // namespace game
