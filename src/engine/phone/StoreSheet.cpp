/*
 * Shows a price and waits for yes or no. Ask fills in the sheet and keeps the delegate; the buy
 * button calls it and closes, while the leave button and Escape only close.
 */
#include "engine/phone/StoreSheet.h"

#include "engine/data/TypeRegistry.h"
#include "engine/input/Input.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/text/Label.h"
#include "engine/objects/SceneObject.h"
#include "engine/phone/AboveTheGame.h"
#include "engine/time/Timers.h"

namespace engine {

DEFINE_REFLECTION(StoreSheet, NoBase, _price, _buy, _leave)
REGISTER_TYPE(StoreSheet);

Ref<StoreSheet> StoreSheet::Ask(const std::string& price, Delegate<void()> onBuy) {
    const Ref<SceneObject> object = PlaceAboveTheGame("Interface/Store/Sheet");
    if (!object) return nullptr;
    const Ref<StoreSheet> sheet = object->Get<StoreSheet>();
    sheet->_price->SetText(price);
    sheet->_onBuy = std::move(onBuy);
    return sheet;
}

void StoreSheet::OnEnable() {
    constexpr double LongerThanADoubleTap = 0.5;
    _buy->SetInteractable(false);
    // The second tap of a double tap that opened the sheet must not buy. Unscaled time keeps the
    // wait running while the game's own clock stands still.
    After(LongerThanADoubleTap, Bind(this, [this] { _buy->SetInteractable(true); }), ClockKind::Unscaled);
    _buy->OnClick.AddUnique(Bind(this, [this] {
        // Called before Close, which destroys the object that holds the delegate.
        _onBuy();
        Close();
    }));
    _leave->OnClick.AddUnique(Bind<&StoreSheet::Close>(this));
}

void StoreSheet::OnUpdate() {
    const Input* input = Input::Current();
    if (input && input->KeyDown(Key::Escape)) Close();
}

void StoreSheet::Close() { Destroy(Ref<Object>(&Owner())); }

}  // namespace engine
