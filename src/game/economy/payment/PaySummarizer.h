#pragma once

#include "game/economy/payment/IPaySummarizer.h"

namespace game {

class PaySummarizer final : public Object, public IPaySummarizer {
public:
    explicit PaySummarizer(All<IPaySummarizerUnit> units) : _units(std::move(units)) {}
    /// Of several units for one kind the last counts.
    void Initialize() override;
    PayList Summarize(const PayList& payData) const override;

private:
    All<IPaySummarizerUnit> _units;
    std::unordered_map<std::type_index, const IPaySummarizerUnit*> _unitsByType;
};

/// The places of the entries are lost.
class GemPaySummarizerUnit final : public Object, public IPaySummarizerUnit {
public:
    const std::type_info& IdentifierType() const override;
    PayList Summarize(const PayList& payData) const override;
};

/// Takes ResourcePayData alone and throws std::bad_cast for other entries: it couldn't merge them into their like.
class ResourcePaySummarizerUnit final : public Object, public IPaySummarizerUnit {
public:
    const std::type_info& IdentifierType() const override;
    PayList Summarize(const PayList& payData) const override;
};

}  // namespace game
