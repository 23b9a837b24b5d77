/*
 * Finds the font for a language and a tag, and the tag for a font in use. A label can thus change
 * language: GetFontTag tells its role from its present font, and GetFont gives the font for that
 * role in the new language.
 */
#include "game/localization/FontSettings.h"

#include "engine/drawing/Material.h"
#include "engine/interface/Font.h"

namespace game {

DEFINE_REFLECTION(FontPreset, NoBase, FontTag, Font, Material)
DEFINE_REFLECTION(LocalizationFrontSettings, NoBase, Languages, DefaultFontToUse, FontVariants)
DEFINE_REFLECTION(FontSettings, NoBase, _fontSettings)
REGISTER_TYPE(FontSettings);

const FontPreset& LocalizationFrontSettings::GetFont(std::string_view fontTag) const {
    const auto found = std::ranges::find(FontVariants, fontTag, &FontPreset::FontTag);
    return found == FontVariants.end() ? DefaultFontToUse : *found;
}

// The first group that lists the language decides. The pointer leads into these settings and is
// valid while they stay unchanged.
const FontPreset* FontSettings::GetFont(GameLanguage language, std::string_view fontTag) const {
    const auto found = std::ranges::find_if(_fontSettings, [language](const LocalizationFrontSettings& fonts) {
        return std::ranges::count(fonts.Languages, language) > 0;
    });
    return found == _fontSettings.end() ? nullptr : &found->GetFont(fontTag);
}

std::string_view FontSettings::GetFontTag(const Ptr<Font>& font, const Ptr<Material>& material) const {
    for (const LocalizationFrontSettings& fonts : _fontSettings) {
        // Font and material must both match. Only the variants are searched, so a group's default
        // font falls through to DefaultTag.
        const auto found = std::ranges::find_if(fonts.FontVariants, [&](const FontPreset& preset) {
            return preset.Font == font && preset.Material == material;
        });
        if (found != fonts.FontVariants.end()) return found->FontTag;
    }
    return DefaultTag;
}

}  // namespace game
