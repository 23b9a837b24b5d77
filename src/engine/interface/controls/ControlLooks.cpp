/*
 * Shows a control's state by handing the tint and sprite of the matching look to its graphics;
 * nothing is remembered here.
 */
#include "engine/interface/controls/ControlLooks.h"

#include "engine/drawing/Sprite.h"
#include "engine/interface/graphics/Image.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(StateLook, NoBase, Tint, Sprite)
DEFINE_REFLECTION(ControlLooks, NoBase, Target, Text, Normal, Pressed, Disabled)

void ControlLooks::Show(const Component& control, ControlState state) const {
    const StateLook& look = state == ControlState::Normal    ? Normal
                            : state == ControlState::Pressed ? Pressed
                                                             : Disabled;
    if (Text) Text->SetStateTint(look.Tint);
    // The neighbour is asked for only when no target is set; without either, the text has been
    // tinted all the same.
    const Ref<Graphic> graphic = Target.IsSet() ? Ref<Graphic>(Target) : control.Owner().Get<Graphic>();
    if (!graphic) return;
    graphic->SetStateTint(look.Tint);
    if (const Ref<Image> image = Cast<Image>(graphic)) image->SetStateSprite(look.Sprite);
}

}  // namespace engine
