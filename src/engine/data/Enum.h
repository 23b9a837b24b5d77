#pragma once

#include "engine/data/ForEach.h"

// REFLECT_ENUM(Rarity, Common, Rare, Epic);  after the enumeration, in its namespace.
// Names go into stored settings and texts, so they are never changed.
// REFLECT_FLAGS does the same for an enumeration whose values are combined bit by bit; files list the names.

namespace engine {

struct EnumEntry {
    std::string_view Name;
    int64_t Value;
};

struct EnumDescription {
    std::string_view Name;
    std::span<const EnumEntry> Entries;
    bool IsFlags = false;

    /// Empty for a value without a name.
    std::string_view NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;
};

template <class E>
concept DescribedEnum = std::is_enum_v<E> && requires(E value) { DescribeEnum(value); };

template <DescribedEnum E>
std::string_view NameOf(E value) {
    return DescribeEnum(value).NameOf(static_cast<int64_t>(value));
}

template <DescribedEnum E>
std::optional<E> ValueOf(std::string_view name) {
    const std::optional<int64_t> value = DescribeEnum(E{}).ValueOf(name);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}

/// Ascending.
template <DescribedEnum E>
std::vector<E> ValuesOf();

namespace detail {
std::vector<int64_t> SortedValues(const EnumDescription& description);
}

template <DescribedEnum E>
std::vector<E> ValuesOf() {
    std::vector<E> values;
    for (const int64_t value : detail::SortedValues(DescribeEnum(E{}))) values.push_back(static_cast<E>(value));
    return values;
}

}  // namespace engine

#define REFLECT_ENUM(Type, ...) ENGINE_DESCRIBE_ENUM(Type, false, __VA_ARGS__)
#define REFLECT_FLAGS(Type, ...) ENGINE_DESCRIBE_ENUM(Type, true, __VA_ARGS__)

#define ENGINE_DESCRIBE_ENUM(Type, isFlags, ...)                                                   \
    inline const ::engine::EnumDescription& DescribeEnum(Type) {                                   \
        using enum Type;                                                                           \
        static constexpr auto entries =                                                            \
            std::to_array<::engine::EnumEntry>({ENGINE_FOR_EACH(ENGINE_ENUM_ENTRY, __VA_ARGS__)}); \
        static constexpr ::engine::EnumDescription description{#Type, entries, isFlags};           \
        return description;                                                                        \
    }
#define ENGINE_ENUM_ENTRY(name) ::engine::EnumEntry{#name, static_cast<int64_t>(name)},
