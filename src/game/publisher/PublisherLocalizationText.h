#pragma once

namespace game {

enum class TextTransformation { AsIs = 0, ToLower = 1, ToUpper = 2 };
REFLECT_ENUM(TextTransformation, AsIs, ToLower, ToUpper)

/// Writes one of PublisherLocalization's texts into a label; without it the designer's stays.
class PublisherLocalizationText final : public Component {
public:
    void OnStart() override { UpdateText(); }
    void FillUnset() override;
    void UpdateText();

private:
    Ref<Label> _label;  // unset: the one beside it
    std::string _key;
    TextTransformation _textTransformation = TextTransformation::AsIs;
    DECLARE_REFLECTION(PublisherLocalizationText)
};

}  // namespace game
