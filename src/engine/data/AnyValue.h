#pragma once

#include "engine/data/ValueType.h"

namespace engine {

/// A value of any type that fields can have, for code that doesn't know the type: constants of event lists, lines of
/// the debug panel.
class AnyValue {
public:
    AnyValue() = default;
    /// Holds the type's default.
    explicit AnyValue(const ValueType& type);
    AnyValue(const AnyValue& other);
    AnyValue(AnyValue&& other) noexcept;
    AnyValue& operator=(AnyValue other) noexcept;
    ~AnyValue();

    /// Null when empty.
    const ValueType* Type() const { return _type; }
    void* Data() { return _data; }
    const void* Data() const { return _data; }

private:
    const ValueType* _type = nullptr;
    void* _data = nullptr;
};

}  // namespace engine
