/*
 * Moves a named pointer and mask from one element to another, removing the old parts before new
 * ones are bound.
 */
#include "game/guidance/HandMark.h"

#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

void HandMark::Put(const Ref<SceneObject>& element, const std::string& name, float darkness) {
    if (element == _element && name == _name) return;
    if (_element) {
        // Parts that the element has under other names stay.
        for (const Ref<TutorialPartBase>& part : _element->GetAll<TutorialPartBase>()) {
            if (part->ID() == _name) Destroy(part);
        }
    }
    _element = element;
    _name = name;
    if (element) BindPointerAndMask(*element, name, _parts, true, darkness);
}

}  // namespace game
