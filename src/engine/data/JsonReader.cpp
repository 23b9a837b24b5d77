/*
 * Walks a parsed JSON value and a ValueType side by side and stores what fits at a raw address.
 * ReadValue chooses by the kind of the type, and the methods for lists, maps, optionals and
 * records come back to it for their parts. What doesn't fit is noted as a problem and reading goes
 * on with the next part, so one pass can find many mistakes. The mode decides what null does, how
 * names are matched and how many problems are kept. Json::ReadInto asks for the problems at the
 * end and decides whether they are fatal.
 */
#include "engine/data/JsonReader.h"

#include "engine/data/AnyValue.h"
#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"

namespace engine {

namespace {

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    // Changes only A to Z; other bytes, such as those of accented letters, must be equal.
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

/// Calls with a value of the C++ type that stands for a whole number of this size.
template <class Visitor>
bool WithWholeType(const ValueType& type, Visitor&& visit) {
    switch (type.Size) {
        case 1:
            return type.IsSigned ? visit(int8_t()) : visit(uint8_t());
        case 2:
            return type.IsSigned ? visit(int16_t()) : visit(uint16_t());
        case 4:
            return type.IsSigned ? visit(int32_t()) : visit(uint32_t());
        default:
            return type.IsSigned ? visit(int64_t()) : visit(uint64_t());
    }
}

// Writes nothing unless the number is there and fits T: 300 for a uint8_t returns false and the
// old value stays. Only whole types are checked for their range.
template <class T, class Number>
bool Store(void* value, const std::optional<Number>& number) {
    if (!number) return false;
    if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
        if (!std::in_range<T>(*number)) return false;
    }
    const T stored = static_cast<T>(*number);
    std::memcpy(value, &stored, sizeof stored);
    return true;
}

bool StoreWhole(const JsonValue& json, const ValueType& type, void* value) {
    return WithWholeType(type, [&]<class T>(T) {
        // Unsigned types need a conversion of their own, since their upper half, from
        // 9223372036854775808 on, doesn't fit a signed number of 64 bits.
        return std::is_signed_v<T> ? Store<T>(value, json.ToInteger()) : Store<T>(value, json.ToUnsigned());
    });
}

}  // namespace

// False means that the value itself was refused, with the reason noted in most cases by Refuse or
// IsFine. Lists, maps and records return true even when a part of them was refused, so callers
// learn of that only from the problems.
bool JsonReader::ReadValue(const JsonValue& json, const ValueType& type, void* value) {
    // Null is settled before anything else, so neither a custom reader nor the methods below meet
    // it as the value to read, and no type refuses it.
    if (json.IsNull()) {
        ReadNull(type, value);
        return true;
    }
    if (type.Custom) {
        return IsFine(json, type.Custom->Read(value, json, *this));
    }
    switch (type.Kind) {
        case ValueKind::Bool:
            return Store<bool>(value, json.ToBool()) || Refuse(json, "true or false");
        case ValueKind::Integer:
            return StoreWhole(json, type, value) || Refuse(json, "a whole number within the limits of its type");
        case ValueKind::Float:
            return (type.Size == sizeof(float) ? Store<float>(value, json.ToFloat())
                                               : Store<double>(value, json.ToDouble())) ||
                   Refuse(json, "a number");
        case ValueKind::Text:
            if (!json.IsText()) return Refuse(json, "a text");
            *static_cast<std::string*>(value) = json.ToText();
            return true;
        case ValueKind::Enum:
            return ReadEnum(json, type, value);
        case ValueKind::Record:
            if (!json.IsObject()) return Refuse(json, "an object");
            ReadFields(json, type.Fields(), value);
            // Comes after the fields, so that Loaded sees them filled.
            if (_mode == Json::Mode::Content) type.Fields().Loaded(value);
            return true;
        case ValueKind::List:
            return ReadList(json, type, value);
        case ValueKind::Optional:
            return ReadOptional(json, type, value);
        case ValueKind::Map:
            return ReadMap(json, type, value);
        case ValueKind::Reference:
        case ValueKind::Owned:
            return ReadReference(json, type, value);
        case ValueKind::Any: {
            auto& any = *static_cast<AnyValue*>(value);
            // The text doesn't say which type it means, so the value must already have one;
            // without it only null is accepted.
            return any.Type() ? ReadValue(json, *any.Type(), any.Data()) : Refuse(json, "nothing");
        }
        case ValueKind::Custom:
            break;  // above
    }
    return false;
}

/// Designers empty with it whatever can be empty. Elsewhere it says as much as an absent member.
void JsonReader::ReadNull(const ValueType& type, void* value) {
    // Each mode does more than the one before: Save leaves everything, Remote empties optionals,
    // Content also clears references, lists, maps and texts. Numbers, bools and records keep what
    // they hold in all three.
    if (_mode == Json::Mode::Save) return;
    if (type.Kind == ValueKind::Optional) type.Optional->Reset(value);
    if (_mode == Json::Mode::Remote) return;
    if (type.Reference) type.Reference->Set(value, nullptr);
    if (type.List) type.List->Resize(value, 0);
    if (type.Map) type.Map->Clear(value);
    if (type.Kind == ValueKind::Text) static_cast<std::string*>(value)->clear();
}

