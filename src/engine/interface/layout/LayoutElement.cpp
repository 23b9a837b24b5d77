/*
 * Makes the overrides known to reflection; the setters in the header ask for a new layout.
 */
#include "engine/interface/layout/LayoutElement.h"

#include "engine/data/TypeRegistry.h"

namespace engine {

DEFINE_REFLECTION(LayoutElement, NoBase, _minWidth, _minHeight, _preferredWidth, _preferredHeight, _flexibleWidth,
                  _flexibleHeight, _ignoreLayout)
REGISTER_TYPE(LayoutElement);

}  // namespace engine
