/*
 * Builds a type's flat field table, the base's fields included, and looks fields up by name.
 */
#include "engine/data/Reflect.h"

namespace engine {

// The min keeps Unnamed from wrapping below zero: 3 fields with 0 counted members give 0.
TypeDescription::TypeDescription(std::string_view name, const TypeDescription* base, size_t baseOffset,
                                 std::span<const Field> ownFields, size_t ownMembers, void (*loaded)(void* record))
    : Name(name), Base(base), Unnamed(ownMembers - std::min(ownFields.size(), ownMembers)), Loaded(loaded) {
    if (base) Fields = base->Fields;
    // Makes offsets count from the derived record: 4 in a base at 8 becomes 12.
    for (Field& field : Fields) field.Offset += static_cast<uint32_t>(baseOffset);
    Fields.insert(Fields.end(), ownFields.begin(), ownFields.end());
}

const Field* TypeDescription::Find(std::string_view name) const {
    const auto found = std::ranges::find(Fields, name, &Field::Name);
    return found == Fields.end() ? nullptr : &*found;
}

}  // namespace engine
