#pragma once

#include "engine/data/CustomValue.h"

namespace engine {

/// Anything between two numbers. Files write a single number where both are the same.
struct FloatRange {
    float Min = 0;
    float Max = 0;

    constexpr FloatRange() = default;
    constexpr FloatRange(float value) : Min(value), Max(value) {}
    constexpr FloatRange(float min, float max) : Min(min), Max(max) {}

    friend constexpr bool operator==(const FloatRange& a, const FloatRange& b) = default;
};

template <>
struct CustomValue<FloatRange> {
    static const CustomOperations Operations;
};

}  // namespace engine
