/*
 * Fills a scene from its JSON file, which the store knows under "Scenes/" and the name. Objects
 * join the scene while the file is read, but the fields of their components are set at the end, so
 * the scene is complete only once Read has returned.
 */
#include "engine/assets/SceneFile.h"

#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {
std::string KeyOf(std::string_view name) { return "Scenes/" + std::string(name); }
}  // namespace

bool SceneFile::Exists(std::string_view name) { return AssetStore::Current().Exists(KeyOf(name)); }

void SceneFile::Read(std::string_view name, Scene& scene) {
    const std::filesystem::path file = AssetStore::Current().FileOf(KeyOf(name));
    try {
        const JsonDocument document(Files::Read(file).value());
        TreeReader reader(document);
        for (const JsonValue& member : document.Root()) {
            if (member.Name() == "settings") {
                reader.Reader().ReadValue(member, ValueTypeOf<Ptr<SceneSettings>>(), &scene.Settings);
            } else if (member.Name() == "objects") {
                for (const JsonValue& object : member) scene.Add(reader.ReadTree(object));
            } else {
                reader.Reader().AddProblem(member, "a scene has \"settings\" and \"objects\"");
            }
        }
        // After the loop, because a reference may lead to an object further down in the file.
        reader.Finish();
    } catch (const DataError& error) {
        const std::string fault = file.string() + ": " + error.what();
        // Noted, not told: the error thrown next carries the same text to the caller.
        AssetStore::Current().NoteFault(fault);
        throw DataError(fault);
    }
}

}  // namespace engine
