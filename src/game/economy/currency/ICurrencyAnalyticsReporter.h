#pragma once

namespace game {

enum class CurrencyAnalyticsType { None = 0, Soft = 1, Hard = 2 };

/// Hears of all money that comes and goes, with the place where the player got or spent it, and what is there now.
class ICurrencyAnalyticsReporter {
public:
    virtual ~ICurrencyAnalyticsReporter() = default;
    virtual void ReportIncome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) = 0;
    virtual void ReportOutcome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) = 0;
};

}  // namespace game
