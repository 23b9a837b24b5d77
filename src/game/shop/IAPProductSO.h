#pragma once

#include "engine/phone/IStore.h"

namespace game {

/// Something that the store sells for money: a file in content/Products/ for each. What it gives says a family
/// (IAPRewardSource), what it costs the store.
class IAPProductSO final : public Asset {
public:
    static constexpr std::string_view Folder = "Products";

    /// In the store, in saves and in remote tables: the file's name.
    std::string Id() const { return std::string(Name()); }
    ProductKind Type = ProductKind::Consumable;
    /// What players read: a text, or the code of one.
    std::string PackName;
    REFLECT(IAPProductSO, Type, PackName)
};

}  // namespace game
