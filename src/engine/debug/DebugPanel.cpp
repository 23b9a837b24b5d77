/*
 * Keeps a list of objects and turns each into a page of lines, built from what TypeRegistry knows
 * of its type. Pages makes them anew on each call; a line holds a Ref, a name and a ValueType, and
 * looks its property or field up again whenever it reads or writes. Values go out through TextOf
 * and come back through AsJson and the JSON reader. Edits, presses and changes to the list, scale
 * or visibility raise OnChanged, on which a view asks for the pages again.
 */
#include "engine/debug/DebugPanel.h"

#include "engine/assets/Assets.h"
#include "engine/container/Container.h"
#include "engine/data/AnyValue.h"
#include "engine/data/DataError.h"
#include "engine/data/Json.h"
#include "engine/data/TypeRegistry.h"
#include "engine/math/Format.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Event<> DebugPanel::OnChanged;

namespace {

struct Entry {
    Ref<Object> Options;
    std::string Category;
};

struct State {
    std::vector<Entry> Entries;
    float Scale = 1;
    bool IsInitialized = false;
    bool IsShown = false;
};
State state;

// typeid on a polymorphic reference gives the object's own class, so its fields are found though
// the caller holds a plain Object. Null if the type is unregistered, has no fields or lacks the
// name.
const Field* FieldOf(const Object& object, std::string_view name) {
    const RegisteredType* type = TypeRegistry::Find(typeid(object));
    return type && type->Fields ? type->Fields()->Find(name) : nullptr;
}

// Offsets count from what Record returns, not from the Object itself. The type must be registered,
// so pass only a field that was found for this object.
void* PlaceOf(Object& object, const Field& field) {
    return static_cast<std::byte*>(TypeRegistry::Find(typeid(object))->Record(object)) + field.Offset;
}

int64_t NumberOf(const ValueType& type, const void* value) {
    int64_t number = 0;
    std::memcpy(&number, value, type.Size);
    return number;
}

std::string TextOf(const ValueType& type, const void* value) {
    switch (type.Kind) {
        case ValueKind::Bool:
            return Format("{0}", *static_cast<const bool*>(value));
        case ValueKind::Float:
            return type.Size == sizeof(float) ? Format("{0}", *static_cast<const float*>(value))
                                              : Format("{0}", *static_cast<const double*>(value));
        case ValueKind::Text:
            return *static_cast<const std::string*>(value);
        case ValueKind::Enum:
            return std::string(type.Enumeration()->NameOf(NumberOf(type, value)));
        // Integers land here as well as lists and records, so their text is what the JSON writer
        // makes of them.
        default: {
            JsonWriter writer(Json::Layout::Compact);
            Json::Write(type, value, writer);
            return writer.Take();
        }
    }
}

/// As it would stand in a file.
std::string AsJson(const ValueType& type, std::string_view text) {
    // Text and enumeration names need quotes and escapes, so a string that reads True stays a
    // string. Other kinds must be typed as JSON already: 5 passes as 5, a list as [1,2].
    if (type.Kind == ValueKind::Text || type.Kind == ValueKind::Enum) {
        JsonWriter writer(Json::Layout::Compact);
        writer.Text(text);
        return writer.Take();
    }
    if (text == "True") return "true";
    if (text == "False") return "false";
    return std::string(text);
}

// Needs a living object, since it dereferences the Ref; Pages drops the dead ones first.
DebugPage MakePage(const Entry& entry) {
    DebugPage page{.Options = entry.Options, .Category = entry.Category, .Lines = {}};
    const Object& options = *entry.Options;
    const auto add = [&](std::string_view name, DebugLine::Kind kind, const ValueType* type) {
        page.Lines.emplace_back(entry.Options, std::string(name), kind, type);
    };
    const RegisteredType* type = TypeRegistry::Find(typeid(options));
    if (type && type->Fields) {
        for (const Field& field : type->Fields()->Fields) add(field.Name, DebugLine::Kind::Value, field.Type);
    }
    // A property without a setter becomes ReadOnly, which SetText turns down before it could call
    // the null Set.
    for (const Property* property : TypeRegistry::PropertiesOf(options)) {
        add(property->Name, property->Set ? DebugLine::Kind::Value : DebugLine::Kind::ReadOnly, property->Type);
    }
    // Press has no argument to pass, so operations that want one get no line.
    for (const Operation* operation : TypeRegistry::OperationsOf(options)) {
        if (!operation->Argument) add(operation->Name, DebugLine::Kind::Button, nullptr);
    }
    return page;
}

void DropDead() {
    std::erase_if(state.Entries, [](const Entry& entry) { return !entry.Options; });
}

}  // namespace

