#pragma once

namespace game {

/// Writes large counts short: 1234 as 1.23k.
class IBigNumberFormatter {
public:
    virtual ~IBigNumberFormatter() = default;
    virtual std::string Format(int value) const = 0;
    virtual void Initialize() = 0;
};

}  // namespace game
