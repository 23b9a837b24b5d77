/*
 * Writes values known only by a ValueType and an address, and lays JSON texts over such values.
 * Json::Write picks the form by the kind of the type and calls itself for elements, fields and
 * owned objects, so that one JsonWriter receives the whole tree in order. Json::ReadInto first
 * parses the complete text into a JsonDocument and then lets a JsonReader walk it. A malformed
 * text therefore throws before the value is touched.
 */
#include "engine/data/Json.h"

#include "engine/data/AnyValue.h"
#include "engine/data/DataError.h"
#include "engine/data/JsonReader.h"
#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"

namespace engine {

namespace {

// Copies the bytes, since behind the address may be an enumeration or another type of the same
// size, which mustn't be read through a pointer to T.
template <class T>
T Load(const void* value) {
    T loaded;
    std::memcpy(&loaded, value, sizeof loaded);
    return loaded;
}

// An unsigned value of eight bytes comes back with the same bits, so 18446744073709551615 appears
// as -1. WriteWhole casts it back before writing.
int64_t WholeOf(const ValueType& type, const void* value) {
    switch (type.Size) {
        case 1:
            return type.IsSigned ? Load<int8_t>(value) : Load<uint8_t>(value);
        case 2:
            return type.IsSigned ? Load<int16_t>(value) : Load<uint16_t>(value);
        case 4:
            return type.IsSigned ? Load<int32_t>(value) : int64_t{Load<uint32_t>(value)};
        default:
            return Load<int64_t>(value);
    }
}

void WriteWhole(const ValueType& type, const void* value, JsonWriter& writer) {
    const int64_t whole = WholeOf(type, value);
    type.IsSigned || type.Size < 8 ? writer.Integer(whole) : writer.Unsigned(static_cast<uint64_t>(whole));
}

void WriteEnum(const ValueType& type, const void* value, JsonWriter& writer) {
    const std::string_view name =
        writer.NamesEnumerations ? type.Enumeration()->NameOf(WholeOf(type, value)) : std::string_view();
    // The number is written when the writer doesn't want names, and also when the value has none.
    name.empty() ? WriteWhole(type, value, writer) : writer.Text(name);
}

void WriteFields(const TypeDescription& type, const void* record, JsonWriter& writer) {
    type.ForEachField(record, [&](const Field& field, const void* value) {
        // An absent optional leaves no member at all. Optional texts are the exception: they go on
        // to Json::Write, which writes "" for them.
        if (field.Type->Kind == ValueKind::Optional && !field.Type->Optional->Get(const_cast<void*>(value)) &&
            field.Type->Element()->Kind != ValueKind::Text) {
            return;
        }
        writer.Name(field.Name);
        Json::Write(*field.Type, value, writer);
    });
}

void WriteObject(Object* object, JsonWriter& writer) {
    if (!object) return writer.Null();
    // Looked up by the type the object really has, not the one it is held by, because "type" must
    // let JsonReader make the same kind again.
    const RegisteredType* type = TypeRegistry::Find(typeid(*object));
    if (!type) throw std::logic_error(NameOfType(typeid(*object)) + " isn't registered, so it couldn't be read again");
    writer.BeginObject();
    writer.Name("type");
    writer.Text(type->Name);
    if (type->Fields) WriteFields(*type->Fields(), type->Record(*object), writer);
    writer.EndObject();
}

std::string NameOf(const ValueType& type) {
    return type.Kind == ValueKind::Record ? std::string(type.Fields().Name) : "JSON";
}

}  // namespace

void Json::Write(const ValueType& type, const void* value, JsonWriter& writer) {
    // Comes before the kind: a type with its own writer may be of any kind.
    if (type.Custom) return type.Custom->Write(value, writer);
    switch (type.Kind) {
        case ValueKind::Bool:
            return writer.Bool(*static_cast<const bool*>(value));
        case ValueKind::Integer:
            return WriteWhole(type, value, writer);
        case ValueKind::Enum:
            return WriteEnum(type, value, writer);
        case ValueKind::Float:
            return type.Size == sizeof(float) ? writer.Float(*static_cast<const float*>(value))
                                              : writer.Double(*static_cast<const double*>(value));
        case ValueKind::Text:
            return writer.Text(*static_cast<const std::string*>(value));
        case ValueKind::Record:
            writer.BeginObject();
            WriteFields(type.Fields(), value, writer);
            return writer.EndObject();
        case ValueKind::List: {
            void* list = const_cast<void*>(value);
            const size_t size = type.List->Size(list);
            const ValueType& elementType = *type.Element();
            // Elements lie side by side, elementType.Size bytes apart, so the first address is
            // enough. An empty list has no first element to ask for.
            const std::byte* element = size ? static_cast<const std::byte*>(type.List->At(list, 0)) : nullptr;
            writer.BeginList();
            for (size_t i = 0; i < size; ++i) Write(elementType, element + i * elementType.Size, writer);
            return writer.EndList();
        }
        case ValueKind::Optional:
            // A present value is written as the element itself, without a wrapper.
            if (const void* present = type.Optional->Get(const_cast<void*>(value))) {
                return Write(*type.Element(), present, writer);
            }
            return type.Element()->Kind == ValueKind::Text ? writer.Text("") : writer.Null();
        case ValueKind::Map:
            writer.BeginObject();
            for (size_t i = 0; i < type.Map->Size(value); ++i) {
                writer.Name(type.Map->KeyAt(value, i));
                Write(*type.Element(), type.Map->ValueAt(const_cast<void*>(value), i), writer);
            }
            return writer.EndObject();
        case ValueKind::Reference:
            return writer.Null();  // what it refers to is no data
        case ValueKind::Owned:
            return WriteObject(type.Reference->Get(value), writer);
        case ValueKind::Any: {
            const auto& any = *static_cast<const AnyValue*>(value);
            return any.Type() ? Write(*any.Type(), any.Data(), writer) : writer.Null();
        }
        case ValueKind::Custom:
            break;  // above
    }
}

void Json::ReadInto(std::string_view text, const ValueType& type, void* value, Mode mode) {
    // A blank text has to leave here, as JsonDocument would throw on it for lack of a value.
    if (std::ranges::all_of(text, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; })) return;
    const JsonDocument document(text);
    JsonReader reader(document, mode);
    // Player data is read straight into the value: what doesn't fit is passed over and the rest
    // still arrives. Three problems make one warning with the first of them and "; 2 more like
    // it".
    if (mode != Mode::Content) {
        reader.ReadValue(document.Root(), type, value);
        if (!reader.HasProblems()) return;
        const std::string others =
            reader.ProblemCount() > 1 ? "; " + std::to_string(reader.ProblemCount() - 1) + " more like it" : "";
        return Log::Warning(NameOf(type) + ": " + reader.Problems().front() + "; the default stays" + others);
    }
    AnyValue trial(type);  // so that a text with mistakes leaves the value as it is
    reader.ReadValue(document.Root(), type, trial.Data());
    if (reader.HasProblems()) {
        std::string message;
        for (const std::string& problem : reader.Problems()) message += (message.empty() ? "" : "\n") + problem;
        throw DataError(message);
    }
    // The second pass over the same document fills the real value. Whatever reading calls, such as
    // Loaded of a record or Resolve of a reference, thus runs once for the trial and once more
    // here.
    reader.ReadValue(document.Root(), type, value);
}

}  // namespace engine
