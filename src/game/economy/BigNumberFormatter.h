/*
 * Declares the threshold table, the formatter that searches it and the installer that binds the
 * formatter to its interface.
 */
#pragma once

#include "game/economy/IBigNumberFormatter.h"

namespace game {

struct BigNumberThreshold {
    int Threshold = 0;  // the smallest number that is written so
    int Divisor = 1;
    std::string Suffix;
    REFLECT(BigNumberThreshold, Threshold, Divisor, Suffix)
};

class BigNumberFormatterConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "BigNumberFormatterConfig";

    int SignificantDigits() const { return _significantDigits; }
    /// The first that fits counts.
    const std::vector<BigNumberThreshold>& Thresholds() const { return _thresholds; }
    void OnLoaded() override;

private:
    // Limits the decimals, not the whole digits: with 3, 1234 becomes 1.23k and 123456 becomes
    // 123k.
    int _significantDigits = 3;
    // The largest threshold comes first, since the search stops at the first row that fits; the
    // other way round, 2000000 would be written 2000k.
    std::vector<BigNumberThreshold> _thresholds{{1000000, 1000000, "M"}, {1000, 1000, "k"}};

public:
    REFLECT(BigNumberFormatterConfig, _significantDigits, _thresholds)
};

class BigNumberFormatter final : public Object, public IBigNumberFormatter {
public:
    explicit BigNumberFormatter(ISOLoader& soLoader) : _soLoader(soLoader) {}
    std::string Format(int value) const override;
    void Initialize() override;

private:
    ISOLoader& _soLoader;
    // Null until Initialize, which leaves either the loaded asset or a default one here.
    Ptr<BigNumberFormatterConfig> _config;
};

class BigNumberFormatterProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