bool JsonReader::ReadEnum(const JsonValue& json, const ValueType& type, void* value) {
    const EnumDescription& description = *type.Enumeration();
    // The number needs no name, only to fit the type, so combined flags that were saved as a
    // number can be read again.
    if (json.Kind() == JsonKind::Number && _mode != Json::Mode::Content) {
        return StoreWhole(json, type, value) || Refuse(json, "a number within the limits of its type");
    }
    // An unknown name arrives here as an empty optional, which Store turns down just like a number
    // out of range.
    const auto store = [&](std::optional<int64_t> number) {
        return WithWholeType(type, [&]<class T>(T) { return Store<T>(value, number); });
    };
    if (json.IsText()) {
        return store(description.ValueOf(json.ToText())) || Refuse(json, "a name of " + std::string(description.Name));
    }
    if (!description.IsFlags || !json.IsList()) return Refuse(json, "a name of " + std::string(description.Name));
    // Flags are gathered first and stored at the end, so an unknown name among them leaves the old
    // value. Names for 1 and 4 make 5, and an empty list makes 0.
    int64_t all = 0;
    for (const JsonValue& name : json) {
        const std::optional<int64_t> flag = description.ValueOf(name.ToText());
        if (!flag) return Refuse(name, "a name of " + std::string(description.Name));
        all |= *flag;
    }
    return store(all);
}

bool JsonReader::ReadList(const JsonValue& json, const ValueType& type, void* list) {
    if (!json.IsList()) return Refuse(json, "a list");
    type.List->Resize(list, 0);  // no element keeps anything of the old ones
    type.List->Resize(list, json.Size());
    // There is no first element to ask for in an empty list.
    if (json.Size() == 0) return true;
    const ValueType& elementType = *type.Element();
    std::byte* element = static_cast<std::byte*>(type.List->At(list, 0));
    for (const JsonValue& child : json) {
        // A refused element keeps its place with what Resize put there, so the ones behind it
        // don't move up.
        ReadValue(child, elementType, element);
        element += elementType.Size;
    }
    return true;
}

// A present value is filled in place, so that members missing in the text keep what they hold. An
// absent one has to be made first to have an address to read into, and is removed again when the
// reading fails.
bool JsonReader::ReadOptional(const JsonValue& json, const ValueType& type, void* optional) {
    void* present = type.Optional->Get(optional);
    if (ReadValue(json, *type.Element(), present ? present : type.Optional->Emplace(optional))) return true;
    if (!present) type.Optional->Reset(optional);
    return false;
}

bool JsonReader::ReadMap(const JsonValue& json, const ValueType& type, void* map) {
    if (!json.IsObject()) return Refuse(json, "an object");
    // Keys that the text doesn't have are gone afterwards; unlike a record, a map isn't laid over
    // its old content.
    type.Map->Clear(map);
    for (const JsonValue& member : json) ReadValue(member, *type.Element(), type.Map->Entry(map, member.Name()));
    return true;
}

// An object in the text is accepted only for an owned reference. Otherwise a text is needed that
// _references can resolve, and without _references each text is refused. Resolve answers with a
// complaint, empty on success.
bool JsonReader::ReadReference(const JsonValue& json, const ValueType& type, void* reference) {
    if (json.IsObject() && type.Kind == ValueKind::Owned) return ReadInlineObject(json, type, reference);
    if (!json.IsText() || !_references) {
        return Refuse(json, "a reference to a " + NameOfType(type.Reference->TargetType()));
    }
    return IsFine(json, _references->Resolve(json.ToText(), *type.Reference, reference));
}

/// A record of one of several kinds. The kind is checked before anything is made of it: the text may come from outside.
bool JsonReader::ReadInlineObject(const JsonValue& json, const ValueType& type, void* reference) {
    const std::type_info& wanted = type.Reference->TargetType();
    const JsonValue* name = json.Find("type");
    // Without "type" the wanted type itself is made, provided that it is registered and can be
    // made.
    const RegisteredType* found = name ? TypeRegistry::Find(name->ToText()) : TypeRegistry::Find(wanted);
    if (!found || !found->Make) {
        AddProblem(name ? *name : json, name ? "there is no type " + name->Excerpt() : "\"type\" is missing");
        return false;
    }
    if (!TypeRegistry::IsDerived(*found->Type, wanted)) {
        AddProblem(*name, Quoted(found->Name) + " is no " + NameOfType(wanted));
        return false;
    }
    // A new object is made each time, so members missing in the text get the defaults of a new
    // one, not what the old object held. It is read completely, and in Mode::Content told so by
    // Loaded, before the reference receives it.
    const Ptr<Object> object = found->Make();
    ReadFields(json, *object);
    if (_mode == Json::Mode::Content && found->Fields) found->Fields()->Loaded(found->Record(*object));
    return type.Reference->Set(reference, object.Get());
}

