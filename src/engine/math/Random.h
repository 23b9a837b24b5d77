#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// The same seed gives the same draws on every machine. The order of draws is part of a rule: make one draw to a
/// statement, for the order in which arguments are computed isn't fixed.
class Random {
public:
    /// The game's one source. It starts with a fresh seed; tests set it.
    static Random& Shared();

    explicit Random(uint64_t seed) : _state(seed) {}
    void Seed(uint64_t seed) { _state = seed; }
    static uint64_t FreshSeed();
    /// Everything drawn from now on follows from this seed, fresh seeds too: a test that failed fails again.
    static void Repeat(uint64_t seed);

    /// Both ends can come.
    float Range(float a, float b);
    /// b can't come; b <= a gives a.
    int Range(int a, int b);
    /// Anywhere inside, with a radius of 1.
    Vector3 InsideSphere();
    Vector2 InsideCircle();

    /// None out of an empty list.
    template <class List>
    std::optional<typename List::value_type> Pick(const List& list) {
        if (list.empty()) return std::nullopt;
        return list[Range(0, static_cast<int>(list.size()))];
    }
    /// By weights: an entry of weight 2 comes twice as often as one of weight 1. None when nothing weighs more than 0.
    ///
    ///     random.Pick(drops, &Drop::Weight)
    template <class List, class WeightOf>
    std::optional<typename List::value_type> Pick(const List& list, WeightOf&& weightOf) {
        const auto weigh = [&](const auto& entry) {
            return std::max(0.f, static_cast<float>(std::invoke(weightOf, entry)));
        };
        float total = 0;
        for (const auto& entry : list) total += weigh(entry);
        if (total <= 0) return std::nullopt;
        float left = Range(0.f, total);
        const typename List::value_type* last = nullptr;  // rounding may leave a little after it
        for (const auto& entry : list) {
            const float weight = weigh(entry);
            if (weight <= 0) continue;
            last = &entry;
            if ((left -= weight) <= 0) break;
        }
        return *last;
    }
    template <class List>
    void Shuffle(List& list) {
        using std::swap;
        for (int n = static_cast<int>(list.size()); n >= 2; --n) swap(list[n - 1], list[Range(0, n)]);
    }

private:
    static Random& Seeds();
    uint64_t Next();
    uint64_t _state;
};

}  // namespace engine
