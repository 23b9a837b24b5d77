/*
 * Keeps the tables that lead from names and run-time classes to factories, operations and
 * properties. Static registration objects fill them before main; lookups by member name then merge
 * what a class and its bases registered and cache the result per class. The cache points into the
 * registered vectors and isn't renewed, so the registrations of a class must be complete before
 * its members are first asked for.
 */
#include "engine/data/TypeRegistry.h"

#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>

namespace engine {

namespace {

struct OwnMembers {
    std::vector<Operation> Operations;
    std::vector<Property> Properties;
};

struct AllMembers {
    std::vector<const Operation*> Operations;
    std::vector<const Property*> Properties;
};

// ByType points at values inside ByName, which works because an unordered_map doesn't move its
// elements when it grows. The names are views, so their text must live as long as the registry.
struct Registry {
    std::unordered_map<std::string_view, RegisteredType> ByName;
    std::unordered_map<TypeKey, const RegisteredType*> ByType;
    std::unordered_map<TypeKey, OwnMembers> MembersByType;
    /// Filled when somebody asks for them.
    std::unordered_map<TypeKey, AllMembers> InheritedMembers;
    std::unordered_map<TypeKey, std::string> OtherNames;
};

// Being created at the first call, the registry exists for whichever .cpp file registers first;
// the order of static initialization doesn't matter.
Registry& All() {
    static Registry& registry = *new Registry;  // filled before main, and read until the very end
    return registry;
}

/// Calls with the bases, then with the class itself. C++ keeps the bases of every class for its own dynamic_cast, and
/// the C++ ABI says where.
template <class Visitor>
void ForEachClass(const std::type_info& type, const Visitor& visit) {
    // The ABI uses the first kind for one public, non-virtual base at offset zero and the second
    // for other sets of bases. A class without bases matches neither and is visited alone.
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
        ForEachClass(*single->__base_type, visit);
    } else if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            ForEachClass(*several->__base_info[i].__base_type, visit);
        }
    }
    visit(type);
}

/// What a class registers anew takes the place of its base's.
template <class Member>
void Merge(std::vector<const Member*>& all, const std::vector<Member>& own) {
    for (const Member& member : own) {
        // The replacement keeps the base's position: a base with A and B and a class with B and C
        // give A, the class's B, then C.
        const auto known = std::ranges::find(all, member.Name, &Member::Name);
        known == all.end() ? all.push_back(&member) : void(*known = &member);
    }
}

const AllMembers& MembersOf(const std::type_info& type) {
    // A class for which nothing is registered gets an empty entry, so it isn't walked again
    // either.
    const auto [entry, isNew] = All().InheritedMembers.try_emplace(type);
    if (isNew) {
        ForEachClass(type, [&](const std::type_info& part) {
            const auto own = All().MembersByType.find(part);
            if (own == All().MembersByType.end()) return;
            Merge(entry->second.Operations, own->second.Operations);
            Merge(entry->second.Properties, own->second.Properties);
        });
    }
    return entry->second;
}

template <class Member>
const Member* FindByName(const std::vector<const Member*>& members, std::string_view name) {
    const auto found = std::ranges::find(members, name, &Member::Name);
    return found == members.end() ? nullptr : *found;
}

}  // namespace

const RegisteredType* TypeRegistry::Find(std::string_view name) {
    const auto found = All().ByName.find(name);
    return found == All().ByName.end() ? nullptr : &found->second;
}

// Matches the exact class only: an unregistered class gives null even if its base is registered.
const RegisteredType* TypeRegistry::Find(const std::type_info& type) {
    const auto found = All().ByType.find(type);
    return found == All().ByType.end() ? nullptr : found->second;
}

// Needs no registration, as it walks the bases that C++ itself records.
bool TypeRegistry::IsDerived(const std::type_info& type, const std::type_info& base) {
    bool isDerived = false;
    ForEachClass(type, [&](const std::type_info& candidate) { isDerived |= candidate == base; });
    return isDerived;
}

const Operation* TypeRegistry::FindOperation(const Object& target, std::string_view name) {
    return FindByName(OperationsOf(target), name);
}
const Property* TypeRegistry::FindProperty(const Object& target, std::string_view name) {
    return FindByName(PropertiesOf(target), name);
}
// Serves callers that have a type but no object yet; it shares the cache with the lookups by
// object.
const Property* TypeRegistry::FindProperty(const RegisteredType& type, std::string_view name) {
    return FindByName(MembersOf(*type.Type).Properties, name);
}
const std::vector<const Operation*>& TypeRegistry::OperationsOf(const Object& target) {
    return MembersOf(typeid(target)).Operations;
}
const std::vector<const Property*>& TypeRegistry::PropertiesOf(const Object& target) {
    return MembersOf(typeid(target)).Properties;
}

std::string_view TypeName(const Object& object) {
    if (const RegisteredType* type = TypeRegistry::Find(typeid(object))) return type->Name;
    // The text is stored here because the caller gets only a view of it. It is made once for each
    // class.
    std::string& name = All().OtherNames[typeid(object)];
    if (name.empty()) name = NameOfType(typeid(object));
    return name;
}

namespace detail {

TypeRegistration::TypeRegistration(RegisteredType type) {
    const auto [entry, isNew] = All().ByName.try_emplace(type.Name, type);
    if (!isNew) {
        std::fprintf(stderr, "Two types are registered as \"%s\"; data couldn't tell them apart.\n",
                     std::string(type.Name).c_str());
        std::_Exit(EXIT_FAILURE);  // main hasn't begun: there is nobody to catch an exception
    }
    // emplace doesn't overwrite: a class registered under two names is found by both, but TypeName
    // gives the first.
    All().ByType.emplace(*type.Type, &entry->second);
}

MemberRegistration::MemberRegistration(const std::type_info& type, std::vector<Operation> operations) {
    // Appends, so several CALLABLE lines for one class add up in the order they run.
    std::vector<Operation>& all = All().MembersByType[type].Operations;
    all.insert(all.end(), operations.begin(), operations.end());
}

MemberRegistration::MemberRegistration(const std::type_info& type, Property property) {
    All().MembersByType[type].Properties.push_back(property);
}

}  // namespace detail
}  // namespace engine
