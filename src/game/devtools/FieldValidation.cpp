/*
 * Walks the described fields of an object and throws at the first required reference that is
 * missing. With NDEBUG defined the check has an empty body, so callers need no conditions of their
 * own.
 */
#include "game/devtools/FieldValidation.h"

namespace game {

#ifdef NDEBUG

void SerializedFieldValidationDebugHelper::ValidateRequiredSerializeFields(const Object*,
                                                                           std::initializer_list<std::string_view>) {}

#else

namespace {

/// The class that declares the field, not one derived from it.
std::string_view DeclaringType(const TypeDescription& type, std::string_view field) {
    // Climbs as long as the base also knows the field, so the error names the class where a
    // maintainer will find it.
    return type.Base && type.Base->Find(field) ? DeclaringType(*type.Base, field) : type.Name;
}

}  // namespace

void SerializedFieldValidationDebugHelper::ValidateRequiredSerializeFields(
    const Object* owner, std::initializer_list<std::string_view> optional) {
    if (!owner) throw std::logic_error("Serialized field validation: owner is null.");
    const RegisteredType* registered = TypeRegistry::Find(typeid(*owner));
    // A type without a description of its fields passes unchecked.
    if (!registered || !registered->Fields) return;
    const TypeDescription& type = *registered->Fields();
    type.ForEachField(registered->Record(const_cast<Object&>(*owner)), [&](const Field& field, const void* value) {
        // Fields that aren't references, such as numbers, can't be missing, whatever their value.
        const bool isMissing = field.Type->Reference && !field.Type->Reference->Get(value);
        if (!isMissing || std::ranges::find(optional, field.Name) != optional.end()) return;
        throw std::logic_error(std::string(DeclaringType(type, field.Name)) + ": serialized field '" +
                               std::string(field.Name) + "' is required.");
    });
}

#endif

}  // namespace game
