#pragma once

#include "engine/data/Reflect.h"
#include "engine/events/Event.h"
#include "engine/objects/Component.h"

namespace engine {

class Button;
class Label;

/// Asks before something is sold, as a phone's store does: a slip buys nothing.
class StoreSheet final : public Component {
public:
    /// Over everything else. Nothing happens when she says no.
    static Ref<StoreSheet> Ask(const std::string& price, Delegate<void()> onBuy);
    void OnEnable() override;
    void OnUpdate() override;

    DECLARE_REFLECTION(StoreSheet)

private:
    void Close();

    Ref<Label> _price;
    Ref<Button> _buy;
    Ref<Button> _leave;
    Delegate<void()> _onBuy;
};

}  // namespace engine