std::string DebugLine::Text() const {
    // Dead objects give an empty text, and so do buttons, which have no type.
    if (!_object || !_type) return {};
    // A property goes before a field of the same name, here and in SetText, so that reading and
    // writing meet the same value.
    if (const Property* property = TypeRegistry::FindProperty(*_object, _name)) {
        AnyValue value(*_type);
        property->Get(*_object, value.Data());
        return TextOf(*_type, value.Data());
    }
    const Field* field = FieldOf(*_object, _name);
    return field ? TextOf(*_type, PlaceOf(*_object, *field)) : std::string();
}

bool DebugLine::SetText(std::string_view text) const {
    if (!_object || _kind != Kind::Value) return false;
    // The text is read into a temporary first: if it doesn't parse, the object hasn't been
    // touched.
    AnyValue value(*_type);
    try {
        Json::ReadInto(AsJson(*_type, text), *_type, value.Data(), Json::Mode::Content);
    } catch (const DataError&) {
        return false;
    }
    if (const Property* property = TypeRegistry::FindProperty(*_object, _name)) {
        property->Set(*_object, value.Data());
    } else if (const Field* field = FieldOf(*_object, _name)) {
        _type->Copy(PlaceOf(*_object, *field), value.Data());
    }
    DebugPanel::OnChanged.RaiseGuarded();
    return true;
}

void DebugLine::Press() const {
    if (!_object || _kind != Kind::Button) return;
    try {
        TypeRegistry::FindOperation(*_object, _name)->Call(*_object, nullptr);
    } catch (...) {
        // The event below follows a failure too, as the operation may have changed values before
        // it threw.
        detail::LogCurrentException(_object);
    }
    DebugPanel::OnChanged.RaiseGuarded();
}

void DebugPanel::Initialize() {
    // The flag is set before loading, so a later call does nothing, even when no view was found.
    if (std::exchange(state.IsInitialized, true)) return;
    if (const Ptr<SceneObject> view = Assets::Load<SceneObject>("Interface/Debug/Panel")) {
        ProjectContainer().Instantiate(*view);
    }
}
bool DebugPanel::IsInitialized() { return state.IsInitialized; }

void DebugPanel::Add(const Ref<Object>& options, std::string category) {
    // An object already listed keeps its first category.
    if (!options || std::ranges::find(state.Entries, options, &Entry::Options) != state.Entries.end()) return;
    if (category.empty()) category = TypeName(*options);
    state.Entries.push_back({options, std::move(category)});
    OnChanged.RaiseGuarded();
}

void DebugPanel::Remove(const Ref<Object>& options) {
    if (std::erase_if(state.Entries, [&](const Entry& entry) { return entry.Options == options; }) > 0) {
        OnChanged.RaiseGuarded();
    }
}

// The arguments aren't used: listeners read everything again, and a hidden panel waits until Show
// raises the event.
void DebugPanel::ValueChanged(const Ref<Object>&, std::string_view) {
    if (state.IsShown) OnChanged.RaiseGuarded();
}

void DebugPanel::Show() {
    state.IsShown = true;
    OnChanged.RaiseGuarded();
}
void DebugPanel::Hide() {
    state.IsShown = false;
    OnChanged.RaiseGuarded();
}
bool DebugPanel::IsShown() { return state.IsShown; }
void DebugPanel::SetScale(float scale) {
    state.Scale = scale;
    OnChanged.RaiseGuarded();
}
float DebugPanel::Scale() { return state.Scale; }

std::vector<DebugPage> DebugPanel::Pages() {
    DropDead();
    std::vector<Entry> sorted;
    for (const Entry& entry : state.Entries) {
        // Behind the last one of its category.
        const auto last = std::find_if(sorted.rbegin(), sorted.rend(),
                                       [&](const Entry& other) { return other.Category == entry.Category; });
        // The search runs from the back, and base() of a hit points just behind it: Audio, Video,
        // Audio become Audio, Audio, Video.
        sorted.insert(last == sorted.rend() ? sorted.end() : last.base(), entry);
    }
    std::vector<DebugPage> pages;
    for (const Entry& entry : sorted) pages.push_back(MakePage(entry));
    return pages;
}

// With the flag cleared too, Initialize can load the view again. Listeners go without a last
// event.
void DebugPanel::Reset() {
    state = {};
    OnChanged.Clear();
}

}  // namespace engine
