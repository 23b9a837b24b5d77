#include "support/Visit.h"

namespace game {

/// A component that isn't served is dead without a word to the player. The log names it with its object, and fails the
/// visit.
TEST(Prefabs, FindAllServicesThatTheyAskForInTheRunningGame) {
    Visit visit;
    const Ref<SceneObject> shelf = CreateObject("Shelf");
    shelf->SetActive(false);
    for (const std::string& key : Assets::KeysBelow("")) {
        const Ptr<SceneObject> prefab = Assets::Load<SceneObject>(key);
        if (!prefab) continue;
        SCOPED_TRACE(key);
        const Ref<SceneObject> copy = Instantiate(*prefab, {.Parent = *shelf});
        // With what its own installers bind.
        const auto container = New<Container>(Ref<Container>(&Scenes::ActiveContainer()));
        BuildContainer(*container, {copy});
        DestroyNow(*copy);
    }
}

}  // namespace game
