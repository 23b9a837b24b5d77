/*
 * Merges a price kind by kind: the entries are grouped, each group goes to the unit for its kind,
 * and the results are joined in the order in which the kinds first occur. Initialize must run
 * before Summarize, or no unit is found and the entries come back grouped but unmerged.
 */
#include "game/economy/payment/PaySummarizer.h"

#include "game/economy/payment/PayData.h"

namespace game {

void PaySummarizer::Initialize() {
    for (const IPaySummarizerUnit& unit : _units) _unitsByType[unit.IdentifierType()] = &unit;
}

PayList PaySummarizer::Summarize(const PayList& payData) const {
    PayList merged;
    for (const auto& [kind, entries] : GroupedByKind(payData)) {
        const auto unit = _unitsByType.find(kind);
        const PayList own = unit == _unitsByType.end() ? entries : unit->second->Summarize(entries);
        merged.insert(merged.end(), own.begin(), own.end());
    }
    return merged;
}

const std::type_info& GemPaySummarizerUnit::IdentifierType() const { return typeid(BaseGemPayData); }

PayList GemPaySummarizerUnit::Summarize(const PayList& payData) const {
    // Entries of 30 and 20 become one of 50, which reports the default place.
    return {New<GemPayData>(TruncateToInt(static_cast<double>(GemsIn(payData))))};
}

const std::type_info& ResourcePaySummarizerUnit::IdentifierType() const { return typeid(BaseResourcePayData); }

PayList ResourcePaySummarizerUnit::Summarize(const PayList& payData) const {
    OrderedMap<int, Ptr<ResourceData>> resources;
    for (const Ptr<IPayData>& entry : payData) {
        const auto& resource = dynamic_cast<const ResourcePayData&>(*entry);
        // Of several entries with one id, the first supplies the resource data for the merged
        // entry.
        resources.try_emplace(resource.GetResource(), resource.ResourceData());
    }
    PayList merged;
    for (const auto& [id, amount] : ResourcesIn(payData)) {
        merged.push_back(New<ResourcePayData>(resources.at(id), TruncateToInt(static_cast<double>(amount))));
    }
    return merged;
}

}  // namespace game
