#pragma once

namespace game {

/// Remembers how much is left of each thing at home.
class ILootableSaveService {
public:
    virtual ~ILootableSaveService() = default;
    /// 0 for what was broken, and that is for ever. None for what nobody has hit yet.
    virtual std::optional<int> TryGetHealth(uint32_t id) const = 0;
    /// Cheap enough for every blow.
    virtual void Save(uint32_t id, int health) = 0;
    /// Everything is whole again when it is loaded the next time.
    virtual void ResetLocationData() = 0;
};

}  // namespace game
