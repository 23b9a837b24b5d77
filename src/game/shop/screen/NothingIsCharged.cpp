#include "engine/phone/IStore.h"

namespace game {

/// Beside the text that says so: shown only where that is true.
class NothingIsCharged final : public Component {
public:
    void Construct(IStore& store) { _store = &store; }
    void OnEnable() override { Owner().Get<Label>()->SetEnabled(_store->IsForNothing()); }

private:
    IStore* _store = nullptr;
    REFLECT(NothingIsCharged)
};
REGISTER_TYPE(NothingIsCharged);

}  // namespace game
