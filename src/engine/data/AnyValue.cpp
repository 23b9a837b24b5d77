/*
 * Keeps one value in raw heap memory and leaves its construction, copying and destruction to its
 * ValueType.
 */
#include "engine/data/AnyValue.h"

#include <new>

namespace engine {

AnyValue::AnyValue(const ValueType& type) : _type(&type), _data(::operator new(type.Size)) { type.Construct(_data); }

AnyValue::AnyValue(const AnyValue& other) {
    if (!other._type) return;
    *this = AnyValue(*other._type);
    // The line above has already constructed a default here, so Copy writes onto a live value.
    _type->Copy(_data, other._data);
}

AnyValue::AnyValue(AnyValue&& other) noexcept
    : _type(std::exchange(other._type, nullptr)), _data(std::exchange(other._data, nullptr)) {}

// The parameter leaves with the old value and destroys it.
AnyValue& AnyValue::operator=(AnyValue other) noexcept {
    std::swap(_type, other._type);
    std::swap(_data, other._data);
    return *this;
}

AnyValue::~AnyValue() {
    if (!_type) return;
    _type->Destroy(_data);
    ::operator delete(_data);
}

}  // namespace engine
