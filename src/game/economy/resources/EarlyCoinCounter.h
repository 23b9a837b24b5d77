#pragma once

namespace game {

class ResourceSaveHandler;

/// The coin counter of the first levels. Money that can be spent lies in IResourcesService.
class EarlyCoinCounter final : public Object {
public:
    explicit EarlyCoinCounter(ResourceSaveHandler& record) : _record(record) {}

    Event<> OnResourcesChanged;

    void Initialize();
    void Save();
    int Coins() const { return _coins; }
    void SetCoins(int coins);

private:
    ResourceSaveHandler& _record;
    int _coins = 0;
};

}  // namespace game
