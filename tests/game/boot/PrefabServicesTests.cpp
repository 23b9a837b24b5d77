/*
 * Walks the prefabs of the asset store inside a running Visit and checks that each can stand on
 * its own. A first pass over the JSON text collects the keys that other assets mention, and those
 * are left out. What remains is loaded, its reflected fields are searched for unset references
 * through lists and nested records, and a copy is built into a container. Services that can't be
 * found show up in the log, which the Visit turns into test failures.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "support/Visit.h"

namespace game {
namespace {

/// Those that others are made of. Their users may set what they leave open, and are looked at instead.
std::set<std::string> PartsOfOthers() {
    // The search is on plain text, so the blank after the colon counts: a mention has to be
    // written exactly like this to be noticed.
    constexpr std::string_view Mention = "\"prefab\": \"@";
    std::set<std::string> parts;
    for (const std::string& key : Assets::KeysBelow("")) {
        const std::filesystem::path file = AssetStore::Current().FileOf(key);
        if (file.extension() != ".json") continue;
        const std::string text = Files::Read(file).value();
        for (size_t at = 0; (at = text.find(Mention, at)) != text.npos;) {
            // For "prefab": "@Props/Door" this lands on the P, and the key runs to the next quote:
            // Props/Door. Moving on also keeps the loop from finding the same mention again.
            at += Mention.size();
            parts.insert(text.substr(at, text.find('"', at) - at));
        }
    }
    return parts;
}

void ExpectSet(const std::string& name, const ValueType& type, void* value) {
    if (type.Kind == ValueKind::Reference) {
        EXPECT_TRUE(type.MayBeUnset || type.Reference->Get(value))
            << name << " is unset. If it may be, its type is Optional<" << NameOfType(type.Reference->TargetType())
            << ">";
    } else if (type.Kind == ValueKind::List) {
        for (size_t i = 0; i < type.List->Size(value); ++i) {
            ExpectSet(Format("{0}[{1}]", name, i), *type.Element(), type.List->At(value, i));
        }
    } else if (type.Kind == ValueKind::Record) {
        type.Fields().ForEachField(static_cast<std::byte*>(value), [&](const Field& field, void* member) {
            ExpectSet(Format("{0}.{1}", name, field.Name), *field.Type, member);
        });
    }
}

void ExpectReferences(const SceneObject& prefab) {
    for (const Ref<Component>& component : prefab.GetAllBelow<Component>(Inactive::Include)) {
        const RegisteredType* type = TypeRegistry::Find(typeid(*component));
        // A component without registered fields has nothing to look into.
        if (!type || !type->Fields) continue;
        std::byte* record = static_cast<std::byte*>(type->Record(*component));
        type->Fields()->ForEachField(record, [&](const Field& field, void* value) {
            ExpectSet(Format("{0}/{1}.{2}", component->Owner().Name(), type->Name, field.Name), *field.Type, value);
        });
    }
}

}  // namespace

/// A component that isn't served is dead without a word to the player. The log names it with its object, and fails the
/// visit.
TEST(Prefabs, HaveAllReferencesAndFindAllServicesInTheRunningGame) {
    Visit visit;
    const std::set<std::string> parts = PartsOfOthers();
    const Ref<SceneObject> shelf = CreateObject("Shelf");
    // Copies hung below an inactive object stay inactive while their container is built.
    shelf->SetActive(false);
    for (const std::string& key : Assets::KeysBelow("")) {
        const Ptr<SceneObject> prefab = parts.contains(key) ? nullptr : Assets::Load<SceneObject>(key);
        if (!prefab) continue;
        SCOPED_TRACE(key);
        ExpectReferences(*prefab);
        const Ref<SceneObject> copy = Instantiate(*prefab, {.Parent = *shelf});
        // With what its own installers bind.
        const auto container = New<Container>(Ref<Container>(&Scenes::ActiveContainer()));
        BuildContainer(*container, {copy});
        DestroyNow(*copy);
    }
}

}  // namespace game
