#pragma once

namespace game {

/// The layouts that the panel has.
enum class InformType { DefaultInfo = 0, UnitRequire = 1, Iq = 2 };
REFLECT_ENUM(InformType, DefaultInfo, UnitRequire, Iq)

/// What a place says on its panel. Places and panel know each other by it.
class InformTriggerData final : public Asset {
public:
    Ptr<Sprite> MainSprite;
    Ptr<LocalizationTextSetter> Header;
    Ptr<LocalizationTextSetter> Description;
    ::game::InformType InformType = ::game::InformType::DefaultInfo;
    bool IsButtonEnabled = false;
    bool IsButtonInteractive = true;  // a grey one can be pressed all the same, and leads to what is missing
    Ptr<LocalizationTextSetter> ButtonText;
    DECLARE_REFLECTION(InformTriggerData)
};

}  // namespace game
