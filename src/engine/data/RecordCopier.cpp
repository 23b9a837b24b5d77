/*
 * Copies records field by field along their type descriptions, so that references can be
 * redirected and owned objects duplicated on the way. CopyRecord makes a new object and hands its
 * fields to CopyFields, which calls CopyValue for each; CopyValue comes back to them for nested
 * records and owned objects. A value whose type has a Copy and holds no references skips this
 * walk.
 */
#include "engine/data/RecordCopier.h"

#include "engine/assets/Asset.h"
#include "engine/data/AnyValue.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

/// Values without references inside are copied in one go.
bool HoldsReferences(const ValueType& type) {
    switch (type.Kind) {
        case ValueKind::Reference:
        case ValueKind::Owned:
        case ValueKind::Any:
            return true;
        case ValueKind::List:
        case ValueKind::Optional:
        case ValueKind::Map:
        case ValueKind::Record:
            break;
        default:
            return false;
    }
    static std::unordered_map<const ValueType*, bool> known;
    const auto found = known.find(&type);
    if (found != known.end()) return found->second;
    // True is the careful answer: a record with a list of itself meets this entry, the recursion
    // ends, and both types are copied step by step.
    known[&type] = true;  // a record that contains itself asks again on the way
    bool holds = false;
    if (type.Kind == ValueKind::Record) {
        for (const Field& field : type.Fields().Fields) holds = holds || HoldsReferences(*field.Type);
    } else {
        holds = HoldsReferences(*type.Element());
    }
    return known[&type] = holds;
}

/// Assets and templates are shared; everything else that is owned belongs to the record alone.
bool IsShared(Object& target) {
    return dynamic_cast<Asset*>(&target) || dynamic_cast<Component*>(&target) || dynamic_cast<SceneObject*>(&target);
}

}  // namespace

// Both sides must be constructed records of the described type. Members that the description
// doesn't name keep what `to` had.
void RecordCopier::CopyFields(const TypeDescription& type, const void* from, void* to) {
    for (const Field& field : type.Fields) {
        CopyValue(*field.Type, static_cast<const std::byte*>(from) + field.Offset,
                  static_cast<std::byte*>(to) + field.Offset);
    }
}

Ptr<Object> RecordCopier::CopyRecord(const Object& record) {
    // Looks up the run-time class, so a derived record behind a base reference is copied whole.
    const RegisteredType* type = TypeRegistry::Find(typeid(record));
    if (!type || !type->Make || !type->Fields) {
        throw std::logic_error(std::string(TypeName(record)) +
                               " can't be copied: it isn't registered, or not described");
    }
    Ptr<Object> copy = type->Make();
    // Field offsets count from this address, which needn't be that of the Object.
    void* fields = type->Record(*copy);
    CopyFields(*type->Fields(), type->Record(const_cast<Object&>(record)), fields);
    // Comes last because OnLoaded may use any field. Records held by value don't get this call.
    type->Fields()->Loaded(fields);
    return copy;
}

void RecordCopier::CopyValue(const ValueType& type, const void* from, void* to) {
    // A record that is an Object itself, such as a controller's model, has no copy as a whole either.
    if (type.Copy && !HoldsReferences(type)) return type.Copy(to, from);
    // The operations take changeable values, but those that are called on the source only read.
    void* source = const_cast<void*>(from);
    switch (type.Kind) {
        case ValueKind::Reference: {
            Object* target = type.Reference->Get(from);
            Object* counterpart = target ? CounterpartOf(target) : nullptr;
            // A null target equals its counterpart too, so only a redirected reference goes
            // through Set.
            counterpart == target ? type.Copy(to, from) : void(type.Reference->Set(to, counterpart));
            break;
        }
        case ValueKind::Owned: {
            Object* target = type.Reference->Get(from);
            if (!target || IsShared(*target)) {
                type.Copy(to, from);
            } else {
                // The temporary Ptr keeps the new object alive until Set returns. Two fields that
                // own the same object get a copy each.
                type.Reference->Set(to, CopyRecord(*target).Get());
            }
            break;
        }
        case ValueKind::Record:
            CopyFields(type.Fields(), from, to);
            break;
        case ValueKind::List: {
            const size_t size = type.List->Size(from);
            type.List->Resize(to, size);
            for (size_t i = 0; i < size; ++i)
                CopyValue(*type.Element(), type.List->At(source, i), type.List->At(to, i));
            break;
        }
        case ValueKind::Optional:
            if (const void* value = type.Optional->Get(source)) {
                CopyValue(*type.Element(), value, type.Optional->Emplace(to));
            } else {
                type.Optional->Reset(to);
            }
            break;
        case ValueKind::Map:
            // Keys that only the target had must go. Keys are taken over as they are; only the
            // values pass through CopyValue.
            type.Map->Clear(to);
            for (size_t i = 0; i < type.Map->Size(from); ++i) {
                CopyValue(*type.Element(), type.Map->ValueAt(source, i), type.Map->Entry(to, type.Map->KeyAt(from, i)));
            }
            break;
        case ValueKind::Any: {
            const auto& any = *static_cast<const AnyValue*>(from);
            // The plain copy has the right type to write into; `to` changes only once the contents
            // are done. Without a type there is nothing to walk.
            AnyValue copy = any;
            if (any.Type()) CopyValue(*any.Type(), any.Data(), copy.Data());
            *static_cast<AnyValue*>(to) = std::move(copy);
            break;
        }
        // Reached only by types without a Copy that hold no references; the target stays as it
        // was.
        default:
            break;
    }
}

}  // namespace engine
