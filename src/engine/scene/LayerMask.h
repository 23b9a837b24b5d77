#pragma once

#include "engine/data/CustomValue.h"

namespace engine {

/// Some of the 32 layers: bit n stands for layer n. In files a list of layer names.
struct LayerMask {
    uint32_t Bits = 0;

    static const LayerMask All;
    static const LayerMask None;
    static constexpr LayerMask Of(int layer) { return {uint32_t{1} << layer}; }

    constexpr bool Has(int layer) const { return (Bits >> layer & 1) != 0; }

    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return {a.Bits | b.Bits}; }
    friend constexpr LayerMask operator&(LayerMask a, LayerMask b) { return {a.Bits & b.Bits}; }
    friend constexpr LayerMask operator~(LayerMask a) { return {~a.Bits}; }
    friend constexpr bool operator==(LayerMask a, LayerMask b) = default;
};

constexpr LayerMask LayerMask::All{~uint32_t{0}};
constexpr LayerMask LayerMask::None{0};

template <>
struct CustomValue<LayerMask> {
    static const CustomOperations Operations;
};

}  // namespace engine
