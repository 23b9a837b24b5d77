#include "engine/interface/layout/LayoutElement.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(LayoutElement, NoBase, AS(_minWidth, "MinWidth"), AS(_minHeight, "MinHeight"),
                  AS(_preferredWidth, "PreferredWidth"), AS(_preferredHeight, "PreferredHeight"),
                  AS(_flexibleWidth, "FlexibleWidth"), AS(_flexibleHeight, "FlexibleHeight"),
                  AS(_ignoreLayout, "IgnoreLayout"))
REGISTER_TYPE(LayoutElement);

}  // namespace engine
