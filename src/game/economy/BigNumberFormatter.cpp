/*
 * Shortens integers by a table from an asset. Initialize must run before Format, which reads the
 * table without a null check.
 */
#include "game/economy/BigNumberFormatter.h"

#include "game/assets/SOLoader.h"

namespace game {

REGISTER_TYPE(BigNumberFormatterConfig);

void BigNumberFormatterConfig::OnLoaded() {
    const auto isBroken = [](const BigNumberThreshold& row) { return row.Divisor <= 0; };
    // Format divides by it: zero would give infinity, and a negative one would turn the sign.
    if (std::erase_if(_thresholds, isBroken) > 0)
        Log::Error(Key() + ": a Divisor must be above 0; the row is left out");
}

void BigNumberFormatter::Initialize() {
    _config = _soLoader.Load<BigNumberFormatterConfig>(BigNumberFormatterConfig::ConfigKey);
    // Without the asset, the rows built into the class are used.
    if (!_config) _config = New<BigNumberFormatterConfig>();
}

std::string BigNumberFormatter::Format(int value) const {
    const std::vector<BigNumberThreshold>& rows = _config->Thresholds();
    const auto row =
        std::ranges::find_if(rows, [&](const BigNumberThreshold& each) { return value >= each.Threshold; });
    // With the default rows, 999 and negative numbers are written in full.
    if (row == rows.end()) return std::to_string(value);

    const float scaled = static_cast<float>(value) / static_cast<float>(row->Divisor);
    int decimals = std::max(_config->SignificantDigits() - 1, 0);
    // Each whole digit after the first costs a decimal: with 3 digits, 12345 scales to 12.345,
    // keeps one decimal and becomes 12.3k.
    for (float rest = scaled; rest >= 10 && decimals > 0; rest /= 10) --decimals;
    return engine::Format(engine::Format("{{0:F{0}}}", decimals), scaled) + row->Suffix;
}

void BigNumberFormatterProjectInstaller::Install(Container& container) {
    container.Bind<IBigNumberFormatter>().To<BigNumberFormatter>().Single();
}

}  // namespace game
