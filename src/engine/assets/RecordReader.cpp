#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/TypeRegistry.h"

#include <numeric>

// JSON files: a record names its class under "type", a template is an object tree. Scenes, and documents that their
// owners read themselves, are no assets.

namespace engine {

namespace {

Ptr<Object> ReadRecord(const std::string& key, const JsonDocument& document, const JsonValue& name) {
    const RegisteredType* type = TypeRegistry::Find(name.ToText());
    if (!type || !type->Make) throw DataError("there is no type " + name.Excerpt());
    const Ptr<Object> record = type->Make();
    auto* asset = dynamic_cast<Asset*>(record.Get());
    if (!asset) throw DataError(name.Excerpt() + " can't be a file of its own: it is no asset");

    // Assets may refer to one another in circles, so it is there for the others before it is filled.
    AssetStore::Current().Put(key, record);
    TreeReader references(document);
    references.Reader().ReadFields(document.Root(), *record);
    references.Finish();
    asset->OnLoaded();
    return record;
}

Ptr<Object> ReadTemplate(const JsonDocument& document) {
    TreeReader reader(document);
    Ptr<SceneObject> root = reader.ReadTree(document.Root());
    reader.Finish();
    return root;
}

Ptr<Object> ReadJsonAsset(const std::string& key, const std::filesystem::path& file) {
    const JsonDocument document(Files::Read(file).value());
    const JsonValue& root = document.Root();
    if (const JsonValue* type = root.Find("type")) return ReadRecord(key, document, *type);
    if (root.Find("components") || root.Find("children") || root.Find("prefab")) return ReadTemplate(document);
    return {};
}

const detail::AssetReaderRegistration registration({.Extensions = {".json"}, .Read = &ReadJsonAsset});

}  // namespace
}  // namespace engine
