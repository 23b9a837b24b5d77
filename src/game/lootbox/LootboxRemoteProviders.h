#pragma once

// Tables of the lootboxes as the publisher tunes them: JSON texts that the lootboxes decode. None leaves them their
// own.

namespace game {

class ILootboxDropRemoteProvider {
public:
    virtual ~ILootboxDropRemoteProvider() = default;
    virtual std::optional<std::string> GetRemoteJson() const = 0;
};
class ILootboxShopGuaranteeRemoteProvider {
public:
    virtual ~ILootboxShopGuaranteeRemoteProvider() = default;
    virtual std::optional<std::string> GetRemoteJson() const = 0;
};

}  // namespace game