void JsonReader::ReadFields(const JsonValue& json, const TypeDescription& type, void* record) {
    ReadMembers(json, type, record, {});
}

void JsonReader::ReadFields(const JsonValue& json, Object& object, std::initializer_list<std::string_view> known) {
    // Stands in for a type without described fields, so that ReadMembers can still go through the
    // members and report unknown ones in Mode::Content. Having no fields, it never touches the
    // null record.
    static const TypeDescription nothing("", nullptr, 0, {}, 0, nullptr);
    const RegisteredType* type = TypeRegistry::Find(typeid(object));
    const bool isDescribed = type && type->Fields;
    ReadMembers(json, isDescribed ? *type->Fields() : nothing, isDescribed ? type->Record(object) : nullptr, known);
}

// Saved data is read member by member as it comes. The other modes first choose one member for
// each field and then read in the order of the fields, whatever the order in the text.
void JsonReader::ReadMembers(const JsonValue& json, const TypeDescription& type, void* record,
                             std::initializer_list<std::string_view> known) {
    if (!json.IsObject()) return void(Refuse(json, "an object"));
    const std::vector<Field>& fields = type.Fields;
    const auto read = [&](const JsonValue& member, const Field& field) {
        ReadValue(member, *field.Type, static_cast<std::byte*>(record) + field.Offset);
    };
    if (_mode == Json::Mode::Save) {
        size_t next = 0;  // saved members nearly always stand in the order of the fields
        for (const JsonValue& member : json) {
            // Guesses the next field and searches only when the guess is wrong. With fields a, b,
            // c and members a, c, the a is hit at once; c isn't b, so it is searched for, and the
            // guess goes on behind it.
            if (next < fields.size() && fields[next].Name == member.Name()) {
                read(member, fields[next++]);
            } else if (const Field* field = type.Find(member.Name())) {
                read(member, *field);
                next = static_cast<size_t>(field - fields.data()) + 1;
            } else {
                // Only logged, not counted as a problem, so an unknown member alone brings no
                // warning.
                Log::Info("What is stored as " + std::string(member.Name()) + " in " + std::string(type.Name) +
                          " is lost");
            }
        }
        return;
    }

    // Each field's member is chosen first, since the exact spelling wins wherever it stands.
    std::vector<const JsonValue*> members(fields.size());
    const auto choose = [&](const JsonValue& member, const Field& field) {
        const JsonValue*& chosen = members[static_cast<size_t>(&field - fields.data())];
        if (_mode == Json::Mode::Content && chosen) AddProblem(member, "is given twice");
        // A later member replaces an earlier one unless only the earlier has the exact spelling.
        // For a field "id", {"id":1,"ID":2} and {"ID":2,"id":1} both give 1, while {"ID":1,"Id":2}
        // gives 2.
        if (member.Name() == field.Name || !chosen || chosen->Name() != field.Name) chosen = &member;
    };
    for (const JsonValue& member : json) {
        if (std::ranges::find(known, member.Name()) != known.end()) continue;
        if (const Field* field = type.Find(member.Name())) {
            choose(member, *field);
        } else if (_mode == Json::Mode::Content) {
            AddProblem(member, "unknown field");
        } else {
            // Tried only when the exact name is unknown; the first field that matches gets the
            // member, and a name without any match is ignored.
            const auto similar = std::ranges::find_if(
                fields, [&](const Field& candidate) { return EqualsIgnoringCase(candidate.Name, member.Name()); });
            if (similar != fields.end()) choose(member, *similar);
        }
    }
    for (size_t i = 0; i < fields.size(); ++i) {
        if (members[i]) read(*members[i], fields[i]);
    }
}

// Custom readers and Resolve report with a text, where empty means success; this turns it into the
// bool that ReadValue returns.
bool JsonReader::IsFine(const JsonValue& json, std::string complaint) {
    if (complaint.empty()) return true;
    AddProblem(json, std::move(complaint));
    return false;
}

// Returns false in every case, so that callers can write "stored || Refuse(...)".
bool JsonReader::Refuse(const JsonValue& json, std::string_view expected) {
    AddProblem(json, "expected " + std::string(expected) + ", found " + json.Excerpt());
    return false;
}

void JsonReader::AddProblem(const JsonValue& place, std::string text) {
    ++_problemCount;
    // Outside Mode::Content only the first problem is kept, but all are counted, which gives
    // Json::ReadInto the number for its warning. A problem holds a pointer to its place, so the
    // document must outlive it.
    if (_mode == Json::Mode::Content || _problems.empty()) _problems.push_back({&place, std::move(text)});
}

// Lines and paths are worked out only here, so a reading without problems doesn't pay for them.
// The path is left out when it is empty.
std::vector<std::string> JsonReader::Problems() const {
    std::vector<std::string> lines;
    for (const Problem& problem : _problems) {
        const std::string path = _document.PathOf(*problem.Place);
        lines.push_back("line " + std::to_string(problem.Place->Line()) + ", " + (path.empty() ? "" : path + ": ") +
                        problem.Text);
    }
    return lines;
}

}  // namespace engine
