/*
 * Keeps a choice among texts and shows it in a caption. Opening puts a curtain over the root
 * canvas and a copy of the item for each option beside the original; a click on a copy closes and
 * then sets the value, a press on the curtain only closes. The curtain also serves as the sign
 * that the list is open.
 */
#include "engine/interface/controls/DropDown.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Sprite.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Image.h"
#include "engine/interface/pointer/PointerRaycaster.h"
#include "engine/interface/pointer/PointerTrigger.h"
#include "engine/interface/text/Label.h"
#include "engine/math/Numbers.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(DropDown, NoBase, _value, _options, _caption, _list, _item)
REGISTER_TYPE(DropDown);
PROPERTY(DropDown, Value, SetValue);

namespace {

constexpr int ListOrder = 30000;  // above everything that the game orders

void Lift(SceneObject& object, int order) {
    const Ref<Canvas> canvas = object.GetOrAdd<Canvas>();
    canvas->SetOverrideSorting(true);
    canvas->SetSortingOrder(order);
    object.GetOrAdd<PointerRaycaster>();
}

}  // namespace

void DropDown::SetValue(int value) {
    const int before = _value;
    SetSilently(value);
    // Compared after clamping: with three options and 2 chosen, setting 7 gives 2 again and tells
    // nobody.
    if (_value != before) OnChanged(_value);
}

void DropDown::SetSilently(int value) {
    // The inner maximum keeps the upper bound at 0 when there are no options.
    _value = Clamp(value, 0, std::max(static_cast<int>(_options.size()) - 1, 0));
    if (_caption) _caption->SetText(_options.empty() ? std::string() : _options[_value]);
}

void DropDown::Clear() {
    _options.clear();
    SetSilently(0);
}

void DropDown::Add(const std::vector<std::string>& options) {
    _options.insert(_options.end(), options.begin(), options.end());
    SetSilently(_value);
}

void DropDown::SetParts(const Ref<Label>& caption, const Ref<SceneObject>& list, const Ref<SceneObject>& item) {
    // Before the parts change, as Close hides the list that it finds in _list.
    Close();
    _caption = caption;
    _list = list;
    _item = item;
    SetSilently(_value);
}

void DropDown::Open() {
    if (_curtain || !_list || !_item || _options.empty()) return;
    const Canvas* canvas = RectOf(*this) ? RectOf(*this)->Canvas() : nullptr;
    if (!canvas) return;

    _curtain = CreateObject("Curtain");
    _curtain->SetParent(Ref<SceneObject>(canvas->Root().Owner()), KeepWorld::No);
    _curtain->Add<Image>();
    RectOf(*_curtain)->Stretch();
    _curtain->Add<PointerTrigger>()->Add(PointerKind::Down, Bind<&DropDown::Close>(this));
    // One below the list, so presses beside it land on the curtain and those on it don't.
    Lift(*_curtain, ListOrder - 1);

    // Copies of an inactive item start inactive and are shown once filled; that is why the label
    // search includes inactive ones.
    _item->SetActive(false);
    for (int i = 0; i < static_cast<int>(_options.size()); ++i) {
        const Ref<SceneObject> item = Instantiate(*_item, {.Parent = _item->Parent()});
        if (const Ref<Label> label = item->GetBelow<Label>(Inactive::Include)) label->SetText(_options[i]);
        const auto choose = [this, i] {
            // Closed first, so that listeners of OnChanged can open the list again.
            Close();
            SetValue(i);
        };
        item->GetOrAdd<PointerTrigger>()->Add(PointerKind::Click, Bind(this, choose));
        item->SetActive(true);
        _items.push_back(item);
    }
    _list->SetActive(true);
    Lift(*_list, ListOrder);
}

void DropDown::Close() {
    if (!_curtain.IsSet()) return;
    Destroy(std::exchange(_curtain, {}));
    for (const Ref<SceneObject>& item : std::exchange(_items, {})) Destroy(item);
    if (_list) _list->SetActive(false);
}

}  // namespace engine
