#pragma once

#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/objects/Component.h"

namespace engine {

class Label;
class SceneObject;

/// One choice of several. A click opens the list; a press anywhere else closes it.
class DropDown final : public Component, public IPointerClick {
public:
    /// The place of the choice. Kept within the list.
    int Value() const { return _value; }
    void SetValue(int value);
    void SetSilently(int value);
    /// Puts the value to 0, silently.
    void Clear();
    void Add(const std::vector<std::string>& options);
    const std::vector<std::string>& Options() const { return _options; }
    /// Only when the value really changes, by the player or by code, inside the write.
    Event<int> OnChanged;

    /// What it is made of. The label shows the choice, the list is shown while it is open, and the item in the list is
    /// copied for each option; its first label shows the text.
    void SetParts(const Ref<Label>& caption, const Ref<SceneObject>& list, const Ref<SceneObject>& item);

    void Open();
    void Close();
    void OnPointerClick(const PointerEvent&) override { Open(); }
    void OnEnable() override { SetSilently(_value); }
    void OnDisable() override { Close(); }

    DECLARE_REFLECTION(DropDown)

private:
    int _value = 0;
    std::vector<std::string> _options;
    Ref<Label> _caption;
    Ref<SceneObject> _list;
    Ref<SceneObject> _item;
    std::vector<Ref<SceneObject>> _items;
    Ref<SceneObject> _curtain;  // behind the open list, over everything else
};

}  // namespace engine
