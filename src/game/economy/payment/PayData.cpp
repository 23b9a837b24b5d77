/*
 * Writes price entries to the log, groups them by kind and adds them up. The payment modules and
 * summarizer units build on these sums, which are 64 bits wide so that int amounts don't overflow
 * when added; whoever needs an int has to narrow them.
 */
#include "game/economy/payment/PayData.h"

namespace game {

REGISTER_TYPE(GemPayData);
REGISTER_TYPE(ResourcePayData);

std::string BaseGemPayData::ToDebugLog() const {
    return Format("{0} Amount:{1} Place:{2}", TypeName(*this), GetAmount(), Place());
}
std::string BaseResourcePayData::ToDebugLog() const {
    return Format("{0} Resource ID:{1} Amount:{2}", TypeName(*this), GetResource(), GetAmount());
}

void detail::ThrowWrongKind(const IPayData& entry, const std::type_info& kind) {
    throw std::logic_error(
        Format("PayData '{0}' has IdentificationType '{1}', but does not implement/derive from '{1}'.",
               NameOfType(typeid(entry)), NameOfType(kind)));
}

OrderedMap<std::type_index, PayList> GroupedByKind(const PayList& payData) {
    OrderedMap<std::type_index, PayList> groups;
    for (const Ptr<IPayData>& entry : payData) groups[entry->IdentificationType()].push_back(entry);
    return groups;
}

int64_t GemsIn(const PayList& payData) {
    int64_t total = 0;
    // Each entry is clamped, not the sum, so a negative one can't make others cheaper: 50 and -20
    // cost 50, not 30.
    for (const Ptr<BaseGemPayData>& entry : EntriesOf<BaseGemPayData>(payData))
        total += std::max(entry->GetAmount(), 0);
    return total;
}

OrderedMap<int, int64_t> ResourcesIn(const PayList& payData) {
    OrderedMap<int, int64_t> totals;
    for (const Ptr<BaseResourcePayData>& entry : EntriesOf<BaseResourcePayData>(payData)) {
        // An id with no positive amount stays in the map with a total of 0.
        totals[entry->GetResource()] += std::max(entry->GetAmount(), 0);
    }
    return totals;
}

}  // namespace game
