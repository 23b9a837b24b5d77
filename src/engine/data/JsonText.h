#pragma once

#include <bit>

namespace engine::detail {

/// How many of eight bytes stand for themselves in a JSON text: up to a quote, backslash, control or non-ASCII
/// character.
inline size_t CountPlain(const char* eight) {
    constexpr uint64_t Ones = 0x0101010101010101;
    constexpr uint64_t Highs = 0x80 * Ones;
    uint64_t bytes;
    std::memcpy(&bytes, eight, sizeof bytes);
    const auto zeros = [](uint64_t x) { return (x - Ones) & ~x; };
    const uint64_t special =
        (bytes | zeros(bytes ^ '"' * Ones) | zeros(bytes ^ '\\' * Ones) | ((bytes - 0x20 * Ones) & ~bytes)) & Highs;
    return static_cast<size_t>(std::countr_zero(special)) / 8;
}

}  // namespace engine::detail
