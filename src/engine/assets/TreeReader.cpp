/*
 * Turns the JSON of scenes and templates into objects in two passes. ReadTree makes objects and
 * components, and notes ids, component fields and overrides; Finish sets those fields and
 * overrides once the ids are known, then lets the components complete themselves. Problems are
 * gathered in the JsonReader, with placeholders for objects that can't be made, so that one error
 * can tell them together. The JsonReader gets this object as its resolver, so "#" and "@"
 * references come back to Resolve. The notes point into the document, which has to outlive Finish.
 */
#include "engine/assets/TreeReader.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/DataError.h"
#include "engine/data/TypeRegistry.h"
#include "engine/interface/RectRecord.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Transform.h"

#include <numeric>

namespace engine {

namespace {

/// The object itself, else its first component of the field's type.
bool SetToPartOf(SceneObject& object, const ReferenceOperations& type, void* field) {
    // The order decides: a field that can take the object itself never gets one of its components.
    if (type.Set(field, &object)) return true;
    for (const Ptr<Component>& component : object.Components()) {
        if (type.Set(field, component.Get())) return true;
    }
    return false;
}

Ref<Component> ComponentNamed(const SceneObject& object, std::string_view name) {
    for (const Ptr<Component>& component : object.Components()) {
        if (TypeName(*component) == name) return component;
    }
    return {};
}

/// An object, or a component on it.
struct Part {
    // When a component was named, this is the object that carries it.
    Ref<SceneObject> Object;
    Ref<engine::Component> Component;
};

/// "Handle/Grip": objects by name, each somewhere below the one before; the last name may be a component's. Without an
/// object there is no such part.
Part FindPart(SceneObject& root, std::string_view path) {
    Part part{.Object = Ref<SceneObject>(&root), .Component = {}};
    // For "Handle/Grip" the first pass moves to the object Handle and leaves "Grip". The second
    // finds the path used up, so it looks for a component Grip on Handle first, and for an object
    // Grip below only if there is none. An empty path gives the root itself.
    while (!path.empty() && part.Object) {
        const size_t slash = path.find('/');
        const std::string_view name = path.substr(0, slash);
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        if (path.empty()) part.Component = ComponentNamed(*part.Object, name);
        if (!part.Component) part.Object = part.Object->FindBelow(name, Inactive::Include);
    }
    return part;
}

/// "Settings.Size": a field of the component, or of a record in it. A null address if there is none.
std::pair<const ValueType*, void*> FindField(Component& component, std::string_view path) {
    const ComponentType& type = component.Type();
    const TypeDescription* fields = type.Fields ? type.Fields() : nullptr;
    void* record = type.Record ? type.Record(component) : nullptr;
    while (fields && record) {
        const size_t dot = path.find('.');
        const Field* field = fields->Find(path.substr(0, dot));
        if (!field) break;
        void* value = static_cast<std::byte*>(record) + field->Offset;
        if (dot == std::string_view::npos) return {field->Type, value};
        path = path.substr(dot + 1);
        // Only a record can be entered further. With Settings at offset 16 and Size at offset 4
        // within it, "Settings.Size" ends 20 bytes behind the start of the component's record. A
        // dot after a plain value makes this null, which ends the loop without a result.
        fields = field->Type->Kind == ValueKind::Record ? &field->Type->Fields() : nullptr;
        record = value;
    }
    return {};
}

}  // namespace

/// What "@key" means: the asset, or for a component field the template's root component.
std::string TreeReader::ResolveAsset(std::string_view key, const ReferenceOperations& type, void* field) {
    const Ptr<Object> asset = AssetStore::Current().Get(key);
    if (!asset) {
        const bool hasFaults = AssetStore::Current().IsFaulty(key);
        // Remembered for Finish, which then throws FaultElsewhere: the cause is in the other file,
        // where it has been logged already. Once set, it stays set.
        _hasFaultElsewhere |= hasFaults;
        return (hasFaults ? "there are faults in \"" : "there is no asset \"") + std::string(key) + "\"";
    }
    auto* root = dynamic_cast<SceneObject*>(asset.Get());
    // A template may stand for a component of its root; any other asset has to fit the field
    // itself.
    if (root ? SetToPartOf(*root, type, field) : type.Set(field, asset.Get())) return {};
    return "\"" + std::string(key) + "\" is no " + NameOfType(type.TargetType());
}

std::string TreeReader::Resolve(std::string_view reference, const ReferenceOperations& type, void* field) {
    // An empty answer means that the field is set; any other text is the problem to report.
    if (reference.starts_with('@')) return ResolveAsset(reference.substr(1), type, field);
    if (reference.starts_with('#')) return ResolveInFile(reference.substr(1), type, field);
    return "a reference begins with # (an id of this file) or @ (an asset), not \"" + std::string(reference) + "\"";
}

std::string TreeReader::ResolveInFile(std::string_view path, const ReferenceOperations& type, void* field) {
    const size_t slash = path.find('/');
    const auto found = _byId.find(path.substr(0, slash));
    if (found == _byId.end()) return "there is no object with the id \"" + std::string(path.substr(0, slash)) + "\"";
    // "forge/Lid/CraftTimer" splits into the id "forge" and the path "Lid/CraftTimer" below it. A
    // bare "forge" leaves the path empty, which means the object with that id.
    const std::string_view below = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    const Part part = FindPart(*found->second, below);
    if (!part.Object) return "\"" + found->second->Name() + "\" has no " + std::string(below);
    // Where the path ends at an object, its first fitting component will do. A component that was
    // named has to fit by itself, and no other is tried.
    if (!part.Component) {
        if (SetToPartOf(*part.Object, type, field)) return {};
        return "\"" + part.Object->Name() + "\" has no " + NameOfType(type.TargetType());
    }
    if (type.Set(field, part.Component.Get())) return {};
    return std::string(TypeName(*part.Component)) + " is no " + NameOfType(type.TargetType());
}

Ptr<SceneObject> TreeReader::ReadTree(const JsonValue& json) {
    if (!json.IsObject()) {
        _reader.AddProblem(json, "expected an object of the scene, found " + json.Excerpt());
        // Never null, so callers can attach it and read on to find further problems. The tree
        // isn't used in the end, as Finish throws.
        return New<SceneObject>("Broken");
    }
    Ptr<SceneObject> object = MakeObject(json);
    // Before the members are read, so that this lists just the components that came with the
    // prefab. Those that the file adds get their FillUnset through _fillings.
    if (json.Find("prefab") && (json.Find("children") || json.Find("components"))) {
        WillBeExtended(*object);
    }
    ReadObjectMembers(json, *object);
    return object;
}

Ptr<SceneObject> TreeReader::MakeObject(const JsonValue& json) {
    const JsonValue* prefab = json.Find("prefab");
    if (!prefab) return New<SceneObject>("Object");
    Ptr<SceneObject> source;
    // Stands until the name proves to have the right form; ResolveAsset then replaces it, with an
    // empty text on success.
    std::string complaint = "a prefab is named like \"@Props/Anvil\"";
    if (prefab->ToText().starts_with('@')) {
        complaint = ResolveAsset(prefab->ToText().substr(1), *ValueTypeOf<Ptr<SceneObject>>().Reference, &source);
    }
    // A copy, because the store gives the same template to everybody and the members read next
    // change the object.
    if (complaint.empty()) return detail::CopyAsleep(*source);
    _reader.AddProblem(*prefab, std::move(complaint));
    return New<SceneObject>("Broken");
}

void TreeReader::ReadObjectMembers(const JsonValue& json, SceneObject& object) {
    const auto read = [&]<class T>(const JsonValue& value, T current) {
        // Starts from the value given, so a position that ReadValue leaves untouched stays as the
        // prefab has it.
        _reader.ReadValue(value, ValueTypeOf<T>(), &current);
        return current;
    };
    for (const JsonValue& member : json) {
        const std::string_view name = member.Name();
        Transform& transform = object.Transform();  // components may bring another one
        if (name == "id") {
            const std::string id = read(member, std::string());
            // A second object with the same id is a problem, and references keep leading to the
            // first.
            if (!_byId.emplace(id, Ref<SceneObject>(&object)).second) {
                _reader.AddProblem(member, "the id \"" + id + "\" is given to two objects");
            }
            // The id serves as name only when the file gives none. Asking the JSON instead of the
            // object makes this independent of which member comes first.
            if (!json.Find("name")) object.SetName(id);
        } else if (name == "name") {
            object.SetName(read(member, std::string()));
        } else if (name == "tag") {
            object.SetTag(read(member, std::string()));
        } else if (name == "layer") {
            const int layer = Layers::ByName(member.ToText());
            layer < 0 ? _reader.AddProblem(member, "there is no layer " + member.Excerpt()) : object.SetLayer(layer);
        } else if (name == "active") {
            object.SetActive(read(member, true));
        } else if (name == "position") {
            transform.SetLocalPosition(read(member, transform.LocalPosition()));
        } else if (name == "rotation") {
            transform.SetLocalRotation(read(member, transform.LocalRotation()));
        } else if (name == "scale") {
            transform.SetLocalScale(read(member, transform.LocalScale()));
        } else if (name == "rect" && member.IsObject()) {
            if (!RectOf(object)) object.Add<RectTransform>();
            // Asked for again, since the object may have got its rect just now.
            read(member, RectRecord()).ApplyTo(*RectOf(object));
        } else if (name == "components" && member.IsList()) {
            for (const JsonValue& component : member) AddComponent(component, object);
        } else if (name == "children" && member.IsList()) {
            // The child is read with all below it before it joins its parent.
            for (const JsonValue& child : member) ReadTree(child)->JoinAsleep(object);
        } else if (name == "add" && member.IsObject()) {
            for (const JsonValue& part : member) AddBelow(part, object);
        } else if (name == "set" && member.IsObject()) {
            // Waits for Finish, because a new value may refer to an id that comes later in the
            // file.
            _overrides.emplace_back(Ref<SceneObject>(&object), &member);
        } else if (name != "prefab") {
            // Members of the wrong shape end here too, such as "children" that is no list. The
            // prefab was dealt with in MakeObject.
            _reader.AddProblem(member, "unknown or malformed member of an object");
        }
    }
}

void TreeReader::AddComponent(const JsonValue& json, SceneObject& object) {
    const JsonValue* name = json.Find("type");
    const RegisteredType* type = name ? TypeRegistry::Find(name->ToText()) : nullptr;
    const ComponentType* facts = type && type->Facts ? type->Facts() : nullptr;
    // Also turns away registered types that are no components, or that can't be created by name.
    if (!facts || !facts->Create) {
        _reader.AddProblem(name ? *name : json,
                           name ? "there is no component " + name->Excerpt() : "\"type\" is missing");
        return;
    }
    const Ptr<Component> component = facts->Create();
    object.Attach(component, *facts);
    if (const JsonValue* enabled = json.Find("enabled")) {
        bool isEnabled = true;
        _reader.ReadValue(*enabled, ValueTypeOf<bool>(), &isEnabled);
        component->SetEnabled(isEnabled);
    }
    // The component is in place now, so others can refer to it; its fields follow in Finish, which
    // skips the "type" and "enabled" handled here.
    _fillings.push_back({component, &json});
}

void TreeReader::AddBelow(const JsonValue& part, SceneObject& object) {
    // Just the object counts: a path that ends in a component leads to the object carrying it.
    const Ref<SceneObject> place = FindPart(object, part.Name()).Object;
    if (!place || !part.IsList()) {
        _reader.AddProblem(part, place ? "expected a list of objects" : "the prefab has no such part");
        return;
    }
    // Components already at this place may look for what is added below, so Finish calls their
    // FillUnset again.
    WillBeExtended(*place);
    for (const JsonValue& child : part) ReadTree(child)->JoinAsleep(*place);
}

void TreeReader::WillBeExtended(const SceneObject& object) {
    _extended.insert(_extended.end(), object.Components().begin(), object.Components().end());
}

void TreeReader::Override(const JsonValue& changes, SceneObject& object) {
    for (const JsonValue& change : changes) {
        const std::string_view path = change.Name();
        const size_t slash = path.rfind('/');
        // Searched from the last slash on, so that dots in object names do no harm.
        // "Lamp.2/Light.Range" has its slash at 6 and the dot at 12, which gives the component
        // "Lamp.2/Light" and the field "Range".
        const size_t dot = path.find('.', slash == std::string_view::npos ? 0 : slash);
        const Ref<Component> component = FindPart(object, path.substr(0, dot)).Component;
        if (!component) {
            _reader.AddProblem(change, "the prefab has no such component");
            continue;
        }
        const auto [type, field] = FindField(*component, dot == std::string_view::npos ? "" : path.substr(dot + 1));
        if (!field) {
            _reader.AddProblem(change, std::string(TypeName(*component)) + " has no such field");
            continue;
        }
        _reader.ReadValue(change, *type, field);
        // Components copied from a prefab aren't in _fillings, so this is where they hear of new
        // values, once for each change.
        component->OnLoaded();
    }
}

void TreeReader::Finish() {
    // Overrides come after all the fields, so they win where both set the same one.
    for (const Filling& filling : _fillings) _reader.ReadFields(*filling.Fields, *filling.Target, {"type", "enabled"});
    for (const auto& [object, changes] : _overrides) Override(*changes, *object);
    if (_reader.HasProblems()) {
        const std::vector<std::string> problems = _reader.Problems();
        const std::string all =
            std::accumulate(std::next(problems.begin()), problems.end(), problems.front(),
                            [](std::string lines, const std::string& line) { return lines + "\n" + line; });
        // Thrown before any OnLoaded below, so components from this file aren't told that they are
        // loaded with fields missing.
        if (_hasFaultElsewhere) throw FaultElsewhere(all);
        throw DataError(all);
    }
    // Separate loops, because components may look at one another: each OnLoaded finds the fields
    // of all set, and each FillUnset finds all of them loaded.
    for (const Filling& filling : _fillings) filling.Target->OnLoaded();
    for (const Filling& filling : _fillings) filling.Target->FillUnset();
    for (const Ref<Component>& component : _extended) component->FillUnset();
}

}  // namespace engine
