#pragma once

#include "engine/data/JsonReader.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// Builds object trees from a content file: scenes and templates. First all objects and components are made, then their
/// fields are set, so that references may lead forwards.
///
///     { "id": "forge", "name": "Forge", "layer": "Default", "position": [4, 0, 2], "rotation": [0, 90, 0],
///       "components": [{ "type": "CraftController", "Timer": "#forge/Lid/CraftTimer", "Model": { "Craft":
///       "@Craft/Metal" } }], "children": [{ "prefab": "@Props/Anvil", "id": "anvil", "set": { "Anvil.Weight": 3 } }] }
///
/// What lies in a tree is named in one way everywhere: "Lid/CraftTimer" is the component CraftTimer on the object Lid
/// somewhere below, "Lid" that object, or its first component that fits. References begin with #id, and `set` goes on
/// to a field, also of a record in the component: "Lid/CraftTimer.Sound.Volume".
///
/// `add` puts objects below such a part of a prefab, after what lies there: "add": { "Lid": [{ "prefab": "@Props/Lamp"
/// }] }.
///
/// Elements of the interface have a "rect" instead of a position: RectRecord.h.
class TreeReader final : public IReferenceResolver {
public:
    explicit TreeReader(const JsonDocument& document) : _reader(document, Json::Mode::Content, this) {}

    /// Objects with all below them. Call Finish after the last tree.
    Ptr<SceneObject> ReadTree(const JsonValue& json);
    /// Sets all fields, tells components that they are loaded and lets them fill what the file left unset. Throws
    /// DataError with everything that is wrong in the file.
    void Finish();

    JsonReader& Reader() { return _reader; }
    std::string Resolve(std::string_view reference, const ReferenceOperations& type, void* field) override;

private:
    struct Filling {
        Ref<Component> Target;
        const JsonValue* Fields;
    };

    Ptr<SceneObject> MakeObject(const JsonValue& json);
    void ReadObjectMembers(const JsonValue& json, SceneObject& object);
    void AddComponent(const JsonValue& json, SceneObject& object);
    void AddBelow(const JsonValue& part, SceneObject& object);
    void WillBeExtended(const SceneObject& object);
    void Override(const JsonValue& changes, SceneObject& object);
    std::string ResolveInFile(std::string_view path, const ReferenceOperations& type, void* field);
    std::string ResolveAsset(std::string_view key, const ReferenceOperations& type, void* field);

    JsonReader _reader;
    bool _hasFaultElsewhere = false;  // its other problems may come of that
    std::map<std::string, Ref<SceneObject>, std::less<>> _byId;
    std::vector<Filling> _fillings;
    std::vector<Ref<Component>> _extended;  // of prefabs to which the file adds something that they may look for
    std::vector<std::pair<Ref<SceneObject>, const JsonValue*>> _overrides;
};

}  // namespace engine
