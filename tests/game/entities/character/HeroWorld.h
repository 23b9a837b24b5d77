/*
 * Brings the hero up in one scene, ready for a test to read her state and place. The container
 * gets its bindings first, then the content roots, layers and configs are set up, and after that
 * the scene is activated, so that its objects find all of this in place. The constructor also
 * plays the first moments, so a test body starts with Hero found and her direction request
 * answered. Members are built in the order they are declared: physics, navigation, screen and
 * window stand before the game and outlive it.
 */
#pragma once

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/LayerTable.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/states/StateSwitcherCharacterView.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/weapons/EntityCombatConfig.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/save/ILevelSaveService.h"
#include "game/story/dialogues/DialogueActor.h"
#include "support/TestGame.h"

namespace game {

/// She has her first tool.
class FirstTool final : public Object, public IToolProgressService {
public:
    int Level() const override { return 1; }
    UpgradeProgressType ProgressType() const override { return UpgradeProgressType::Await; }
    // Both setters ignore their value, so the level stays 1 and the progress Await whatever the
    // game does in a test.
    void SetLevel(int) override {}
    void SetProgressType(UpgradeProgressType) override {}
};

/// The hero, as content has her, in one of the test's scenes: with her body, states and stats, and the game's own
/// numbers.
class HeroWorld : public testing::Test {
protected:
    explicit HeroWorld(const std::function<void(Container&)>& install = {}, const std::string& scene = "HeroCourse")
        : Game([&](Container& container) {
              container.Bind<IEntityCombatConfig>().To<EntityCombatConfigRepository>().Single();
              container.Bind<IToolProgressService>().To<FirstTool>().Single();
              container.Bind<CharacterColliderResolver>().ToSelf().Single();
              container.Bind<EnemyColliderResolver>().ToSelf().Single();
              container.Bind<LootableColliderResolver>().ToSelf().Single();
              container.Bind<DialogueActorRegister>().ToSelf().Single();
              // Runs after the bindings above, so a test can add its own; an empty function is
              // skipped.
              if (install) install(container);
          }) {
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        AssetStore::Current().AddRoot("tests/content");
        LayerTable::Apply();
        GameConfig::Init();
        Game.Get<IEntityCombatConfig>().Initialize();
        const Ptr<SceneLoad> load = Scenes::LoadAsync(scene);
        load->Activate();
        Game.Frame(0);
        Hero = Find<PlayerCharacterController>();
        // The direction comes back unchanged, so no camera turns it: a push along {1, 0, 0} moves
        // her along the world's own X.
        Hero->Model().OnCameraRelativeDirectionRequest.Answer(Bind([](Vector3 direction) { return direction; }));
        Game.Step(0.2f);
    }

    CharacterState State() const { return Hero->StateSwitcher()->CurrentState(); }
    Vector3 Place() const { return Hero->GetPosition(); }

    Ptr<Physics> Bodies = New<Physics>();
    Ptr<Navigation> Ways = New<Navigation>();
    /// CINDERHOLD_PICTURES names a folder to look at the scene there.
    void Photograph(const std::string& name) {
        const char* folder = std::getenv("CINDERHOLD_PICTURES");
        if (folder) EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / (name + ".png")));
    }

    Ptr<Screen> View = New<Screen>();
    // Without the variable there is no window at all. The window takes *View, so View has to be
    // declared above it.
    std::unique_ptr<Window> Display =
        std::getenv("CINDERHOLD_PICTURES")
            ? std::make_unique<Window>(*View, WindowSettings{.Title = "Test", .Size = {1600, 900}})
            : nullptr;
    TestGame Game;
    Ref<PlayerCharacterController> Hero;
};

}  // namespace game
