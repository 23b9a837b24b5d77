#pragma once

#include "game/economy/payment/IPayData.h"

namespace game {

/// Merges the entries of one kind.
class IPaySummarizerUnit {
public:
    virtual ~IPaySummarizerUnit() = default;
    virtual const std::type_info& IdentifierType() const = 0;
    virtual PayList Summarize(const PayList& payData) const = 0;
};

/// Makes one price of a price from several sources: one entry for the gems, one for each resource. Entries of kinds
/// that it doesn't know stay as they are.
class IPaySummarizer {
public:
    virtual ~IPaySummarizer() = default;
    virtual void Initialize() = 0;
    virtual PayList Summarize(const PayList& payData) const = 0;
};

}  // namespace game
