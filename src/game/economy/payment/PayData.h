#pragma once

#include "engine/data/OrderedMap.h"
#include "game/economy/payment/IPayData.h"
#include "game/economy/resources/ResourceData.h"

// The two kinds of price entries. An amount below 0 counts as 0.

namespace game {

class BaseGemPayData : public Object, public IPayData {
public:
    static constexpr std::string_view DefaultPlace = "gem_pay";

    BaseGemPayData() = default;
    explicit BaseGemPayData(std::string place) : _place(std::move(place)) {}

    const std::type_info& IdentificationType() const override { return typeid(BaseGemPayData); }
    std::string ToDebugLog() const override;
    /// Where the analytics say that the gems went.
    std::string_view Place() const { return _place.empty() ? DefaultPlace : _place; }
    virtual int GetAmount() const = 0;

private:
    std::string _place;

public:
    REFLECT(BaseGemPayData, _place)
};

class GemPayData final : public BaseGemPayData {
public:
    GemPayData() = default;
    explicit GemPayData(int amount, std::string place = {}) : BaseGemPayData(std::move(place)), _amount(amount) {}
    int GetAmount() const override { return _amount; }

private:
    int _amount = 0;

public:
    REFLECT_DERIVED(GemPayData, BaseGemPayData, _amount)
};

class BaseResourcePayData : public Object, public IPayData {
public:
    const std::type_info& IdentificationType() const override { return typeid(BaseResourcePayData); }
    std::string ToDebugLog() const override;
    /// The resource's id.
    virtual int GetResource() const = 0;
    virtual int GetAmount() const = 0;
};

class ResourcePayData final : public BaseResourcePayData {
public:
    ResourcePayData() = default;
    ResourcePayData(Ptr<::game::ResourceData> resourceData, int amount)
        : _resourceData(std::move(resourceData)), _amount(amount) {}

    const Ptr<::game::ResourceData>& ResourceData() const { return _resourceData; }
    int GetResource() const override { return _resourceData->ID; }
    int GetAmount() const override { return _amount; }

private:
    Ptr<::game::ResourceData> _resourceData;
    int _amount = 0;

public:
    REFLECT(ResourcePayData, AS(_resourceData, "Resource"), _amount)
};

namespace detail {
[[noreturn]] void ThrowWrongKind(const IPayData& entry, const std::type_info& kind);
}

/// The entries whose kind TKind names, in their order.
template <class TKind>
std::vector<Ptr<TKind>> EntriesOf(const PayList& payData) {
    std::vector<Ptr<TKind>> found;
    for (const Ptr<IPayData>& entry : payData) {
        if (entry->IdentificationType() != typeid(TKind)) continue;
        found.push_back(Cast<TKind>(entry));
        if (!found.back()) detail::ThrowWrongKind(*entry, typeid(TKind));
    }
    return found;
}

/// In the order in which the kinds occur.
OrderedMap<std::type_index, PayList> GroupedByKind(const PayList& payData);

/// What all gem entries cost together.
int64_t GemsIn(const PayList& payData);
/// What each resource costs, by its id; gem entries don't count.
OrderedMap<int, int64_t> ResourcesIn(const PayList& payData);

}  // namespace game
