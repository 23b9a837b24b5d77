/*
 * Describes the contents of an information plate to reflection and makes copies of it. A copy is a
 * new object, so its fields can be set anew without changing the original.
 */
#include "game/base/inform/InformTriggerData.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "game/localization/LocalizationTextSetter.h"

namespace game {

DEFINE_REFLECTION(InformTriggerData, NoBase, MainSprite, Header, Description, InformType, IsButtonEnabled,
                  IsButtonInteractive, ButtonText)
REGISTER_TYPE(InformTriggerData);

// Copies field by field: one that is added to the class must be added here too, or the copy keeps
// its default.
Ptr<InformTriggerData> InformTriggerData::Copy() const {
    const auto copy = New<InformTriggerData>();
    copy->MainSprite = MainSprite;
    copy->Header = Header;
    copy->Description = Description;
    copy->InformType = InformType;
    copy->IsButtonEnabled = IsButtonEnabled;
    copy->IsButtonInteractive = IsButtonInteractive;
    copy->ButtonText = ButtonText;
    return copy;
}

}  // namespace game
